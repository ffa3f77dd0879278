#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the house of a town. (The beginning of it.)

class HouseActionUpgrade final : public UnbuiltAction<HouseActionUpgrade> {
 public:
  HouseActionUpgrade() : UnbuiltAction(ActionButtonID::HouseUpgrade, {IdentifierType::House}) {}
};

class HouseActionEnter final : public UnbuiltAction<HouseActionEnter> {
 public:
  HouseActionEnter() : UnbuiltAction(ActionButtonID::BuildingEnter, {IdentifierType::House}) {}
};

class HouseActionLandSkill final : public UnbuiltAction<HouseActionLandSkill> {
 public:
  HouseActionLandSkill() : UnbuiltAction(ActionButtonID::LandSkillSelect, {IdentifierType::House}) {}
};

class HouseActionSelect final : public UnbuiltAction<HouseActionSelect> {
 public:
  HouseActionSelect() : UnbuiltAction(ActionButtonID::HouseSelect, {IdentifierType::House}) {}
};

class LandSkillSelect final : public UnbuiltAction<LandSkillSelect> {
 public:
  LandSkillSelect() : UnbuiltAction(ActionButtonID::LandSkillSelect, {IdentifierType::LandSkill}) {}
};
