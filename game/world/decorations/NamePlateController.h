#pragma once

#include "game/world/decorations/NamePlateObject.h"
#include "game/world/objects/HolderController.h"

#include <memory>

class NamePlateData;

// Shows one name plate in the town.
class NamePlateController final : public HolderController {
 public:
  explicit NamePlateController(std::shared_ptr<NamePlateData> data);

  void SetData(std::shared_ptr<NamePlateData> data);
  // Shows the present text of the data.
  void UpdateDesc();
  void OnLoad() override;

  std::shared_ptr<NamePlateData> Data;
  engine::Ref<NamePlateObject> Object;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }
};
