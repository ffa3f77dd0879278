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

class AquariumActionReward final : public UnbuiltAction<AquariumActionReward> {
 public:
  AquariumActionReward() : UnbuiltAction(ActionButtonID::AquariumReward, {IdentifierType::Aquarium}) {}
};

class AquariumActionEnter final : public UnbuiltAction<AquariumActionEnter> {
 public:
  AquariumActionEnter() : UnbuiltAction(ActionButtonID::BuildingEnter, {IdentifierType::Aquarium}) {}
};

class AquariumActionUpgrade final : public UnbuiltAction<AquariumActionUpgrade> {
 public:
  AquariumActionUpgrade() : UnbuiltAction(ActionButtonID::BuildingUpgrade, {IdentifierType::Aquarium}) {}
};

class AquariumActionSelect final : public UnbuiltAction<AquariumActionSelect> {
 public:
  AquariumActionSelect() : UnbuiltAction(ActionButtonID::AquariumSelect, {IdentifierType::Aquarium}) {}
};
