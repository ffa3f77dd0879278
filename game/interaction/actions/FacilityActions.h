#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for facilities and landmarks.

// Opens the screen for building up a ruined landmark, or the game of a finished one.
class LandmarkActionSelect final : public TargetActionBaseWithNew<LandmarkActionSelect> {
 public:
  LandmarkActionSelect() : TargetActionBaseWithNew(ActionButtonID::LandmarkSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Shows how long the facility's construction still takes, or opens the screen that completes it. A finished facility
// only shows its description.
class FacilityActionSelect final : public TargetActionBaseWithNew<FacilityActionSelect> {
 public:
  FacilityActionSelect() : TargetActionBaseWithNew(ActionButtonID::FacilitySelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
