#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <memory>

class SiteController;
namespace engine {
class SceneObject;
}

// The wild land of the town that is shown, which the player has yet to open; in the order of the map's slots.
class SiteManager final : public ManagerBase<SiteManager> {
 public:
  SiteManager();

  void LoadSlots();
  void Despawn(InstanceID siteID);
  void UnloadTown(bool switchTown) override;

  // The server has opened it: it sinks away. At the end of that it leaves the town, and everybody hears of it.
  void SetSiteOpened(std::int32_t slotID);
  void FinishOpening(InstanceID siteID);

  // The first one; the first of the player's own town for which there is enough to open it.
  engine::SceneObject* GetNotOpenSite() const;
  engine::SceneObject* GetOpenSiteEnough() const;

  static bool GetSiteMaterialEnough(const Kivra::Blueprint::Site& site);
  static bool GetSiteFieldPointEnough(const Kivra::Blueprint::Site& site);
  static bool GetSiteLevelEnough(const Kivra::Blueprint::Site& site);

  // The player has chosen another quality.
  void ApplyQualitySetting();

  KVList<InstanceID, std::shared_ptr<SiteController>> Ctrls;
};
