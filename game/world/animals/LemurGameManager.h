#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class LemurGemController;

// The game of the lemur that hides gems. (The beginning of it.)
class LemurGameManager final : public ManagerBase<LemurGameManager> {
 public:
  KVList<InstanceID, std::shared_ptr<LemurGemController>> GemCtrls;
};
