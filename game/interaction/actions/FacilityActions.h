#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with facilities and landmarks.

// A ruin can be built up; a built one may have a game.
class LandmarkActionSelect final : public TargetActionBaseWithNew<LandmarkActionSelect> {
 public:
  LandmarkActionSelect() : TargetActionBaseWithNew(ActionButtonID::LandmarkSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Tells how far it is built, or has it finished.
class FacilityActionSelect final : public TargetActionBaseWithNew<FacilityActionSelect> {
 public:
  FacilityActionSelect() : TargetActionBaseWithNew(ActionButtonID::FacilitySelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
