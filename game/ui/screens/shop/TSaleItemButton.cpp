#include "game/ui/screens/shop/TSaleItemButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/SceneTransitions.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/GiftBagRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/shop/SalePrice.h"
#include "schema/design/Billing.h"
#include "schema/wire/Billing.h"

#include <algorithm>

static const engine::Declares<TSaleItemButton> declaredTSaleItemButton("TSaleItemButton", [](auto& type) {
  type.Field("uiTexture", &TSaleItemButton::uiTexture);
  type.Field("uiLabel", &TSaleItemButton::uiLabel);
  type.Field("onClick", &TSaleItemButton::onClick);
  type.Operation("OnClick", &TSaleItemButton::OnClick);
});

// These offers contain blue star powder, of which the player may buy only a limited number.
constexpr std::int32_t _blueStardustShopSlot[] = {101, 102, 103};

static std::string PriceText(const TItem& price) {
  if (price.type == TItemType::None) return "";
  bool isMoney = price.type == TItemType::Coin || price.type == TItemType::Crystal;
  return isMoney ? ToNumberString(price.count) : std::to_string(price.count);
}

void TSaleItemButton::SetView(SaleItem item) {
  using enum TItemType;
  paymentEvent = std::move(item);
  bool isForRealMoney = paymentEvent && paymentEvent->Payment() > 0;  // the game does not take real money
  bool isOnSale = paymentEvent && !isForRealMoney;
  TItem price = isOnSale ? SalePrice::Of(*paymentEvent, {Crystal, Coin, Heart, Ticket}) : TItem();
  GOHelper::GetOrAddComponent<TButtonEnabler>(object)->enableButton = isOnSale;
  // Switching the question off and on again makes it guard the calls that the screen has added to `onClick` meanwhile.
  auto* question = TDoubleClickButton::BeforeCrystals(object);
  question->SetEnabled(false);
  question->SetEnabled(price.type == Crystal);

  if (uiTexture) {
    uiTexture->object->SetActive(price.type != None);
    uiTexture->texture = price.type == None ? nullptr : price.Picture();
  }
  if (!uiLabel) return;
  // Without an icon the text is centred on the button.
  engine::Vector3 place = uiLabel->object->LocalPosition();
  if (!besideIcon_) besideIcon_ = place.x;
  uiLabel->object->SetLocalPosition({price.type == None ? 0 : *besideIcon_, place.y, place.z});
  uiLabel->text =
      isOnSale ? PriceText(price) : StringUtil::GetUIString(isForRealMoney ? "BTN_Payment" : "PurChaceLimited_SoldOut");
  WidgetExtensions::SetFulfilled(uiLabel.Get(), SalePrice::CanPay(price));
}

void TSaleItemButton::OnClick() {
  auto lock = LockStorage::SaleItem;
  if (!paymentEvent || lock->IsLocked()) return;
  if (onExpiredCheck && onExpiredCheck()) {
    // Returns to the title after the message, so that all offers are loaded again.
    return AskPlayer::Okay(StringUtil::GetUIString("Shop_Item_Expired"), SceneHelper::BackToFrontendMenu);
  }
  lock->TryLock();
  // The button may show another offer when the answer arrives. Then nothing is bought.
  NetworkHelper::SendPurchaseLimit(GetRewardItemIDList(*paymentEvent), NetworkHelper::Guard(lock),
                                   [self = engine::Ref(this), asked = paymentEvent] {
                                     if (self && self->paymentEvent == asked) self->PaymentProcess();
                                   });
}

std::vector<std::int32_t> TSaleItemButton::GetRewardItemIDList(const Kivra::SaleItem& item) const {
  bool isStardust = item.Category() == Kivra::Blueprint::SaleItemCategory::DailyItemEventSlot &&
                    std::ranges::find(_blueStardustShopSlot, item.ID()) != std::end(_blueStardustShopSlot);
  return isStardust ? std::vector<std::int32_t>{GameConfig::Contents::TicketRefID_RoseCoin}
                    : std::vector<std::int32_t>();
}

// Checks only prices in coins, hearts or tickets. Crystals are checked by the purchase itself, which also knows what
// can be used instead of them.
void TSaleItemButton::PaymentProcess() {
  using enum TItemType;
  if (!paymentEvent || !SalePrice::CanPayOrShowWay(SalePrice::Of(*paymentEvent, {Coin, Heart, Ticket}))) return;
  // A button that is hidden by now could not ask before it spends crystals.
  if (!IsActiveAndEnabled() && SalePrice::Of(*paymentEvent, {Crystal}).type == Crystal) return;
  engine::Event purchase = onClick;  // a copy, because the purchase may change `onClick`
  purchase.Raise(engine::Ref<engine::Component>(this));
}
