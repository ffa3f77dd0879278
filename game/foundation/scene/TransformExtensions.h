#pragma once

#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <iterator>

// What the game does with the places of scene objects and with their children.
namespace TransformExtensions {

// The direct children in their order, found one by one as the walk goes on.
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

// To the parent's place, rotation and size.
void ResetLocal(engine::SceneObject* transform);
void DestroyImmediateChildren(engine::SceneObject* transform);
// The same, safe from inside their own handlers. Nobody finds or counts them any more, so a list can be filled anew.
void RemoveChildren(const engine::SceneObject* transform);

}  // namespace TransformExtensions
