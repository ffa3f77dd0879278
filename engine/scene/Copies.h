#pragma once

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

  std::vector<std::pair<const SceneObject*, SceneObject*>> objects_;
  std::vector<std::pair<const Component*, Component*>> components_;
  // Fields that refer to something, with the copies that have them.
  std::vector<std::pair<Component*, const FieldDeclaration*>> references_;
  // Filled only when something refers.
  std::unordered_map<const void*, void*> found_;
};

}  // namespace engine
