/*
 * Draws one shop item and reacts to touches on it. UpdateData stores the item and calls
 * UpdateView, which shows either the buy button with its price or the advert button with its
 * countdown, and then the parts common to both. A touch on the buy button goes through Buy to the
 * item's own OnClick, or to the crystal shop if crystals are lacking. The countdown belongs to the
 * slot: it ends with each redraw and when the slot is disabled, and starts again when an advert
 * slot is enabled.
 */
#include "game/ui/screens/shop/MultiShopSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <charconv>
#include <tuple>
#include <utility>

using engine::Label;
using engine::Sprite;
using engine::TextureWidget;

static const engine::Declares<MultiShopSlot, UIReuseScrollViewCell> declaredMultiShopSlot(
    "MultiShopSlot", [](auto& type) {
      type.Field("RedNode", &MultiShopSlot::RedNode);
      type.Operation("OnClickBuy", &MultiShopSlot::OnClickBuy);
      type.Operation("OnClickAd", &MultiShopSlot::OnClickAd);
    });

// Clothes carry their numbers as text. Text that does not begin with a number gives 0, and
// anything after the digits is ignored: "12" and "12a" both give 12.
static std::int32_t ParseNumber(const std::string& text) {
  std::int32_t number = 0;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

// Compares by value, so two separate data objects for the same item count as equal. If only Amount
// differs, say 5 and 10, they are different wares.
static bool IsSameWare(const MultiShopSlotData& one, const MultiShopSlotData& other) {
  auto look = [](const MultiShopSlotData& ware) {
    return std::tie(ware.Name, ware.TextureName, ware.Amount, ware.CostCrystal, ware.IsEquipmentFragment);
  };
  return look(one) == look(other);
}

void MultiShopSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Puts the new item in place and keeps the old one for the comparison below. Data of another
  // type turns into null, and UpdateView then only stops the countdown.
  auto shown = std::exchange(slotData, std::dynamic_pointer_cast<MultiShopSlotData>(cellData));
  // An open question "really spend crystals?" belongs to the item that was shown before. It stays if the item is the
  // same: the slot is updated with each change of the player's money.
  if (!shown || !slotData || !IsSameWare(*shown, *slotData)) TDoubleClickButton::ForceDisable(object->At("Button"));
  UpdateView();
}

void MultiShopSlot::UpdateView() {
  // This comes before the null check, so that a countdown of the former item cannot write into a
  // slot that is now empty or sells something else.
  countdown_.End();
  if (!slotData) return;
  object->At("Button")->SetActive(!slotData->IsAdSlot);
  object->At("AdButton")->SetActive(slotData->IsAdSlot);
  if (slotData->IsAdSlot) {
    ShowAdvert();
    UpdateRemainingTime();
  } else {
    bool isPayable = ShowPrice();
    // Both conditions are needed: enough tickets, and an item that can be bought at all. Missing
    // crystals do not disable the button, because its touch leads to the crystal shop.
    object->At<TButtonEnabler>("Button")->enableButton = isPayable && CanBuy();
    if (auto* closed = object->Find("Button/Closed")) closed->SetActive(!slotData->OnClick);
    auto* question = TDoubleClickButton::BeforeCrystals(object->At("Button"));
    // If the price is not in crystals, the question must not mention them.
    if (slotData->CostCrystal <= 0) question->question.clear();
    // A player with too few crystals is not asked, but led to the crystal shop at once.
    question->shouldConfirmOnClick = [this] { return HasCrystals(); };
    // Set at each redraw, because Buy switches the question off when crystals are lacking.
    question->SetEnabled(AsksBeforeBuying());
    if (RedNode) RedNode->SetActive(false);
  }
  SetDisCount();
  ShowProduct();
  object->At("Bonus")->SetActive(false);
  object->At("FameBuffIcon")->SetActive(slotData->FameBonusDiaQty > 0);
  object->At<Label>("FameBuffIcon/Label")->text = fmt::format("+{}", slotData->FameBonusDiaQty);
}

// ---- The price

bool MultiShopSlot::HasCrystals() const { return slotData && Me().Money->Crystal() >= slotData->CostCrystal; }

// Me().Ticket answers for the whole amount: a price of 3 tickets is not met by 2.
bool MultiShopSlot::HasTickets(const Kivra::RewardItem& price) const {
  return Me().Ticket->HasItem(price.ItemRef(), price.Count());
}

bool MultiShopSlot::ShowPrice() {
  // A price in crystals wins if the item has one in tickets too. The result is true even if the
  // player has too few: the number is then marked as not fulfilled, but the button stays usable.
  if (slotData->CostCrystal > 0) {
    ShowPrice(ResourceHelper::GetItemIconTextureByName("Crystal"), slotData->CostCrystal, HasCrystals());
    return true;
  }
  const auto& tickets = slotData->CostTicket;
  // An item with no price at all counts as payable.
  bool isPayable = !tickets || HasTickets(*tickets);
  if (tickets) {
    ShowPrice(ResourceHelper::GetTicketIconTextureById(tickets->ItemRef()), tickets->Count(), isPayable);
  } else {
    ShowPrice(nullptr, 0, true);
  }
  return isPayable;
}

void MultiShopSlot::ShowPrice(const std::shared_ptr<engine::Texture>& icon, std::int32_t amount, bool isFulfilled) {
  object->At<TextureWidget>("Button/Label/Icon")->texture = icon;
  auto* value = object->At<Label>("Button/Label/Icon/Value");
  // No icon means no price, so the amount is left out instead of showing a 0.
  value->text = icon ? ToNumberString(amount) : "";
  WidgetExtensions::SetFulfilled(value, isFulfilled);
}

bool MultiShopSlot::CanBuy() const { return slotData->OnClick != nullptr; }
bool MultiShopSlot::AsksBeforeBuying() const { return slotData->CostCrystal > 0; }

void MultiShopSlot::SetDisCount() {
  bool isMentioned = slotData->Percent > 0;
  object->At("Discounts2")->SetActive(isMentioned);
  object->At("DiscountSprite")->SetActive(isMentioned);
  if (isMentioned) object->At<Label>("Discounts2")->text = fmt::format("{}%", slotData->Percent);
  // With Name "Coins", Percent 20 and DiscountNum 200 the badge reads "20%" and the name
  // "Coins[6CE840]+200[-]". The tags enclose only the extras.
  object->At<Label>("Name")->text =
      isMentioned ? fmt::format("{}[6CE840]+{}[-]", slotData->Name, ToNumberString(slotData->DiscountNum))
                  : slotData->Name;
}

void MultiShopSlot::ShowProduct() {
  bool isFragment = slotData->IsSkinSlot && slotData->IsEquipmentFragment;
  object->At("Flame")->SetActive(isFragment);
  object->At("ChipTag")->SetActive(isFragment);
  // The amount is shown for fragments only; other items get an empty text, which also clears what
  // the slot's former item left there.
  object->At<Label>("Count")->text = isFragment ? std::to_string(slotData->Amount) : "";
  auto* picture = object->At<TextureWidget>("ProductBG/Product");
  auto* background = object->At<Sprite>("ProductBG");
  if (!slotData->IsSkinSlot) {
    background->spriteName = slotData->BgSpriteName;
    picture->texture = ResourceHelper::GetItemIconTextureByName(slotData->TextureName);
    return;
  }
  // For clothes both strings hold numbers: the quality picks the background and the piece picks
  // the picture. Other items use the same strings directly as names.
  background->spriteName = GUIUtil::GetEquipmentQualitySpriteName(ParseNumber(slotData->BgSpriteName));
  picture->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(ParseNumber(slotData->TextureName));
  if (isFragment && slotData->Equipment) {
    object->At<Sprite>("Flame")->spriteName = GUIUtil::GetEquipmentQualitySpriteName(slotData->Equipment->Rarity());
  }
}

void MultiShopSlot::OnClickBuy() {
  if (slotData) Buy();
}

void MultiShopSlot::Buy() {
  // Checked again at the touch, since the money may have changed after the slot was drawn. For a
  // price in tickets CostCrystal is 0, so this check does not stop the purchase.
  if (!HasCrystals()) {
    object->At<TDoubleClickButton>("Button")->SetEnabled(false);
    return UIManager::Instance().ShowDiamondShopWidget();
  }
  auto buy = slotData->OnClick;  // a copy, because buying may put another item into this slot
  if (buy) buy();
}

// ---- The advert

void MultiShopSlot::ShowAdvert() {
  AdvertOffer offer(slotData->AdvertId);
  bool isReady = offer.IsReady();
  auto* icon = object->At<TextureWidget>("AdButton/Icon");
  icon->texture = ResourceHelper::GetItemIconTextureByName("Notice_ads_Item");
  icon->color = isReady ? engine::Color{1, 1, 1, 1} : engine::Color{0, 0, 0, 1};
  // The icon's tint, the button and the red mark all follow the same isReady, so they cannot
  // contradict each other.
  object->At<TButtonEnabler>("AdButton")->enableButton = isReady;
  object->At<Label>("AdButton/Label")->text = offer.CountText();
  if (RedNode) RedNode->SetActive(isReady);
}

void MultiShopSlot::UpdateRemainingTime() {
  // While waiting, only the label changes. At the end ShowAdvert reads the state afresh and
  // enables the button if the advert is ready. Both callbacks use this slot, which is why
  // OnDisable ends the countdown.
  countdown_ =
      AdvertOffer(slotData->AdvertId)
          .CountDown([this](engine::TimeSpan left) { object->At<Label>("AdButton/Label")->text = WaitingText(left); },
                     [this] { ShowAdvert(); });
}

std::string MultiShopSlot::WaitingText(engine::TimeSpan) const { return StringUtil::GetUIString("AD_Not_Ready"); }

void MultiShopSlot::OnClickAd() {
  if (!slotData) return;
  RewardAds* ads = RewardAds::Find();
  // Readiness is asked again here, because it may have changed since the button was drawn. If
  // there is no advert service or the advert is not ready, the player gets a message instead.
  if (ads && ads->IsReadyMultiShopAd(slotData->AdvertId)) return ads->PlayMultiShopAd(slotData->AdvertId);
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Waiting_Advertisement");
}

void MultiShopSlot::OnEnable() {
  // OnDisable ended the countdown, and the advert may have become ready meanwhile, so both are
  // renewed. Slots with a buy button have nothing that runs.
  if (!slotData || !slotData->IsAdSlot) return;
  ShowAdvert();
  UpdateRemainingTime();
}

void MultiShopSlot::OnDisable() { countdown_.End(); }
