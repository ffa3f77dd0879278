#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// A passage in a room; the one on floor 0 leads out. The player who touches it walks there, and who walks in leaves.
class Warp final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override { readyToWarp = 0; }
  void Update() override;

  void OnTouch();
  void OnTriggerEnter(engine::Collider* other);
  void OnWarp();
  // Where one stands who comes through it.
  engine::Vector3 GetPhysicPos() const;

  int floor = 0;
  engine::Ref<engine::SceneObject> exitIndicator;
  // Seconds since it appeared or was used; whoever has just come in is not sent out again.
  float readyToWarp = 0;

 private:
  engine::Routine WarpAfterThisFrame();
};
