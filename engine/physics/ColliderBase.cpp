/*
 * Keeps a collider in its world while it is enabled, attached to the body on its object, and
 * passes on changes of place and shape.
 */
#include "engine/physics/ColliderBase.h"

#include "engine/physics/Body.h"
#include "engine/physics/ColliderWorld.h"

namespace engine {

void ColliderBase::Awake() { object->WatchPlace(*this); }

void ColliderBase::OnDestroy() { object->UnwatchPlace(*this); }

void ColliderBase::OnEnable() {
  world_.Add(*this);
  for (Body* body : object->GetComponents<Body>()) {
    if (&body->world_ == &world_ && body->IsActiveAndEnabled()) body->Attach(*this);
  }
}

void ColliderBase::OnDisable() {
  if (body_) body_->Detach(*this);
  world_.Remove(*this);
}

void ColliderBase::ShapeChanged() {
  // The old reach belongs to the old measures; a mere move keeps it.
  reach_ = -1;
  PlaceChanged();
}

void ColliderBase::PlaceChanged() {
  if (number_) world_.Follow(*this);
}

}  // namespace engine
