#pragma once

#include "game/interaction/TargetActionBase.h"

// A touch of the pond opens the contest's screen, or sends the character fishing when it takes part.
class PondActionSelect final : public TargetActionBaseWithNew<PondActionSelect> {
 public:
  PondActionSelect() : TargetActionBaseWithNew(ActionButtonID::PondSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override {
    return Offer(target,
                 target.idType() == IdentifierType::Pond ? ActionState::RunAsDefault : ActionState::Unavailable);
  }
  void Run() override;
};
