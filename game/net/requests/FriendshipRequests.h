#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include "engine/scene/Ref.h"

class TWaitSprite;

// Requests to find, add and block other players, and to invite new ones.
namespace NetworkHelper {

// The answers list the players that were found. Callers read them with OnSuccess<Kivra::FriendSearchAck>() and the
// like.
Context SendFriendRecommendationList();
Context SendFriendSearch(std::int64_t avatarId);
Context SendFriendSearchNickname(std::string nickname);
// Stops the spinner `uiWait` when the request ends, whatever the result.
Context SendFriendAdd(std::int64_t friendId, engine::Ref<TWaitSprite> uiWait, GOAction<>::Pointer nextFun);
Context SendFriendRemove(std::int64_t friendId, GOAction<>::Pointer nextFun);
// Blocking a player also ends the friendship.
Context SendBlockAvatarAdd(std::int64_t avatarID, GOAction<>::Pointer nextFun);
Context SendBlockAvatarRemove(std::int64_t avatarID, GOAction<>::Pointer nextFun);
Context SendBlockAvatarList();
Context SendSnsInvitationRewardCollectReq();
Context SendSnsInvitationAdd(std::int16_t friendCount);

}  // namespace NetworkHelper
