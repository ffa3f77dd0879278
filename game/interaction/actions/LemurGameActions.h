#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// The game around the lemurs, which players join. (The beginning of it.)

class LemurGameActionAdd final : public UnbuiltAction<LemurGameActionAdd> {
 public:
  LemurGameActionAdd() : UnbuiltAction(ActionButtonID::LemurGameAdd, {IdentifierType::Creature}) {}
};

class LemurGameActionStart final : public UnbuiltAction<LemurGameActionStart> {
 public:
  LemurGameActionStart() : UnbuiltAction(ActionButtonID::LemurGameJoin, {IdentifierType::Creature}) {}
};

class LemurGameActionChat final : public UnbuiltAction<LemurGameActionChat> {
 public:
  LemurGameActionChat() : UnbuiltAction(ActionButtonID::LemurGameChat, {IdentifierType::Creature}) {}
};

class LemurGameActionJoin final : public UnbuiltAction<LemurGameActionJoin> {
 public:
  LemurGameActionJoin() : UnbuiltAction(ActionButtonID::LemurGameJoin, {IdentifierType::Creature}) {}
};

class LemurGameActionSelect final : public UnbuiltAction<LemurGameActionSelect> {
 public:
  LemurGameActionSelect() : UnbuiltAction(ActionButtonID::LemurGameSelect, {IdentifierType::Creature}) {}
};
