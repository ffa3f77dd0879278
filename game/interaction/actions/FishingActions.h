#pragma once

#include "game/interaction/TargetActionBase.h"

// Touching the pond opens the fishing contest's screen, or makes the character fish if the player takes part in the
// contest.
class PondActionSelect final : public TargetActionBaseWithNew<PondActionSelect> {
 public:
  PondActionSelect() : TargetActionBaseWithNew(ActionButtonID::PondSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override {
    return Offer(target, DefaultIf(target.idType() == IdentifierType::Pond));
  }
  void Run() override;
};
