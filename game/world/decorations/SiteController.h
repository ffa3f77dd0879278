#pragma once

#include "game/world/decorations/SiteObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class SiteData;

// Shows a piece of wild land in the town and keeps its cells taken until the player opens it.
class SiteController final : public HolderController {
 public:
  explicit SiteController(std::shared_ptr<SiteData> data);

  void OpenSite();
  void ApplyQualitySetting();

  void OnLoad() override;
  // Puts the land on the ground. The parameter is ignored, because players cannot move wild land.
  void UpdatePhysics(bool floatingInPlaceMode) override;

  std::shared_ptr<SiteData> Data;
  engine::Ref<SiteObject> Object;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
