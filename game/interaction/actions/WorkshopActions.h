#pragma once

#include "game/interaction/TargetActionBase.h"

// Collects what a specialty maker has finished; otherwise opens its screen, also for a visitor.
class SpecialtyMakerSelect final : public TargetActionBaseWithNew<SpecialtyMakerSelect> {
 public:
  SpecialtyMakerSelect() : TargetActionBaseWithNew(ActionButtonID::SpecialtyMakerSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
