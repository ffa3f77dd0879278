#pragma once

#include "game/world/decorations/SiteObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class SiteData;

// Keeps a piece of wild land in the town, and its cells taken, until the player opens it.
class SiteController final : public HolderController {
 public:
  explicit SiteController(std::shared_ptr<SiteData> data);

  void OpenSite();
  void ApplyQualitySetting();

  void OnLoad() override;
  // It is never held, and stands on whatever is there.
  void UpdatePhysics(bool floatingInPlaceMode) override;

  std::shared_ptr<SiteData> Data;
  engine::Ref<SiteObject> Object;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
