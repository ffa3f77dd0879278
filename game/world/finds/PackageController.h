#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/PackageObject.h"

#include <memory>

class PackageData;

// Shows a parcel in the town.
class PackageController final : public FindController {
 public:
  explicit PackageController(std::shared_ptr<PackageData> data);

  // Call this after the parcel's data has changed.
  void UpdatePackageStatus();
  void OnLoad() override;

  std::shared_ptr<PackageData> Data;
  engine::Ref<PackageObject> Object;  // nullptr while the parcel is not loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
