#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Animation;
class Collider;
}  // namespace engine

// Opens the doors of its parent, an elevator, while the player stands here. A movement of the doors ends before the
// next one begins.
class ElevatorPoint final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override { Init(); }
  void Start() override { Init(); }
  void Update() override;

  void Init();
  void OnTriggerEnter(engine::Collider* other) { Notice(other, true); }
  void OnTriggerExit(engine::Collider* other) { Notice(other, false); }

 private:
  void Notice(const engine::Collider* other, bool isInside);

  engine::Ref<engine::Animation> elevatorAnim;
  bool isOpened = false, doOpen = false;
};
