#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with other players. (The beginning of it.)

class FriendActionInfo final : public UnbuiltAction<FriendActionInfo> {
 public:
  FriendActionInfo() : UnbuiltAction(ActionButtonID::AvatarInfo, {IdentifierType::Avatar}) {}
};

class FriendOneToOneChat final : public UnbuiltAction<FriendOneToOneChat> {
 public:
  FriendOneToOneChat() : UnbuiltAction(ActionButtonID::AvatarChat, {IdentifierType::Avatar}) {}
};

class FriendActionTrade final : public UnbuiltAction<FriendActionTrade> {
 public:
  FriendActionTrade() : UnbuiltAction(ActionButtonID::AvatarTrade, {IdentifierType::Avatar}) {}
};
