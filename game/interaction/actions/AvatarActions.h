#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with other players.

class FriendActionInfo final : public TargetActionBaseWithNew<FriendActionInfo> {
 public:
  FriendActionInfo() : TargetActionBaseWithNew(ActionButtonID::AvatarInfo) {}
  // A visitor who has been touched is no longer new.
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class FriendOneToOneChat final : public TargetActionBaseWithNew<FriendOneToOneChat> {
 public:
  FriendOneToOneChat() : TargetActionBaseWithNew(ActionButtonID::AvatarChat) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Offers a visitor something from a free slot of the road shop.
class FriendActionTrade final : public TargetActionBaseWithNew<FriendActionTrade> {
 public:
  FriendActionTrade() : TargetActionBaseWithNew(ActionButtonID::AvatarTrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
