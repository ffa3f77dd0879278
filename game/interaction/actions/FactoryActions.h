#pragma once

#include "game/interaction/TargetActionBase.h"

// Opens a factory's screen. At its building site it tells how long that still takes, or finishes it.
class FactoryActionSelect final : public TargetActionBaseWithNew<FactoryActionSelect> {
 public:
  FactoryActionSelect() : TargetActionBaseWithNew(ActionButtonID::FactorySelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
