#pragma once

#include <array>
#include <cstddef>
#include <memory_resource>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

class Component;
class FieldDeclaration;
class SceneObject;

// Copies objects with everything below them, and remembers which copy belongs to which original, so that references
// between the originals can be pointed at the copies.
class Copies {
 public:
  // Returns the copy, which is not active yet and has no parent.
  SceneObject* Add(const SceneObject& original, bool asTemplate);
  // Call this after all objects that refer to one another have been copied.
  void RedirectReferences();

  // Return the copy of `original`, or `original` itself if it was not copied.
  SceneObject* Of(SceneObject* original) const;
  Component* Of(Component* original) const;

 private:
  void CopyComponent(const Component& original, SceneObject& to);

  // Memory for the lists below, so that small templates are copied without further allocations. Most templates are
  // small, and a town has many of them.
  std::array<std::byte, 2048> room_;
  std::pmr::monotonic_buffer_resource memory_{room_.data(), room_.size()};

  std::pmr::vector<std::pair<const SceneObject*, SceneObject*>> objects_{&memory_};
  std::pmr::vector<std::pair<const Component*, Component*>> components_{&memory_};
  // Fields that may refer to objects or components, each with the copy that has the field.
  std::pmr::vector<std::pair<Component*, const FieldDeclaration*>> references_{&memory_};
  // The copies by their originals. Filled only if there are references and many copies.
  std::unordered_map<const void*, void*> found_;
};

}  // namespace engine
