/*
 * Declares entering, upgrading, repairing and selecting the beauty shop as separate actions. Each
 * decides in UpdateTarget() whether it applies to the touched object and does its work in Run().
 * None of them overrides GetClickable(), so the base class answers that.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for the beauty shop.

class BeautyShopActionEnter final : public TargetActionBaseWithNew<BeautyShopActionEnter> {
 public:
  BeautyShopActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Has the same button ID as AquariumActionUpgrade, so UpdateTarget() has to tell the buildings
// apart.
class BeautyShopActionUpgrade final : public TargetActionBaseWithNew<BeautyShopActionUpgrade> {
 public:
  BeautyShopActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class BeautyShopActionRepair final : public TargetActionBaseWithNew<BeautyShopActionRepair> {
 public:
  BeautyShopActionRepair() : TargetActionBaseWithNew(ActionButtonID::BuildingRepair) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class BeautyShopActionSelect final : public TargetActionBaseWithNew<BeautyShopActionSelect> {
 public:
  BeautyShopActionSelect() : TargetActionBaseWithNew(ActionButtonID::BeautyShopSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
