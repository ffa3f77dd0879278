/*
 * Declares an action that gives its base no identifier types, and instead overrides UpdateTarget()
 * to choose targets and Run() to act.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for furniture and decorations.

class FurnitureAndFieldDecoActionSelect final : public TargetActionBaseWithNew<FurnitureAndFieldDecoActionSelect> {
 public:
  FurnitureAndFieldDecoActionSelect() : TargetActionBaseWithNew(ActionButtonID::FurnitureAndFieldDecoSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
