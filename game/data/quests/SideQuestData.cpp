/*
 * Answers the base class's questions for a quest with one action: the rewards and the task come
 * from the design entry QuestRef, the stage from state. QuestRef must be set before the rewards,
 * the NPC or the action are asked for, because it is used without a check.
 */
#include "game/data/quests/SideQuestData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Quest.h"
#include "schema/text/Quest.h"
#include "schema/wire/Quest.h"

using Kivra::SideQuestState;

std::int32_t SideQuestData::Coin() const { return QuestRef->Coin(); }
std::int32_t SideQuestData::Exp() const { return QuestRef->Exp(); }
std::int32_t SideQuestData::OpenNpcID() const { return QuestRef->OpenNpcID(); }

bool SideQuestData::IsClosable() const { return state == SideQuestState::WaitForClose; }
bool SideQuestData::IsOpenable() const { return state == SideQuestState::Add; }
bool SideQuestData::IsOpened() const { return state == SideQuestState::Opened; }
void SideQuestData::SetClose() { state = SideQuestState::Closed; }

QuestData::Action SideQuestData::GetActionData(std::int32_t actionNo) const {
  // The empty action has no name, so GetTalkState() finds no matching task in it.
  if (actionNo != 1) return {};
  return {std::string(NameOf(QuestRef->Action1())), QuestRef->Action1Param1(), QuestRef->Action1Param2(), 0};
}

std::string SideQuestData::GetTalkString(QuestTalkState talkState) const {
  // Only the offer has a text. The other talk states, and quests without a text entry, give an
  // empty string.
  auto texts = Designs().L10N.SideQuestString->Item(refId);
  return texts && talkState == QuestTalkState::Open ? texts->Open() : std::string();
}

void SideQuestData::SetCurrentAction(std::int32_t action, std::int32_t value) {
  currentActionId = action;
  value1 = value;
}
