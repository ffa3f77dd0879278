/*
 * Declares the actions for touched shops and displayed goods, each tied to one button ID. For a
 * given target, UpdateTarget settles how the action is offered, and Run carries it out later on
 * the object that the button belongs to. Entering and upgrading need a shop whose design is not a
 * dummy, while repairing needs a dummy one.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for a town's shops and the goods that they display.

class DisplayActionSelect final : public TargetActionBaseWithNew<DisplayActionSelect> {
 public:
  DisplayActionSelect() : TargetActionBaseWithNew(ActionButtonID::DisplaySelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class ShopActionEnter final : public TargetActionBaseWithNew<ShopActionEnter> {
 public:
  ShopActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class ShopActionUpgrade final : public TargetActionBaseWithNew<ShopActionUpgrade> {
 public:
  ShopActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::BuildingUpgrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class ShopActionRepair final : public TargetActionBaseWithNew<ShopActionRepair> {
 public:
  ShopActionRepair() : TargetActionBaseWithNew(ActionButtonID::BuildingRepair) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Applies to a shop whatever its state or town, and its Run just plays the touch effect.
class ShopActionSelect final : public TargetActionBaseWithNew<ShopActionSelect> {
 public:
  ShopActionSelect() : TargetActionBaseWithNew(ActionButtonID::ShopSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
