#pragma once

#include "game/core/ManagerBase.h"
#include "game/foundation/KVList.h"

#include <cstdint>
#include <memory>

class FactoryController;

// The factories of the town that is shown. (The beginning of it.)
class FactoryManager final : public ManagerBase<FactoryManager> {
 public:
  KVList<std::int64_t, std::shared_ptr<FactoryController>> Ctrls;
};
