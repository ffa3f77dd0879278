#pragma once

#include "game/core/ManagerBase.h"
#include "game/data/InstanceID.h"
#include "game/foundation/KVList.h"

#include <memory>

class SiteController;

// The building sites of the town that is shown, in the order of loading. (The beginning of it.)
class SiteManager final : public ManagerBase<SiteManager> {
 public:
  KVList<InstanceID, std::shared_ptr<SiteController>> Ctrls;
};
