/*
 * Buys from the rose shop up to an offer's limit, then skips time to see the limit renewed and
 * another offer end. The checks compare the player's tickets with the texts on the screen and with
 * the state of the buy button.
 */
#include "engine/scene/SceneObject.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Roses : public PlayedTown {
 protected:
  void Open(const std::string& button, const std::string& picture) {
    Touch(button);
    Pass(1);
    Picture(picture);
  }
  // Looks in the list as it is now, so it has to be called again after a change of tab.
  engine::SceneObject* FirstOffer() { return WaitFor("RoseCoinShopWidget/panel/Rows")->Children().front(); }
  static bool CanBuy(const engine::SceneObject* offer) { return offer->At<TButtonEnabler>("buy")->enableButton; }
};

TEST_F(Roses, BuyRareThingsUntilTheLimitAndThenAgain) {
  Enter(R"({"Player": {"TicketList": {"+": [{"TicketRef": 7000, "Count": 1500}, {"TicketRef": 7002, "Count": 12}]}},
            "Events": {"AvatarRoseItemEventList": []}})");
  Open("Rose", "roses");
  EXPECT_EQ(TextOf("PinkBG/RoseItemBG/Label"), "1,500");
  EXPECT_EQ(TextOf("RedBG/RoseItemBG/Label"), "12");
  Open("RoseCoinShop", "rose-shop");
  auto* chair = FirstOffer();
  for (int bought = 1; bought <= 2; bought++) {
    Tap(chair->At("buy"));
    WaitForAnswer("RoseItemEventBuyReq", bought);
    Pass(2);
  }
  // Each purchase costs 3, so 12 becomes 6. That would pay for two more, which shows that the
  // limit and not the price turns the button off.
  EXPECT_EQ(Me().Ticket->GetCount(7002), 12 - 2 * 3);
  EXPECT_EQ(TextOf("RoseCoinShopWidget/coin/value"), "6");
  EXPECT_EQ(TextOf("RoseCoinShopWidget/count/value"), "0/2");
  EXPECT_FALSE(CanBuy(chair));
  Picture("rose-shop-limit");
  // The shop stays open for the whole day, so the count and the button must renew themselves on
  // the same row.
  Skip(24 * 3600);
  Pass(1);
  EXPECT_EQ(TextOf("RoseCoinShopWidget/count/value"), "2/2");
  EXPECT_TRUE(CanBuy(chair));

  Open("tabs/2/off", "rose-shop-tab");
  auto* statue = FirstOffer();
  EXPECT_TRUE(CanBuy(statue));
  Skip(2 * 24 * 3600);
  Pass(1);
  EXPECT_TRUE(statue->At("icon/soldout")->IsActive());
  EXPECT_FALSE(CanBuy(statue)) << "its time is over";
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("RoseShop")) << "nothing is ever sold there";
  // The HUD has no button for this shop, so the test opens it directly to see that it shows its
  // empty state.
  UIManager::Instance().ShowRoseShopWidget();
  Pass(1);
  EXPECT_TRUE(Find("NewAllShop Widget/MultiContent/Empty"));
}

}  // namespace
