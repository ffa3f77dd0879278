/*
 * Binds four actions to their buttons: upgrading a house, entering it, choosing a land skill and
 * selecting the house. In each class UpdateTarget judges the touched target and returns an
 * ActionState, and Run does the work.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for a town's house.

class HouseActionUpgrade final : public TargetActionBaseWithNew<HouseActionUpgrade> {
 public:
  HouseActionUpgrade() : TargetActionBaseWithNew(ActionButtonID::HouseUpgrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  // Upgrading works out whether its button can be clicked, while entering and land skills always
  // say yes. HouseActionSelect doesn't override this, so the base class decides there.
  bool GetClickable() const override;
  void Run() override;
};

class HouseActionEnter final : public TargetActionBaseWithNew<HouseActionEnter> {
 public:
  HouseActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  bool GetClickable() const override { return true; }
  void Run() override;
};

class HouseActionLandSkill final : public TargetActionBaseWithNew<HouseActionLandSkill> {
 public:
  HouseActionLandSkill() : TargetActionBaseWithNew(ActionButtonID::LandSkillSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  bool GetClickable() const override { return true; }
  void Run() override;
};

class HouseActionSelect final : public TargetActionBaseWithNew<HouseActionSelect> {
 public:
  HouseActionSelect() : TargetActionBaseWithNew(ActionButtonID::HouseSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
