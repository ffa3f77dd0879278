#pragma once

#include "game/interaction/TargetActionBase.h"

// Shows the contents of the player's barn or silo.
class WarehouseActionSelect final : public TargetActionBaseWithNew<WarehouseActionSelect> {
 public:
  WarehouseActionSelect() : TargetActionBaseWithNew(ActionButtonID::WarehouseSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
