#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Forward.h"

#include <memory>

class StorageStuffData;

// Enlarges the silo or the barn by one grade. The materials for both are taken from the barn; missing ones can be
// bought. This view is part of the storage screen.
class StorageUpgradeWidget final : public PopupBaseType1 {
 public:
  // Returns the next grade of the player's silo or barn, or nullptr if it has the highest one.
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
  std::shared_ptr<StorageStuffData> matStorageData;  // the barn; its lock guards the requests for both stores
};
