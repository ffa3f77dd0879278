/*
 * Registers the village screens for draws and their results. The results are made up here, so the
 * screens can be looked at without a real draw.
 */
#include "game/ui/screens/draws/GachaNewPickWidget.h"
#include "game/ui/screens/draws/GachaPerviewWidget.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/draws/LuckyBagEffectWidget.h"
#include "game/ui/screens/pass/BattleTicketGachaResultWidget.h"
#include "schema/design/BattleTicket.h"
#include "schema/wire/BattleTicket.h"
#include "schema/wire/LuckyBag.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

void OpenTen(GachaNewPickWidget& view) {
  // The spending test opens the view through this function too, and afterwards sets another cardID
  // to get a bag that costs crystals.
  view.cardID = 1;
  // Agrees with the ten entries in contents, 101 to 110.
  view.count = 10;
  view.contents = {101, 102, 103, 104, 105, 106, 107, 108, 109, 110};
}

void OpenLots(BattleTicketGachaResultWidget& view) {
  for (int i = 0; i < 10; i++) {
    // Each reward is added empty and then filled through back(), which is the one just added.
    view.Rewards.push_back(std::make_shared<Kivra::BattleTicketGachaReward>());
    view.Rewards.back()->SetType(Kivra::Blueprint::KindType::Coin);
    view.Rewards.back()->SetCount(500);
  }
}

// Takes the name only to fit ScreenOpener::Open and ignores it, because the widget's own Open
// function brings up the screen.
void OpenLuckyBag(std::string_view) {
  auto set = std::make_shared<Kivra::LuckyBagEventSet>();
  set->SetCoin(500);
  set->SetHeart(12);
  LuckyBagEffectWidget::Open("The bags of the new year", set);
}

const ScreenOpener kDraws[] = {
    {"Gacha/GachaWidget", AsView},
    {"Gacha/GachaPerviewWidget", ViewWith<GachaPerviewWidget>([](auto& view) { view.cardId = 1; })},
    {"Gacha/GachaNewPickWidget", ViewWith<GachaNewPickWidget>(OpenTen)},
    {"Gacha/LineNotiGachaWidget",
     PopUpWith<LineNotiGachaWidget>([](auto& line) { line.SetGachaInfo("Gacha_Noti", "Tansy", 103); })},
    {"Tooltip Gacha", AsPopUp},
    {"LuckyBag Effect Widget", OpenLuckyBag},
    {"BattleTicket/BattleTicketLotteryPoolWidget", AsPopUp},
    {"BattleTicket/BattleTicketGachaResultWidget", ViewWith<BattleTicketGachaResultWidget>(OpenLots)},
};
const ScreenOpeners kDrawScreens(OpenedIn::Village, kDraws);

}  // namespace
