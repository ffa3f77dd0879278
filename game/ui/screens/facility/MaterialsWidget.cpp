/*
 * Runs the screen on which materials are exchanged for a result, while derived classes supply the
 * list, the lock and the request. UpdateAllItemCount draws the slots and the price, and
 * UpdateAvailability chooses between the done button and the crystal button. Both ways of paying
 * end in OnClickExpand, which takes the lock, calls Send and leaves the screen. The click handlers
 * do nothing unless the screen is expanded.
 */
#include "game/ui/screens/facility/MaterialsWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/LockableBase.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/shared/ChanceShopCounter.h"
#include "schema/wire/Common.h"

static const engine::Declares<MaterialsWidget, PopupBaseType1> declaredMaterialsWidget(
    "MaterialsWidget", [](auto& type) {
      type.Operation("OnClickExpand", &MaterialsWidget::OnClickExpand);
      type.Operation("OnClickCrystal", &MaterialsWidget::OnClickCrystal);
      type.Operation("OnClickClose", &MaterialsWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MaterialsWidget::OnClickClose);
      type.Operation("OnPressSlot", &MaterialsWidget::OnPressSlot);
    });

void MaterialsWidget::Start() {
  SetupViewTransform(object->At("Child"));
  for (engine::SceneObject* slot : viewTransform->At("Needs")->Children()) {
    ObservableTriggerExtensions::OnDragOutAsObservable(slot).Subscribe([this] { OnDragOutSlot(); }).EndWith(this);
  }
}

void MaterialsWidget::UpdateAllItemCount() {
  MaterialList materials = Materials();
  engine::SceneObject* needs = viewTransform->At("Needs");
  materials.Show(needs);
  int place = 0;
  // The place advances for an empty entry too, so that slots "0", "1", "2" stay aligned with the
  // list.
  for (const auto& material : materials.Materials()) {
    engine::SceneObject* slot = needs->At(std::to_string(place++));
    // An entry with an item but a count of 0 is free: it shows "Free" in place of the quantities,
    // and gets its icon here.
    bool isFree = material && material->ItemRef() != 0 && material->Count() == 0;
    slot->At("Qtys")->SetActive(!isFree);
    slot->At("Free")->SetActive(isFree);
    if (!isFree) continue;
    slot->SetActive(true);
    slot->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(material->ItemRef());
  }
  needs->GetComponent<engine::Grid>()->Reposition();
  viewTransform->At<engine::Label>("CrystalBtn/Qtys")->text = ToNumberString(materials.Price());
}

void MaterialsWidget::UpdateAvailability() {
  bool isEnough = Materials().IsHeld();
  viewTransform->At(doneButton_)->SetActive(isEnough);
  viewTransform->At("CrystalBtn")->SetActive(!isEnough);
  // Just the visible button is updated. While the lock is held it stays visible but disabled,
  // which prevents a second request.
  viewTransform->At<TButtonEnabler>(isEnough ? doneButton_ : "CrystalBtn")->enableButton = !Lockable()->IsLocked();
}

void MaterialsWidget::OnClickExpand() {
  if (!IsExpanded()) return;
  // Without the lock nothing is sent, but the screen closes all the same.
  if (Lockable()->TryLock()) Send();
  UIManager::Instance().ChangeToBasicState();
}

void MaterialsWidget::OnClickCrystal() {
  if (!IsExpanded()) return;
  // The purchase has changed the stock, so the view is redrawn before completion goes through the
  // usual path. That path checks again whether the screen is still expanded.
  Materials().BuyShortfall(Lockable())->OnSuccess(object, [this] {
    UpdateAllItemCount();
    UpdateAvailability();
    OnClickExpand();
  });
}

void MaterialsWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Copied first, so that no member is read after the change of state.
  auto offer = offer_;
  UIManager::Instance().ChangeToBasicState();
  ChanceShopCounter::CountClosing(offer);
}

void MaterialsWidget::OnPressSlot(engine::SceneObject* slot) {
  if (IsExpanded()) Materials().ShowTooltip(slot);
}

void MaterialsWidget::OnDragOutSlot() { TItem::HideTooltip(); }
