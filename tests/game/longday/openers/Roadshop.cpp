#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/roadshop/RoadShopItemWidget.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kRoadshop[] = {
    {"RoadShop Widget", AsView},
    {"RoadShopSell Widget", [](auto) { RoadShopSellWidget::Open(3); }},
    {"RoadShopItem Widget", [](auto) { RoadShopItemWidget::Open(RoadShopWares::InSlot(1)); }},
    {"AdPaper Widget", [](auto) { AdPaperWidget::Open(); }},
    {"Trade Widget", [](auto) { TradeWidget::Open(DataManager::Instance().MyAvatar); }},
};
const ScreenOpeners kRoadshopScreens(OpenedIn::Village, kRoadshop);

}  // namespace
