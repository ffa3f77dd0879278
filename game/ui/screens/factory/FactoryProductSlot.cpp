/*
 * Draws one place of a factory's queue and turns touches on it into calls to the factory screen.
 * UpdateData() does the full redraw and hands the product to UpdateTempData(), which sets
 * productInfo, productID and PowderCount; the other methods read these to tell a filled slot from
 * an empty one. SetLockData() has to come after UpdateData(), which hides the lock. A press starts
 * a timer that Update() advances, and a long press asks the screen for edit mode. In that mode
 * OnDrag() starts the drag component once the finger has moved far enough.
 */
#include "game/ui/screens/factory/FactoryProductSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/RotationTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/SpriteAnimation.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/production/FactoryData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/screens/factory/DragDropFactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/ui/screens/factory/ProductPowder.h"
#include "schema/design/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <cmath>

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<FactoryProductSlot> declaredFactoryProductSlot("FactoryProductSlot", [](auto& type) {
  type.Field("PowderEffect", &FactoryProductSlot::PowderEffect);
  type.Field("UsePowderEffect", &FactoryProductSlot::UsePowderEffect);
  type.Operation("OnClickExpandSlot", &FactoryProductSlot::OnClickExpandSlot);
  type.Operation("OnClickRemoveProduct", &FactoryProductSlot::OnClickRemoveProduct);
  type.Operation("OnPressSlot", &FactoryProductSlot::OnPressSlot);
  type.Operation("OnReleaseSlot", &FactoryProductSlot::OnReleaseSlot);
  type.Operation("OnDragOut", &FactoryProductSlot::OnDragOutSlot);
  type.Operation("OnDrag", &FactoryProductSlot::OnDrag);
});

void FactoryProductSlot::UpdateData(Product product, std::int64_t factoryID, std::int64_t workingProductID) {
  // Compares with the old productID and PowderCount, so it must run before UpdateTempData()
  // overwrites them. The effect plays if the same product now has more powder, such as 2 after 1,
  // but not if another product moves into the slot.
  if (product && product->ProductNo() == productID && PowderCount < product->LuckyPowderCount()) PlayUsePowderEffect();
  UpdateTempData(std::move(product), workingProductID);
  DisableDrag();
  if (SceneObject* lock = object->Find("Lock")) lock->SetActive(false);
  object->At("Child/Icon")->SetActive(true);
  if (!productInfo) {
    object->At("Remove")->SetActive(false);
    Wobble(false);
  }
  // If the factory is not found, reorderSkill keeps its last value.
  if (auto factory = GetOrNull(DataManager::Instance().Factories, factoryID))
    reorderSkill = factory->GetActiveSkillByType(Kivra::Blueprint::FactorySkillType::ProductReorder) != nullptr;
}

void FactoryProductSlot::UpdateTempData(Product product, std::int64_t workingProductID) {
  productInfo = std::move(product);
  productID = productInfo ? productInfo->ProductNo() : 0;
  PowderCount = productInfo ? productInfo->LuckyPowderCount() : 0;
  auto* icon = object->At<engine::TextureWidget>("Child/Icon");
  icon->texture = productInfo ? ResourceHelper::GetStuffIconTextureById(productInfo->ItemRef()) : nullptr;
  icon->object->SetLocalScale(Vector3::One() * kIconScale);
  if (productInfo) icon->object->SetActive(true);
  object->At<engine::Sprite>("Child/BG/InnerBack")->spriteName = "Frame_FactorySlots_1";
  // An empty slot has productID 0, which would match a workingProductID of 0 when nothing is in
  // work. Therefore 0 is ruled out first.
  object->At("Child/Working")->SetActive(workingProductID != 0 && workingProductID == productID);
  ProductPowder::Show(productInfo.get(), PowderEffect.Get(), playingPowder);
}

void FactoryProductSlot::SetLockData(std::int32_t price) {
  object->At("Lock")->SetActive(true);
  object->At<engine::Label>("Lock/Crystal/Count")->text = ToNumberString(price);
  object->At<engine::Button>("Lock/Crystal")->SetEnabled(true);
  object->At<engine::Sprite>("Child/BG/InnerBack")->spriteName = "Frame_FactorySlots_2";
}

void FactoryProductSlot::EffectProduct() {
  constexpr float kSeconds = 0.2f;
  SceneObject* icon = object->At("Child/Icon");
  // Grows the icon to 1.2 and then shrinks it to kIconScale, the size that UpdateTempData() sets,
  // so the slot looks the same afterwards.
  engine::Tweens::Scale(icon, Vector3::One() * 1.2f, kSeconds).OnComplete([icon] {
    engine::Tweens::Scale(icon, Vector3::One() * kIconScale, kSeconds);
  });
}

void FactoryProductSlot::PlayUsePowderEffect() {
  if (!UsePowderEffect) return;
  UsePowderEffect->SetActive(true);
  // Ends a run that is still playing, so that powder added in quick succession restarts the
  // animation instead of running it twice at once.
  StopAllRoutines();
  StartRoutine(GUIUtil::PlaySpriteAnimation(UsePowderEffect->GetComponent<engine::SpriteAnimation>()));
}

void FactoryProductSlot::Wobble(bool active) {
  auto* tween = object->At<engine::RotationTween>("Child");
  tween->SetEnabled(active);
  // A tween that is switched off halfway would leave the slot tilted, so the rotation is reset in
  // both cases.
  tween->object->SetLocalRotation({});
}

void FactoryProductSlot::SetOrderChangeMode(bool active) {
  dragMode = active;
  Wobble(active && productInfo);
  object->At("Remove")->SetActive(active && productInfo);
  // No slot can be bought through this button while the queue is edited.
  if (object->Find("Lock")) object->At<engine::Button>("Lock/Crystal")->SetEnabled(!active);
}

void FactoryProductSlot::OnClickExpandSlot() {
  if (auto* screen = FactoryWidget::Find()) dragMode ? screen->AbandonProductOrder() : screen->OnClickExpandSlot();
}

void FactoryProductSlot::OnClickRemoveProduct() {
  auto* screen = FactoryWidget::Find();
  if (screen && productInfo) screen->RemoveProductSlot(productID, productInfo->ItemRef());
}

void FactoryProductSlot::DisableDrag() { GetComponent<DragDropFactoryProductSlot>()->SetEnabled(false); }

void FactoryProductSlot::OnPressSlot() {
  if (!reorderSkill) return;
  isPressed = true;
  timeDelta = 0;
  if (dragMode) DisableDrag();
}

void FactoryProductSlot::OnReleaseSlot() {
  isPressed = false;
  if (dragMode) DisableDrag();
}

void FactoryProductSlot::Update() {
  // Time is added only while the slot is pressed, because || stops at the first true operand.
  // Clearing isPressed below makes one long press start the editing once. OnReleaseSlot() and
  // OnDragOutSlot() clear it earlier and so cancel the press.
  if (!isPressed || (timeDelta += engine::Clock::DeltaTime()) <= 1) return;
  isPressed = false;
  if (auto* screen = FactoryWidget::Find()) screen->ChangeProductOrderMode(true);
}

void FactoryProductSlot::OnDrag() {
  constexpr float kPickUpDistance = 50;
  const engine::InterfaceTouch* touch = engine::InterfaceInput::Current();
  if (!dragMode || !productInfo || !touch) return;
  auto* item = GetComponent<DragDropFactoryProductSlot>();
  engine::Vector2 way = touch->total / engine::InterfaceRoot::PixelsPerPoint(*object);
  // The longer axis decides, in units of the interface: a way of (30, -55) picks the product up,
  // while (40, 40) does not. An enabled item is already picked up, so later drag events are
  // ignored until DisableDrag() resets it.
  if (item->IsEnabled() || std::max(std::abs(way.x), std::abs(way.y)) < kPickUpDistance) return;
  item->SetEnabled(true);
  item->OnPress(true);
  item->StartDragging();
}
