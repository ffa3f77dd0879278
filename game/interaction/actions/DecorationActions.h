#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with furniture and ornaments. (The beginning of it.)

class FurnitureAndFieldDecoActionSelect final : public UnbuiltAction<FurnitureAndFieldDecoActionSelect> {
 public:
  FurnitureAndFieldDecoActionSelect()
      : UnbuiltAction(ActionButtonID::FurnitureAndFieldDecoSelect,
                      {IdentifierType::FieldDeco, IdentifierType::Furniture, IdentifierType::Mannequin,
                       IdentifierType::Facility}) {}
};
