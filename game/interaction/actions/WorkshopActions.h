#pragma once

#include "game/interaction/TargetActionBase.h"

// Collects the finished product of a specialty maker, or opens its screen if there is none. Visitors can open it, too.
class SpecialtyMakerSelect final : public TargetActionBaseWithNew<SpecialtyMakerSelect> {
 public:
  SpecialtyMakerSelect() : TargetActionBaseWithNew(ActionButtonID::SpecialtyMakerSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
