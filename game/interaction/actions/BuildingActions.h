/*
 * Ties the building kinds, and the land skill, to the buttons that a tap on them can bring up.
 * Each class hands its base an ActionButtonID and a list with the IdentifierType that it serves,
 * and adds no behaviour of its own. Several classes use the same type, so their order in
 * UIManager::GetDefaultTargetActions() matters. Several also use the same button ID, so only the
 * ID together with the type tells one action from another.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with the buildings that one can enter. (The beginning of it.)

class HouseActionUpgrade final : public TargetActionBaseWithNew<HouseActionUpgrade> {
 public:
  // Houses have an upgrade ID of their own, HouseUpgrade, while the shop, the aquarium and the
  // beauty shop share BuildingUpgrade.
  HouseActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::HouseUpgrade, {IdentifierType::House}) {}
};

class HouseActionEnter final : public TargetActionBaseWithNew<HouseActionEnter> {
 public:
  // BuildingEnter is also the ID for shops, aquariums and beauty shops. Code that sees only this
  // ID cannot tell which kind of building was tapped.
  HouseActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter, {IdentifierType::House}) {}
};

class HouseActionLandSkill final : public TargetActionBaseWithNew<HouseActionLandSkill> {
 public:
  // The same button ID as in LandSkillSelect below, but offered for a House instead of a LandSkill
  // object.
  HouseActionLandSkill() : TargetActionBaseWithNew(ActionButtonID::LandSkillSelect, {IdentifierType::House}) {}
};

class HouseActionSelect final : public TargetActionBaseWithNew<HouseActionSelect> {
 public:
  HouseActionSelect() : TargetActionBaseWithNew(ActionButtonID::HouseSelect, {IdentifierType::House}) {}
};

class ShopActionEnter final : public TargetActionBaseWithNew<ShopActionEnter> {
 public:
  ShopActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter, {IdentifierType::Shop}) {}
};

class ShopActionUpgrade final : public TargetActionBaseWithNew<ShopActionUpgrade> {
 public:
  ShopActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade, {IdentifierType::Shop}) {}
};

class ShopActionRepair final : public TargetActionBaseWithNew<ShopActionRepair> {
 public:
  // Of the kinds listed here, only the shop and the beauty shop have a repair action, and both use
  // BuildingRepair.
  ShopActionRepair() : TargetActionBaseWithNew(ActionButtonID::BuildingRepair, {IdentifierType::Shop}) {}
};

class ShopActionSelect final : public TargetActionBaseWithNew<ShopActionSelect> {
 public:
  ShopActionSelect() : TargetActionBaseWithNew(ActionButtonID::ShopSelect, {IdentifierType::Shop}) {}
};

// Stands before the aquarium's other actions in the default list, so a reward takes precedence
// over entering, upgrading and selecting.
class AquariumActionReward final : public TargetActionBaseWithNew<AquariumActionReward> {
 public:
  AquariumActionReward() : TargetActionBaseWithNew(ActionButtonID::AquariumReward, {IdentifierType::Aquarium}) {}
};

class AquariumActionEnter final : public TargetActionBaseWithNew<AquariumActionEnter> {
 public:
  AquariumActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter, {IdentifierType::Aquarium}) {}
};

class AquariumActionUpgrade final : public TargetActionBaseWithNew<AquariumActionUpgrade> {
 public:
  AquariumActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade, {IdentifierType::Aquarium}) {}
};

class AquariumActionSelect final : public TargetActionBaseWithNew<AquariumActionSelect> {
 public:
  AquariumActionSelect() : TargetActionBaseWithNew(ActionButtonID::AquariumSelect, {IdentifierType::Aquarium}) {}
};

class BeautyShopActionEnter final : public TargetActionBaseWithNew<BeautyShopActionEnter> {
 public:
  BeautyShopActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionUpgrade final : public TargetActionBaseWithNew<BeautyShopActionUpgrade> {
 public:
  BeautyShopActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionRepair final : public TargetActionBaseWithNew<BeautyShopActionRepair> {
 public:
  BeautyShopActionRepair() : TargetActionBaseWithNew(ActionButtonID::BuildingRepair, {IdentifierType::BeautyShop}) {}
};

class BeautyShopActionSelect final : public TargetActionBaseWithNew<BeautyShopActionSelect> {
 public:
  BeautyShopActionSelect() : TargetActionBaseWithNew(ActionButtonID::BeautyShopSelect, {IdentifierType::BeautyShop}) {}
};

class LandSkillSelect final : public TargetActionBaseWithNew<LandSkillSelect> {
 public:
  LandSkillSelect() : TargetActionBaseWithNew(ActionButtonID::LandSkillSelect, {IdentifierType::LandSkill}) {}
};
