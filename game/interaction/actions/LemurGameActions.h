#pragma once

#include "game/interaction/TargetActionBase.h"

// The actions for the lemur and its gems. The town's owner starts the lemur's game, and visitors join it.

class LemurGameActionAdd final : public TargetActionBaseWithNew<LemurGameActionAdd> {
 public:
  LemurGameActionAdd() : TargetActionBaseWithNew(ActionButtonID::LemurGameAdd) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Lets the town's owner start the game. It has the same button as LemurGameActionJoin.
class LemurGameActionStart final : public TargetActionBaseWithNew<LemurGameActionStart> {
 public:
  LemurGameActionStart() : TargetActionBaseWithNew(ActionButtonID::LemurGameJoin) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Invites players in the chat.
class LemurGameActionChat final : public TargetActionBaseWithNew<LemurGameActionChat> {
 public:
  LemurGameActionChat() : TargetActionBaseWithNew(ActionButtonID::LemurGameChat) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

class LemurGameActionJoin final : public TargetActionBaseWithNew<LemurGameActionJoin> {
 public:
  LemurGameActionJoin() : TargetActionBaseWithNew(ActionButtonID::LemurGameJoin) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Tells a visitor why the game cannot be joined now.
class LemurGameActionSelect final : public TargetActionBaseWithNew<LemurGameActionSelect> {
 public:
  LemurGameActionSelect() : TargetActionBaseWithNew(ActionButtonID::LemurGameSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// During the game, the player's character runs to the gem and hits it with the pickaxe.
class LemurGemActionSelect final : public TargetActionBaseWithNew<LemurGemActionSelect> {
 public:
  LemurGemActionSelect() : TargetActionBaseWithNew(ActionButtonID::Select) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
