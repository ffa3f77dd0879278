#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with wild animals and shellfish. (The beginning of it.)

class ShellfishGather final : public UnbuiltAction<ShellfishGather> {
 public:
  ShellfishGather() : UnbuiltAction(ActionButtonID::WildShellfishGather, {IdentifierType::Shellfish}) {}
};

class WildAnimalSelect final : public UnbuiltAction<WildAnimalSelect> {
 public:
  WildAnimalSelect() : UnbuiltAction(ActionButtonID::WildAnimalSelect, {IdentifierType::Animal}) {}
};
