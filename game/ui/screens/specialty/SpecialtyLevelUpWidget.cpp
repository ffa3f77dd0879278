/*
 * Shows a maker beside its next level, and either upgrades it with held materials or buys what is
 * missing and then upgrades. OnSetupView picks the designs and the material list; Refresh redraws
 * them and decides which of two buttons is offered. It runs again at the end of the expansion,
 * because the upgrade is offered only in an expanded view. The maker stays locked until the
 * request is over.
 */
#include "game/ui/screens/specialty/SpecialtyLevelUpWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/specialty/SpecialtyComparison.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Specialty.h"

static const engine::Declares<SpecialtyLevelUpWidget, PopupBaseType1> declaredSpecialtyLevelUpWidget(
    "SpecialtyLevelUpWidget", [](auto& type) {
      type.Operation("OnClickUpgradeConfirm", &SpecialtyLevelUpWidget::OnClickUpgradeConfirm);
      type.Operation("OnClickCrystal", &SpecialtyLevelUpWidget::OnClickCrystal);
      type.Operation("OnPressMaterialItem", &SpecialtyLevelUpWidget::OnPressMaterialItem);
      type.Operation("OnReleaseMaterialItem", &SpecialtyLevelUpWidget::OnReleaseMaterialItem);
      type.Operation("OnClickExpandClose", &SpecialtyLevelUpWidget::OnClickExpandClose);
      type.Operation("OnNavigateBack", &SpecialtyLevelUpWidget::OnClickExpandClose);
    });

void SpecialtyLevelUpWidget::OnSetupView() {
  if (!FindMaker()) return;
  currentRef = specialtyData->SpecialtyMakerRef;
  nextRef = BlueprintStorage::Instance().GetNextLevelSpecialty(currentRef->GroupID(), currentRef->Level(),
                                                               currentRef->Grade());
  // At the top level nextRef is empty, the list stays as it was, and Refresh does nothing.
  if (nextRef) materials = MaterialList::Of(*nextRef);
  Refresh();
}

void SpecialtyLevelUpWidget::Refresh() {
  if (!nextRef) return;
  UpdateAllMaterialItems();
  UpdateAvailability();
}

void SpecialtyLevelUpWidget::UpdateAllMaterialItems() {
  auto* grid = viewTransform->At<engine::Grid>("UpgradeView/Grid");
  grid->object->At<engine::Label>("Level/Star1/Label")->text = std::to_string(currentRef->Level());
  grid->object->At<engine::Label>("Level/Star2/Label")->text = std::to_string(nextRef->Level());
  int lastReward = CompareSpecialties(grid->object, *currentRef, *nextRef);
  // More reward rows make the cells lower: 70 with row 0 as the last one, 60 with row 1, 50 with
  // row 2.
  grid->cellHeight = static_cast<float>(70 - 10 * lastReward);
  grid->Reposition();
  InitUpdateMatrialItem();
}

void SpecialtyLevelUpWidget::InitUpdateMatrialItem() {
  auto* slots = viewTransform->At<engine::Grid>("UpgradeView/Req");
  slots->object->SetActive(true);
  materials.Show(slots->object);
  slots->Reposition();
  viewTransform->At<engine::Label>("UpgradeView/PaymentBtn/Qtys")->text = ToNumberString(materials.Price());
}

void SpecialtyLevelUpWidget::UpdateAvailability() {
  upgradable = materials.IsHeld();
  // The flag upgradable is about the materials alone. A locked storage or a view that is not
  // expanded also leads to the payment button, since exactly one of the two is shown.
  bool isReady = upgradable && !Me().Stuff->IsLocked() && IsExpanded();
  auto offer = [this](const char* path, bool isOffered) {
    viewTransform->At(path)->SetActive(isOffered);
    viewTransform->At<TButtonEnabler>(path)->enableButton = isOffered;
  };
  offer("UpgradeView/UpgradeBtn", isReady);
  offer("UpgradeView/PaymentBtn", !isReady);
}

void SpecialtyLevelUpWidget::OnClickUpgradeConfirm() {
  // The lock is tried last, so that a failed check does not leave the maker locked.
  if (!IsExpanded() || !upgradable || !specialtyData->TryLock()) return;
  Refresh();
  // The view closes only if it still lives when the answer comes, but the lock is released in any
  // case, or the maker would stay locked.
  auto answered = GOAction<>::New(object)
                      ->OnLive([this] { OnClickExpandClose(); })
                      ->OnAlways([lock = NetworkHelper::Guard(specialtyData)] { lock.Release(); });
  NetworkHelper::SendSpecialtyMakerLevelUp(specialtyMakerNo, answered);
}

void SpecialtyLevelUpWidget::OnClickCrystal() {
  if (!IsExpanded() || !nextRef) return;
  materials.BuyShortfall(specialtyData)->OnSuccess(object, [this] {
    // Refresh must come first: it counts the bought materials and sets upgradable, without which
    // the confirmation returns at once.
    Refresh();
    OnClickUpgradeConfirm();
  });
}

void SpecialtyLevelUpWidget::OnPressMaterialItem(engine::SceneObject* slot) {
  if (IsExpanded()) materials.ShowTooltip(slot);
}

void SpecialtyLevelUpWidget::HideDoubleClickUI() { viewTransform->At("UpgradeView/Req")->SetActive(true); }

void SpecialtyLevelUpWidget::OnClickExpandClose() {
  if (!IsExpanded()) return;
  HideDoubleClickUI();
  if (StorageWidget* storage = StorageWidget::Find()) storage->UpdateStorageUpgrade();
  UIManager::Instance().ChangeToBasicState();
}
