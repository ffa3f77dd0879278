/*
 * Checks that buttons which cost crystals send nothing at the first touch and send their request
 * once the question that follows is confirmed. The test walks through a table of screens, buttons
 * and requests: it opens each screen through the opener tables, touches the button, compares the
 * number of requests that reached the test servers, and then confirms. All rows share one running
 * game, so each row has to clear away its screen for the next.
 */
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/draws/GachaNewPickWidget.h"
#include "game/ui/screens/events/LoginEventWidget.h"
#include "tests/game/longday/ScreenOpeners.h"
#include "tests/support/game/PlayedTown.h"

#include <functional>

namespace {

class Spending : public PlayedTown {
 protected:
  // Uses the first opener registered for the village under this name. A screen that is registered
  // only for another place counts as a failure here.
  static void Open(std::string_view id) {
    for (const auto& [screen, open] : ScreenOpeners::Of(OpenedIn::Village)) {
      if (screen == id) return open(id);
    }
    ADD_FAILURE() << "Nothing opens " << id;
  }
  // Collects today's present for free. After that, only missed days can be made up for, which costs crystals.
  void Attend() {
    Touch("Slots/03/Icon");
    WaitForAnswer("AttendanceBasicAttendReq");
    Pass(2);
  }
  // The opener of this screen shows the attendance tab, so this leaves it and opens the screen
  // again at event 541, which the test puts into the account.
  void TurnToPass() {
    UIManager::Instance().ChangeToBasicState();
    Pass(1);
    LoginEventWidget::Open(PayEventType::GoalItemEvent, 541);
    Pass(1);
  }
};

// Makes the next draw come from a bag that costs crystals.
void OfferCrystalBag() {
  // Changes the view that is already open, so it can only run after Open. The price is set after
  // the card, so that it belongs to the new one.
  auto* drawn = WidgetManager::Instance().Get<GachaNewPickWidget>();
  drawn->cardID = 3;
  drawn->SetPrice();
}

// These buttons once spent crystals at the first touch. The long day's test finds others that do.
TEST_F(Spending, CrystalsGoWithTheSecondTouch) {
  // The order matters for the two rows with Fill/Button: the first collects today's present and
  // makes up for one missed day, the second finds the present collected and makes up for the other
  // day.
  const struct {
    const char *screen, *button, *request;
    std::function<void()> prepare;  // brings the screen to the point where it has the button
  } buttons[] = {
      {"Gacha/GachaWidget", "GachaSlot: 2/One", "GachaNewPickReq"},
      {"Gacha/GachaWidget", "GachaSlot: 2/Batch", "GachaNewPickReq"},
      {"Gacha/GachaNewPickWidget", "ButtonPanel/One", "GachaNewPickReq", OfferCrystalBag},
      {"Gacha/GachaNewPickWidget", "ButtonPanel/Batch", "GachaNewPickReq", OfferCrystalBag},
      {"TreasureBox Widget", "Buttons/Crystal", "TreasureBoxNewCollectReq"},
      {"ChanceShop Widget", "ChanceShop Widget/Button", "ChanceShopBuyReq"},
      {"LevelChanceShop Widget", "LevelChanceShop Widget/Button", "LevelChanceShopBuyReq"},
      {"LadderSettingWidget", "expand/button", "LadderGameSlotAddReq", [this] { Touch("slot/up"); }},
      {"Master/MasterWorkHouseWidget", "Unlock", "MasterWorkSlotDilatationReq"},
      {"RoadShopItem Widget", "ADTime/Crystal", "RoadShopAdvertCoolTimeSkipReq"},
      {"RoadShopItem Widget", "Sell/Trash", "RoadShopItemRemoveReq"},
      {"AdPaper Widget", "Refresh/Button", "RoadShopAdvertPaperNowReq"},
      {"Login Event Widget", "Fill/Button", "AttendanceBasicExtraAttendReq", [this] { Attend(); }},
      {"Login Event Widget", "Fill/Button", "AttendanceBasicExtraAttendReq"},
      {"Login Event Widget", "Desc/Button", "GoalItemEventBuyReq", [this] { TurnToPass(); }},
      {"Pet Pick Result Widget", "Buttons/Again", "PetShopEventBuyReq"},
  };
  situation = "Village";
  // The offers and the wait for the next advert end nine days from now, so they still have three
  // days left after the six that are skipped below.
  Enter(R"({"Operators": {"Visitors": 0, "Guests": []},
            "Events": {"GoalItemEventList": {"SaleItemRef=541": {"EndAt": "now+9.00:00:00"}}},
            "Player": {"AvatarMoney": {"Crystal": 4000, "FreeCrystal": 4000},
                       "TreasureBoxNew": {"TreasureBoxRef": 3},
                       "AvatarChanceShopList": {"+": [{"SaleItemRef": 1, "ExpireAt": "now+9.00:00:00"}]},
                       "AvatarLevelChanceShop": {"SaleItemRef": 601, "ExpireAt": "now+9.00:00:00"}},
            "Town": {"RoadShop": {"CanAdvertAt": "now+9.00:00:00"}}})");
  Skip(6 * 24 * 3600);  // so that there are two missed days
  SignInAgain();
  WaitForAnswer("TownLoadFinishedReq");
  for (const auto& [screen, button, request, prepare] : buttons) {
    SCOPED_TRACE(std::string(screen) + ": " + button);
    Open(screen);
    Pass(1);
    if (prepare) prepare();
    // Counted anew for each row, because rows share requests: four of them send GachaNewPickReq.
    const int sent = servers->CountOf(request);
    Touch(button);
    // Leaves time for a request that should not be sent to show up in the count.
    Pass(0.5);
    Picture(std::string("asked-") + request);
    EXPECT_EQ(servers->CountOf(request), sent);
    Touch("CrystalUseConfirm Widget/Msg");
    WaitForAnswer(request, sent + 1);
    Pass(1);
    UIManager::Instance().DeselectObject();
    UIManager::Instance().ChangeToBasicState();
    // A screen that is still there after the return to the basic state is hidden by hand, so that
    // it does not lie over the next row's screen.
    if (auto* left = WidgetManager::Instance().Get<WidgetBase>(screen)) left->Hide();
    Pass(1);
  }
}

}  // namespace
