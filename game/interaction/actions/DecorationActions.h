#pragma once

#include "game/interaction/TargetActionBase.h"

// What can be done with furniture and ornaments. (The beginning of it.)

class FurnitureAndFieldDecoActionSelect final : public TargetActionBaseWithNew<FurnitureAndFieldDecoActionSelect> {
 public:
  FurnitureAndFieldDecoActionSelect()
      : TargetActionBaseWithNew(ActionButtonID::FurnitureAndFieldDecoSelect,
                                {IdentifierType::FieldDeco, IdentifierType::Furniture, IdentifierType::Mannequin,
                                 IdentifierType::Facility}) {}
};

class DisplayActionSelect final : public TargetActionBaseWithNew<DisplayActionSelect> {
 public:
  DisplayActionSelect() : TargetActionBaseWithNew(ActionButtonID::DisplaySelect, {IdentifierType::Display}) {}
};
