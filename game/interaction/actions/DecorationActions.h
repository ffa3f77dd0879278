#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with furniture and ornaments.

class FurnitureAndFieldDecoActionSelect final : public TargetActionBaseWithNew<FurnitureAndFieldDecoActionSelect> {
 public:
  FurnitureAndFieldDecoActionSelect() : TargetActionBaseWithNew(ActionButtonID::FurnitureAndFieldDecoSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
