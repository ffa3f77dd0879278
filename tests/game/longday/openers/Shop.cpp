/*
 * Opens the shop screens in the Village. The two chance shops need a running offer in the player's
 * data, which OfferOf makes.
 */
#include "game/foundation/ServerTime.h"
#include "game/ui/screens/shop/ChanceShopWidget.h"
#include "game/ui/screens/shop/LevelChanceShopWidget.h"
#include "schema/wire/AvatarBag.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Works for both kinds of offer, as they share these setters. Each lasts another hour by the
// server's clock.
template <class Offer>
std::shared_ptr<Offer> OfferOf(std::int32_t saleItem) {
  auto offer = std::make_shared<Offer>();
  offer->SetSaleItemRef(saleItem);
  offer->SetExpireAt(ServerNow().AddHours(1));
  return offer;
}

const ScreenOpener kShop[] = {
    {"EAGWayContentWidget", AsPopUp},
    {"NewAllShop Widget", AsView},
    {"Multi Shop Widget", AsPopUp},
    {"ShopCoinDesc Widget", AsPopUp},
    {"ShopRouletteCoinDesc Widget", AsPopUp},
    {"ElPayDescWidget", AsPopUp},
    {"ChanceShop Widget", ViewWith<ChanceShopWidget>([](auto& shop) {
       // The assignment yields the number it stores, so the screen and its offer both get 1 and
       // can't disagree.
       Me().AvatarChanceShopList = {OfferOf<Kivra::AvatarChanceShop>(shop.chanceShopRef = 1)};
     })},
    {"LevelChanceShop Widget", ViewWith<LevelChanceShopWidget>([](auto& shop) {
       Me().AvatarLevelChanceShop = OfferOf<Kivra::AvatarLevelChanceShop>(shop.chanceShopRef = 601);
     })},
};
const ScreenOpeners kShopScreens(OpenedIn::Village, kShop);

}  // namespace
