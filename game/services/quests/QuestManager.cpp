/*
 * Builds the player's quests and orders from server data and checks them again while a town is
 * active. In the Idle and Normal UI states, Update compares the goods with what the quests ask for
 * and requests new event quests and timed orders; in other states it only moves lastUpdateTime
 * ahead. SyncEventQuest shares that time and sends nothing until it has been set once. The Fill
 * methods join a design row with the server's state, and a failed look-up leaves the stored data
 * as it was. SetQuestData calls them, and UnloadGame clears quests and times for the next player.
 */
#include "game/services/quests/QuestManager.h"

#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/QuestRequests.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Constant.h"
#include "schema/design/Level.h"
#include "schema/design/Order.h"
#include "schema/design/Quest.h"
#include "schema/wire/Quest.h"
#include "schema/wire/TimeOrder.h"

#include <algorithm>
#include <utility>

namespace {

// Sets only refId and QuestRef. The caller still has to fill in the state and the current action,
// and only then work out isAction. A nullptr makes the Fill methods return before they replace
// anything.
template <class Quest, class Table>
std::shared_ptr<Quest> MakeQuest(const Table& table, std::int32_t questRef) {
  auto design = table.Item(questRef);
  if (!design) {
    DCon::LogError("QuestRef is null: {0}", questRef);
    return nullptr;
  }
  auto quest = std::make_shared<Quest>();
  quest->refId = questRef;
  quest->QuestRef = design;
  return quest;
}

// Whether the goal of the current action is reached.
bool IsDone(const QuestData& quest) {
  // A quest that is not open is never done, whatever its counter says. For an open one, 5 of 5
  // counts as done and 4 of 5 does not.
  return quest.IsOpened() &&
         quest.GetActionSuccessCount(quest.currentActionId) >= quest.GetActionData(quest.currentActionId).count;
}

// The required level is included: if the permit level is 7, a player of level 7 may already do it.
bool IsPermitted(Kivra::Blueprint::PermitActionType action) {
  return Me().Level >= BlueprintStorage::Instance().GetActionPermitLevel(action);
}

bool IsUnderWay(const TimedOrder& order) { return order && order.IsAccepted() && !order.IsExpired(); }

// One open box whose goods the player holds is enough. IsAction() gives access to the stored flag
// itself, so the exchange writes the new value and hands back the old one. The result is true only
// when the flag flips, in either direction.
bool CheckOrderStuff(const TimedOrder& order) {
  if (!order) return false;
  bool canSupply = std::ranges::any_of(order.Boxes(), [](const auto& box) { return !box.isClosed && box.IsHeld(); });
  return std::exchange(order.IsAction(), canSupply) != canSupply;
}

}  // namespace

void QuestManager::Start() {
  int minutes = ConstantOf(Kivra::Blueprint::ConstantType::EventQuestOccurCheckCycle);
  // The constant is in minutes and gets 6 seconds on top, so 10 minutes become 606 seconds.
  eventQuestCheckCycle = engine::TimeSpan::FromSeconds(minutes * 60 + 6);
  updateCycle = updateShortCycle = engine::TimeSpan::FromSeconds(2);
}

void QuestManager::Update() {
  // The checks below read the avatar's level and goods, so they have to wait until the avatar is
  // loaded.
  if (!GameManager::IsTownActive() || !DataManager::Instance().MyAvatar) return;
  switch (UIManager::Instance().GetCurrentState()) {
    case UIState::Cinematic:
    case UIState::GUIView:
    case UIState::Dialog:
    case UIState::WebView:
      // Puts the time 2 seconds into the future. SyncEventQuest waits another updateCycle after
      // it, so an event quest is requested more than 4 seconds after the last frame in one of
      // these states.
      lastUpdateTime = ServerNow() + updateCycle;
      break;
    case UIState::Idle:
    case UIState::Normal:
      UpdateQuestCondition();
      SyncEventQuest();
      SyncTimeOrder();
      break;
    default:
      // The maximum keeps a later time that is already set, so this state can lengthen the wait
      // but not shorten it.
      lastUpdateTime = std::max(lastUpdateTime, ServerNow() + updateShortCycle);
  }
}

void QuestManager::UpdateQuestCondition() {
  const MyAvatarData& me = Me();
  // Another time is not always a later one, because the device's clock may have been set back.
  std::pair changedAt(me.Stuff->ChangedAt.Value(), me.Seed->ChangedAt.Value());
  // Both times are compared as a pair, so a change in either store starts the check. Frames
  // without a change stop here and do not go through the quests.
  if (changedAt == lastStuffChanged) return;
  lastStuffChanged = changedAt;

  bool hasFlipped = false;
  // The |= calls CheckStuff for each quest even after one has flipped. A short-circuiting || would
  // skip the rest and leave their flags out of date.
  for (const auto& quest : AllQuests()) hasFlipped |= CheckStuff(quest);
  if (IsUnderWay(TimeOrderData)) hasFlipped |= CheckTimeOrderStuff(TimeOrderData);
  if (IsUnderWay(WillowOrderData)) hasFlipped |= CheckWillowOrderStuff(WillowOrderData);
  if (hasFlipped) RefreshList();
}

// Asks the server for new event quests. Waits until the player has been free for a moment, because the NPCs of these
// quests come running.
void QuestManager::SyncEventQuest() {
  engine::DateTime now = ServerNow();
  // An empty time means that Update has not passed through a busy state yet. Otherwise, with
  // lastUpdateTime at 12:00:02 and a cycle of 2 seconds, the method goes on only after 12:00:04.
  if (lastUpdateTime == engine::DateTime() || lastUpdateTime + updateCycle >= now) return;
  if (!IsPermitted(Kivra::Blueprint::PermitActionType::EventQuest)) return;

  if (!DataManager::Instance().IsInMyTown()) {
    lastUpdateTime = now + updateCycle;
  } else if (UIManager::Instance().GetCurrentState() != UIState::Normal) {
    lastUpdateTime = now + updateShortCycle;
  } else {
    // The request goes out only when the allowed time is more than 5 seconds past. With a cycle of
    // 606 seconds, a request at second 0 is followed by the next one after second 611, unless
    // canEventQuestSyncAt is set anew in between.
    if (canEventQuestSyncAt < now.AddSeconds(-5)) {
      NetworkHelper::SendEventQuestSync();
      // Moved ahead when the request is sent, not when the answer arrives, so the checks made
      // meanwhile do not send it again.
      canEventQuestSyncAt = now + eventQuestCheckCycle;
    }
    // Set even if nothing was sent, so the next check comes a full updateCycle later and not in
    // the next frame.
    lastUpdateTime = now;
  }
}

void QuestManager::SyncTimeOrder() {
  engine::DateTime now = ServerNow(), minuteAgo = now.AddMinutes(-1);
  // Removes the NPC's sign when the offer has run out, because nothing else changes then.
  if (TimeOrderData && TimeOrderData->TimeOrderRef && TimedOrder(TimeOrderData).IsAdded()) {
    engine::DateTime end = TimeOrderData->TimeOrder->ExpireAt();
    // The exchange runs only once the offer has ended. It remembers that end, so the sign is
    // updated once for each end time and not in every frame.
    if (end <= now && std::exchange(lastOfferEnd, end) != end) UpdateQuestCue(TimeOrderData->TimeOrderRef->NpcID());
  }

  // At most one request a minute. The time is stored on sending, so a request that brings no order
  // is repeated after a minute.
  if (lastTimeOrderTime >= minuteAgo) return;
  // An order that is still shown blocks the request, and so does one that ended less than a minute
  // ago: after an end at 12:00:00, the next is requested after 12:01:00.
  if (TimeOrderData && (TimeOrderData->IsShowQuest() || TimeOrderData->TimeOrder->ExpireAt() >= minuteAgo)) return;
  if (!DataManager::Instance().IsInMyTown() || !IsPermitted(Kivra::Blueprint::PermitActionType::TimeOrder)) return;
  NetworkHelper::SendTimeOrderAdd();
  lastTimeOrderTime = now;
}

// Touches only quests whose current action is to supply goods; the others keep their flag. If 5
// are needed, going from 4 to 5 returns true, and going from 5 to 6 returns false because the flag
// stays set.
bool QuestManager::CheckStuff(const Pointer<QuestData>& quest) {
  if (!quest || !quest->IsItemSupply(quest->currentActionId)) return false;
  QuestData::Action action = quest->GetActionData(quest->currentActionId);
  bool isReached = Me().GetStuffCount(action.refId) >= action.count;
  return std::exchange(quest->isAction, isReached) != isReached;
}

// The leading :: is needed because the member TimeOrderData hides the class of the same name. Both
// kinds of order convert to TimedOrder and share one check.
bool QuestManager::CheckTimeOrderStuff(const Pointer<::TimeOrderData>& order) { return CheckOrderStuff(order); }

bool QuestManager::CheckWillowOrderStuff(const Pointer<::WillowOrderData>& order) { return CheckOrderStuff(order); }

// {true, false, false} finds index 1 and returns 2, and {true, true, true} finds the end and
// returns 4. A later true does not count while an earlier one is missing: {false, true} returns 1.
std::int32_t QuestManager::CurrentAction(std::initializer_list<bool> done) {
  return static_cast<std::int32_t>(std::ranges::find(done, false) - done.begin()) + 1;
}

void QuestManager::SetQuestData(const Pointer<Kivra::MainQuest>& mainQuest, const Pointer<Kivra::SideQuest>& sideQuest,
                                const Pointer<Kivra::TimeOrder>& timeOrder,
                                const std::vector<Pointer<Kivra::EventQuest>>& eventQuests,
                                const Pointer<Kivra::WillowOrder>& willowOrder, engine::DateTime canSyncAt) {
  if (mainQuest) {
    FillMainQuestData(mainQuest->MainQuestRef(), mainQuest->State(),
                      CurrentAction({mainQuest->Cond1(), mainQuest->Cond2(), mainQuest->Cond3()}), mainQuest->Value1(),
                      mainQuest->Value2(), mainQuest->Value3());
  }
  if (sideQuest) {
    FillSideQuestData(sideQuest->SideQuestRef(), sideQuest->State(), CurrentAction({sideQuest->Cond1()}),
                      sideQuest->Value1());
  }
  if (timeOrder) FillTimeOrderData(timeOrder);
  // Each quest is inserted at the front, so the last one in eventQuests ends up first. The list is
  // not emptied here; calling this again without ClearQuests would add the same quests twice.
  for (const auto& quest : eventQuests) {
    FillEventQuestData(quest->EventQuestRef(), quest->State(), quest->NpcOrder(),
                       CurrentAction({quest->Cond1(), quest->Cond2()}), quest->Value1(), quest->Value2());
  }
  WillowOrderData = ::WillowOrderData::GetWillowOrderData(willowOrder);
  canEventQuestSyncAt = canSyncAt;
}

// Drops only this object's pointers. A reward callback that still holds a quest keeps it alive.
void QuestManager::ClearQuests() {
  EventQuestDataList.clear();
  MainQuestData = nullptr;
  SideQuestData = nullptr;
  TimeOrderData = nullptr;
  WillowOrderData = nullptr;
}

// Makes a new object instead of changing the old one, so a pointer to the earlier main quest no
// longer equals MainQuestData. NpcTalk relies on that comparison.
std::shared_ptr<MainQuestData> QuestManager::FillMainQuestData(std::int32_t questRef, Kivra::MainQuestState state,
                                                               std::int32_t action, std::int32_t value1,
                                                               std::int32_t value2, std::int32_t value3) {
  auto quest = MakeQuest<::MainQuestData>(*Designs().MainQuest, questRef);
  if (!quest) return nullptr;
  quest->state = state;
  quest->SetCurrentAction(action, value1, value2, value3);
  // Has to follow the two lines above, because IsDone reads the state, the current action and its
  // progress.
  quest->isAction = IsDone(*quest);
  MainQuestData = quest;
  // Gets no argument, so the new quest must be stored before this call.
  MainQuestNpcSetting();
  return quest;
}

std::shared_ptr<SideQuestData> QuestManager::FillSideQuestData(std::int32_t questRef, Kivra::SideQuestState state,
                                                               std::int32_t action, std::int32_t value1) {
  auto quest = MakeQuest<::SideQuestData>(*Designs().SideQuest, questRef);
  if (!quest) return nullptr;
  quest->state = state;
  quest->SetCurrentAction(action, value1);
  quest->isAction = IsDone(*quest);
  return SideQuestData = quest;
}

std::shared_ptr<EventQuestData> QuestManager::FillEventQuestData(std::int32_t questRef, Kivra::EventQuestState state,
                                                                 const Pointer<Kivra::NpcOrder>& npcOrder,
                                                                 std::int32_t action, std::int32_t value1,
                                                                 std::int32_t value2) {
  auto quest = MakeQuest<EventQuestData>(*Designs().EventQuest, questRef);
  if (!quest) return nullptr;
  quest->state = state;
  quest->addAt = ServerNow();
  quest->npcOrder = npcOrder;
  quest->SetCurrentAction(action, value1, value2);
  quest->isAction = IsDone(*quest);
  // A closed quest is still returned to the caller but does not enter the list.
  if (state != Kivra::EventQuestState::Closed) EventQuestDataList.insert(EventQuestDataList.begin(), quest);
  return quest;
}

// Only checks that the design row exists. If it does not, the previous order stays in place.
void QuestManager::FillTimeOrderData(const Pointer<Kivra::TimeOrder>& timeOrder) {
  if (!Designs().TimeOrder->Item(timeOrder->TimeOrderRef())) {
    return DCon::LogError("QuestRef is null: {0}", timeOrder->TimeOrderRef());
  }
  TimeOrderData = std::make_shared<::TimeOrderData>(timeOrder);
}

std::shared_ptr<EventQuestData> QuestManager::FindQuestById(std::int32_t questRef) const {
  return FindBy(EventQuestDataList, &EventQuestData::refId, questRef);
}

// The order matters: GetQuestTalk takes the first match, so the main quest comes before the side
// quest, and both before the event quests. The vector is a copy, but its pointers lead to the
// stored quests, so flags set through it last.
std::vector<std::shared_ptr<QuestData>> QuestManager::AllQuests() const {
  std::vector<Pointer<QuestData>> quests;
  if (MainQuestData) quests.push_back(MainQuestData);
  if (SideQuestData) quests.push_back(SideQuestData);
  quests.insert(quests.end(), EventQuestDataList.begin(), EventQuestDataList.end());
  return quests;
}

// A locked quest fails IsFree, which stops talks, accepting, supplying and taking the reward. An
// unknown questRef does nothing.
void QuestManager::LockQuest(std::int32_t questRef) {
  if (auto quest = FindQuestById(questRef)) quest->isLock = true;
}

void QuestManager::UnlockQuest(std::int32_t questRef) {
  if (auto quest = FindQuestById(questRef)) quest->isLock = false;
}

void QuestManager::UnloadGame() {
  ClearQuests();
  // The next player starts without these waiting times.
  lastUpdateTime = lastTimeOrderTime = lastOfferEnd = {};
  // The next player's change times are then compared with empty ones and not with those of the
  // previous player. canEventQuestSyncAt is not reset here; SetQuestData overwrites it.
  lastStuffChanged = {};
}
