#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// A passage in a room. When the player touches it, their character walks there. The passage on floor 0 leads out.
class Warp final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override { readyToWarp = 0; }
  void Update() override;

  void OnTouch();
  void OnTriggerEnter(engine::Collider* other);
  void OnWarp();
  // Returns the place where characters stand when they have come in.
  engine::Vector3 GetPhysicPos() const;

  int floor = 0;
  engine::Ref<engine::SceneObject> exitIndicator;
  // Seconds since the passage appeared or was used. It works after one second, so that a player who has just come in is
  // not sent out again.
  float readyToWarp = 0;

 private:
  engine::Routine WarpAfterThisFrame();
};
