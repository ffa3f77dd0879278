#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class TreeData;
class TreeController;

// The trees of the town that is shown. (The beginning of it.)
class TreeManager final : public ManagerBase<TreeManager> {
 public:
  std::shared_ptr<TreeController> Spawn(const std::shared_ptr<TreeData>&) {
    engine::Pending("TreeManager.Spawn");
    return nullptr;
  }
  KVList<std::int64_t, std::shared_ptr<TreeController>> Ctrls;
};
