#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with factories. (The beginning of it.)

class FactoryActionSelect final : public UnbuiltAction<FactoryActionSelect> {
 public:
  FactoryActionSelect() : UnbuiltAction(ActionButtonID::FactorySelect, {IdentifierType::Factory}) {}
};
