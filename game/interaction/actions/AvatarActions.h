#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with other players. (The beginning of it.)

class FriendActionInfo final : public TargetActionBaseWithNew<FriendActionInfo> {
 public:
  FriendActionInfo() : TargetActionBaseWithNew(ActionButtonID::AvatarInfo, {IdentifierType::Avatar}) {}
};

class FriendOneToOneChat final : public TargetActionBaseWithNew<FriendOneToOneChat> {
 public:
  FriendOneToOneChat() : TargetActionBaseWithNew(ActionButtonID::AvatarChat, {IdentifierType::Avatar}) {}
};

class FriendActionTrade final : public TargetActionBaseWithNew<FriendActionTrade> {
 public:
  FriendActionTrade() : TargetActionBaseWithNew(ActionButtonID::AvatarTrade, {IdentifierType::Avatar}) {}
};
