/*
 * Runs the factory screen: the recipes, the queue, the product in work and the ways to hasten it.
 * Open() hands over the factory, OnSetupView() fills the lists and subscribes to changes, and
 * OnBeginExpand() lays the slots out. Later changes go through OnProductsChanged(), which sorts
 * the products into productList and completeList again and then redraws both. The first entry of
 * productList is the product in work; its countdown calls OnProductsChanged() when it ends, which
 * brings up the next one. Requests hold the factory's lock until they are answered, so a second
 * tap sends nothing.
 */
#include "game/ui/screens/factory/FactoryWidget.h"

#include "engine/physics/ColliderBase.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryTooltipWidget.h"
#include "game/ui/screens/masters/ChooseWorkMasterButton.h"
#include "game/ui/screens/shared/BackFromShop.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shared/ElementLabel.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Constant.h"
#include "schema/design/Factory.h"
#include "schema/design/Ticket.h"
#include "schema/text/World.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<FactoryWidget, PopupBaseType1> declaredFactoryWidget("FactoryWidget", [](auto& type) {
  type.Field("recipesGrid", &FactoryWidget::recipesGrid);
  type.Field("productGrid", &FactoryWidget::productGrid);
  type.Field("completeGrid", &FactoryWidget::completeGrid);
  type.Field("productView", &FactoryWidget::productView);
  type.Field("bottomView", &FactoryWidget::bottomView);
  type.Field("WaitingFrame", &FactoryWidget::WaitingFrame);
  type.Field("LuckyPowderView", &FactoryWidget::LuckyPowderView);
  type.Field("WorkingPowderEffectView", &FactoryWidget::WorkingPowderEffectView);
  type.Field("tooltipView", &FactoryWidget::tooltipView);
  type.Field("lightningEffect", &FactoryWidget::lightningEffect);
  type.Field("curLightningCount", &FactoryWidget::curLightningCount);
  type.Field("recipeSlot", &FactoryWidget::recipeSlot);
  type.Field("productSlot", &FactoryWidget::productSlot);
  type.Field("completeSlot", &FactoryWidget::completeSlot);
  type.Operation("OnClickClose", &FactoryWidget::OnClickClose);
  type.Operation("OnNavigateBack", &FactoryWidget::OnClickClose);
  type.Operation("OnClickLeftArrow", &FactoryWidget::OnClickLeftArrow);
  type.Operation("OnClickRightArrow", &FactoryWidget::OnClickRightArrow);
  type.Operation("OnClickElementExplainButton", &FactoryWidget::OnClickElementExplainButton);
  type.Operation("FinishNow", &FactoryWidget::FinishNow);
  type.Operation("OnClickLightning", &FactoryWidget::OnClickLightning);
  type.Operation("OnClickLightningQuick", &FactoryWidget::OnClickLightningQuick);
  type.Operation("OnClickGoTicketShop", &FactoryWidget::OnClickGoTicketShop);
  type.Operation("OnClickProductOrderModeExit", &FactoryWidget::OnClickProductOrderModeExit);
  type.Operation("OnClickRemoveConfirm", &FactoryWidget::OnClickRemoveConfirm);
  type.Operation("HideRemoveProductMsg", &FactoryWidget::HideRemoveProductMsg);
  type.Operation("OnToggleNeverShow", &FactoryWidget::OnToggleNeverShow);
  type.Operation("OnClickSkillIcon", &FactoryWidget::OnClickSkillIcon);
  type.Operation("OnClickEmpty", &FactoryWidget::OnClickEmpty);
  type.Operation("OnClickSkillShortCut", &FactoryWidget::OnClickSkillShortCut);
  type.Operation("OnClickLuckyPowderUse", &FactoryWidget::OnClickLuckyPowderUse);
  type.Operation("OnClickLuckyPowderInfo", &FactoryWidget::OnClickLuckyPowderInfo);
});

namespace {

std::int32_t LightningsHeld() { return Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::Lightning); }

// Makes a tween that has already run start over, so that the message appears again at each use.
void Replay(engine::TweenComponent* tween) {
  tween->PlayForward();
  tween->ResetToBeginning();
}

}  // namespace

// The screen gets its factory through the callback. An unknown ID leaves factoryData at nullptr,
// and Start() then throws.
void FactoryWidget::Open(std::int64_t factoryID) {
  UIManager::Instance().ChangeToGUIView<FactoryWidget>(
      kID, GUIViewOption::Default | GUIViewOption::CloseOnTouchBG,
      [factoryID](FactoryWidget& screen) { screen.SetFactoryWidgetData(factoryID); });
}

FactoryWidget* FactoryWidget::Find() {
  auto* screen = WidgetManager::Instance().Get<FactoryWidget>();
  // A screen that exists but is not set up yet counts as not found. Callers must therefore check
  // for nullptr, even in code that runs inside the screen's own slots.
  return screen && screen->viewInitialized ? screen : nullptr;
}

void FactoryWidget::SetFactoryWidgetData(std::int64_t factoryID) {
  factoryData = GetOrNull(DataManager::Instance().Factories, factoryID);
}

std::int32_t FactoryWidget::DesignID() const { return factoryData->FactoryRef ? factoryData->FactoryRef->ID() : 0; }

// ---- Opening and closing

void FactoryWidget::Start() {
  if (!factoryData) throw std::logic_error("The factory screen is opened without a factory.");
  SetupViewTransform(object->At("Child"));
}

void FactoryWidget::OnSetupView() {
  if (auto texts = BlueprintExtensions::L10N(factoryData->FactoryRef))
    viewTransform->At<Label>("Info/Name")->text = texts->ExtName();
  LuckyPowderView->SetActive(false);
  // The lists are filled here and the slots are laid out in OnBeginExpand(), which relies on
  // productList and completeList being up to date.
  ResetRecipeData();
  ResetProductData();
  SetRecipeView();
  HideTooltipView();
  ElementLabel::Show(viewTransform->At<Label>("Element/Info"), factoryData->Element);
  auto recount = [this] {
    UpdateTicket();
    UpdateTicketQuick();
  };
  // EndWith(this) ties both subscriptions to the screen, because their callbacks use its members.
  Me().Ticket->FxChangedAt.Subscribe(recount).EndWith(this);
  // The first notification is skipped, since ResetProductData() has just read the products.
  factoryData->ProductsChangedAt.Skip(1).Subscribe([this] { OnProductsChanged(); }).EndWith(this);
  if (auto* worker = GetComponentInChildren<ChooseWorkMasterButton>(true))
    worker->SetWorkContent(FactoryManager::Instance().Ctrls.Find(factoryData->FactoryID));
}

void FactoryWidget::OnBeginExpand() {
  ResetProductLayout();
  ResetCompleteLayout();
  SetSkillView();
  StartRoutine(FirstCompleteSlotEffect());
}

void FactoryWidget::OnUpdateState() {
  EnableArrow();
  Sweep();
}

void FactoryWidget::OnBeginShrink() {
  // Closing the screen also ends the editing of the queue.
  if (orderChangeMode) CheckProductOrder();
  SendCollectedProducts(true);
  StopAllRoutines();
  // Without their colliders, the recipes can't be pressed or dragged while the screen closes.
  for (auto* collider : recipesGrid->object->GetComponentsInChildren<engine::ColliderBase>())
    collider->SetEnabled(false);
  // The countdown's callbacks use the views of this screen, so it must end before the screen is
  // gone.
  workingTimer_.End();
  skillTimers_.Clear();
}

void FactoryWidget::OnEndShrink() {
  // std::exchange() leaves 0 behind, so the ID of a tween that has been cancelled is not used
  // again.
  engine::Tweens::Cancel(std::exchange(tweenPosID, 0));
  engine::Tweens::Cancel(std::exchange(tweenClipID, 0));
  if (UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
}

void FactoryWidget::OnClickElementExplainButton() { ElementLabel::Explain(); }

// ---- The queue

void FactoryWidget::ChangeFactoryStatus() {
  // Redraws the recipes, the queue and the skills. The method does nothing unless the screen is
  // fully open, because OnBeginExpand() does the first layout.
  if (!IsExpanded()) return;
  ResetRecipeData();
  SetRecipeView();
  HideTooltipView();
  OnProductsChanged();
  SetSkillView();
}

void FactoryWidget::OnProductsChanged() {
  // While the screen closes, OnBeginShrink() has already ended the timer. A new layout would start
  // it again.
  if (currentState == WidgetState::ShrinkProgress) return;
  ResetProductData();
  auto isFinished = [this](const ReOrderProduct& entry) { return std::ranges::count(completeList, entry.ProductData); };
  // Needs the new completeList, so it comes after ResetProductData(). A product that finished
  // during the editing can't be moved any more, so the editing is broken off with a message.
  if (std::ranges::any_of(reOrderList, isFinished)) InterruptProductOrder("Factory_CompletedDuringEditing");
  ResetProductLayout();
  ResetCompleteLayout();
}

void FactoryWidget::UpdateFrame() {
  // Up to a capacity of 3 the frame keeps its width. A capacity of 4 gives 630 for "RT" and 632
  // for "RB", and larger ones give 780 and 782.
  if (factoryData->Capacity < 4) return;
  float width = factoryData->Capacity == 4 ? 630 : 780;
  WaitingFrame->At<engine::Sprite>("RT")->SetWidth(width);
  WaitingFrame->At<engine::Sprite>("RB")->SetWidth(width + 2);
}

void FactoryWidget::ResetProductData() {
  productList.clear();
  completeList.clear();
  auto queue = DataManager::Instance().FactoryProducts.Find(factoryData->FactoryID);
  // Both lists have been cleared by now, so a factory without a queue shows no products.
  if (!queue) return;
  for (const Product& product : queue->Products) {
    // Leaves out products that are locked in the queue and those that the player has collected on
    // this screen. Otherwise they would show up again at the next redraw.
    if (std::ranges::count(queue->Locks, product->ProductNo()) || collectProducts.contains(product->ProductNo()))
      continue;
    (queue->IsReady(*product) ? completeList : productList).push_back(product);
  }
}

// Place 0 is the slot of the product in work, which is part of the layout. The others are children
// of the grid, named by their number, and the result is nullptr until ResetProductLayout() has
// made them.
FactoryProductSlot* FactoryWidget::SlotAt(std::size_t place) const {
  SceneObject* slot = place == 0 ? productView->At("Working") : productGrid->object->Find(std::to_string(place));
  return slot ? slot->GetComponent<FactoryProductSlot>() : nullptr;
}

void FactoryWidget::ShowProduct(FactoryProductSlot& slot, std::size_t place) {
  // Places behind the end of the list get nullptr, which makes UpdateData() draw an empty slot.
  Product product = place < productList.size() ? productList[place] : nullptr;
  slot.UpdateData(product, factoryData->FactoryID, workingProductID);
  if (!product || product->ProductNo() != effectProductId) return;
  slot.EffectProduct();
  // The effect is meant for one redraw. Without the reset, each later layout would enlarge the
  // picture again.
  effectProductId = 0;
}

void FactoryWidget::ResetProductLayout() {
  workingTimer_.End();
  // The smallest number is the product in work. Numbers 12, 9 and 15 put 9 in place 0, 12 in place
  // 1 and 15 in place 2. The sorting must come before workingProductID is read, and that before
  // ShowWorkingInfo(), which passes it to the slot.
  std::ranges::sort(productList, {}, &Kivra::FactoryProduct::ProductNo);
  workingProductID = productList.empty() ? 0 : productList[0]->ProductNo();
  if (productList.empty()) ChangeProductOrderMode(false);
  showMakePossible = false;
  UpdateFrame();
  ShowWorkingInfo();

  int capacity = factoryData->Capacity;
  // The capacity includes place 0, so with a capacity of 3 the places 0 to 2 can be used, and
  // place 3 is drawn as the one to buy. At MaxProductCapacity the loop ends one place earlier, and
  // no locked slot appears.
  for (int place = 1; place <= std::min(capacity, MaxProductCapacity - 1); place++) {
    if (!SlotAt(place))
      SceneObject::Instantiate(productSlot->Root(), productGrid->object)->SetName(std::to_string(place));
    FactoryProductSlot& slot = *SlotAt(place);
    slot.object->SetActive(true);
    ShowProduct(slot, place);
    // Must follow ShowProduct(), because UpdateData() hides the lock and sets the frame of an open
    // slot.
    if (place == capacity) slot.SetLockData(CalcCapacityUpgrade());
  }
  productGrid->Reposition();
  if (orderChangeMode) UpdateReOrderData();
}

std::int32_t FactoryWidget::CalcCapacityUpgrade() const {
  const auto& design = factoryData->FactoryRef;
  if (!design) return 0;
  const std::int32_t prices[] = {design->Slot1(), design->Slot2(), design->Slot3(), design->Slot4(),
                                 design->Slot5(), design->Slot6(), design->Slot7()};
  // Counts the slots bought so far, which is the index of the next price. With a DefaultSlot() of
  // 2 and a capacity of 4, the index is 2 and the price is Slot3(). After the seventh price the
  // result is 0. A capacity below DefaultSlot() becomes a huge number in the cast and gives 0 too.
  auto bought = static_cast<std::size_t>(factoryData->Capacity - design->DefaultSlot());
  return bought < std::size(prices) ? prices[bought] : 0;
}

void FactoryWidget::OnClickExpandSlot() {
  // TryLock() comes last, so that a tap during the tutorial does not leave the factory locked.
  if (UIManager::Instance().IsTutorialMode() || !factoryData->TryLock()) return;
  NetworkHelper::SendFactoryCapacityUpgrade(*factoryData, static_cast<std::int16_t>(factoryData->Capacity + 1))
      ->Unlock(factoryData)
      ->OnUnderflowCrystal(OfferCrystals());
}

SceneObject* FactoryWidget::GetLeftFirst() const { return productView->At("Working/Child/Icon"); }

SceneObject* FactoryWidget::GetSlot(int index) const {
  // UpdateTempData() clears the texture of an empty slot, so a texture here means that a product
  // is in work. Without one, the index is ignored and the icon of place 0 is returned.
  return GetLeftFirst()->GetComponent<engine::TextureWidget>()->texture ? productGrid->GetChild(index) : GetLeftFirst();
}

// ---- The product in work

void FactoryWidget::ShowWorkingInfo() {
  ShowProduct(*SlotAt(0), 0);
  // A product on hold has no running time. Its slot is drawn, but the time and the crystal button
  // stay hidden and no countdown starts.
  bool isRunning = !productList.empty() && productList[0]->State() != Kivra::FactoryProductState::Hold;
  for (SceneObject* part : {bottomView->At("Crystal"), bottomView->At("Time"), productView->At("Working/Child/Label")})
    part->SetActive(isRunning);
  if (!isRunning) return;
  UpdateTicket();
  UpdateTicketQuick();
  UpdateTimeView();
}

void FactoryWidget::UpdateTimeView() {
  // The lambda holds its own pointer to the product, so it stays valid when ResetProductData()
  // clears the list between two ticks.
  auto tick = [this, product = productList[0]](engine::TimeSpan left) {
    productView->At<Label>("Working/Child/Label")->text = StringUtil::GetShortTimeSpanString(left);
    UpdateTicketQuick();
    // While the screen is open, the player may reach the level from which finishing costs crystals.
    bool isFree = Me().Level <= ConstantOf(Kivra::Blueprint::ConstantType::FreePlayFactoryProductFinishNowLevel);
    bottomView->At("Crystal/Count")->SetActive(!isFree);
    bottomView->At("Crystal/Free")->SetActive(isFree);
    std::int32_t price = DataHelper::CalcCrystalOnSkipFactoryProduct(product->FinishAt());
    TDoubleClickButton::SetPrice(bottomView->At("Crystal"), isFree ? 0 : price);
    bottomView->At<Label>("Crystal/Count")->text = ToNumberString(price);
  };
  workingTimer_ = Countdown([product = productList[0]] { return product->FinishAt(); }, 0.25, tick,
                            [this] {
                              productView->At<Label>("Working/Child/Label")->text = "";
                              // The finished product moves to completeList, and the layout that
                              // follows starts a new countdown for the next product, if there is
                              // one.
                              OnProductsChanged();
                              SetSkillView();
                            });
}

void FactoryWidget::UpdateTicket() {
  // The ticket subscription also calls this while nothing is in production.
  if (productList.empty()) return;
  curLightningCount->text = ToNumberString(LightningsHeld());
  // The button stays enabled without tickets, because pressing it then leads to the ticket shop.
  bottomView->At<engine::Button>("Time/Button")->SetEnabled(true);
  WidgetExtensions::SetFulfilled(bottomView->At<Label>("Time/Button/Count"), LightningsHeld() > 0);
}

void FactoryWidget::UpdateTicketQuick() {
  if (productList.empty()) return;
  // The number of tickets depends on the finish time, so each tick of the countdown calls this
  // method as well.
  std::int32_t needed = DataHelper::NeedLightningTicketCount(productList[0]->FinishAt());
  bottomView->At<engine::Button>("Time/QuickButton")->SetEnabled(true);
  auto* count = bottomView->At<Label>("Time/QuickButton/Count");
  count->text = ToNumberString(needed);
  WidgetExtensions::SetFulfilled(count, LightningsHeld() >= needed);
}

void FactoryWidget::OnProductHastened(std::int64_t productNo) {
  // Must be set before the redraw, in which ShowProduct() looks for this number.
  effectProductId = productNo;
  ChangeFactoryStatus();
}

void FactoryWidget::FinishNow() {
  if (productList.empty() || !factoryData->TryLock()) return;
  std::int32_t price = DataHelper::CalcCrystalOnSkipFactoryProduct(productList[0]->FinishAt());
  // The lambda below copies workingProductID, because another product may be in work by the time
  // the answer arrives.
  NetworkHelper::SendFactoryProductFinishNow(*factoryData, workingProductID, price)
      ->Unlock(factoryData)
      ->OnUnderflowCrystal(OfferCrystals())
      ->OnSuccess(object, [this, productNo = workingProductID] { OnProductHastened(productNo); });
}

void FactoryWidget::OnClickLightning() {
  if (factoryData->IsLocked() || productList.empty()) return;
  if (LightningsHeld() < 1) return OnClickGoTicketShop();
  // The lock is taken only after the tickets have been counted. Taking it earlier would leave the
  // factory locked when the player is sent to the shop, since only the request unlocks it.
  factoryData->TryLock();
  NetworkHelper::SendFactoryProductTimeSkip(*factoryData, workingProductID, LightningTicketRef)
      ->Unlock(factoryData)
      ->OnSuccess(object, [this, productNo = workingProductID] {
        lightningEffect->text = StringUtil::GetUIString("Lightning_Message");
        Replay(lightningEffect->GetComponent<engine::AlphaTween>());
        Replay(lightningEffect->GetComponent<engine::PositionTween>());
        OnProductHastened(productNo);
      });
}

void FactoryWidget::OnClickLightningQuick() {
  if (factoryData->IsLocked() || productList.empty()) return;
  // The number is calculated again at the tap, and the same value is checked and sent.
  std::int32_t needed = DataHelper::NeedLightningTicketCount(productList[0]->FinishAt());
  if (LightningsHeld() < needed) return OnClickGoTicketShop();
  factoryData->TryLock();
  NetworkHelper::SendFactoryProductFinishNowByTicket(*factoryData, workingProductID, LightningTicketRef, needed)
      ->Unlock(factoryData)
      ->OnSuccess(object, [this, productNo = workingProductID] { OnProductHastened(productNo); });
}

void FactoryWidget::OnClickGoTicketShop() {
  if (!IsExpanded()) return;
  UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::Lightning,
                                             BackFromShop([id = factoryData->FactoryID] { Open(id); }));
}
