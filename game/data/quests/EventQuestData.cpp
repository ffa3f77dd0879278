/*
 * Answers questions about one event quest from its design row, its state and the NPC's order. Most
 * rewards come straight from QuestRef, which must be set before the getters run. Coins and
 * experience are instead worked out from npcOrder when one of the two actions is a supply of
 * goods. SetCurrentAction stores the active action and the progress, which GetTalkString and
 * GetActionSuccessCount then read.
 */
#include "game/data/quests/EventQuestData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Quest.h"
#include "schema/design/Stuff.h"
#include "schema/text/Quest.h"
#include "schema/wire/Quest.h"

using Kivra::EventQuestState;
using Kivra::Blueprint::EventQuestActionType;

// Returns the coins or the experience for the goods that the NPC asks for, or 0 if the design tables do not have them.
static std::int32_t ValueOf(const Kivra::NpcOrder* order, auto valueOfOne) {
  // `valueOfOne` points to a getter of the goods' design row, so coins and experience share this
  // code. A value of 12 for one item and an order of 5 give 60. A missing order also gives 0.
  auto stuff = order ? Designs().Stuff->Item(order->ItemRef()) : nullptr;
  return stuff ? ((*stuff).*valueOfOne)() * order->Count() : 0;
}

std::int32_t EventQuestData::Coin() const {
  // One supply action is enough to replace the quest's fixed coins, whatever the other action is.
  // If npcOrder is missing then, the result is 0 and not the fixed amount.
  bool isForGoods = IsItemSupply(1) || IsItemSupply(2);
  return isForGoods ? ValueOf(npcOrder.get(), &Kivra::Blueprint::Stuff::NpcOrderCoin) : QuestRef->Coin();
}

std::int32_t EventQuestData::Exp() const {
  bool isForGoods = IsItemSupply(1) || IsItemSupply(2);
  return isForGoods ? ValueOf(npcOrder.get(), &Kivra::Blueprint::Stuff::NpcOrderExp) : QuestRef->Exp();
}

std::int16_t EventQuestData::Crystal() const { return QuestRef->Crystal(); }
std::int16_t EventQuestData::Heart() const { return QuestRef->Heart(); }
std::int32_t EventQuestData::Fame() const { return QuestRef->Fame(); }
std::int32_t EventQuestData::OpenNpcID() const { return QuestRef->OpenNpcID(); }
QuestData::Rewards EventQuestData::FurnitureReward() const { return QuestRef->FurnitureReward(); }
QuestData::Rewards EventQuestData::EquipmentReward() const { return QuestRef->EquipmentReward(); }
QuestData::Rewards EventQuestData::StuffReward() const { return QuestRef->StuffReward(); }
QuestData::Rewards EventQuestData::ArtifactReward() const { return QuestRef->ArtifactReward(); }
QuestData::Rewards EventQuestData::TicketReward() const { return QuestRef->TicketReward(); }

// Each of these tests matches exactly one state, so a quest waiting to be closed no longer counts
// as opened.
bool EventQuestData::IsClosable() const { return state == EventQuestState::WaitForClose; }
bool EventQuestData::IsOpenable() const { return state == EventQuestState::Add; }
bool EventQuestData::IsOpened() const { return state == EventQuestState::Opened; }
void EventQuestData::SetClose() { state = EventQuestState::Closed; }

bool EventQuestData::IsItemSupply(std::int32_t actionId) const {
  return (actionId == 1 && QuestRef->Action1() == EventQuestActionType::NpcOrderSupply) ||
         (actionId == 2 && QuestRef->Action2() == EventQuestActionType::NpcOrderSupply);
}

QuestData::Action EventQuestData::GetActionData(std::int32_t actionNo) const {
  Action action;
  // Set before the number is checked, so even an unknown action number returns the NPC who opens
  // the quest.
  action.npcId = OpenNpcID();
  if (actionNo != 1 && actionNo != 2) return action;
  bool isFirst = actionNo == 1;
  action.action = NameOf(isFirst ? QuestRef->Action1() : QuestRef->Action2());
  // For a supply of goods, the item and the count come from the order and the design parameters
  // are not used. Without an order, both keep their defaults while the action's name is still
  // filled in.
  if (!IsItemSupply(actionNo)) {
    action.refId = isFirst ? QuestRef->Action1Param1() : QuestRef->Action2Param1();
    action.count = isFirst ? QuestRef->Action1Param2() : QuestRef->Action2Param2();
  } else if (npcOrder) {
    action.refId = npcOrder->ItemRef();
    action.count = npcOrder->Count();
  }
  return action;
}

std::int32_t EventQuestData::GetActionSuccessCount(std::int32_t actionNo) const {
  return actionNo == 1 ? value1 : actionNo == 2 ? value2 : 0;
}

std::string EventQuestData::GetTalkString(QuestTalkState talkState) const {
  auto texts = Designs().L10N.EventQuestString->Item(refId);
  if (!texts) return {};
  // Handled before the check of the current action, because the opening text belongs to the whole
  // quest and needs no active action.
  if (talkState == QuestTalkState::Open) return texts->Open();
  if (currentActionId != 1 && currentActionId != 2) return {};
  bool isFirst = currentActionId == 1;
  switch (talkState) {
    case QuestTalkState::NpcTalk:
    case QuestTalkState::ItemSupplyNotEnough:
      return isFirst ? texts->Action1() : texts->Action2();
    case QuestTalkState::ItemSupplyClose:
      return isFirst ? texts->Action1Close() : texts->Action2Close();
    // Other talk states have no text here, so the caller gets an empty string.
    default:
      return {};
  }
}

// Overwrites the progress of both actions with totals; nothing is added to the old values.
void EventQuestData::SetCurrentAction(std::int32_t currentAction, std::int32_t newValue1, std::int32_t newValue2) {
  currentActionId = currentAction;
  value1 = newValue1;
  value2 = newValue2;
}
