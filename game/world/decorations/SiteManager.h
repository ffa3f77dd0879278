#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class SiteController;
namespace engine {
class SceneObject;
}

// The building sites of the town that is shown, in the order of loading. (The beginning of it.)
class SiteManager final : public ManagerBase<SiteManager> {
 public:
  // The player has chosen another quality.
  void ApplyQualitySetting();

  void LoadSlots() { engine::Pending("SiteManager.LoadSlots"); }
  // A site of the player's own town for which there is enough to open it.
  engine::SceneObject* GetOpenSiteEnough() const {
    engine::Pending("SiteManager.GetOpenSiteEnough");
    return nullptr;
  }
  KVList<InstanceID, std::shared_ptr<SiteController>> Ctrls;
};
