/*
 * Picks one price out of an offer that may carry several, and compares it with what the player
 * holds. Of() tries the kinds of money in the caller's order, and the TItem it returns is then
 * passed to Held(), CanPay() or CanPayOrShowWay(). Nothing is spent or stored here; the amounts
 * are read from the player's data at each call.
 */
#include "game/ui/screens/shop/SalePrice.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"

namespace SalePrice {

static TItem PriceIn(TItemType kind, const Kivra::SaleItem& offer) {
  switch (kind) {
    case TItemType::Coin:
      return {kind, 0, offer.CostCoin()};
    case TItemType::Heart:
      return {kind, 0, offer.CostHeart()};
    case TItemType::Crystal:
      return {kind, 0, offer.CostCrystal()};
    case TItemType::Ticket:
      // An offer without a ticket cost yields an empty price, so Of() goes on to the next kind.
      return offer.CostTicket() ? TItem{kind, offer.CostTicket()->ItemRef(), offer.CostTicket()->Count()} : TItem{};
    default:
      return {};
  }
}

TItem Of(const Kivra::SaleItem& offer, Order order) {
  for (TItemType kind : order) {
    // A count of zero or less means no price in this kind. With the order coin, heart, crystal and
    // the costs 0, 5 and 2, the result is 5 hearts.
    if (TItem price = PriceIn(kind, offer); price.count > 0) return price;
  }
  return {};
}

TItem InMoney(const std::shared_ptr<Kivra::SaleItem>& offer) {
  return offer ? Of(*offer, {TItemType::Coin, TItemType::Heart, TItemType::Crystal}) : TItem();
}

std::int32_t CrystalsIn(const TItem& price) { return price.type == TItemType::Crystal ? price.count : 0; }

std::int32_t Held(const TItem& price) {
  const MyAvatarData& me = Me();
  switch (price.type) {
    case TItemType::Coin:
      return me.Money->Coin();
    case TItemType::Heart:
      return me.Money->Heart();
    case TItemType::Crystal:
      return me.Money->Crystal();
    case TItemType::Ticket:
      return me.Ticket->GetCount(price.itemRef);
    default:
      return 0;
  }
}

// A missing price counts as payable; otherwise holding exactly the price is enough.
bool CanPay(const TItem& price) { return price.type == TItemType::None || Held(price) >= price.count; }

// The order of the branches matters: hearts have no test of their own and are handled by the last
// two, where `noHearts` chooses between message and shop.
bool CanPayOrShowWay(const TItem& price, NoHearts noHearts) {
  if (CanPay(price)) return true;
  UIManager& ui = UIManager::Instance();
  WidgetManager& widgets = WidgetManager::Instance();
  if (price.type == TItemType::Coin) {
    ui.ShowCoinShopWidget();
  } else if (price.type == TItemType::Crystal) {
    ui.ShowDiamondShopWidget();
  } else if (price.type == TItemType::Ticket) {
    widgets.AlertWithString(AlertMessageType::Info,
                            StringUtil::GetUIString("Alert_NotEnoughTicket", ToNumberString(Held(price))));
  } else if (noHearts == NoHearts::Tell) {
    widgets.Alert(AlertMessageType::Prohibition, "Alert_NotEnoughHeart");
  } else {
    ui.ShowHeartShopWidget();
  }
  return false;
}

}  // namespace SalePrice
