#pragma once

#include "game/ui/screens/shared/MaterialList.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "schema/design/Forward.h"

// A specialty maker beside its next level, and the materials for that. Those that are missing can be bought.
class SpecialtyLevelUpWidget final : public SpecialtyScreen {
 public:
  static constexpr std::string_view kID = "Specialty LevelUp Widget";

  void OnClickUpgradeConfirm();
  void OnClickCrystal();
  void OnPressMaterialItem(engine::SceneObject* slot);
  void OnReleaseMaterialItem() {}  // the tooltip stays, for the sake of its button
  void OnClickExpandClose();

  void OnSetupView() override;
  void OnEndExpand() override { Refresh(); }

 private:
  void Refresh();
  void UpdateAllMaterialItems();
  void InitUpdateMatrialItem();
  void UpdateAvailability();
  void HideDoubleClickUI();

  std::shared_ptr<Kivra::Blueprint::Specialty> currentRef, nextRef;  // no next one at the top of its grade
  MaterialList materials;
  bool upgradable = false;
};
