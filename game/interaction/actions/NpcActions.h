#pragma once

#include "game/interaction/TargetActionBase.h"

class QuestData;

// What can be done with the townsfolk.

// Opens the designs of the craft shop.
class NpcActionCraftShop final : public TargetActionBaseWithNew<NpcActionCraftShop> {
 public:
  NpcActionCraftShop() : TargetActionBaseWithNew(ActionButtonID::CraftShop) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Buys an order, or goes on with the one that was bought.
class NpcActionWillowOrder final : public TargetActionBaseWithNew<NpcActionWillowOrder> {
 public:
  NpcActionWillowOrder() : TargetActionBaseWithNew(ActionButtonID::WillowOrder) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// A visitor of the aquarium hands over its coins, or says a word.
class NpcActionVisitorActionReward final : public TargetActionBaseWithNew<NpcActionVisitorActionReward> {
 public:
  NpcActionVisitorActionReward() : TargetActionBaseWithNew(ActionButtonID::VisitorReward) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Hears of an order that has a time limit.
class NpcActionTimeTalk final : public TargetActionBaseWithNew<NpcActionTimeTalk> {
 public:
  NpcActionTimeTalk() : TargetActionBaseWithNew(ActionButtonID::TimeTalk) {}
  std::string GetBackground() const override { return "ActionIcon_NBg3On"; }
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Talks about a quest.
class NpcActionQuestTalk final : public TargetActionBaseWithNew<NpcActionQuestTalk> {
 public:
  NpcActionQuestTalk() : TargetActionBaseWithNew(ActionButtonID::QuestTalk) {}
  std::string GetBackground() const override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;

 private:
  std::shared_ptr<QuestData> questData;
};

// The player walks up, and the script says the rest. A quest or an order comes first.
class NpcActionTalk final : public TargetActionBaseWithNew<NpcActionTalk> {
 public:
  NpcActionTalk() : TargetActionBaseWithNew(ActionButtonID::Talk) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Asks a shopkeeper when new goods come.
class NpcActionDpRefresh final : public TargetActionBaseWithNew<NpcActionDpRefresh> {
 public:
  NpcActionDpRefresh() : TargetActionBaseWithNew(ActionButtonID::ObjRefresh) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Takes the chair of the beauty shop. Touching the chair means the same.
class NpcActionMakeover final : public TargetActionBaseWithNew<NpcActionMakeover> {
 public:
  NpcActionMakeover() : TargetActionBaseWithNew(ActionButtonID::Makeover) {}
  void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) override;
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
