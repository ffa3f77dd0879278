#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with pets. (The beginning of it.)

class PetActionSelect final : public UnbuiltAction<PetActionSelect> {
 public:
  PetActionSelect()
      : UnbuiltAction(ActionButtonID::PetSelect,
                      {IdentifierType::FieldPet, IdentifierType::MyPet, IdentifierType::ElfPet}) {}
};
