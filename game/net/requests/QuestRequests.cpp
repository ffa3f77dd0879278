/*
 * Sends what the player does with main, side and event quests, and applies the answers. Each
 * function fills a record and passes it to Ask(), whose success handler queues jobs that change
 * the data, with the log entry behind those changes. Requests about a single quest, except the
 * facility action, also hand a Guard to the context, so the quest stays locked until that context
 * lets go of it. QuestManager is the shared state: the guards lock and unlock its quests, and set
 * isUpdated on release. An event quest whose time is up has its own path through OnCatch().
 */
#include "game/net/requests/QuestRequests.h"

#include "game/data/log/EventLogNames.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/quests/QuestManager.h"
#include "schema/wire/Quest.h"

namespace NetworkHelper {
namespace {

// The guard holds the quest object itself, so the flag is cleared on the same object that was
// locked, even if QuestManager has another current quest by then. With no quest, nothing is
// locked, but isUpdated is still set on release.
Guard Lock(std::shared_ptr<QuestData> quest) {
  if (quest) quest->isLock = true;
  return Guard([quest] {
    if (quest) quest->isLock = false;
    QuestManager::Instance().isUpdated = true;
  });
}

Guard LockMainQuest() { return Lock(QuestManager::Instance().MainQuestData); }
Guard LockSideQuest() { return Lock(QuestManager::Instance().SideQuestData); }

// Keeps only the number of the quest and not the object, so the release asks QuestManager for it
// anew. The quest may have been closed or removed by the answer in the meantime.
Guard LockEventQuest(std::int32_t questRef) {
  QuestManager::Instance().LockQuest(questRef);
  return Guard([questRef] {
    QuestManager::Instance().UnlockQuest(questRef);
    QuestManager::Instance().isUpdated = true;
  });
}

// Called if an event quest's time is up. Removes it without a message.
Core::Action<> ForgetEventQuest(std::int32_t questRef) {
  // Only builds the action; nothing is removed until OnCatch() calls it. It then works on
  // QuestManager directly instead of queueing jobs.
  return [questRef] {
    QuestManager::Instance().EventQuestRemove(questRef);
    // EventQuestRemove() keeps a quest that the player has finished. It is removed here, because the server will always
    // refuse its reward.
    QuestManager::Instance().OnEventQuestClosed(questRef);
    // The source is EventQuestClose for both callers, accepting and closing. A removal that the
    // player asked for is logged with EventQuestRemove instead, so the log can tell the two apart.
    EventLogManager::Instance().OnEventQuestRemoved(EventSources::EventQuestClose, questRef);
  };
}

}  // namespace

Context SendMainQuestAccept(std::int32_t questRefID) {
  auto request = New<Kivra::MainQuestAcceptReq>();
  request->SetMainQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    // ApplyNonAssets() is an argument and therefore runs before Log() does. Its job is queued
    // first, and the entry is written after the quest changes are applied. The empty braces stand
    // for the assets, which this answer does not bring.
    Log(&EventLogManager::OnMainQuestAccept, questRefID, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Ask<Kivra::MainQuestAcceptAck>(request, onSuccess)->Releasing(LockMainQuest());
}

Context MainQuestSendNpcTalk(std::int32_t npcRef, std::int32_t questRef) {
  auto request = New<Kivra::MainQuestNpcTalkReq>();
  request->SetMainQuestRef(questRef);
  request->SetNpcRef(npcRef);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnMainQuestNpcTalk, questRef, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Ask<Kivra::MainQuestNpcTalkAck>(request, onSuccess)->Releasing(LockMainQuest());
}

Context SendMainQuestNpcOrderSupply(std::int32_t npcRef, std::int32_t questRef) {
  auto request = New<Kivra::MainQuestFixedNpcOrderSupplyReq>();
  request->SetCloseNpcRef(npcRef);
  request->SetMainQuestRef(questRef);
  auto onSuccess = [=](auto& ack) {
    // Unlike a talk, supplying an order can change what the player owns, so the assets are queued
    // as well. They come before the quest changes, and both sets go to the log.
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog());
    Log(&EventLogManager::OnMainQuestFixedNpcOrderSupply, questRef, {assets, nonAssets});
  };
  return Ask<Kivra::MainQuestFixedNpcOrderSupplyAck>(request, onSuccess)->Releasing(LockMainQuest());
}

Context SendMainQuestFacilityAction(std::int32_t facilityNo, std::int32_t mainQuestRef) {
  auto request = New<Kivra::MainQuestFacilityActionReq>();
  request->SetFacilityNo(facilityNo);
  request->SetMainQuestRef(mainQuestRef);
  return Ask<Kivra::MainQuestFacilityActionAck>(request, [=](auto& ack) {
    Log(&EventLogManager::OnMainQuestFacilityAction, mainQuestRef, {{}, ApplyNonAssets(NonAssetsOf(ack))});
  });
}

// The order of the jobs matters here: the reward first, then the closing of the old quest, then
// the mail and quest changes of the answer, then the log. Those changes thus reach a QuestManager
// that has already handled the closing.
Context SendMainQuestClose(std::int32_t refID, Core::Action<> ackHandler) {
  auto request = New<Kivra::MainQuestCloseReq>();
  request->SetMainQuestRef(refID);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    JobHelper::Push([=] { QuestManager::Instance().OnMainQuestClosed(refID); });
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    Log(&EventLogManager::OnMainQuestClose, refID, {assets, nonAssets});
    // JudegeChanceIsShow() is called right here, while the jobs above are still waiting. Only what
    // it returns is queued, behind all of them.
    JobHelper::Push(QuestManager::JudegeChanceIsShow(refID));
  };
  return Ask<Kivra::MainQuestCloseAck>(request, onSuccess)->Releasing(LockMainQuest())->Then(ackHandler);
}

Context SendSideQuestAccept(std::int32_t questRefID) {
  auto request = New<Kivra::SideQuestAcceptReq>();
  request->SetSideQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    Log(&EventLogManager::OnSideQuestAccept, questRefID, {{}, ApplyNonAssets(NonAssetsOf(ack).SetCallByDialog())});
  };
  return Ask<Kivra::SideQuestAcceptAck>(request, onSuccess)->Releasing(LockSideQuest());
}

// Works like SendMainQuestClose(), but sets no separate mail list and queues no job after the log
// entry.
Context SendSideQuestClose(std::int32_t questRefID, Core::Action<> ackHandler) {
  auto request = New<Kivra::SideQuestCloseReq>();
  request->SetSideQuestRef(questRefID);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    JobHelper::Push([=] { QuestManager::Instance().OnSideQuestClosed(questRefID); });
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnSideQuestClose, questRefID, {assets, nonAssets});
  };
  return Ask<Kivra::SideQuestCloseAck>(request, onSuccess)->Releasing(LockSideQuest())->Then(ackHandler);
}

// Takes no lock, because it concerns the whole list of event quests and not one of them.
Context SendEventQuestSync() {
  return Ask<Kivra::EventQuestSyncAck>(New<Kivra::EventQuestSyncReq>(), [](auto& ack) {
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // The time is copied into the job, since `ack` is only a reference for the handler. This
    // function does not check canEventQuestSyncAt itself, so callers must compare it before they
    // ask.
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
  // EventQuestTimeUp is caught here, so the player gets no message and the quest simply goes away.
  // Other failures are still reported to the player.
  return Ask<Kivra::EventQuestAcceptAck>(request, onSuccess)
      ->Releasing(LockEventQuest(questId))
      ->OnCatch(Kivra::EventQuestResult::EventQuestTimeUp, ForgetEventQuest(questId));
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
  // Has no OnCatch(), so a quest whose time is up is reported here like any other failure, and
  // stays in the list.
  return Ask<Kivra::EventQuestNpcOrderSupplyAck>(request, onSuccess)->Releasing(LockEventQuest(questId));
}

Context SendEventQuestClose(std::int32_t questRefId) {
  auto request = New<Kivra::EventQuestCloseReq>();
  request->SetEventQuestRef(questRefId);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    // The closing is queued after the non-assets here, whereas the main and side quests close
    // before them.
    JobHelper::Push([=] { QuestManager::Instance().OnEventQuestClosed(questRefId); });
    Log(&EventLogManager::OnEventQuestClose, questRefId, {assets, nonAssets});
  };
  return Ask<Kivra::EventQuestCloseAck>(request, onSuccess)
      ->Releasing(LockEventQuest(questRefId))
      ->OnCatch(Kivra::EventQuestResult::EventQuestTimeUp, ForgetEventQuest(questRefId));
}

Context SendEventQuestRemove(std::int32_t questId) {
  using Result = Kivra::EventQuestResult;
  auto request = New<Kivra::EventQuestRemoveReq>();
  request->SetEventQuestRef(questId);
  auto onSuccess = [=](auto& ack) {
    ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnEventQuestRemoved, EventSources::EventQuestRemove, questId);
  };
  // These three results are caught without an action: the player is not told, and neither the data
  // nor the log changes. After success the quest changes come only from the lists in the answer.
  return Ask<Kivra::EventQuestRemoveAck>(request, onSuccess)
      ->Releasing(LockEventQuest(questId))
      ->OnCatch(Result::BadEventQuestRef)
      ->OnCatch(Result::BadEventQuestState)
      ->OnCatch(Result::EventQuestTimeUp);
}

}  // namespace NetworkHelper
