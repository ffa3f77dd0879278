#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace engine {

class ColliderBase;
class ColliderWorld;

// What RigidBody and RigidBody2D have in common. With a body, the colliders of its object notice other colliders.
// Unless the body is kinematic, it also moves, falls and is stopped by solid colliders. It never rotates.
class Body : public Component {
 public:
  bool isKinematic = false;  // moves only when code moves it
  bool useGravity = true;
  float mass = 1;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  explicit Body(ColliderWorld& world) : world_(world) {}

  Vector3 velocity_;  // units per second

 private:
  friend class ColliderBase;
  friend class ColliderWorld;

  void Attach(ColliderBase& collider);
  void Detach(ColliderBase& collider);

  ColliderWorld& world_;
  std::vector<ColliderBase*> colliders_;
};

}  // namespace engine
