/*
 * Sends the requests that find, befriend and block players, and those that count and reward
 * invitations. Searches and the block list use AskFreely with empty handlers, since their callers
 * read the answer through the returned Context. Changes to friends and blocks apply the answer's
 * lists, then pass on to `nextFun`, then log. Both invitation requests end in UpdateInvitation,
 * which writes the new state into the player's own data.
 */
#include "game/net/requests/FriendshipRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Invitation.h"

namespace NetworkHelper {
namespace {

// Copies the server's invitation state into the player's data in a job. `wasRewarded` tells
// whether the answer belongs to a collected reward or to newly sent invitations.
void UpdateInvitation(const Changes<Kivra::SnsInvitationChangeBase>& changes, bool wasRewarded) {
  // Only the first change is read. An empty list gives null, and PushIf then has to skip the job,
  // which dereferences `state`.
  auto state = changes.empty() ? nullptr : changes.front()->SnsInvitationChangeState();
  JobHelper::PushIf(state, [=] {
    MyAvatarData& me = Me();
    Kivra::SnsInvitation& invitation = Jobs::Ensure(me.SnsInvitation);
    invitation.SetInvitationCount(state->InvitationCount());
    // Sending invitations updates the count alone and leaves the stored time as it was; collecting
    // the reward replaces both.
    if (wasRewarded) invitation.SetCanInvitationAt(state->CanInvitationAt());
    // Touched last, so whoever reacts to the mark finds the new values in place.
    me.SnsInvitationChangedAt.Touch();
  });
}

}  // namespace

Context SendFriendRecommendationList() {
  return AskFreely<Kivra::FriendRecommendationListAck>(New<Kivra::FriendRecommendationListReq>(), [](auto&) {});
}

Context SendFriendSearch(std::int64_t avatarId) {
  auto request = New<Kivra::FriendSearchReq>();
  request->SetAvatarId(avatarId);
  return AskFreely<Kivra::FriendSearchAck>(request, [](auto&) {});
}

Context SendFriendSearchNickname(std::string nickname) {
  auto request = New<Kivra::FriendSearchNicknameReq>();
  request->SetNickname(std::move(nickname));
  return AskFreely<Kivra::FriendSearchNicknameAck>(request, [](auto&) {});
}

Context SendFriendAdd(std::int64_t friendId, engine::Ref<TWaitSprite> uiWait, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FriendAddReq>();
  request->SetAvatarId(friendId);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.FriendChangeList(), friendId, "");
    auto quests = ApplyNonAssets(NonAssetsOf(ack));
    // Part of the success handler, so `nextFun` is not reached when the server refuses, for
    // instance during the cooldown. What must happen in every case, such as stopping the spinner,
    // belongs in the guard below.
    Follow(nextFun);
    Log(&EventLogManager::OnFriendAdd, friendId, quests);
  };
  return Ask<Kivra::FriendAddAck>(request, onSuccess)
      ->OnCatch(Kivra::FriendResult::FriendAddLimitTime, [] { Alert("Action_Cooldown"); })
      ->Releasing(Guard([uiWait] {
        if (uiWait) uiWait->Stop();
      }));
}

Context SendFriendRemove(std::int64_t friendId, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FriendRemoveReq>();
  request->SetAvatarId(friendId);
  return Ask<Kivra::FriendRemoveAck>(request, [=](auto& ack) {
    Apply(ack.FriendChangeList(), friendId, "");
    Follow(nextFun);
    Log(&EventLogManager::OnFriendRemove, friendId);
  });
}

Context SendBlockAvatarAdd(std::int64_t avatarID, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::BlockAvatarAddReq>();
  request->SetAvatarId(avatarID);
  // The answer carries two lists, since a block can also end a friendship. Both are applied before
  // `nextFun`, so a screen refreshed by it can show the two changes together.
  return Ask<Kivra::BlockAvatarAddAck>(request, [=](auto& ack) {
    Apply(ack.BlockAvatarChangeList());
    Apply(ack.FriendChangeList(), avatarID, "");
    Follow(nextFun);
    Log(&EventLogManager::OnBlockAvatarAdd, avatarID);
  });
}

Context SendBlockAvatarRemove(std::int64_t avatarID, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::BlockAvatarRemoveReq>();
  request->SetAvatarId(avatarID);
  // Lifting a block applies no friend changes, so a friendship that the block ended does not come
  // back here.
  return Ask<Kivra::BlockAvatarRemoveAck>(request, [=](auto& ack) {
    Apply(ack.BlockAvatarChangeList());
    Follow(nextFun);
    Log(&EventLogManager::OnBlockAvatarRemove, avatarID);
  });
}

Context SendBlockAvatarList() {
  auto request = New<Kivra::BlockAvatarListReq>();
  return AskFreely<Kivra::BlockAvatarListAck>(request, [](auto&) {});
}

Context SendSnsInvitationRewardCollectReq() {
  auto request = New<Kivra::SnsInvitationRewardCollectReq>();
  // The request carries no fields: the amount comes from the server as money changes, which are
  // applied before the invitation state.
  return Ask<Kivra::SnsInvitationRewardCollectAck>(request, [](auto& ack) {
    Apply(ack.MoneyChangeList());
    UpdateInvitation(ack.SnsInvitationChangeList(), true);
  });
}

Context SendSnsInvitationAdd(std::int16_t friendCount) {
  auto request = New<Kivra::SnsInvitationAddReq>();
  request->SetCount(friendCount);
  return Ask<Kivra::SnsInvitationAddAck>(request,
                                         [](auto& ack) { UpdateInvitation(ack.SnsInvitationChangeList(), false); });
}

}  // namespace NetworkHelper
