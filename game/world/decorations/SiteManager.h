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

// The wild land that is not opened yet in the town that is shown, in the order of the map's slots.
class SiteManager final : public ManagerBase<SiteManager> {
 public:
  SiteManager();

  void LoadSlots();
  void Despawn(InstanceID siteID);
  void UnloadTown(bool switchTown) override;

  // Called when the server has opened the land: the land sinks away. Then FinishOpening() removes it from the town and
  // sends SITE_OPEN_FINISH.
  void SetSiteOpened(std::int32_t slotID);
  void FinishOpening(InstanceID siteID);

  // GetNotOpenSite() returns the first piece of wild land; GetOpenSiteEnough(), the first that the player can open now
  // in their own town. Both return nullptr if there is none.
  engine::SceneObject* GetNotOpenSite() const;
  engine::SceneObject* GetOpenSiteEnough() const;

  static bool GetSiteMaterialEnough(const Kivra::Blueprint::Site& site);
  static bool GetSiteFieldPointEnough(const Kivra::Blueprint::Site& site);
  static bool GetSiteLevelEnough(const Kivra::Blueprint::Site& site);

  // Called when the player has changed the picture's quality.
  void ApplyQualitySetting();

  KVList<InstanceID, std::shared_ptr<SiteController>> Ctrls;
};
