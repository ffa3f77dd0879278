#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Animation;
class Collider;
}  // namespace engine

// Before an elevator, as its child: the doors open while the player stands here. They always finish a move.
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
