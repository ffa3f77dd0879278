#pragma once

#include "game/interaction/actions/UnbuiltAction.h"

// The work on fields. (The beginning of it.)

class FarmActionHarvestCrop final : public UnbuiltAction<FarmActionHarvestCrop> {
 public:
  FarmActionHarvestCrop() : UnbuiltAction(ActionButtonID::FarmHarvest, {IdentifierType::Farm}) {}
};

class FarmActionWaterCrop final : public UnbuiltAction<FarmActionWaterCrop> {
 public:
  FarmActionWaterCrop() : UnbuiltAction(ActionButtonID::FarmWater, {IdentifierType::Farm}) {}
};

class FarmActionSelect final : public UnbuiltAction<FarmActionSelect> {
 public:
  FarmActionSelect() : UnbuiltAction(ActionButtonID::FarmSelect, {IdentifierType::Farm}) {}
};
