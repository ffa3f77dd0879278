#pragma once

#include "game/interaction/TargetActionBase.h"

class QuestData;

// The actions for the townsfolk.

// Opens the craft shop's designs.
class NpcActionCraftShop final : public TargetActionBaseWithNew<NpcActionCraftShop> {
 public:
  NpcActionCraftShop() : TargetActionBaseWithNew(ActionButtonID::CraftShop) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Opens the screen where an order can be bought, or continues the order that the player has bought.
class NpcActionWillowOrder final : public TargetActionBaseWithNew<NpcActionWillowOrder> {
 public:
  NpcActionWillowOrder() : TargetActionBaseWithNew(ActionButtonID::WillowOrder) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// A visitor of the aquarium hands over the coins, or says something if there are too few.
class NpcActionVisitorActionReward final : public TargetActionBaseWithNew<NpcActionVisitorActionReward> {
 public:
  NpcActionVisitorActionReward() : TargetActionBaseWithNew(ActionButtonID::VisitorReward) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Starts the talk about an order with a time limit.
class NpcActionTimeTalk final : public TargetActionBaseWithNew<NpcActionTimeTalk> {
 public:
  NpcActionTimeTalk() : TargetActionBaseWithNew(ActionButtonID::TimeTalk) {}
  std::string GetBackground() const override { return "ActionIcon_NBg3On"; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Starts the talk about a quest.
class NpcActionQuestTalk final : public TargetActionBaseWithNew<NpcActionQuestTalk> {
 public:
  NpcActionQuestTalk() : TargetActionBaseWithNew(ActionButtonID::QuestTalk) {}
  std::string GetBackground() const override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;

 private:
  std::shared_ptr<QuestData> questData;
};

// The player's character walks up to the villager, whose script then starts the talk. Not offered if there is a quest
// or an order to talk about.
class NpcActionTalk final : public TargetActionBaseWithNew<NpcActionTalk> {
 public:
  NpcActionTalk() : TargetActionBaseWithNew(ActionButtonID::Talk) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Asks a shopkeeper when new goods arrive.
class NpcActionDpRefresh final : public TargetActionBaseWithNew<NpcActionDpRefresh> {
 public:
  NpcActionDpRefresh() : TargetActionBaseWithNew(ActionButtonID::ObjRefresh) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Seats the player's character in the beauty shop's chair. Touching the chair does the same as touching the
// hairdresser.
class NpcActionMakeover final : public TargetActionBaseWithNew<NpcActionMakeover> {
 public:
  NpcActionMakeover() : TargetActionBaseWithNew(ActionButtonID::Makeover) {}
  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
