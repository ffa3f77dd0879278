#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include "engine/scene/Ref.h"

class TWaitSprite;

// Finding, adding and blocking other players, and inviting new ones.
namespace NetworkHelper {

// Whom they find, the asker takes from the answer (OnSuccess<Kivra::FriendSearchAck>).
Context SendFriendRecommendationList();
Context SendFriendSearch(std::int64_t avatarId);
Context SendFriendSearchNickname(std::string nickname);
// The spinner stops however it ends.
Context SendFriendAdd(std::int64_t friendId, engine::Ref<TWaitSprite> uiWait, GOAction<>::Pointer nextFun);
Context SendFriendRemove(std::int64_t friendId, GOAction<>::Pointer nextFun);
// It ends a friendship too.
Context SendBlockAvatarAdd(std::int64_t avatarID, GOAction<>::Pointer nextFun);
Context SendBlockAvatarRemove(std::int64_t avatarID, GOAction<>::Pointer nextFun);
Context SendBlockAvatarList();
Context SendSnsInvitationRewardCollectReq();
Context SendSnsInvitationAdd(std::int16_t friendCount);

}  // namespace NetworkHelper
