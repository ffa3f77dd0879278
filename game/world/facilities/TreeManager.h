#pragma once

#include "game/core/ManagerBase.h"
#include "game/foundation/KVList.h"

#include <cstdint>
#include <memory>

class TreeController;

// The trees of the town that is shown. (The beginning of it.)
class TreeManager final : public ManagerBase<TreeManager> {
 public:
  KVList<std::int64_t, std::shared_ptr<TreeController>> Ctrls;
};
