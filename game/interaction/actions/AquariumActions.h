/*
 * Declares what a touch can do at the aquarium building, its tanks and its lectern. The two
 * PropAction classes hand the object types they serve to their base and supply only Touch(). The
 * others split the work: UpdateTarget() decides whether the action applies to the touched object,
 * and Run() carries it out afterwards.
 */
#pragma once

#include "game/interaction/actions/PropAction.h"

// The actions for the aquarium, outside and inside.

// Opens the close view of a fish tank, or leaves it.
class AquariumTankActionSelect final : public PropAction<AquariumTankActionSelect> {
 public:
  // Names no place, unlike the lectern's action below, which is bound to the player's own town.
  AquariumTankActionSelect() : PropAction(ActionButtonID::AquariumTankSelect, {IdentifierType::AquariumTank}) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Opens the list of fish when the book on the lectern is touched.
class AquariumToolActionSelect final : public PropAction<AquariumToolActionSelect> {
 public:
  AquariumToolActionSelect()
      : PropAction(ActionButtonID::AquariumToolSelect, {IdentifierType::AquariumTool}, Where::OwnTown) {}

 private:
  void Touch(engine::SceneObject* target) override;
};

// Feeding is switched off, so this action is never offered.
class AquariumTankActionFeed final : public TargetActionBaseWithNew<AquariumTankActionFeed> {
 public:
  AquariumTankActionFeed() : TargetActionBaseWithNew(ActionButtonID::AquariumTankFeed) {}
  ActionState UpdateTarget(const InputTarget& target) override { return Offer(target, ActionState::Unavailable); }
  void Run() override;
};

class AquariumActionReward final : public TargetActionBaseWithNew<AquariumActionReward> {
 public:
  AquariumActionReward() : TargetActionBaseWithNew(ActionButtonID::AquariumReward) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;

 private:
  // Kept in the action, so a value set in one call is still there in a later one; 0 until then.
  std::int32_t rewardCoin = 0;
};

// Uses the same button ID as BeautyShopActionEnter, so the ID alone does not tell which building
// an action belongs to.
class AquariumActionEnter final : public TargetActionBaseWithNew<AquariumActionEnter> {
 public:
  AquariumActionEnter() : TargetActionBaseWithNew(ActionButtonID::BuildingEnter) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  // Decides separately from UpdateTarget() whether the button can be clicked, so the action can be
  // offered and still not be clickable.
  bool GetClickable() const override;
  void Run() override;
};

// Shares its button ID with BeautyShopActionUpgrade, and like entering has its own rule for being
// clickable.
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
