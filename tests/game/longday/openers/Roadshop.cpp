/*
 * Opens the road shop's screens in the Village, from the shop itself to a trade with the player's
 * own avatar.
 */
#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/roadshop/RoadShopItemWidget.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "tests/game/longday/openers/Openers.h"

#include <stdexcept>

namespace {

// Shows the ware in slot 1, which must be filled beforehand. If it is empty, the opener throws and
// the widget is never opened without a ware.
void OpenOwnWare(std::string_view) {
  auto ware = RoadShopWares::InSlot(1);
  if (!ware) throw std::runtime_error("The ware is gone");
  RoadShopItemWidget::Open(ware);
}

const ScreenOpener kRoadshop[] = {
    {"RoadShop Widget", AsView},
    {"RoadShopSell Widget", [](auto) { RoadShopSellWidget::Open(3); }},
    {"RoadShopItem Widget", OpenOwnWare},
    {"AdPaper Widget", [](auto) { AdPaperWidget::Open(); }},
    {"Trade Widget", [](auto) { TradeWidget::Open(DataManager::Instance().MyAvatar); }},
};
const ScreenOpeners kRoadshopScreens(OpenedIn::Village, kRoadshop);

}  // namespace
