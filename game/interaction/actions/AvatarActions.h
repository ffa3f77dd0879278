#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for other players.

class FriendActionInfo final : public TargetActionBaseWithNew<FriendActionInfo> {
 public:
  FriendActionInfo() : TargetActionBaseWithNew(ActionButtonID::AvatarInfo) {}
  // Also marks the touched player as no longer new.
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class FriendOneToOneChat final : public TargetActionBaseWithNew<FriendOneToOneChat> {
 public:
  FriendOneToOneChat() : TargetActionBaseWithNew(ActionButtonID::AvatarChat) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Opens the screen for offering the visitor a trade.
class FriendActionTrade final : public TargetActionBaseWithNew<FriendActionTrade> {
 public:
  FriendActionTrade() : TargetActionBaseWithNew(ActionButtonID::AvatarTrade) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
