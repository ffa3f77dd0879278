/*
 * Runs a button that shows an item's number and lets the player either scroll its row or pull the
 * item out. A press switches the drag component off, and OnDrag switches it on again once the
 * finger has moved down far enough. Meanwhile Update keeps the look in step with the state of the
 * action. The copy that follows the finger is the same class with dragView set, which keeps its
 * extra parts hidden.
 */
#include "game/ui/screens/storage/ItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/work/WorkStateBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/dragdrop/TDragDropItem.h"
#include "game/ui/framework/components/effects/UIImageLight.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/actionmenu/ActionTooltips.h"
#include "schema/design/Land.h"
#include "schema/wire/Elf.h"

#include <algorithm>

static const engine::Declares<ItemChooseButton> declaredItemChooseButton("ItemChooseButton", [](auto& type) {
  type.Field("qty1", &ItemChooseButton::qty1);
  type.Field("price", &ItemChooseButton::price);
  type.Operation("OnPress", &ItemChooseButton::OnPress);
  type.Operation("OnDrag", &ItemChooseButton::OnDrag);
  type.Operation("OnDragOut", &ItemChooseButton::OnItemDragOut);
  type.Operation("OnClick", &ItemChooseButton::OnClick);
});

// How far the finger has to pull down before the item leaves its row, in points.
static constexpr float kPullOutDistance = 50;

void ItemChooseButton::ShowItem(std::shared_ptr<engine::Texture> icon, std::int64_t qty) {
  SetupDrag();
  qty1->SetActive(true);
  price->SetActive(false);
  object->At<engine::TextureWidget>("Icon")->texture = std::move(icon);
  UpdateQty1Value(qty);
}

void ItemChooseButton::UpdateQty1Value(std::int64_t qty) {
  auto* label = qty1->At<engine::Label>("Mine");
  label->text = std::to_string(qty);
  WidgetExtensions::SetFulfilled(label, qty > 0);
}

void ItemChooseButton::ShowStorageCount(std::int64_t count) {
  ShowPart("On/Storage", true);
  object->At<engine::Label>("On/Storage/Mine")->text = std::to_string(count);
}

void ItemChooseButton::SetupDrag() {
  draggable = AllowDrag();
  UpdateButtonFrame();
}

// Without an action the look stays as it is. A button that cannot be locked counts as on even
// while its action is inactive. The number is hidden only if ShowLock reports success, and it is
// ShowItem that shows it again.
void ItemChooseButton::UpdateState() {
  if (!action) return;
  action->UpdateState();
  bool isOn = !CanBeLocked() || action->State() != ActionState::Inactive;
  EnableButton(isOn);
  // This runs on every update, so without the test of dragView the copy being dragged would get
  // back the part that SwitchToDragView has hidden.
  ShowPart("On", isOn && !dragView);
  if (isOn) {
    ShowPart("Lock", false);
  } else if (ShowLock()) {
    qty1->SetActive(false);
  }
}

// Only the first effect listed for the element counts, and its value must be above 0: an effect of
// 0 leaves the icon plain, just like a missing one.
void ItemChooseButton::UpdateElement(const Kivra::Blueprint::LandCrop* landCrop, std::int32_t element) {
  bool isFavoured = false;
  if (landCrop) {
    auto effect = std::ranges::find(landCrop->Effect(), element,
                                    [](auto& one) { return static_cast<std::int32_t>(one->ElementType()); });
    isFavoured = effect != landCrop->Effect().end() && (*effect)->Value() > 0;
  } else {
    ShowPart("Element", false);
  }
  object->At<UIImageLight>("Icon")->SetEnabled(isFavoured);
}

void ItemChooseButton::SwitchToDragView() {
  if (auto* frame = GetComponent<engine::Sprite>()) engine::SceneObject::Destroy(frame);
  ShowPart("On", false);
  ShowPart("Arrow", false);
  dragView = true;
}

// The caller does not own the basket and should ask again for each use, since the result depends
// on the UI state of the moment.
const AssetBasketData* ItemChooseButton::FindStrokeBasket() {
  UIManager& ui = UIManager::Instance();
  auto work =
      ui.IsMultiTargetSelectionModeByDrag() ? std::dynamic_pointer_cast<WorkStateBase>(ui.GetUIStateBase()) : nullptr;
  return work ? work->GetAssetBasket().get() : nullptr;
}

void ItemChooseButton::OnItemPress() {
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  // While the component is off, the drag can scroll the row instead of taking the item along.
  if (auto* drag = GetComponent<TDragDropItem>(); drag && draggable) drag->SetEnabled(false);
}

void ItemChooseButton::OnItemDragOut() { WidgetManager::Instance().Hide(TooltipActionButton::kID); }

void ItemChooseButton::OnDrag(engine::Vector2) {
  auto* drag = GetComponent<TDragDropItem>();
  const engine::InterfaceTouch* touch = engine::InterfaceInput::Current();
  // An enabled component means that the item has already been pulled out, so the steps below run
  // once per press.
  if (!draggable || !drag || drag->IsEnabled() || !touch) return;
  // Downward movement is negative, and sideways movement does not count. At 2 pixels per point, a
  // pull of 100 pixels gives -50 and is still too short; 102 pixels give -51 and free the item.
  if (touch->total.y / engine::InterfaceRoot::PixelsPerPoint(*object) >= -kPullOutDistance) return;
  drag->SetEnabled(true);
  // The drag component was disabled when the finger came down, so it has missed the press.
  drag->OnPress(true);
  drag->StartDragging();
}

void ItemChooseButton::OnClick() {
  // A button with a drag component ignores taps, because its item is used by dragging.
  if (!GetComponent<TDragDropItem>()) SendClick();
}
