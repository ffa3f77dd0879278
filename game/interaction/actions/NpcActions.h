#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the townsfolk. (The beginning of it.)

class BrandPetSelectTalk final : public UnbuiltAction<BrandPetSelectTalk> {
 public:
  BrandPetSelectTalk() : UnbuiltAction(ActionButtonID::Talk, {IdentifierType::BrandPet}) {}
};

class NpcActionCraftShop final : public UnbuiltAction<NpcActionCraftShop> {
 public:
  NpcActionCraftShop() : UnbuiltAction(ActionButtonID::CraftShop, {IdentifierType::Npc}) {}
};

class NpcActionWillowOrder final : public UnbuiltAction<NpcActionWillowOrder> {
 public:
  NpcActionWillowOrder() : UnbuiltAction(ActionButtonID::WillowOrder, {IdentifierType::Npc}) {}
};

class NpcActionVisitorActionReward final : public UnbuiltAction<NpcActionVisitorActionReward> {
 public:
  NpcActionVisitorActionReward() : UnbuiltAction(ActionButtonID::VisitorReward, {IdentifierType::Npc}) {}
};

class NpcActionTimeTalk final : public UnbuiltAction<NpcActionTimeTalk> {
 public:
  NpcActionTimeTalk() : UnbuiltAction(ActionButtonID::TimeTalk, {IdentifierType::Npc}) {}
};

class NpcActionQuestTalk final : public UnbuiltAction<NpcActionQuestTalk> {
 public:
  NpcActionQuestTalk() : UnbuiltAction(ActionButtonID::QuestTalk, {IdentifierType::Npc}) {}
};

class NpcActionTalk final : public UnbuiltAction<NpcActionTalk> {
 public:
  NpcActionTalk() : UnbuiltAction(ActionButtonID::Talk, {IdentifierType::Npc}) {}
};

class NpcActionDpRefresh final : public UnbuiltAction<NpcActionDpRefresh> {
 public:
  NpcActionDpRefresh() : UnbuiltAction(ActionButtonID::ObjRefresh, {IdentifierType::Npc}) {}
};

class NpcActionMakeover final : public UnbuiltAction<NpcActionMakeover> {
 public:
  NpcActionMakeover() : UnbuiltAction(ActionButtonID::Makeover, {IdentifierType::Npc}) {}
};
