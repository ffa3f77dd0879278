// The part of QuestManager that shows in the town and in the list of quests what there is to do.

#include "game/characters/CharacterBase.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Order.h"
#include "schema/design/Quest.h"
#include "schema/wire/Quest.h"

#include <algorithm>

namespace {

// Does nothing if the NPC has no agent at the moment.
void DirectNpc(std::int32_t npcID, std::string_view state) {
  if (auto agent = NTAgentHelper::GetAgent(npcID)) AgentManager::Instance().ChangeState(agent->agentID, state);
}

// The refresh method comes in as a member pointer, so the callers share one way of reaching the
// list.
void WithQuestList(void (QuestWidget::*refresh)()) {
  WidgetManager::Instance().TryWith<QuestWidget>([refresh](QuestWidget* list) { (list->*refresh)(); });
}

// Accepts null and characters without a widget holder, so callers can pass on the result of a
// lookup unchecked.
void ShowQuestCue(CharacterBase* npc, bool isShown) {
  auto* signs = npc ? npc->GetComponent<CharacterWidgetHolder>() : nullptr;
  if (!signs) return;
  if (isShown) {
    signs->SpawnQuestCue(false);
  } else {
    signs->Despawn(CharacterUI3D::QuestCue);
  }
}

}  // namespace

// Plays the movie that the main quest names for its NPCs. This needs a quest that is not closed
// and the player's own, active town, which must also be the default one.
void QuestManager::MainQuestNpcSetting() {
  DataManager& data = DataManager::Instance();
  if (!MainQuestData || MainQuestData->state == Kivra::MainQuestState::Closed) return;
  if (!GameManager::IsTownActive() || !data.IsInMyTown() ||
      data.Town->TownRefID != GameConfig::Contents::TownRefID_Default) {
    return;
  }
  // A quest without a setting leaves the NPCs as they are.
  const std::string& setting = MainQuestData->QuestRef->NpcSetting();
  if (!setting.empty()) TutorialBase::PlayMovie(setting, true);
}

void QuestManager::CallEventQuestNpc(const QuestData& quest) {
  DirectNpc(quest.OpenNpcID(), "OutdoorFixed_EventQuest");
}

// The pointer is taken by value, so it stays valid even if the caller passes the element of the
// list that is erased here.
void QuestManager::OnEventQuestClosed(Pointer<EventQuestData> quest) {
  if (!quest) return;
  // The quest leaves the list before the cue is worked out again, because HasOffer searches this
  // list. The cue at the NPC then stays only if something else is on offer there.
  std::erase(EventQuestDataList, quest);
  DirectNpc(quest->OpenNpcID(), "OutdoorFixed_RunAndDisappear");
  quest->SetClose();
  UpdateQuestNotification(quest);
}

// Has no co_yield, so once it runs it goes through to the end without a pause.
engine::Routine QuestManager::UpdateQuestNpcs() {
  // The cues are cleared before the town is checked, so none are left over when the player is in
  // another town.
  ClearQuestNotification();
  if (!DataManager::Instance().IsInMyTown()) co_return;
  // Goes through a copy, so the loop stays valid even if the list changes while the NPCs are being
  // called.
  for (const auto& quest : std::vector(EventQuestDataList)) CallEventQuestNpc(*quest);
  UpdateQuestNotification();
}

void QuestManager::RefreshList() {
  isUpdated = true;
  WithQuestList(&QuestWidget::RefreshView);
}

// Works out the cues anew for the NPCs of all quests, the individual ranking and the time order.
// An NPC with several quests is handled more than once, which does no harm, as each pass asks
// HasOffer for the whole answer.
void QuestManager::UpdateQuestNotification() {
  RefreshList();
  for (const auto& quest : AllQuests()) UpdateQuestCue(quest->OpenNpcID());
  if (DataManager::Instance().CurrentIndividualRanking.Value()) UpdateQuestCue(IndividualRankingMatch::NpcID);
  UpdateTimeOrder();
}

// Refreshes the cue of one quest's NPC only. The list is refreshed as a whole, and a null quest is
// ignored.
void QuestManager::UpdateQuestNotification(const Pointer<QuestData>& quest) {
  if (!quest) return;
  RefreshList();
  UpdateQuestCue(quest->OpenNpcID());
}

void QuestManager::UpdateTimeOrder() {
  WithQuestList(&QuestWidget::RefreshTimeOrderIcon);
  // The order can be missing, and so can its reference, so both are tested before the NPC is
  // looked up.
  if (TimeOrderData && TimeOrderData->TimeOrderRef) UpdateQuestCue(TimeOrderData->TimeOrderRef->NpcID());
  isUpdated = true;
}

// Touches only the icon in the list and leaves the cues in town alone.
void QuestManager::UpdateWillowOrder() {
  WithQuestList(&QuestWidget::RefreshWillowOrderIcon);
  isUpdated = true;
}

// Covers every NPC in the manager's list, with or without a quest, so that no cue is missed.
void QuestManager::ClearQuestNotification() {
  for (const auto& npc : NPCManager::Instance().GetNPCList()) ShowQuestCue(npc.Get(), false);
}

void QuestManager::UpdateQuestCue(std::int32_t npcID) const { UpdateQuestCue(NPCManager::Instance().GetNPC(npcID)); }

// Shows or hides the cue by the current state, so it can be called after any change. Outside the
// player's own town it changes nothing, and cues are removed there by ClearQuestNotification.
void QuestManager::UpdateQuestCue(CharacterBase* npc) const {
  auto* identity = npc ? npc->GetComponent<Identity>() : nullptr;
  if (identity && DataManager::Instance().IsInMyTown()) ShowQuestCue(npc, HasOffer(identity->refID));
}

// Side quests are not checked, because they are offered by telephone.
bool QuestManager::HasOffer(std::int32_t npcID) const {
  // Serves both the main quest, which may be null, and the entries of the event quest list. A
  // quest counts only while it can be opened, so one already under way gives no cue unless
  // IsOpenable still holds.
  auto isOffered = [npcID](const auto& quest) { return quest && quest->IsOpenable() && quest->OpenNpcID() == npcID; };
  if (isOffered(MainQuestData) || std::ranges::any_of(EventQuestDataList, isOffered)) return true;
  // The time order is asked about this NPC's talk, not about being openable.
  if (TimeOrderData && TimeOrderData->HasTalk(npcID)) return true;
  // The ranking has one fixed NPC, who shows the cue as long as the ranking is running.
  return npcID == IndividualRankingMatch::NpcID && IndividualRankingMatch::IsRunning();
}
