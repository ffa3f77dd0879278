#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// What can be done with facilities and landmarks. (The beginning of it.)

class LandmarkActionSelect final : public UnbuiltAction<LandmarkActionSelect> {
 public:
  LandmarkActionSelect() : UnbuiltAction(ActionButtonID::LandmarkSelect, {IdentifierType::Landmark}) {}
};

class FacilityActionSelect final : public UnbuiltAction<FacilityActionSelect> {
 public:
  FacilityActionSelect() : UnbuiltAction(ActionButtonID::FacilitySelect, {IdentifierType::Facility}) {}
};
