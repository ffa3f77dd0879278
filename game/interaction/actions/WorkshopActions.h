#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with the places where specialties and decorations are made. (The beginning of it.)

class SpecialtyMakerSelect final : public UnbuiltAction<SpecialtyMakerSelect> {
 public:
  SpecialtyMakerSelect() : UnbuiltAction(ActionButtonID::SpecialtyMakerSelect, {IdentifierType::SpecialtyMaker}) {}
};
