#pragma once

#include "game/foundation/ManagerBase.h"

// The townsfolk that follow a script of their own. (The beginning of it.)
class AgentManager final : public ManagerBase<AgentManager>, public IUpdatable {
 public:
  void Update() override {}
};
