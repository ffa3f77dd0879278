#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kShop[] = {
    {"EAGWayContentWidget", AsPopUp},
    {"NewAllShop Widget", AsView},
    {"Multi Shop Widget", AsPopUp},
    {"ShopCoinDesc Widget", AsPopUp},
    {"ShopRouletteCoinDesc Widget", AsPopUp},
    {"ElPayDescWidget", AsPopUp},
};
const ScreenOpeners kShopScreens(OpenedIn::Village, kShop);

}  // namespace
