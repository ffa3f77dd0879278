#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class SiteController;

// The building sites of the town that is shown, in the order of loading. (The beginning of it.)
class SiteManager final : public ManagerBase<SiteManager> {
 public:
  // The player has chosen another quality.
  void ApplyQualitySetting();

  void LoadSlots() { engine::Pending("SiteManager.LoadSlots"); }
  KVList<InstanceID, std::shared_ptr<SiteController>> Ctrls;
};
