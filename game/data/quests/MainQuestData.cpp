/*
 * Answers questions about one main quest from its design row, its state and the progress of up to
 * three actions. GetActionData turns the numbered design columns into one Action, and IsItemSupply
 * builds on it. SetCurrentAction stores which action is active, and GetTalkString uses that to
 * pick the text. QuestRef must be set before the reward and action getters are called, since they
 * dereference it unchecked.
 */
#include "game/data/quests/MainQuestData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Quest.h"
#include "schema/text/Quest.h"
#include "schema/wire/Quest.h"

using Kivra::MainQuestState;
using Kivra::Blueprint::MainQuestActionType;

std::int32_t MainQuestData::Coin() const { return QuestRef->Coin(); }
std::int16_t MainQuestData::Crystal() const { return QuestRef->Crystal(); }
std::int32_t MainQuestData::Exp() const { return QuestRef->Exp(); }
std::int16_t MainQuestData::Heart() const { return QuestRef->Heart(); }
std::int32_t MainQuestData::OpenNpcID() const { return QuestRef->OpenNpcID(); }
QuestData::Rewards MainQuestData::FurnitureReward() const { return QuestRef->FurnitureReward(); }
QuestData::Rewards MainQuestData::EquipmentReward() const { return QuestRef->EquipmentReward(); }
QuestData::Rewards MainQuestData::StuffReward() const { return QuestRef->StuffReward(); }
QuestData::Rewards MainQuestData::ArtifactReward() const { return QuestRef->ArtifactReward(); }
QuestData::Rewards MainQuestData::TicketReward() const { return QuestRef->TicketReward(); }

bool MainQuestData::IsClosable() const { return state == MainQuestState::WaitForClose; }
bool MainQuestData::IsOpenable() const { return state == MainQuestState::Add; }
bool MainQuestData::IsOpened() const { return state == MainQuestState::Opened; }
void MainQuestData::SetClose() { state = MainQuestState::Closed; }

// Compares the names of the action types, because GetActionData has already turned the enum value
// into text.
bool MainQuestData::IsItemSupply(std::int32_t actionNo) const {
  return GetActionData(actionNo).action == NameOf(MainQuestActionType::FixedNpcOrderSupply);
}

QuestData::Action MainQuestData::GetActionData(std::int32_t actionNo) const {
  const auto& quest = *QuestRef;
  // Fixes the meaning of the design parameters for all three actions: the first is the reference,
  // the second the count and the third the NPC. So parameters 301, 5 and 12 mean 5 of item 301
  // with NPC 12 in a supply action.
  auto action = [](MainQuestActionType type, std::int32_t refId, std::int32_t count, std::int32_t npcId) {
    return Action{std::string(NameOf(type)), refId, count, npcId};
  };
  switch (actionNo) {
    case 1:
      return action(quest.Action1(), quest.Action1Param1(), quest.Action1Param2(), quest.Action1Param3());
    case 2:
      return action(quest.Action2(), quest.Action2Param1(), quest.Action2Param2(), quest.Action2Param3());
    case 3:
      return action(quest.Action3(), quest.Action3Param1(), quest.Action3Param2(), quest.Action3Param3());
    default:
      // Numbers outside 1 to 3 give a default Action.
      return {};
  }
}

std::int32_t MainQuestData::GetActionSuccessCount(std::int32_t actionNo) const {
  return actionNo == 1 ? value1 : actionNo == 2 ? value2 : actionNo == 3 ? value3 : 0;
}

std::string MainQuestData::GetTalkString(QuestTalkState talkState) const {
  auto texts = Designs().L10N.MainQuestString->Item(refId);
  if (!texts) return {};
  // Picks the text of the active action, or an empty string if none of the three is active. The
  // std::string() at the end makes the result a copy, so it does not refer to an argument that may
  // be gone after the call.
  auto ofAction = [this](const std::string& first, const std::string& second, const std::string& third) {
    return currentActionId == 1 ? first : currentActionId == 2 ? second : currentActionId == 3 ? third : std::string();
  };
  switch (talkState) {
    case QuestTalkState::Open:
      return texts->Open();
    case QuestTalkState::NpcTalk:
    // Running short of goods repeats the action's normal text.
    case QuestTalkState::ItemSupplyNotEnough:
      return ofAction(texts->Action1(), texts->Action2(), texts->Action3());
    case QuestTalkState::ItemSupplyClose:
      return ofAction(texts->Action1Close(), texts->Action2Close(), texts->Action3Close());
    case QuestTalkState::Complete:
      return ofAction(texts->Action1Complete(), texts->Action2Complete(), texts->Action3Complete());
    default:
      return {};
  }
}

// The values replace the stored progress, so pass the current totals of all three actions,
// including those that have not changed.
void MainQuestData::SetCurrentAction(std::int32_t currentAction, std::int32_t newValue1, std::int32_t newValue2,
                                     std::int32_t newValue3) {
  currentActionId = currentAction;
  value1 = newValue1;
  value2 = newValue2;
  value3 = newValue3;
}
