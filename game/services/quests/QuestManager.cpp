#include "game/services/quests/QuestManager.h"

#include "engine/platform/Log.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/net/NetworkManager.h"
#include "schema/design/Order.h"
#include "schema/design/Quest.h"
#include "schema/wire/Quest.h"
#include "schema/wire/TimeOrder.h"

#include <algorithm>

namespace {

// The first action that is not done yet; one past the last when all are.
std::int32_t CurrentAction(std::initializer_list<bool> done) {
  return static_cast<std::int32_t>(std::ranges::find(done, false) - done.begin()) + 1;
}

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
  return quest.IsOpened() &&
         quest.GetActionSuccessCount(quest.currentActionId) >= quest.GetActionData(quest.currentActionId).count;
}

}  // namespace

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
  for (const auto& quest : eventQuests) {
    FillEventQuestData(quest->EventQuestRef(), quest->State(), quest->NpcOrder(),
                       CurrentAction({quest->Cond1(), quest->Cond2()}), quest->Value1(), quest->Value2());
  }
  WillowOrderData = ::WillowOrderData::GetWillowOrderData(willowOrder);
  canEventQuestSyncAt = canSyncAt;
}

void QuestManager::ClearQuests() {
  EventQuestDataList.clear();
  MainQuestData = nullptr;
  SideQuestData = nullptr;
  TimeOrderData = nullptr;
  WillowOrderData = nullptr;
}

std::shared_ptr<MainQuestData> QuestManager::FillMainQuestData(std::int32_t questRef, Kivra::MainQuestState state,
                                                               std::int32_t action, std::int32_t value1,
                                                               std::int32_t value2, std::int32_t value3) {
  auto quest = MakeQuest<::MainQuestData>(*BlueprintStorage::Instance().Tables.MainQuest, questRef);
  if (!quest) return nullptr;
  quest->state = state;
  quest->SetCurrentAction(action, value1, value2, value3);
  quest->isAction = IsDone(*quest);
  MainQuestData = quest;
  MainQuestNpcSetting();
  return quest;
}

std::shared_ptr<SideQuestData> QuestManager::FillSideQuestData(std::int32_t questRef, Kivra::SideQuestState state,
                                                               std::int32_t action, std::int32_t value1) {
  auto quest = MakeQuest<::SideQuestData>(*BlueprintStorage::Instance().Tables.SideQuest, questRef);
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
  auto quest = MakeQuest<EventQuestData>(*BlueprintStorage::Instance().Tables.EventQuest, questRef);
  if (!quest) return nullptr;
  quest->state = state;
  quest->addAt = NetworkManager::Instance().Now();
  quest->npcOrder = npcOrder;
  quest->SetCurrentAction(action, value1, value2);
  quest->isAction = IsDone(*quest);
  if (state != Kivra::EventQuestState::Closed) EventQuestDataList.insert(EventQuestDataList.begin(), quest);
  return quest;
}

void QuestManager::FillTimeOrderData(const Pointer<Kivra::TimeOrder>& timeOrder) {
  if (!BlueprintStorage::Instance().Tables.TimeOrder->Item(timeOrder->TimeOrderRef())) {
    return DCon::LogError("QuestRef is null: {0}", timeOrder->TimeOrderRef());
  }
  TimeOrderData = std::make_shared<::TimeOrderData>(timeOrder);
}

std::shared_ptr<EventQuestData> QuestManager::FindQuestById(std::int32_t questRef) const {
  auto quest = std::ranges::find_if(EventQuestDataList, [&](const auto& one) { return one->refId == questRef; });
  return quest == EventQuestDataList.end() ? nullptr : *quest;
}

void QuestManager::MainQuestNpcSetting() { engine::Pending("QuestManager.MainQuestNpcSetting"); }
void QuestManager::UpdateQuestNpcs() { engine::Pending("QuestManager.UpdateQuestNpcs"); }
