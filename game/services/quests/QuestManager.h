#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class CharacterBase;
class EventQuestData;
class Identity;
class MainQuestData;
class QuestData;
class SideQuestData;
class TimeOrderData;
class WillowOrderData;

// The player's quests and orders: the main quest, a side quest, some event quests, and two orders with a time limit
// (TimeOrder and WillowOrder). Knows which NPCs have something to say about them, carries out what the player decides
// in such a talk, and regularly asks the server for new ones.
class QuestManager final : public ManagerBase<QuestManager>, public IUpdatable {
 public:
  template <class T>
  using Pointer = std::shared_ptr<T>;

  void Awake() override { EventQuestDataList.clear(); }
  void Start() override;
  void Update() override;
  void UnloadGame() override;

  // Sets what the server sends at the sign-in. If `mainQuest`, `sideQuest` or `timeOrder` is nullptr, the old one
  // stays. If `willowOrder` is nullptr, the old one is removed.
  void SetQuestData(const Pointer<Kivra::MainQuest>& mainQuest, const Pointer<Kivra::SideQuest>& sideQuest,
                    const Pointer<Kivra::TimeOrder>& timeOrder,
                    const std::vector<Pointer<Kivra::EventQuest>>& eventQuests,
                    const Pointer<Kivra::WillowOrder>& willowOrder, engine::DateTime canSyncAt);
  void ClearQuests();

  // `value1` to `value3` are the player's progress in the quest's actions. The functions for quests return nullptr if
  // the quest is not in the design tables.
  Pointer<::MainQuestData> FillMainQuestData(std::int32_t questRef, Kivra::MainQuestState state, std::int32_t action,
                                             std::int32_t value1, std::int32_t value2, std::int32_t value3);
  Pointer<::SideQuestData> FillSideQuestData(std::int32_t questRef, Kivra::SideQuestState state, std::int32_t action,
                                             std::int32_t value1);
  Pointer<EventQuestData> FillEventQuestData(std::int32_t questRef, Kivra::EventQuestState state,
                                             const Pointer<Kivra::NpcOrder>& npcOrder, std::int32_t action,
                                             std::int32_t value1, std::int32_t value2);
  void FillTimeOrderData(const Pointer<Kivra::TimeOrder>& timeOrder);
  // Returns the number of the first action that is not done, counted from 1, or one more than the last if all are done.
  static std::int32_t CurrentAction(std::initializer_list<bool> done);
  Pointer<EventQuestData> FindQuestById(std::int32_t questRef) const;

  // -- Talks. While a request about a quest waits for its answer, no NPC talks about that quest.
  Pointer<QuestData> GetQuestTalk(std::int32_t npcID) const;
  static bool HasQuestTalk(const Pointer<QuestData>& quest, std::int32_t npcID);
  // Returns whether the NPC has something to say about a quest or the order with a time limit.
  bool HasTalk(std::int32_t npcID) const;
  void DoQuestTalk(Identity* identity, Pointer<QuestData> quest);
  // Returns the name of the thing or the NPC that an action of a quest is about, in the player's language.
  static std::string InQuireActionName(Kivra::Blueprint::MainQuestActionType type, std::int32_t targetID);

  // -- Called when the player has decided something about a quest.
  void AcceptQuest(const Pointer<QuestData>& quest);
  void NpcTalk(std::int32_t npcID, const Pointer<QuestData>& quest);
  // Sends the goods that the quest asks for. If no seeds would be left, the player is asked first. `decided` is called
  // with true when the goods are sent, or with false if they are not.
  void NpcOrderSupply(std::int32_t npcID, Pointer<QuestData> quest, Core::Action<bool> decided = {});
  // These functions show the reward; the quest is closed when the player takes it. They return false if the quest
  // cannot be closed now.
  bool CloseQuest(const Pointer<QuestData>& quest);
  bool CloseMainQuest(const Pointer<::MainQuestData>& quest);
  bool CloseSideQuest(const Pointer<::SideQuestData>& quest);
  bool CloseEventQuest(const Pointer<EventQuestData>& quest);
  // Gives up the event quest, unless it is finished.
  void EventQuestRemove(std::int32_t questRef) { EventQuestRemove(FindQuestById(questRef)); }
  void EventQuestRemove(Pointer<EventQuestData> quest);
  // Tells the server what the player has done with the facility, if the main quest asks for it.
  void SendFacilityMainQuestAction(std::int64_t facilityNo, std::int32_t facilityRef,
                                   Kivra::Blueprint::MainQuestActionType type);

  // -- Called when the server has changed a quest.
  void OnMainQuestAction(const Pointer<::MainQuestData>& quest, bool callByDialog);
  void OnSideQuestAction(const Pointer<::SideQuestData>& quest, bool callByDialog);
  void OnEventQuestAction(const Pointer<EventQuestData>& quest);
  void OnEventQuestAccepted(const Pointer<EventQuestData>& quest);
  void OnMainQuestClosed(std::int32_t questRef);
  void OnSideQuestClosed(std::int32_t questRef);
  void OnEventQuestClosed(std::int32_t questRef) { OnEventQuestClosed(FindQuestById(questRef)); }
  void OnEventQuestClosed(Pointer<EventQuestData> quest);
  // Both functions work for event quests only.
  void LockQuest(std::int32_t questRef);
  void UnlockQuest(std::int32_t questRef);
  // Asks the server to open the shop offers that appear when this main quest is finished.
  static engine::Routine JudegeChanceIsShow(std::int32_t mainQuestRef);

  // -- What the town and the list of quests show.
  // Starts the movie that the main quest names for its NPC, if there is one. Does nothing outside the player's first
  // land.
  void MainQuestNpcSetting();
  // Makes the NPC who offers the event quest come and wait for the player.
  static void CallEventQuestNpc(const QuestData& quest);
  engine::Routine UpdateQuestNpcs();
  void UpdateQuestNotification();
  void UpdateQuestNotification(const Pointer<QuestData>& quest);
  void UpdateTimeOrder();
  void UpdateWillowOrder();
  static void ClearQuestNotification();
  // Shows the sign above the NPC's head if the NPC has something to offer, else hides it.
  void UpdateQuestCue(CharacterBase* npc) const;

  // -- Store in isAction whether the player has the goods. Return whether isAction has changed.
  static bool CheckStuff(const Pointer<QuestData>& quest);
  static bool CheckTimeOrderStuff(const Pointer<::TimeOrderData>& order);
  static bool CheckWillowOrderStuff(const Pointer<::WillowOrderData>& order);

  std::vector<Pointer<EventQuestData>> EventQuestDataList;  // not closed, the newest first
  Pointer<::MainQuestData> MainQuestData;
  Pointer<::SideQuestData> SideQuestData;
  Pointer<::TimeOrderData> TimeOrderData;
  Pointer<::WillowOrderData> WillowOrderData;
  engine::DateTime canEventQuestSyncAt;
  bool isUpdated = true;  // the list of quests has to be laid out again

 private:
  // Returns the main quest, the side quest and the event quests.
  std::vector<Pointer<QuestData>> AllQuests() const;
  void OnQuestAction(const Pointer<QuestData>& quest, bool callByDialog);
  // Shows the reward even if the quest is locked: the lock only matters when the player takes the reward.
  void ShowReward(const Pointer<QuestData>& quest);
  void TakeReward(const Pointer<QuestData>& quest);
  void UpdateQuestCue(std::int32_t npcID) const;
  bool HasOffer(std::int32_t npcID) const;
  void RefreshList();

  void UpdateQuestCondition();
  void SyncEventQuest();
  void SyncTimeOrder();

  engine::DateTime lastUpdateTime;  // new event quests are asked for one updateCycle after this, at the earliest
  engine::DateTime lastTimeOrderTime;
  engine::DateTime lastOfferEnd;  // end of the latest timed order that has run out before the player accepted it
  std::pair<engine::DateTime, engine::DateTime> lastStuffChanged;  // of the barn and of the silo
  engine::TimeSpan eventQuestCheckCycle, updateCycle, updateShortCycle;
};
