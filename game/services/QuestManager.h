#pragma once

#include "game/core/ManagerBase.h"

// The player's quests. (The beginning of it.)
class QuestManager final : public ManagerBase<QuestManager>, public IUpdatable {
 public:
  void Update() override {}
  bool isUpdated = false;  // the screens want to know
};
