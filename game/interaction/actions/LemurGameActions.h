#pragma once

#include "game/interaction/TargetActionBase.h"

// The game around the lemurs, which players join. (The beginning of it.)

class LemurGameActionAdd final : public TargetActionBaseWithNew<LemurGameActionAdd> {
 public:
  LemurGameActionAdd() : TargetActionBaseWithNew(ActionButtonID::LemurGameAdd, {IdentifierType::Creature}) {}
};

class LemurGameActionStart final : public TargetActionBaseWithNew<LemurGameActionStart> {
 public:
  LemurGameActionStart() : TargetActionBaseWithNew(ActionButtonID::LemurGameJoin, {IdentifierType::Creature}) {}
};

class LemurGameActionChat final : public TargetActionBaseWithNew<LemurGameActionChat> {
 public:
  LemurGameActionChat() : TargetActionBaseWithNew(ActionButtonID::LemurGameChat, {IdentifierType::Creature}) {}
};

class LemurGameActionJoin final : public TargetActionBaseWithNew<LemurGameActionJoin> {
 public:
  LemurGameActionJoin() : TargetActionBaseWithNew(ActionButtonID::LemurGameJoin, {IdentifierType::Creature}) {}
};

class LemurGameActionSelect final : public TargetActionBaseWithNew<LemurGameActionSelect> {
 public:
  LemurGameActionSelect() : TargetActionBaseWithNew(ActionButtonID::LemurGameSelect, {IdentifierType::Creature}) {}
};
