#pragma once

#include "engine/platform/Log.h"

// Takes new players by the hand in their town. (The beginning of it.)
class BeginnerGuide {
 public:
  // When it is due and not there yet.
  static void SpawnBeginnerGuide() { engine::Pending("BeginnerGuide.SpawnBeginnerGuide"); }
};
