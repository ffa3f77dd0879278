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

// Copies objects with all below them, and knows what became what, so that references within them point at the copies.
class Copies {
 public:
  // The copy is not yet alive and has no place in the tree.
  SceneObject* Add(const SceneObject& original, bool asTemplate);
  // To be called once all that refer to one another have been copied.
  void RedirectReferences();

  // What stands for the original among the copies; itself when it was not copied.
  SceneObject* Of(SceneObject* original) const;
  Component* Of(Component* original) const;

 private:
  void CopyComponent(const Component& original, SceneObject& to);

  // Most templates are small, and a town is full of them: what is noted of them finds room here.
  std::array<std::byte, 2048> room_;
  std::pmr::monotonic_buffer_resource memory_{room_.data(), room_.size()};

  std::pmr::vector<std::pair<const SceneObject*, SceneObject*>> objects_{&memory_};
  std::pmr::vector<std::pair<const Component*, Component*>> components_{&memory_};
  // Fields that refer to something, with the copies that have them.
  std::pmr::vector<std::pair<Component*, const FieldDeclaration*>> references_{&memory_};
  // Filled only when something refers.
  std::unordered_map<const void*, void*> found_;
};

}  // namespace engine
