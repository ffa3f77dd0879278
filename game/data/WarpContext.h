#pragma once

#include "game/data/LocalPosition.h"
#include "game/data/town/WorldSceneData.h"

#include <cstdint>

// Data that is passed on when the player changes scenes: their last position and, in the derived classes, what they are
// about to do.
struct WarpContext {
  explicit WarpContext(bool active = false) : playerActive(active) {}
  virtual ~WarpContext() = default;

  WorldSceneData preScene;
  LocalPosition prePos;
  bool playerActive;  // whether the player's character is visible as soon as the next scene starts
};

// The player leaves the building to take the train to another town.
struct WarpToTakeTrainContext final : WarpContext {
  std::int64_t townID = 0;
};

// The player goes to another town to look at its stall.
struct WarpToOpenRoadShop final : WarpContext {
  WarpToOpenRoadShop() : WarpContext(true) {}
};
