/*
 * Ties a body to its object's colliders while it is enabled, keeping each collider's body_ and the
 * list colliders_ in step.
 */
#include "engine/physics/Body.h"

#include "engine/physics/ColliderWorld.h"

namespace engine {

void Body::OnEnable() {
  world_.Add(*this);
  for (ColliderBase* collider : object->GetComponents<ColliderBase>()) {
    if (&collider->world_ == &world_ && collider->number_) Attach(*collider);
  }
}

void Body::OnDisable() {
  while (!colliders_.empty()) Detach(*colliders_.back());
  world_.Remove(*this);
}

void Body::Attach(ColliderBase& collider) {
  // A collider that already has a body stays with it until detached.
  if (collider.body_) return;
  collider.body_ = this;
  colliders_.push_back(&collider);
}

void Body::Detach(ColliderBase& collider) {
  collider.body_ = nullptr;
  std::erase(colliders_, &collider);
}

}  // namespace engine
