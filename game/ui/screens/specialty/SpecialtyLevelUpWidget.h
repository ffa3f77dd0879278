#pragma once

#include "game/ui/screens/shared/MaterialList.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "schema/design/Forward.h"

// Compares a specialty maker with its next level, shows the materials for the upgrade and sells the missing ones.
class SpecialtyLevelUpWidget final : public SpecialtyScreen {
 public:
  static constexpr std::string_view kID = "Specialty LevelUp Widget";

  void OnClickUpgradeConfirm();
  void OnClickCrystal();
  void OnPressMaterialItem(engine::SceneObject* slot);
  void OnReleaseMaterialItem() {}  // the tooltip stays open, because it has a button
  void OnClickExpandClose();

  void OnSetupView() override;
  void OnEndExpand() override { Refresh(); }

 private:
  void Refresh();
  void UpdateAllMaterialItems();
  void InitUpdateMatrialItem();
  void UpdateAvailability();
  void HideDoubleClickUI();

  std::shared_ptr<Kivra::Blueprint::Specialty> currentRef, nextRef;  // `nextRef` is nullptr at the top level of a grade
  MaterialList materials;
  bool upgradable = false;
};
