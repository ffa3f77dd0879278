#include "game/net/requests/QuestRequests.h"

#include "game/data/log/EventLogNames.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/quests/QuestManager.h"
#include "schema/wire/Quest.h"

namespace NetworkHelper {
namespace {

Outcome Locking(std::shared_ptr<QuestData> quest) {
  if (quest) quest->isLock = true;
  return Outcome().Releasing(Guard([quest] {
    if (quest) quest->isLock = false;
    QuestManager::Instance().isUpdated = true;
  }));
}

Outcome LockingMainQuest() { return Locking(QuestManager::Instance().MainQuestData); }
Outcome LockingSideQuest() { return Locking(QuestManager::Instance().SideQuestData); }

Outcome LockingEventQuest(std::int32_t questRef) {
  QuestManager::Instance().LockQuest(questRef);
  return Outcome().Releasing(Guard([questRef] {
    QuestManager::Instance().UnlockQuest(questRef);
    QuestManager::Instance().isUpdated = true;
  }));
}

// Locks an event quest during its request. If the quest's time is up, it is removed without a message.
Outcome LockingFleetingQuest(std::int32_t questRef) {
  return LockingEventQuest(questRef).Catch(Kivra::EventQuestResult::EventQuestTimeUp, [questRef] {
    JobHelper::Push([questRef] {
      QuestManager::Instance().EventQuestRemove(questRef);
      // EventQuestRemove() keeps a quest that the player has finished. It is removed here, because the server will
      // always refuse its reward.
      QuestManager::Instance().OnEventQuestClosed(questRef);
    });
    Log(&EventLogManager::OnEventQuestRemoved, EventSources::EventQuestClose, questRef);
  });
}

}  // namespace

Context SendMainQuestAccept(std::int32_t questRefID) {
  auto request = New<Kivra::MainQuestAcceptReq>();
  request->SetMainQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnMainQuestAccept, questRefID, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Tell<Kivra::MainQuestAcceptAck>(request, onSuccess, LockingMainQuest());
}

Context MainQuestSendNpcTalk(std::int32_t npcRef, std::int32_t questRef) {
  auto request = New<Kivra::MainQuestNpcTalkReq>();
  request->SetMainQuestRef(questRef);
  request->SetNpcRef(npcRef);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnMainQuestNpcTalk, questRef, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Tell<Kivra::MainQuestNpcTalkAck>(request, onSuccess, LockingMainQuest());
}

Context SendMainQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questRef) {
  auto request = New<Kivra::MainQuestFixedNpcOrderSupplyReq>();
  request->SetCloseNpcRef(npcRef);
  request->SetMainQuestRef(questRef);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog());
    Log(&EventLogManager::OnMainQuestFixedNpcOrderSupply, questRef, {assets, nonAssets});
  };
  return Tell<Kivra::MainQuestFixedNpcOrderSupplyAck>(request, onSuccess, LockingMainQuest());
}

Context SendMainQuestFacilityAction(std::int32_t facilityNo, std::int32_t mainQuestRef) {
  auto request = New<Kivra::MainQuestFacilityActionReq>();
  request->SetFacilityNo(facilityNo);
  request->SetMainQuestRef(mainQuestRef);
  return Tell<Kivra::MainQuestFacilityActionAck>(request, [=](auto& ack) {
    Log(&EventLogManager::OnMainQuestFacilityAction, mainQuestRef, {{}, ApplyNonAssets(NonAssetsOf(ack))});
  });
}

Context SendMainQuestClose(std::int32_t refID, Core::Action<> ackHandler) {
  auto request = New<Kivra::MainQuestCloseReq>();
  request->SetMainQuestRef(refID);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    JobHelper::Push([=] { QuestManager::Instance().OnMainQuestClosed(refID); });
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    Log(&EventLogManager::OnMainQuestClose, refID, {assets, nonAssets});
    JobHelper::Push(QuestManager::JudegeChanceIsShow(refID));
  };
  return Tell<Kivra::MainQuestCloseAck>(request, onSuccess, LockingMainQuest().Then(ackHandler));
}

Context SendSideQuestAccept(std::int32_t questRefID) {
  auto request = New<Kivra::SideQuestAcceptReq>();
  request->SetSideQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnSideQuestAccept, questRefID, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Tell<Kivra::SideQuestAcceptAck>(request, onSuccess, LockingSideQuest());
}

Context SendSideQuestClose(std::int32_t questRefID, Core::Action<> ackHandler) {
  auto request = New<Kivra::SideQuestCloseReq>();
  request->SetSideQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    JobHelper::Push([=] { QuestManager::Instance().OnSideQuestClosed(questRefID); });
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnSideQuestClose, questRefID, {assets, nonAssets});
  };
  return Tell<Kivra::SideQuestCloseAck>(request, onSuccess, LockingSideQuest().Then(ackHandler));
}

Context SendEventQuestSync() {
  return Tell<Kivra::EventQuestSyncAck>(New<Kivra::EventQuestSyncReq>(), [](auto& ack) {
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    JobHelper::Push([next = ack.CanEventQuestSyncAt()] { QuestManager::Instance().canEventQuestSyncAt = next; });
    Log(&EventLogManager::OnEventQuestSync, {{}, nonAssets});
  });
}

Context SendEventQuestAccept(std::int32_t questId) {
  auto request = New<Kivra::EventQuestAcceptReq>();
  request->SetEventQuestRef(questId);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnEventQuestAccept, questId, {{}, ApplyNonAssets(NonAssetsOf(ack))});
  };
  return Tell<Kivra::EventQuestAcceptAck>(request, onSuccess, LockingFleetingQuest(questId));
}

Context SendEventQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questId) {
  auto request = New<Kivra::EventQuestNpcOrderSupplyReq>();
  request->SetCloseNpcRef(npcRef);
  request->SetEventQuestRef(questId);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnEventQuestNpcOrderSupply, questId, {assets, nonAssets});
  };
  return Tell<Kivra::EventQuestNpcOrderSupplyAck>(request, onSuccess, LockingEventQuest(questId));
}

Context SendEventQuestClose(std::int32_t questRefId) {
  auto request = New<Kivra::EventQuestCloseReq>();
  request->SetEventQuestRef(questRefId);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    JobHelper::Push([=] { QuestManager::Instance().OnEventQuestClosed(questRefId); });
    Log(&EventLogManager::OnEventQuestClose, questRefId, {assets, nonAssets});
  };
  return Tell<Kivra::EventQuestCloseAck>(request, onSuccess, LockingFleetingQuest(questRefId));
}

Context SendEventQuestRemove(std::int32_t questId) {
  using Result = Kivra::EventQuestResult;
  auto request = New<Kivra::EventQuestRemoveReq>();
  request->SetEventQuestRef(questId);
  auto onSuccess = [=](auto& ack) {
    ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnEventQuestRemoved, EventSources::EventQuestRemove, questId);
  };
  return Tell<Kivra::EventQuestRemoveAck>(request, onSuccess,
                                          LockingEventQuest(questId)
                                              .Catch(Result::BadEventQuestRef)
                                              .Catch(Result::BadEventQuestState)
                                              .Catch(Result::EventQuestTimeUp));
}

}  // namespace NetworkHelper
