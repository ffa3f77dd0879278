#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with the townsfolk. (The beginning of it.)

class NpcActionCraftShop final : public TargetActionBaseWithNew<NpcActionCraftShop> {
 public:
  NpcActionCraftShop() : TargetActionBaseWithNew(ActionButtonID::CraftShop, {IdentifierType::Npc}) {}
};

class NpcActionWillowOrder final : public TargetActionBaseWithNew<NpcActionWillowOrder> {
 public:
  NpcActionWillowOrder() : TargetActionBaseWithNew(ActionButtonID::WillowOrder, {IdentifierType::Npc}) {}
};

class NpcActionVisitorActionReward final : public TargetActionBaseWithNew<NpcActionVisitorActionReward> {
 public:
  NpcActionVisitorActionReward() : TargetActionBaseWithNew(ActionButtonID::VisitorReward, {IdentifierType::Npc}) {}
};

class NpcActionTimeTalk final : public TargetActionBaseWithNew<NpcActionTimeTalk> {
 public:
  NpcActionTimeTalk() : TargetActionBaseWithNew(ActionButtonID::TimeTalk, {IdentifierType::Npc}) {}
};

class NpcActionQuestTalk final : public TargetActionBaseWithNew<NpcActionQuestTalk> {
 public:
  NpcActionQuestTalk() : TargetActionBaseWithNew(ActionButtonID::QuestTalk, {IdentifierType::Npc}) {}
};

class NpcActionTalk final : public TargetActionBaseWithNew<NpcActionTalk> {
 public:
  NpcActionTalk() : TargetActionBaseWithNew(ActionButtonID::Talk, {IdentifierType::Npc}) {}
};

class NpcActionDpRefresh final : public TargetActionBaseWithNew<NpcActionDpRefresh> {
 public:
  NpcActionDpRefresh() : TargetActionBaseWithNew(ActionButtonID::ObjRefresh, {IdentifierType::Npc}) {}
};

class NpcActionMakeover final : public TargetActionBaseWithNew<NpcActionMakeover> {
 public:
  NpcActionMakeover() : TargetActionBaseWithNew(ActionButtonID::Makeover, {IdentifierType::Npc}) {}
};
