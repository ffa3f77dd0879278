#pragma once

#include "game/core/ManagerBase.h"
#include "game/foundation/KVList.h"

#include <cstdint>
#include <memory>

class RanchController;

// The ranches of the town that is shown. (The beginning of it.)
class RanchManager final : public ManagerBase<RanchManager> {
 public:
  KVList<std::int64_t, std::shared_ptr<RanchController>> Ctrls;
};
