#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace engine {

class ColliderBase;
class ColliderWorld;

// What the two kinds of bodies, RigidBody and RigidBody2D, have in common. A body makes the colliders of its object
// notice others, and unless it is kinematic it falls and is stopped by what is solid. It never turns.
class Body : public Component {
 public:
  bool isKinematic = false;  // goes only where it is put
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
