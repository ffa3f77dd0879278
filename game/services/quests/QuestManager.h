#pragma once

#include "engine/platform/DateTime.h"
#include "game/foundation/ManagerBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class EventQuestData;
class MainQuestData;
class SideQuestData;
class TimeOrderData;
class WillowOrderData;

// The player's quests and orders. (The beginning of it: nobody talks about them yet.)
class QuestManager final : public ManagerBase<QuestManager>, public IUpdatable {
 public:
  template <class T>
  using Pointer = std::shared_ptr<T>;

  void Update() override {}
  void UnloadGame() override { ClearQuests(); }

  // As they are at the login. What is absent stays as it is.
  void SetQuestData(const Pointer<Kivra::MainQuest>& mainQuest, const Pointer<Kivra::SideQuest>& sideQuest,
                    const Pointer<Kivra::TimeOrder>& timeOrder,
                    const std::vector<Pointer<Kivra::EventQuest>>& eventQuests,
                    const Pointer<Kivra::WillowOrder>& willowOrder, engine::DateTime canSyncAt);
  void ClearQuests();

  // The values tell how far the player is with each action. Nothing comes of a quest that nobody has designed.
  Pointer<::MainQuestData> FillMainQuestData(std::int32_t questRef, Kivra::MainQuestState state, std::int32_t action,
                                             std::int32_t value1, std::int32_t value2, std::int32_t value3);
  Pointer<::SideQuestData> FillSideQuestData(std::int32_t questRef, Kivra::SideQuestState state, std::int32_t action,
                                             std::int32_t value1);
  Pointer<EventQuestData> FillEventQuestData(std::int32_t questRef, Kivra::EventQuestState state,
                                             const Pointer<Kivra::NpcOrder>& npcOrder, std::int32_t action,
                                             std::int32_t value1, std::int32_t value2);
  void FillTimeOrderData(const Pointer<Kivra::TimeOrder>& timeOrder);
  Pointer<EventQuestData> FindQuestById(std::int32_t questRef) const;

  // Lets the NPC of the main quest play their part.
  void MainQuestNpcSetting();
  // Shows above whose heads there is something to talk about.
  void UpdateQuestNpcs();

  std::vector<Pointer<EventQuestData>> EventQuestDataList;  // not closed, the newest first
  Pointer<::MainQuestData> MainQuestData;
  Pointer<::SideQuestData> SideQuestData;
  Pointer<::TimeOrderData> TimeOrderData;
  Pointer<::WillowOrderData> WillowOrderData;
  engine::DateTime canEventQuestSyncAt;
  bool isUpdated = true;  // the screens want to know
};
