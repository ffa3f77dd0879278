/*
 * Sends the three steps in the life of a friend's gift: leaving it, opening it and collecting it.
 * Leaving and collecting apply the answer's gift list and assets and then log the result. Reading
 * changes no data here and only queues a job that shows the gift.
 */
#include "game/net/requests/FriendGiftRequests.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/jobs/people/PostJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/FriendGift.h"

namespace NetworkHelper {

Context SendFriendGiftAdd(std::shared_ptr<Kivra::GrPos> pos) {
  auto request = New<Kivra::FriendGiftAddReq>();
  request->SetPos(std::move(pos));
  request->SetTownRef(ShownTownRef());
  // The resident is captured at sending, so the log names the same one even if another town is
  // shown when the answer comes.
  auto onSuccess = [residentID = ResidentID()](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.FriendGiftChangeList());
    Log(&EventLogManager::OnFriendGiftAdd, residentID, ack.FriendGiftChangeList(), assets);
  };
  auto enoughForToday = [] { Alert("HudDailyGift_Emerald_alert_max", AlertMessageType::Prohibition); };
  return Ask<Kivra::FriendGiftAddAck>(request, onSuccess)
      ->OnCatch(Kivra::FriendGiftResult::OverflowDailyAddCountMax, enoughForToday);
}

Context SendFriendGiftRead(std::int64_t friendGiftNo) {
  auto request = New<Kivra::FriendGiftReadReq>();
  request->SetFriendGiftNo(static_cast<std::int32_t>(friendGiftNo));
  return Ask<Kivra::FriendGiftReadAck>(request, [friendGiftNo](auto& ack) {
    // An answer without details leaves nothing to show, so no screen is opened.
    if (!ack.FriendGiftDetail()) return;
    // The job holds the number and the details itself, since `ack` is only lent to the handler and
    // the job may run later.
    JobHelper::Push([post = PickedUpPost{.number = friendGiftNo, .gift = ack.FriendGiftDetail()}] {
      Jobs::ReadPost("Daily Gift Widget", post);
    });
  });
}

Context SendFriendGiftCollect(std::int64_t friendGiftNo, std::int64_t senderID) {
  auto request = New<Kivra::FriendGiftCollectReq>();
  request->SetFriendGiftNo(static_cast<std::int32_t>(friendGiftNo));
  // Reads the number back from the request, so the log holds the 32-bit value that was sent.
  return Ask<Kivra::FriendGiftCollectAck>(request, [giftNo = request->FriendGiftNo(), senderID](auto& ack) {
    Apply(ack.FriendGiftChangeList());
    auto* player = AvatarManager::Instance().GetPlayerCharacter();
    // The rewards appear at the player's position at the time of the answer. Without a player
    // character, a default vector takes its place.
    auto assets = AcquireInField(AssetsOf(ack), player ? player->object->Position() : engine::Vector3(), 1);
    Log(&EventLogManager::OnFriendGiftCollect, senderID, giftNo, assets);
  });
}

}  // namespace NetworkHelper
