#pragma once

#include "game/data/LocalPosition.h"
#include "game/data/town/WorldSceneData.h"

#include <cstdint>

// What the player carries from one scene to the next: where they were, and in what derives from this what they are up
// to.
struct WarpContext {
  explicit WarpContext(bool active = false) : playerActive(active) {}
  virtual ~WarpContext() = default;

  WorldSceneData preScene;
  LocalPosition prePos;
  bool playerActive;  // the character is to be seen as soon as the next scene starts
};

// Leaves the building, and takes the train to another town.
struct WarpToTakeTrainContext final : WarpContext {
  std::int64_t townID = 0;
};

// Goes to look at the town's road shop.
struct WarpToOpenRoadShop final : WarpContext {
  WarpToOpenRoadShop() : WarpContext(true) {}
};
