#pragma once

#include "game/interaction/work/WorkStateBase.h"

// The player sows: every field that the seed is dragged over. (The beginning of it.)
class UIStateCropSeed final : public WorkStateBase {
 public:
  explicit UIStateCropSeed(std::int32_t stuffRefID) : WorkStateBase(UIState::CropSeed), stuffRefID(stuffRefID) {}

  std::int32_t stuffRefID;
};
