#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done at the lemur, whose game the town's owner hosts and visitors join, and with its gems.

class LemurGameActionAdd final : public TargetActionBaseWithNew<LemurGameActionAdd> {
 public:
  LemurGameActionAdd() : TargetActionBaseWithNew(ActionButtonID::LemurGameAdd) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Its button is the one with which visitors join.
class LemurGameActionStart final : public TargetActionBaseWithNew<LemurGameActionStart> {
 public:
  LemurGameActionStart() : TargetActionBaseWithNew(ActionButtonID::LemurGameJoin) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// Calls for players in the chat.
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

// Tells a visitor why there is nothing to join.
class LemurGameActionSelect final : public TargetActionBaseWithNew<LemurGameActionSelect> {
 public:
  LemurGameActionSelect() : TargetActionBaseWithNew(ActionButtonID::LemurGameSelect) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};

// The only action while the game is on: the player runs to the gem and takes the pickaxe to it.
class LemurGemActionSelect final : public TargetActionBaseWithNew<LemurGemActionSelect> {
 public:
  LemurGemActionSelect() : TargetActionBaseWithNew(ActionButtonID::Select) {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override;
};
