#pragma once

#include "game/interaction/TargetActionBase.h"

// Opens a factory's screen. If the factory is not finished, shows how long its construction still takes, or completes
// it when that time is over.
class FactoryActionSelect final : public TargetActionBaseWithNew<FactoryActionSelect> {
 public:
  FactoryActionSelect() : TargetActionBaseWithNew(ActionButtonID::FactorySelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
