#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Forward.h"

#include <memory>

class StorageStuffData;

// Makes the silo or the barn one grade larger. The materials come from the barn for both; what is missing can be
// bought. It is part of the storage screen.
class StorageUpgradeWidget final : public PopupBaseType1 {
 public:
  // Of the player's silo or barn. Nothing when it is as large as it gets.
  static std::shared_ptr<Kivra::Blueprint::WareHouse> NextGradeOf(bool isSilo);

  void OnPressMaterialItem(engine::SceneObject* slot);
  void OnClickUpgradeConfirm();
  void OnClickCrystal();
  void OnClickExpandClose();

  void Awake() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  bool isSeed = false;
  engine::ReactiveValue<bool> ViewIsDirty;

 private:
  void UpdateAllMaterialItems();
  void UpdateAvailability();

  std::shared_ptr<Kivra::Blueprint::WareHouse> curStorageRef, nextStorageRef;
  MaterialList materials;
  std::shared_ptr<StorageStuffData> matStorageData;  // the barn, whose lock guards the requests for both stores
};
