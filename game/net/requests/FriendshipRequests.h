#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include "engine/scene/Ref.h"

class TWaitSprite;

// Finding, adding and blocking other players, and inviting new ones.
namespace NetworkHelper {

void SendFriendRecommendationList();
void SendFriendSearch(std::int64_t avatarId);
void SendFriendSearchNickname(std::string nickname);
// The spinner stops however it ends.
void SendFriendAdd(std::int64_t friendId, engine::Ref<TWaitSprite> uiWait, GOAction<>::Pointer nextFun);
void SendFriendRemove(std::int64_t friendId, GOAction<>::Pointer nextFun);
// It ends a friendship too.
void SendBlockAvatarAdd(std::int64_t avatarID, GOAction<>::Pointer nextFun);
void SendBlockAvatarRemove(std::int64_t avatarID, GOAction<>::Pointer nextFun);
void SendBlockAvatarList();
void SendSnsInvitationRewardCollectReq();
void SendSnsInvitationAdd(std::int16_t friendCount);

}  // namespace NetworkHelper
