#pragma once

#include "game/world/finds/FindController.h"
#include "game/world/finds/PackageObject.h"

#include <memory>

class PackageData;

// Brings a parcel into the town.
class PackageController final : public FindController {
 public:
  explicit PackageController(std::shared_ptr<PackageData> data);

  // Its data has changed.
  void UpdatePackageStatus();
  void OnLoad() override;

  std::shared_ptr<PackageData> Data;
  engine::Ref<PackageObject> Object;  // while it is loaded

 protected:
  FieldObject* Visual() const override { return Object.Get(); }
  void ForgetVisual() override { Object = nullptr; }
};
