#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done at the water. (The beginning of it.)

class PondActionSelect final : public UnbuiltAction<PondActionSelect> {
 public:
  PondActionSelect() : UnbuiltAction(ActionButtonID::PondSelect, {IdentifierType::Pond}) {}
};
