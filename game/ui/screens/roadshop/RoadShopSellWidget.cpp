/*
 * Lets the player pick goods from one of two stores, set their number and price, and send them to
 * a slot of the stall. A tap on a row fills in starting values, and the buttons then change them
 * within limits. The price limits depend on the number, so they are worked out again before the
 * price is clamped. Held buttons change the labels first, and the widget then takes the new
 * numbers over from there. SendItemSell() sends the result under the stall's shared lock and
 * closes the screen.
 */
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/input/LongKeyTarget.h"
#include "game/ui/framework/components/input/LongKeyTrigger.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/roadshop/RoadShopAdvertWait.h"
#include "game/ui/screens/shared/SellbyNpcSlot.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/wire/RoadShop.h"

#include <algorithm>
#include <limits>

using engine::SceneObject;
using AdvertState = Kivra::RoadShopItemAdvertState;
using Constant = Kivra::Blueprint::ConstantType;

static const engine::Declares<RoadShopSellWidget, OwnGoodsScreen> declaredRoadShopSellWidget(
    "RoadShopSellWidget", [](auto& type) {
      type.Field("itemCountTarget", &RoadShopSellWidget::itemCountTarget);
      type.Field("coinLabelTarget", &RoadShopSellWidget::coinLabelTarget);
      type.Field("advertWait", &RoadShopSellWidget::advertWait);
      type.Operation("OnClickCountPlus", &RoadShopSellWidget::OnClickCountPlus);
      type.Operation("OnClickCountMinus", &RoadShopSellWidget::OnClickCountMinus);
      type.Operation("OnClickCoinPlus", &RoadShopSellWidget::OnClickCoinPlus);
      type.Operation("OnClickCoinMinus", &RoadShopSellWidget::OnClickCoinMinus);
      type.Operation("OnClickMinCoinButton", &RoadShopSellWidget::OnClickMinCoinButton);
      type.Operation("OnClickMaxCoinButton", &RoadShopSellWidget::OnClickMaxCoinButton);
      type.Operation("OnClickAD", &RoadShopSellWidget::OnClickAD);
      type.Operation("OnPressAD", &RoadShopSellWidget::OnPressAD);
      type.Operation("OnReleaseAD", &RoadShopSellWidget::OnReleaseAD);
      type.Operation("OnClickAdCoolTimeSkip", &RoadShopSellWidget::OnClickAdCoolTimeSkip);
      type.Operation("OnClickOk", &RoadShopSellWidget::OnClickOk);
      type.Operation("OnClickClose", &RoadShopSellWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RoadShopSellWidget::OnClickClose);
    });

// Holding the advert's box for longer than this shows an explanation, and the click that belongs
// to that press no longer toggles it.
static constexpr float kSecondsToExplain = 0.3f;

void RoadShopSellWidget::Open(std::int16_t slotNo) {
  WidgetManager::Instance().Show<RoadShopSellWidget>([=](RoadShopSellWidget* view) { view->slotNo = slotNo; });
}

void RoadShopSellWidget::Start() {
  OwnGoodsScreen::Start();
  adState = AdvertState::Advert;
  constantMinRate = BlueprintStorage::Instance().GetConstantFloat(Constant::RoadShopMinPriceRatio);
  constantMaxRate = BlueprintStorage::Instance().GetConstantFloat(Constant::RoadShopMaxPriceRatio);
}

void RoadShopSellWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void RoadShopSellWidget::OnUpdateView() {
  // Forgets a press that was still going on, so that OnUpdateState() does not go on counting it.
  isPressed = isShowDescTooltip = false;
  timeDelta = 0;
  OwnGoodsScreen::OnUpdateView();
  Choose(nullptr);
}

// ---- The list

static const StorageStuffData& StoreOfTab(int tab) {
  const MyAvatarData& player = Me();
  return tab == OwnGoodsScreen::TabIndexSeed ? *player.Seed : *player.Stuff;
}

OwnGoodsScreen::Rows RoadShopSellWidget::GoodsOfTab() {
  std::vector<std::shared_ptr<StorageStuffItemData>> goods;
  for (const auto& [id, entry] : StoreOfTab(currentTabIndex).Items) {
    // Entries without a design are dropped here, which also lets the sort below read the ID
    // without a check.
    if (entry->StuffRef && entry->StuffRef->CanDeal()) goods.push_back(entry);
  }
  // Sorting by ID makes the order of the rows independent of the order in the store.
  std::ranges::stable_sort(goods, {}, [](auto& entry) { return entry->StuffRef->ID(); });
  Rows rows;
  for (auto& entry : goods) AddRow(rows, entry);
  return rows;
}

// Asks the store and not the rows: a store that holds only goods that cannot be dealt in is not
// empty, although its list has no rows.
bool RoadShopSellWidget::IsEmpty(const Rows&) const { return StoreOfTab(currentTabIndex).Items.empty(); }

// ---- What is sold

void RoadShopSellWidget::Choose(std::shared_ptr<RoadShopSellCellData> row) {
  // With null, the right side gives way to the "Empty" hint. Methods that use the selection test
  // it for null first.
  selectedSlotData = std::move(row);
  rightChildView->SetActive(selectedSlotData != nullptr);
  rightChildView->Parent()->At("Empty")->SetActive(!selectedSlotData);
}

void RoadShopSellWidget::OnClickItemSlot(SceneObject* row) {
  auto* slot = row->GetComponent<SellbyNpcSlot>();
  if (!IsExpanded() || !slot->roadShopCellData) return;
  Choose(slot->roadShopCellData);
  std::int64_t held = selectedSlotData->Data->Count();
  int most = ConstantOf(Constant::RoadShopItemSellCountMax);
  sellMaxCount = static_cast<std::int32_t>(std::min<std::int64_t>(most, held));
  // Starts with half of what is held, but at least 1 and at most the limit. If the limit is 10,
  // then 7 held give 3, 1 held gives 1 and 30 held give 10. With none held the result is 0, which
  // OnClickOk() refuses.
  sellCount = static_cast<std::int32_t>(std::min<std::int64_t>(std::max<std::int64_t>(held / 2, 1), sellMaxCount));
  rightChildView->At<engine::TextureWidget>("Icon")->texture = slot->itemTexture->texture;
  rightChildView->At<engine::Label>("Name")->text = slot->itemName;
  SetRange(rightChildView->At("CountMinus"), rightChildView->At("CountPlus"), 1, sellMaxCount,
           [this] { UpdateCountInfo(); });
  // Must come before ChangePrice(), which would otherwise clamp to the limits of the goods chosen
  // before. The starting price is the list price times the number.
  UpdateLimits();
  ChangePrice(std::int64_t{sellCount} * selectedSlotData->Data->StuffRef->Price());
  SetAdState();
}

// Uses float like the servers, so that both get the same limit.
std::int32_t RoadShopSellWidget::PriceLimit(float rate) const {
  // Drops the fraction: 3 pieces at 15 with a rate of 0.5 make 22.5 and so 22. The product is
  // formed in 64 bits, and the comparison comes before the cast because converting a float that
  // does not fit into an int is undefined.
  float price = static_cast<float>(std::int64_t{sellCount} * selectedSlotData->Data->StuffRef->Price()) * rate;
  constexpr auto kMost = std::numeric_limits<std::int32_t>::max();
  return price < static_cast<float>(kMost) ? static_cast<std::int32_t>(price) : kMost;
}

void RoadShopSellWidget::UpdateLimits() {
  // Keeps the lower limit at 1 or more and the upper one no smaller than the lower, as
  // std::clamp() in ChangePrice() requires.
  coinMinPrice = std::max(1, PriceLimit(constantMinRate));
  coinMaxPrice = std::max(coinMinPrice, PriceLimit(constantMaxRate));
  SetRange(rightChildView->At("CoinMinus"), rightChildView->At("CoinPlus"), coinMinPrice, coinMaxPrice,
           [this] { UpdatePriceInfo(); });
}

void RoadShopSellWidget::ChangeCount(int step) {
  // A step that leaves the range is ignored as a whole, not shortened.
  if (!selectedSlotData || sellCount + step < 1 || sellCount + step > sellMaxCount) return;
  sellCount += step;
  UpdateLimits();
  // Moves the price by the list price of the added or removed pieces, which keeps the player's
  // markup. At a list price of 20, 3 pieces for 70 become 4 pieces for 90, still 10 above the
  // list, unless the new limits cut in.
  ChangePrice(std::int64_t{sellCoinPrice} + step * std::int64_t{selectedSlotData->Data->StuffRef->Price()});
}

void RoadShopSellWidget::ChangePrice(std::int64_t price) {
  if (!selectedSlotData) return;
  // The price arrives in 64 bits, because the sum in ChangeCount() may exceed 32 bits before it is
  // clamped.
  sellCoinPrice = static_cast<std::int32_t>(std::clamp<std::int64_t>(price, coinMinPrice, coinMaxPrice));
  UpdateSellInfo();
}

void RoadShopSellWidget::UpdateSellInfo() {
  itemCountTarget->UpdateTargetValue(sellCount);
  coinLabelTarget->UpdateTargetValue(sellCoinPrice);
}

// The label holds the new total, so the difference is the step: 8 in the label and a count of 5
// make a step of 3.
void RoadShopSellWidget::UpdateCountInfo() { ChangeCount(itemCountTarget->GetCurrentValue() - sellCount); }

void RoadShopSellWidget::UpdatePriceInfo() { ChangePrice(coinLabelTarget->GetCurrentValue()); }

// ---- The advert

void RoadShopSellWidget::SetAdState() {
  bool canAdvertise = RoadShopAdvertWait::IsOver();
  // Advertising is the default whenever it is possible, so choosing other goods discards an
  // earlier tap on the box. During the wait the state is None, and a sale sent then asks for no
  // advert.
  adState = canAdvertise ? AdvertState::Advert : AdvertState::None;
  rightChildView->At("AD")->SetActive(canAdvertise);
  ShowAdState();
  canAdvertise ? advertWait->Hide() : advertWait->Begin([this] { SetAdState(); });
}

void RoadShopSellWidget::ShowAdState() {
  rightChildView->At("AD/Checkon")->SetActive(adState == AdvertState::Advert);
  rightChildView->At("AD/Checkoff")->SetActive(adState != AdvertState::Advert);
}

void RoadShopSellWidget::OnClickAD() {
  // OnReleaseAD() leaves timeDelta as it is and only the next press resets it, so this works
  // whether the click arrives before or after the release.
  bool wasExplained = timeDelta > kSecondsToExplain;
  if (!IsExpanded() || wasExplained) return;
  adState = adState == AdvertState::Advert ? AdvertState::None : AdvertState::Advert;
  ShowAdState();
}

void RoadShopSellWidget::OnPressAD() {
  timeDelta = 0;
  isPressed = true;
}

void RoadShopSellWidget::OnUpdateState() {
  if (!isPressed || isShowDescTooltip) return;
  timeDelta += engine::Clock::DeltaTime();
  if (timeDelta <= kSecondsToExplain) return;
  // Set before the tooltip is requested, so that one press asks for it only once, even if none is
  // returned.
  isShowDescTooltip = true;
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>(TooltipMessage::kID)) {
    tooltip->UpdateView("Tooptip_RoadShopAD", rightChildView->At("AD/Icon"), 2);
  }
}

void RoadShopSellWidget::OnReleaseAD() {
  isPressed = false;
  if (std::exchange(isShowDescTooltip, false)) WidgetManager::Instance().Hide(TooltipMessage::kID);
}

void RoadShopSellWidget::OnClickAdCoolTimeSkip() {
  // Only brings the box back. Unlike in RoadShopItemWidget there is no ware in the slot yet, and
  // the choice travels with the sale.
  if (IsExpanded() && selectedSlotData) advertWait->Skip([this] { SetAdState(); });
}

// ---- Selling and closing

void RoadShopSellWidget::OnClickOk() {
  if (!IsExpanded() || !selectedSlotData || sellCount == 0) return;
  std::int32_t stuffRef = selectedSlotData->Data->StuffRef->ID();
  // If the check reports that this sale would leave the crop empty, the player has to confirm
  // first. Both ways end in SendItemSell().
  if (!DataHelper::IsEmptyCropAfterSupply(stuffRef, sellCount, 0)) return SendItemSell();
  WidgetManager::Instance().CropSeedConfirm({stuffRef}, GOAction<>::New(object)->OnLive([this] { SendItemSell(); }),
                                            nullptr, GetComponent<engine::Panel>()->depth);
}

void RoadShopSellWidget::SendItemSell() {
  auto lock = LockStorage::Roadshop;
  // Checks again, because the screen or the selection may have changed while the question was
  // open.
  if (!IsExpanded() || !selectedSlotData || !lock->TryLock()) return;
  NetworkHelper::SendRoadShopItemSell(slotNo, selectedSlotData->Data->StuffRef->ID(), sellCoinPrice,
                                      static_cast<std::int16_t>(sellCount), adState)
      ->Unlock(lock);
  RememberTab();
  WidgetManager::Instance().Hide(kID);
}

void RoadShopSellWidget::OnClickClose() {
  if (!IsExpanded()) return;
  RememberTab();
  WidgetManager::Instance().Hide(kID);
}
