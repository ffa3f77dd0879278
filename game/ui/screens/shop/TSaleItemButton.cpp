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

// These bring powder of the blue star, of which the player may buy only so much.
constexpr std::int32_t _blueStardustShopSlot[] = {101, 102, 103};

static std::string PriceText(const TItem& price) {
  if (price.type == TItemType::None) return "";
  bool isMoney = price.type == TItemType::Coin || price.type == TItemType::Crystal;
  return isMoney ? ToNumberString(price.count) : std::to_string(price.count);
}

void TSaleItemButton::SetView(SaleItem item) {
  using enum TItemType;
  paymentEvent = std::move(item);
  bool isForRealMoney = paymentEvent && paymentEvent->Payment() > 0;  // which the game does not take
  bool isOnSale = paymentEvent && !isForRealMoney;
  TItem price = isOnSale ? SalePrice::Of(*paymentEvent, {Crystal, Coin, Heart, Ticket}) : TItem();
  GOHelper::GetOrAddComponent<TButtonEnabler>(object)->enableButton = isOnSale;
  // Taken off and put on again, it also guards what the screen has listed meanwhile.
  auto* question = TDoubleClickButton::BeforeCrystals(object);
  question->SetEnabled(false);
  question->SetEnabled(price.type == Crystal);

  if (uiTexture) {
    uiTexture->object->SetActive(price.type != None);
    uiTexture->texture = price.type == None ? nullptr : price.Picture();
  }
  if (!uiLabel) return;
  // Without an icon the text has the button for itself.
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
    // All offers are loaded anew.
    return AskPlayer::Okay(StringUtil::GetUIString("Shop_Item_Expired"), SceneHelper::BackToFrontendMenu);
  }
  lock->TryLock();
  // The screen may show another offer by the time of the answer.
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

// The price in crystals is the purchase's own matter: that also knows of what it may cost beside them.
void TSaleItemButton::PaymentProcess() {
  using enum TItemType;
  if (!paymentEvent || !SalePrice::CanPayOrShowWay(SalePrice::Of(*paymentEvent, {Coin, Heart, Ticket}))) return;
  engine::Event purchase = onClick;  // it may list another
  purchase.Raise(engine::Ref<engine::Component>(this));
}
