#pragma once

#include "game/world/props/FixedProp.h"

class BoatData;

// The owl beside the delivery pot. It gets restless when a boat can be filled, and excited when a boat is back.
class DeliveryOwlState final : public FixedProp {
 public:
  enum class OwlState { Idle, Ready, Arrive };

  DeliveryOwlState() : FixedProp({.runsInMapTool = true}) {}

  void UpdateAnim();
  void ChangeState(OwlState state);
  void CheckActionMark() override { UpdateAnim(); }

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  OwlState State = OwlState::Idle;

 private:
  void OnTownLoaded() override;
  // Whether the player has enough for all open boxes of the boat together.
  static bool CanBeFilled(const BoatData& boat);

  engine::Ref<engine::Animation> anim_;
};
