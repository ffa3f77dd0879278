// Editing the queue of the factory screen: changing its order and removing products.

#include "engine/scene/Guarded.h"
#include "engine/widgets/controls/Toggle.h"
#include "engine/widgets/touch/DragDropRoot.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/DragDropFactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

// Lets the player rearrange the queue on a working copy and remove products from it.
// ChangeProductOrderMode() fills reOrderList from productList, and dragging changes only that copy
// and what the slots show. Leaving through OnClickProductOrderModeExit() compares the copy with
// productList and sends the new order if they differ, while AbandonProductOrder() drops it.
// Removal goes straight to a request, after a question that the player can silence for a while.
// Both requests need the factory's lock.
static constexpr auto kRemovesUnaskedUntil = PlayerLocalData::Key::Timestamp_FactorySkillAlert;

// Cuts off what lies beyond the third decimal, so 1.2345 becomes 1234. Slot positions and the
// finger's position both go through here, which makes them comparable as integers.
static std::int32_t InThousandths(float x) { return static_cast<std::int32_t>(x * 1000); }

void FactoryWidget::ChangeProductOrderMode(bool active) {
  // The mode cannot change during a drag, so a caller that wants to leave it has to end the drag
  // first. Asking for the current mode does nothing, which makes a second exit harmless.
  if (!IsExpanded() || isProductDragging || active == orderChangeMode) return;
  // An empty queue cannot be edited: the player would not notice the editing, which prevents collecting.
  if (active && productList.empty()) return;
  orderChangeMode = active;
  for (std::size_t place = 0; FactoryProductSlot* slot = SlotAt(place); place++) slot->SetOrderChangeMode(active);
  productView->At("Collider")->SetActive(active);
  active ? MakeReOrderData() : reOrderList.clear();
}

void FactoryWidget::MakeReOrderData() {
  reOrderList.clear();
  UpdateReOrderData();
}

// Brings the edited order up to date: removes products that have left the queue, and adds new ones at the end.
void FactoryWidget::UpdateReOrderData() {
  // Entries are matched by their shared pointer, not by product number. If the edited order is C,
  // A, B and A leaves while D arrives, the result is C, B, D.
  std::erase_if(reOrderList, [this](auto& entry) { return !std::ranges::count(productList, entry.ProductData); });
  for (const Product& product : productList) {
    if (!std::ranges::count(reOrderList, product, &ReOrderProduct::ProductData))
      reOrderList.push_back({product->ProductNo(), product});
  }
  // Turns the mode on in every slot without asking orderChangeMode, so this method belongs only in
  // an editing session.
  for (std::size_t place = 0; FactoryProductSlot* slot = SlotAt(place); place++) slot->SetOrderChangeMode(true);
  // Passing on the current drag keeps the dragged product's slot empty when the queue changes
  // under the finger. It also fills in PosX, which is still 0 for new entries.
  ResetTempProductLayout(draggedProductID_, isProductDragging);
}

// Shows the edited order. The slot of the dragged product stays empty.
void FactoryWidget::ResetTempProductLayout(std::int64_t productID, bool moving) {
  for (std::size_t place = 0; place < reOrderList.size(); place++) {
    ReOrderProduct& entry = reOrderList[place];
    FactoryProductSlot* slot = SlotAt(place);
    if (!slot) continue;
    slot->UpdateTempData(moving && entry.ProductID == productID ? nullptr : entry.ProductData, workingProductID);
    // PosX belongs to the place, not to the product, so it is read again after every change of
    // order.
    entry.PosX = InThousandths(slot->object->Position().x);
  }
}

void FactoryWidget::OnDragFactoryProductSlot(std::int64_t productID) {
  isProductDragging = true;
  draggedProductID_ = productID;
}

void FactoryWidget::OnMoveFactoryProductSlot(float x, std::int64_t productID) {
  auto held = std::ranges::find(reOrderList, productID, &ReOrderProduct::ProductID);
  if (held == reOrderList.end()) return;
  // The new place is the number of other products whose slots begin at or left of the finger. With
  // A, B, C at 0, 1000 and 2000, dragging A to 1.2 counts only B, which gives place 1 and the
  // order B, A, C. At the same x, the next call again finds place 1 and changes nothing.
  auto newPlace = std::ranges::count_if(
      reOrderList, [&](const auto& entry) { return entry.ProductID != productID && entry.PosX <= InThousandths(x); });
  if (newPlace == held - reOrderList.begin()) return;
  // Copied first, because erasing invalidates the iterator. The dragged product was left out of
  // the count, so newPlace is already the right index in the shortened list.
  ReOrderProduct entry = *held;
  reOrderList.erase(held);
  reOrderList.insert(reOrderList.begin() + newPlace, entry);
  ResetTempProductLayout(productID, true);
}

void FactoryWidget::OnReleaseFactoryProductSlot(std::int64_t productID) {
  isProductDragging = false;
  ResetTempProductLayout(productID, false);
}

void FactoryWidget::OnClickProductOrderModeExit() {
  if (isProductDragging) return;
  // Must come before the mode ends, because that clears reOrderList.
  CheckProductOrder();
  ChangeProductOrderMode(false);
}

void FactoryWidget::CheckProductOrder() {
  if (std::ranges::equal(reOrderList, productList, {}, &ReOrderProduct::ProductData)) return;
  // Without the lock the edit is discarded. The caller's own exit from the mode then finds it
  // already off.
  if (!factoryData->TryLock()) return AbandonProductOrder();
  std::vector<std::int64_t> order;
  for (const ReOrderProduct& entry : reOrderList) order.push_back(entry.ProductID);
  // Updates the screen after any answer, because the slots still show the order that was asked for.
  NetworkHelper::SendFactoryProductReorder(*factoryData, order)
      ->Unlock(factoryData)
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { ChangeFactoryStatus(); })));
}

void FactoryWidget::AbandonProductOrder() {
  // Drags are stopped first, because ChangeProductOrderMode() ignores calls while
  // isProductDragging is set.
  if (engine::SceneObject* dragged = engine::DragDropRoot::Root()) {
    for (auto* product : dragged->GetComponentsInChildren<DragDropFactoryProductSlot>()) product->StopDragging(nullptr);
  }
  ChangeProductOrderMode(false);
  // The slots still show the edited order at this point and need to be laid out again.
  ResetProductLayout();
}

void FactoryWidget::InterruptProductOrder(std::string_view alertID) {
  if (!orderChangeMode) return;
  WidgetManager::Instance().Alert(AlertMessageType::Info, alertID);
  HideRemoveProductMsg();
  AbandonProductOrder();
}

// ---- Removing a product

void FactoryWidget::RemoveProductSlot(std::int64_t productID, std::int32_t itemRef) {
  if (isProductDragging) return;
  // No question is asked until the stored time has passed.
  if (DataManager::Instance().Local->GetTime(kRemovesUnaskedUntil) > ServerNow())
    return RemoveProduct(productID, itemRef);
  removeProductID_ = productID;
  removeItemRef_ = itemRef;
  viewTransform->At("Skill/Msg")->SetActive(true);
  // Each question starts with the box unticked. The check mark is a separate object, so
  // OnToggleNeverShow() brings it into line.
  viewTransform->At<engine::Toggle>("Skill/Msg/Check/Box")->Set(false);
  OnToggleNeverShow();
}

void FactoryWidget::OnToggleNeverShow() {
  engine::SceneObject* check = object->At("Child/Skill/Msg/Check");
  check->At("Check")->SetActive(check->At<engine::Toggle>("Box")->Value());
}

void FactoryWidget::OnClickRemoveConfirm() {
  RemoveProduct(removeProductID_, removeItemRef_);
  if (viewTransform->At<engine::Toggle>("Skill/Msg/Check/Box")->Value())
    DataManager::Instance().Local->Set(kRemovesUnaskedUntil, ServerNow().AddDays(7));
  HideRemoveProductMsg();
}

void FactoryWidget::HideRemoveProductMsg() { viewTransform->At("Skill/Msg")->SetActive(false); }

void FactoryWidget::RemoveProduct(std::int64_t productID, std::int32_t itemRef) {
  if (!factoryData->TryLock()) return;
  // The slots are not changed ahead of the answer, so only a success calls for an update, unlike
  // after a reorder.
  NetworkHelper::SendFactoryProductRemove(*factoryData, {productID}, itemRef)
      ->Unlock(factoryData)
      ->OnSuccess(object, [this] { ChangeFactoryStatus(); });
}
