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
#include <vector>

class CharacterBase;
class EventQuestData;
class Identity;
class MainQuestData;
class QuestData;
class SideQuestData;
class TimeOrderData;
class WillowOrderData;

// The player's quests and orders: the main quest, a side quest, some event quests, a time order and a willow order.
// Knows who of the townsfolk has something to say about them, does what the player decides in such a talk, and asks
// the server for new ones now and then.
class QuestManager final : public ManagerBase<QuestManager>, public IUpdatable {
 public:
  template <class T>
  using Pointer = std::shared_ptr<T>;

  void Awake() override { EventQuestDataList.clear(); }
  void Start() override;
  void Update() override;
  void UnloadGame() override;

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
  // The first action that is not done yet; one past the last when all are.
  static std::int32_t CurrentAction(std::initializer_list<bool> done);
  Pointer<EventQuestData> FindQuestById(std::int32_t questRef) const;

  // -- Talks. Nobody has anything to say about a quest while a request about it is on its way.
  Pointer<QuestData> GetQuestTalk(std::int32_t npcID) const;
  static bool HasQuestTalk(const Pointer<QuestData>& quest, std::int32_t npcID);
  // About a quest, or about the time order.
  bool HasTalk(std::int32_t npcID) const;
  void DoQuestTalk(Identity* identity, Pointer<QuestData> quest);
  // What an action is about, in the player's language.
  static std::string InQuireActionName(Kivra::Blueprint::MainQuestActionType type, std::int32_t targetID);

  // -- What the player decides.
  void AcceptQuest(const Pointer<QuestData>& quest);
  void NpcTalk(std::int32_t npcID, const Pointer<QuestData>& quest);
  // The player may be asked first whether to part with the last seeds. The callback hears whether the goods were sent.
  void NpcOrderSupply(std::int32_t npcID, Pointer<QuestData> quest, Core::Action<bool> decided = {});
  // These show the reward, and taking it closes the quest. False when the quest is not ready for that.
  bool CloseQuest(const Pointer<QuestData>& quest);
  bool CloseMainQuest(const Pointer<::MainQuestData>& quest);
  bool CloseSideQuest(const Pointer<::SideQuestData>& quest);
  bool CloseEventQuest(const Pointer<EventQuestData>& quest);
  // Not one that is finished.
  void EventQuestRemove(std::int32_t questRef) { EventQuestRemove(FindQuestById(questRef)); }
  void EventQuestRemove(Pointer<EventQuestData> quest);
  // Tells the server when that is what the main quest waits for.
  void SendFacilityMainQuestAction(std::int64_t facilityNo, std::int32_t facilityRef,
                                   Kivra::Blueprint::MainQuestActionType type);

  // -- What the server has decided.
  void OnMainQuestAction(const Pointer<::MainQuestData>& quest, bool callByDialog);
  void OnSideQuestAction(const Pointer<::SideQuestData>& quest, bool callByDialog);
  void OnEventQuestAction(const Pointer<EventQuestData>& quest);
  void OnEventQuestAccepted(const Pointer<EventQuestData>& quest);
  void OnMainQuestClosed(std::int32_t questRef);
  void OnSideQuestClosed(std::int32_t questRef);
  void OnEventQuestClosed(std::int32_t questRef) { OnEventQuestClosed(FindQuestById(questRef)); }
  void OnEventQuestClosed(Pointer<EventQuestData> quest);
  // Event quests only.
  void LockQuest(std::int32_t questRef);
  void UnlockQuest(std::int32_t questRef);
  // Has the offers opened that come with the end of a main quest.
  static engine::Routine JudegeChanceIsShow(std::int32_t mainQuestRef);

  // -- What the town and the list of quests show.
  // Lets the NPC of the main quest play their part.
  void MainQuestNpcSetting();
  // Who gives an event quest comes and waits for the player.
  static void CallEventQuestNpc(const QuestData& quest);
  engine::Routine UpdateQuestNpcs();
  void UpdateQuestNotification();
  void UpdateQuestNotification(const Pointer<QuestData>& quest);
  void UpdateTimeOrder();
  void UpdateWillowOrder();
  static void ClearQuestNotification();
  // The sign over the head of somebody who has something to offer.
  void UpdateQuestCue(CharacterBase* npc) const;

  // -- Whether the player has the goods. Each notes that in isAction, and tells whether it has changed.
  static bool CheckStuff(const Pointer<QuestData>& quest);
  static bool CheckTimeOrderStuff(const Pointer<::TimeOrderData>& order);
  static bool CheckWillowOrderStuff(const Pointer<::WillowOrderData>& order);

  std::vector<Pointer<EventQuestData>> EventQuestDataList;  // not closed, the newest first
  Pointer<::MainQuestData> MainQuestData;
  Pointer<::SideQuestData> SideQuestData;
  Pointer<::TimeOrderData> TimeOrderData;
  Pointer<::WillowOrderData> WillowOrderData;
  engine::DateTime canEventQuestSyncAt;
  bool isUpdated = true;  // since the list of quests was last laid out

 private:
  // The main quest, the side quest, the event quests.
  std::vector<Pointer<QuestData>> AllQuests() const;
  void OnQuestAction(const Pointer<QuestData>& quest, bool callByDialog);
  // Whatever its lock says now: the player takes the reward later.
  void ShowReward(const Pointer<QuestData>& quest);
  void TakeReward(const Pointer<QuestData>& quest);
  void UpdateQuestCue(std::int32_t npcID) const;
  bool HasOffer(std::int32_t npcID) const;
  void RefreshList();

  void UpdateQuestCondition();
  void SyncEventQuest();
  void SyncTimeOrder();

  engine::DateTime lastUpdateTime;  // the event quests are looked at again one cycle after it
  engine::DateTime lastTimeOrderTime, lastStuffChanged;
  engine::TimeSpan eventQuestCheckCycle, updateCycle, updateShortCycle;
};
