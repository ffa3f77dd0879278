#include "game/net/requests/FriendshipRequests.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Invitation.h"

namespace NetworkHelper {
namespace {

bool AreRecommendationsOpen() { return WidgetManager::Instance().Find("Friend Recommend Widget") != nullptr; }

void RefreshRecommendations() {
  if (AreRecommendationsOpen()) engine::Pending("FriendRecommendWidget.UpdateRecommendFriends");
}

void UpdateInvitation(const Changes<Kivra::SnsInvitationChangeBase>& changes, bool wasRewarded) {
  auto state = changes.empty() ? nullptr : changes.front()->SnsInvitationChangeState();
  JobHelper::PushIf(state, [=] {
    Kivra::SnsInvitation& invitation = Jobs::Ensure(DataManager::Instance().MyAvatar->SnsInvitation);
    invitation.SetInvitationCount(state->InvitationCount());
    if (wasRewarded) invitation.SetCanInvitationAt(state->CanInvitationAt());
    if (AreRecommendationsOpen()) engine::Pending("FriendRecommendWidget.UpdateSNSLoginStatus");
  });
}

}  // namespace

void SendFriendRecommendationList() {
  auto request = New<Kivra::FriendRecommendationListReq>();
  Tell<Kivra::FriendRecommendationListAck>(request, [](auto&) { JobHelper::Push(RefreshRecommendations); });
}

void SendFriendSearch(std::int64_t avatarId) {
  auto request = New<Kivra::FriendSearchReq>();
  request->SetAvatarId(avatarId);
  Tell<Kivra::FriendSearchAck>(request, [](auto&) {
    JobHelper::Push([] {
      if (AreRecommendationsOpen()) engine::Pending("FriendRecommendWidget.SetSearchedFriends, UpdateSearchFriends");
    });
  });
}

void SendFriendSearchNickname(std::string nickname) {
  auto request = New<Kivra::FriendSearchNicknameReq>();
  request->SetNickname(std::move(nickname));
  Tell<Kivra::FriendSearchNicknameAck>(request, [](auto&) {
    JobHelper::Push([] {
      if (AreRecommendationsOpen())
        engine::Pending("FriendRecommendWidget.SetSearchedFriendsByNickName, UpdateSearchFriends");
    });
  });
}

void SendFriendAdd(std::int64_t friendId, engine::Ref<TWaitSprite> uiWait, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FriendAddReq>();
  request->SetAvatarId(friendId);
  Tell<Kivra::FriendAddAck>(
      request,
      [=](auto& ack) {
        Apply(ack.FriendChangeList(), friendId, "");
        auto quests = ApplyNonAssets(NonAssetsOf(ack));
        JobHelper::Push(RefreshRecommendations);
        Follow(nextFun);
        Log(&EventLogManager::OnFriendAdd, friendId, quests);
      },
      Outcome()
          .Catch(Kivra::FriendResult::FriendAddLimitTime, [] { Alert("Action_Cooldown"); })
          .Releasing(Guard([uiWait] {
            if (uiWait) uiWait->Stop();
          })));
}

void SendFriendRemove(std::int64_t friendId, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FriendRemoveReq>();
  request->SetAvatarId(friendId);
  Tell<Kivra::FriendRemoveAck>(request, [=](auto& ack) {
    Apply(ack.FriendChangeList(), friendId, "");
    Follow(nextFun);
    Log(&EventLogManager::OnFriendRemove, friendId);
  });
}

void SendBlockAvatarAdd(std::int64_t avatarID, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::BlockAvatarAddReq>();
  request->SetAvatarId(avatarID);
  Tell<Kivra::BlockAvatarAddAck>(request, [=](auto& ack) {
    Apply(ack.BlockAvatarChangeList());
    Apply(ack.FriendChangeList(), avatarID, "");
    Follow(nextFun);
    Log(&EventLogManager::OnBlockAvatarAdd, avatarID);
  });
}

void SendBlockAvatarRemove(std::int64_t avatarID, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::BlockAvatarRemoveReq>();
  request->SetAvatarId(avatarID);
  Tell<Kivra::BlockAvatarRemoveAck>(request, [=](auto& ack) {
    Apply(ack.BlockAvatarChangeList());
    Follow(nextFun);
    Log(&EventLogManager::OnBlockAvatarRemove, avatarID);
  });
}

void SendBlockAvatarList() {
  auto request = New<Kivra::BlockAvatarListReq>();
  Tell<Kivra::BlockAvatarListAck>(request, [](auto& ack) {
    auto list = ack.isset.BlockAvatarList ? std::optional(ack.BlockAvatarList()) : std::nullopt;
    WidgetManager::Instance().TryWith<SettingWidget>(
        [&](SettingWidget* settings) { settings->OnGetBanAvatarList(list); });
  });
}

void SendSnsInvitationRewardCollectReq() {
  auto request = New<Kivra::SnsInvitationRewardCollectReq>();
  Tell<Kivra::SnsInvitationRewardCollectAck>(request, [](auto& ack) {
    Apply(ack.MoneyChangeList());
    UpdateInvitation(ack.SnsInvitationChangeList(), true);
  });
}

void SendSnsInvitationAdd(std::int16_t friendCount) {
  auto request = New<Kivra::SnsInvitationAddReq>();
  request->SetCount(friendCount);
  Tell<Kivra::SnsInvitationAddAck>(request, [](auto& ack) { UpdateInvitation(ack.SnsInvitationChangeList(), false); });
}

}  // namespace NetworkHelper
