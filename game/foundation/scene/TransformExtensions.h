#pragma once

#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <iterator>

// Helpers for the positions and the children of scene objects.
namespace TransformExtensions {

// The direct children of an object, in their order. Each child is looked up when the loop gets there.
class ChildSequence {
 public:
  class Iterator {
   public:
    using difference_type = std::ptrdiff_t;
    using value_type = engine::SceneObject*;

    Iterator() = default;
    explicit Iterator(engine::SceneObject* child) : child_(child) {}
    engine::SceneObject* operator*() const { return child_; }
    Iterator& operator++() { return child_ = child_->NextSibling(), *this; }
    Iterator operator++(int) { return Iterator(std::exchange(child_, child_->NextSibling())); }
    bool operator==(const Iterator&) const = default;

   private:
    engine::SceneObject* child_ = nullptr;
  };

  explicit ChildSequence(const engine::SceneObject* parent) : parent_(parent) {}
  Iterator begin() const { return Iterator(parent_->FirstChild()); }
  Iterator end() const { return {}; }

 private:
  const engine::SceneObject* parent_;
};
inline ChildSequence ToEnumerable(const engine::SceneObject* transform) { return ChildSequence(transform); }

// Moves the object to its parent's position and rotation, and sets its scale to 1.
void ResetLocal(engine::SceneObject* transform);
void DestroyImmediateChildren(engine::SceneObject* transform);
// Detaches the children at once and destroys them at the end of the frame. So a child's own callback may call this, and
// a list can be filled again in the same frame.
void RemoveChildren(const engine::SceneObject* transform);

}  // namespace TransformExtensions
