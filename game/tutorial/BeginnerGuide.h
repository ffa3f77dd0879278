#pragma once

#include "engine/platform/Log.h"

#include <cstdint>

// Takes new players by the hand in their town. (The beginning of it.)
class BeginnerGuide {
 public:
  // When it is due and not there yet.
  static void SpawnBeginnerGuide() { engine::Pending("BeginnerGuide.SpawnBeginnerGuide"); }

  // The player has found the main quest, or what else it points at.
  void OnClicQuest() { engine::Pending("BeginnerGuide.OnClicQuest"); }
  void OnClickFarm() { engine::Pending("BeginnerGuide.OnClickFarm"); }
  void OnClickTarget() { engine::Pending("BeginnerGuide.OnClickTarget"); }
  void OnClickRanch(std::int64_t /*ranchNo*/) { engine::Pending("BeginnerGuide.OnClickRanch"); }

  // The one that is running, if any.
  static inline BeginnerGuide* Instance = nullptr;
  static void OnClickBoardOrder() { engine::Pending("BeginnerGuide.OnClickBoardOrder"); }
};
