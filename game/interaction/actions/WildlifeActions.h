/*
 * Declares two ways to act on wildlife: gathering is a drag action that hands over its work state
 * through MakeWork, while selecting an animal acts directly in Run.
 */
#pragma once

#include "game/interaction/actions/DragAction.h"

// The actions for wild animals and shellfish.

class ShellfishGather final : public DragAction<TargetActionBaseWithNew<ShellfishGather>> {
 public:
  ShellfishGather() : DragAction(ActionButtonID::WildShellfishGather) {}

  ActionState UpdateTarget(const InputTarget& target) override;

 protected:
  std::shared_ptr<UIStateBase> MakeWork() const override;
};

// Chases the animal away.
class WildAnimalSelect final : public TargetActionBaseWithNew<WildAnimalSelect> {
 public:
  WildAnimalSelect() : TargetActionBaseWithNew(ActionButtonID::WildAnimalSelect) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
