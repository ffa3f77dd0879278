#pragma once

#include "game/data/LocalPosition.h"
#include "game/data/WorldSceneData.h"

// What the player carries from one scene to the next: where they were, and in what derives from this what they are up
// to.
struct WarpContext {
  virtual ~WarpContext() = default;

  WorldSceneData preScene;
  LocalPosition prePos;
  bool playerActive = false;
};
