/*
 * Sends what a player does in and around a guild, from founding, searching and applying to the
 * care of its members and storage. The senders differ mainly in how they treat the outcome. Many
 * pass their request to SendToTS() or SendFreely() and add nothing. Others go through
 * OrTakeBack(), which lets the caller react to a refusal. Founding a guild and the paged search go
 * through UnlessTold(), which also limits the wait for the notice and needs a counter that
 * outlives the call.
 */
#include "game/net/requests/AssociationRequests.h"

#include "engine/reactive/Scheduler.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/AssociationStorage.h"
#include "schema/wire/WareHouse.h"

namespace NetworkHelper {
namespace {

// Waits for the result of a request, which comes as a notice. Calls `undo` after a refusal, without an answer, and when
// the time for the notice is over, even if it has come. `waits` counts the requests of this kind. Only the latest is
// undone.
Context UnlessTold(const Context& request, int& waits, Core::Action<> undo) {
  // `waits` is captured by reference and read after the sender has returned, so it has to be a
  // static there. The number is drawn once for each call. With two requests under way the first
  // holds 1, the second holds 2 and `waits` is 2. When the first fails or runs out of time, 1 does
  // not equal 2 and nothing is undone.
  auto giveUp = [&waits, number = ++waits, undo] {
    if (number == waits) undo();
  };
  auto wait = GOAction<bool>::New()->OnAlways([giveUp](bool isAccepted) {
    if (!isAccepted) return giveUp();
    // The time for the notice starts only once the request is accepted, so the wait for the answer
    // does not count towards it. Nothing here cancels the timer when the notice comes, so `undo`
    // has to cope with being called after a success.
    engine::Scheduler::MainThread().Schedule(GameConfig::Network::SocketTimeOutSecond, giveUp).ForTheProcess();
  });
  return request->NoAutoWarning()->Then(wait);
}

// Sends a request whose effect the screen shows at once. Calls `onRefused` if the screen has to take that back, because
// the request was refused or not answered.
Context OrTakeBack(std::shared_ptr<Kivra::ReqBase> request, Core::Action<> onRefused) {
  // `onRefused` may be empty, which is its default in several senders, so it is tested before the
  // call.
  auto tell = GOAction<bool>::New()->OnAlways([onRefused](bool isAccepted) {
    if (!isAccepted && onRefused) onRefused();
  });
  // The automatic warning is off, so a sender that wants to give the player a reason adds its own
  // OnCatch() to the returned context.
  return Ask<Kivra::AssociationAck>(std::move(request), [](auto&) {})->NoAutoWarning()->Then(tell);
}

}  // namespace

Context CreateAssoication(std::string name, std::string tagText, std::string signIcon, std::string currencyType,
                          std::int32_t currencyCount) {
  // Shown before the request is sent. In this function only `undo` takes the widget down again,
  // after a refusal, a missing answer or the end of the wait.
  WidgetManager::Instance().Show("Pay Lock Widget");
  auto request = New<Kivra::AssociationCreateReq>();
  request->SetAssociationName(name);
  request->SetSign(tagText);
  request->SetSignIcon(signIcon);
  request->SetCurrencyType(currencyType);
  request->SetCurrencyCount(currencyCount);
  using Result = Kivra::AssociationResult;
  // Separate from the counter of the searches, so that a later search does not make a creation
  // look outdated and leave it without its `undo`.
  static int creations = 0;
  return UnlessTold(Ask<Kivra::AssociationAck>(request, [](auto&) {}), creations,
                    [] { WidgetManager::Instance().Destroy("Pay Lock Widget"); })
      ->OnCatch(Result::AssociationCreateMoneyError, [] { Alert("Alliance_Desc_34"); })
      ->OnCatch(Result::AssociationCreateNameError, [] { Alert("Alliance_Desc_33"); });
}

// Asks for the first 200 matches as a single page. This overload neither tests nor sets SearchIng,
// so it is sent even while a paged search is awaited.
Context AssociationQuery(std::string name) {
  auto request = New<Kivra::AssociationQueryReq>();
  request->SetAssociationName(name);
  request->SetPageNum(1);
  request->SetPageSize(200);
  return SendFreely(request);
}

Context AssociationQuery(std::string name, std::int32_t page, std::int32_t count) {
  auto guild = DataManager::Instance().AssoicationData;
  // Tests and sets the flag in one step. While it is true, further calls end here, so each outcome
  // of a search has to clear it or no other page could be fetched.
  if (std::exchange(guild->SearchIng, true)) return DroppedRequest();
  auto request = New<Kivra::AssociationQueryReq>();
  request->SetAssociationName(name);
  request->SetPageNum(page);
  request->SetPageSize(count);
  static int searches = 0;
  return UnlessTold(AskFreely<Kivra::AssociationAck>(request, [](auto&) {}), searches, [guild] {
    // If the flag is already false, the search is over and no failure is reported. The flag alone
    // would not be enough: when one search ends and the next begins before the first timer runs
    // out, it is true again. The first search then holds 1 while `searches` is 2, so UnlessTold()
    // does not get here and the new search goes on.
    if (std::exchange(guild->SearchIng, false)) guild->SearchFailed.Send();
  });
}

Context SendAssociationDetailReq(std::int32_t associationId) {
  auto request = New<Kivra::AssociationDetailReq>();
  request->SetAssociationId(associationId);
  return SendToTS(request);
}

Context AssociationApplyReq(std::int32_t associationId, std::int64_t avatarId, Core::Action<> onRefused) {
  auto request = New<Kivra::AssociationApplyReq>();
  request->SetAssociationId(associationId);
  request->SetAvatarId(avatarId);
  return OrTakeBack(request, onRefused);
}

Context SendAssociationWithdrawApplyReq(std::int32_t associationId, std::int64_t avatarId, Core::Action<> onRefused) {
  auto request = New<Kivra::AssociationWithdrawApplyReq>();
  request->SetAssociationId(associationId);
  request->SetAvatarId(avatarId);
  // If the application was rejected meanwhile or the guild is gone, there is nothing left to withdraw. That counts as
  // success.
  auto isGone = std::make_shared<bool>();
  // The flag starts as false and is shared, because `note` and `tell` would otherwise each hold a
  // copy of their own. `tell` reads it when it is called, so it depends on the OnCatch() handlers
  // running before the one given to Then().
  auto note = [isGone] { *isGone = true; };
  auto tell = [=] {
    if (!*isGone && onRefused) onRefused();
  };
  using Result = Kivra::AssociationResult;
  return OrTakeBack(request, tell)
      ->OnCatch(Result::AssociationWithdrawApplyError, note)
      ->OnCatch(Result::AssociationIdError, note);
}

Context SendAssociationQuitReq(std::int32_t associationId, std::int64_t avatarId) {
  auto request = New<Kivra::AssociationQuitReq>();
  request->SetAssociationId(associationId);
  request->SetAvatarId(avatarId);
  return SendToTS(request);
}

Context SendAssociationDissolveReq(std::int32_t associationId) {
  auto request = New<Kivra::AssociationDissolveReq>();
  request->SetAssociationId(associationId);
  return SendToTS(request);
}

// Though this only fetches data, it uses OrTakeBack(), so that a caller waiting for the page
// learns that it will not come.
Context SendAssociationApplyRecordReq(std::int32_t associationId, std::int32_t page, std::int32_t num,
                                      Core::Action<> onRefused) {
  auto request = New<Kivra::AssociationApplyRecordReq>();
  request->SetAssociationId(associationId);
  request->SetPageNum(page);
  request->SetPageSize(num);
  return OrTakeBack(request, onRefused);
}

Context SendAssociationApplyAuditReq(std::int32_t associationId, std::int64_t avatarId, Kivra::AuditStatus auditStatus,
                                     Kivra::AssociationGrade grade, Core::Action<bool> onRefused) {
  auto request = New<Kivra::AssociationApplyAuditReq>();
  request->SetAssociationId(associationId);
  request->SetAvatarId(avatarId);
  request->SetAuditStatus(auditStatus);
  request->SetGrade(grade);
  auto isGone = std::make_shared<bool>();
  auto tell = [=] {
    // The flag is read at the time of the call. False therefore stands for any other refusal and
    // for a missing answer, after which the applicant may still be on the list.
    if (onRefused) onRefused(*isGone);
  };
  return OrTakeBack(request, tell)->OnCatch(Kivra::AssociationResult::AssociationApplyAuditError, [isGone] {
    *isGone = true;
    Alert("Alliance_Applicant_Gone");
  });
}

Context SendAssociationAutoApproveQueryReq(std::int32_t associationId) {
  auto request = New<Kivra::AssociationAutoApproveQueryReq>();
  request->SetAssociationId(associationId);
  return SendToTS(request);
}

// All of these values go out together, so a caller that changes one of them has to pass the
// present values of the others too.
Context SendAssociationAutoApproveEditReq(std::int32_t associationId, std::int32_t minLevel, std::int32_t minBoom,
                                          bool levelAllowed, bool boomAllowed) {
  auto request = New<Kivra::AssociationAutoApproveEditReq>();
  request->SetAssociationId(associationId);
  request->SetMinLevel(minLevel);
  request->SetMinBoom(minBoom);
  request->SetLevelAllowed(levelAllowed);
  request->SetBoomAllowed(boomAllowed);
  return SendToTS(request);
}

Context SendAssociationPermissionQueryReq(std::int32_t associationId) {
  auto request = New<Kivra::AssociationPermissionQueryReq>();
  request->SetAssociationId(associationId);
  return SendFreely(request);
}

Context SendAssociationPermissionEditReq(std::int32_t associationId,
                                         std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> permissions) {
  auto request = New<Kivra::AssociationPermissionEditReq>();
  request->SetAssociationId(associationId);
  // The move hands over the list but does not copy the infos. They are held by shared pointers, so
  // a caller should not alter them afterwards.
  request->SetAssociationPermissions(std::move(permissions));
  return SendToTS(request);
}

Context SendAssociationMemberGradeReq(std::int32_t associationId, std::int64_t avatarId,
                                      Kivra::AssociationGrade grade) {
  auto request = New<Kivra::AssociationMemberGradeReq>();
  request->SetAssociationId(associationId);
  request->SetAvatarId(avatarId);
  request->SetGrade(grade);
  return SendToTS(request);
}

Context AssociationMemberScoreQuery(std::int32_t associationId) {
  auto request = New<Kivra::AssociationMemberScoreQueryReq>();
  request->SetAssociationId(associationId);
  return SendToTS(request);
}

// The former text is not kept here. A caller that shows the new one at once has to remember the
// old one to restore it in `onRefused`.
Context SendAssociationAnnouncementReq(std::int32_t associationId, std::string announcement, Core::Action<> onRefused) {
  auto request = New<Kivra::AssociationAnnouncementReq>();
  request->SetAssociationId(associationId);
  request->SetAnnouncement(announcement);
  return OrTakeBack(request, onRefused);
}

Context AssociationChatReq(std::string message) {
  auto request = New<Kivra::AssociationChatReq>();
  request->SetMessage(message);
  return SendFreely(request);
}

// The guild and the time are taken from shared state and not from parameters, so both have to be
// up to date before this is called.
Context SeedAssociationStorage() {
  auto request = New<Kivra::AssociationBarnFreshReq>();
  request->SetAssociationId(Guild().AssociationId());
  request->SetUpdateTime(StorageStuffData::AssUpdateTime);
  return SendToTS(request);
}

Context AssociationStorageItemAdd(std::int32_t associationId, Kivra::WarehouseType warehouseType, std::int32_t itemId,
                                  std::int32_t num) {
  auto request = New<Kivra::AssociationStorageItemAddReq>();
  request->SetAssociationId(associationId);
  request->SetWarehouseType(warehouseType);
  request->SetItemRef(itemId);
  request->SetCount(num);
  return SendToTS(request);
}

Context AssociationStorageItemRemove(std::int32_t associationId, Kivra::WarehouseType warehouseType,
                                     std::int32_t itemId, std::int32_t num) {
  auto request = New<Kivra::AssociationStorageItemRemoveReq>();
  request->SetAssociationId(associationId);
  request->SetWarehouseType(warehouseType);
  request->SetItemRef(itemId);
  request->SetCount(num);
  return Ask<Kivra::AssociationAck>(request, [](auto&) {});
}

// `itemId` comes before `associationId` here, the other way round from the requests that add and
// remove items. Both have the same type, so the compiler does not notice a mix-up.
Context AssociationStorageBarnItemDetail(std::int32_t itemId, std::int32_t associationId) {
  auto request = New<Kivra::AssociationStorageBarnItemDetailReq>();
  request->SetAssociationId(associationId);
  request->SetItemRef(itemId);
  return SendToTS(request);
}

Context SendAssociationStorageItemQueryReq(std::int32_t associationId, std::int32_t page, std::int32_t size,
                                           engine::DateTime start, engine::DateTime end, Core::Action<> onRefused) {
  auto request = New<Kivra::AssociationStorageItemQueryReq>();
  request->SetAssociationId(associationId);
  request->SetPageNum(page);
  request->SetPageSize(size);
  request->SetStartTime(start);
  request->SetEndTime(end);
  // When permission is denied, this alert is shown and `onRefused` is called as well, so the
  // caller needs no message of its own for that case.
  return OrTakeBack(request, onRefused)->OnCatch(Kivra::AssociationResult::AssociationPermissionDenied, [] {
    Alert("Alliance_Search_01", AlertMessageType::Prohibition);
  });
}

Context AssociationLrLandQuery(std::int32_t associationId, std::int32_t page, std::int32_t pageSize) {
  auto request = New<Kivra::AssociationLrLandQueryReq>();
  request->SetAssociationId(associationId);
  request->SetPageNum(page);
  request->SetPageSize(pageSize);
  return SendToTS(request);
}

// `associationId` comes last here too, after a number of the same type.
Context SendGuildFarmCropWaterRecordReq(std::int32_t farmNo, std::int32_t associationId) {
  auto request = New<Kivra::AssociationFarmCropWaterRecordReq>();
  request->SetFarmNo(farmNo);
  request->SetAssociationId(associationId);
  return SendToTS(request);
}

}  // namespace NetworkHelper
