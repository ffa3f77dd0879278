#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the aquarium, outside and inside. (The beginning of it.)

class AquariumTankActionSelect final : public UnbuiltAction<AquariumTankActionSelect> {
 public:
  AquariumTankActionSelect() : UnbuiltAction(ActionButtonID::AquariumTankSelect, {IdentifierType::AquariumTank}) {}
};

class AquariumToolActionSelect final : public UnbuiltAction<AquariumToolActionSelect> {
 public:
  AquariumToolActionSelect() : UnbuiltAction(ActionButtonID::AquariumToolSelect, {IdentifierType::AquariumTool}) {}
};

class AquariumActionReward final : public TargetActionBaseWithNew<AquariumActionReward> {
 public:
  AquariumActionReward() : TargetActionBaseWithNew(ActionButtonID::AquariumReward) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;

 private:
  std::int32_t rewardCoin = 0;
};

class AquariumActionEnter final : public TargetActionBaseWithNew<AquariumActionEnter> {
 public:
  AquariumActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  bool GetClickable() const override;
  void Run() override;
};

class AquariumActionUpgrade final : public TargetActionBaseWithNew<AquariumActionUpgrade> {
 public:
  AquariumActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  bool GetClickable() const override;
  void Run() override;
};

class AquariumActionSelect final : public TargetActionBaseWithNew<AquariumActionSelect> {
 public:
  AquariumActionSelect() : TargetActionBaseWithNew(ActionButtonID::AquariumSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
