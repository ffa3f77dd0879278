/*
 * Reads the advert paper at the post box as a player would, from opening it to travelling to a
 * seller. The fixture replaces the adverts before each test, and its helpers walk to the box and
 * wait until no page is turning. Every touch on a page needs that wait, since the places on the
 * screen are only right when the paper lies still. The tests then follow the paper through
 * refreshes, a journey to Marlow's town and back out of his house, a video and a special offer.
 */
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/paging/TPageOrganizer.h"
#include "game/ui/screens/roadshop/AdPageSlot.h"
#include "game/ui/screens/roadshop/AdPaperWidget.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "schema/wire/Billing.h"
#include "schema/wire/RoadShop.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

class AtThePostBox : public PropsInTown {
 protected:
  AtThePostBox() {
    // The adverts last as long as the process, so each test begins with new ones.
    DataManager::Instance().RoadShopAdvert = std::make_shared<RoadShopAdvertData>();
  }

  // Screen position of the first advert, which is on the back of the cover.
  static constexpr engine::Vector2 kFirstSeller{300, 385};

  static AdPaperWidget& Screen() { return *WidgetManager::Instance().Get<AdPaperWidget>(AdPaperWidget::kID); }

  void OpenPaper() {
    auto* box = Find(InstanceID{IdentifierType::PostBox});
    GoTo(box);
    Tap(box);
    WaitFor("AdPaper Widget");
  }
  void WaitForRest() {
    // The turning may begin a moment after the touch. Without this pause the wait could find no
    // turning page and end before the movement has started.
    Pass(0.2);
    WaitUntil([] { return !Screen().pageOrganizer->GetTurningPage(); });
    Pass(0.2);
  }
};

TEST_F(AtThePostBox, ThePaperOpensIsTurnedRenewedAndLeadsToMarlow) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  int crystals = Me().Money->Crystal();
  OpenPaper();
  // The cover is seen first and then turns without a touch, so the two pictures depend on these
  // pauses.
  Pass(0.7);
  Picture("paper-cover");
  Pass(0.9);
  Picture("paper-turning");
  WaitForRest();
  Picture("paper-open");
  // An open paper shows two pages at once. One touch to the right leads from pages 1 and 2 to page
  // 3.
  EXPECT_TRUE(IsWritten("- 1 / 3 -") && IsWritten("- 2 / 3 -"));
  Touch("Arrow/Right");
  WaitForRest();
  Picture("paper-last");
  EXPECT_TRUE(IsWritten("- 3 / 3 -"));
  Touch("Arrow/Left");
  WaitForRest();

  // This is a value and not a reference, which would compare the list with itself after the
  // refresh.
  auto paper = DataManager::Instance().RoadShopAdvert->PaperItems;
  Spend("Refresh/Button");
  WaitForAnswer("RoadShopAdvertPaperNowReq");
  Pass(0.5);
  EXPECT_LT(Me().Money->Crystal(), crystals);
  EXPECT_NE(DataManager::Instance().RoadShopAdvert->PaperItems, paper);
  Pass(1);
  WaitForRest();
  Skip(61);
  Pass(1);
  Picture("paper-old");
  // This button sends RoadShopAdvertPaperReq, unlike the one above, which costs crystals and sends
  // RoadShopAdvertPaperNowReq. The second answer is awaited because one such request came earlier.
  Touch("Refresh/Refresh");
  WaitForAnswer("RoadShopAdvertPaperReq", 2);
  Pass(2);
  WaitForRest();

  // The first advert is Marlow's. It leads to his town, where his stall opens by itself.
  Tap(kFirstSeller);
  // The arrival at home made the first of these requests, so the second marks the arrival at
  // Marlow's. The journey gets up to 60 seconds.
  WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") >= 2; }, 60);
  WaitUntil([] { return RoadShopWidget::Find() != nullptr; });
  Pass(1);
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);
  EXPECT_FALSE(Me().WarpCtx);
  Picture("paper-led-here");
  Touch("RoadShop Widget/Close");
  Pass(1);

  // Touching his own advert in Marlow's town begins no journey.
  OpenPaper();
  Pass(2);
  WaitForRest();
  Picture("paper-visited");
  Tap(kFirstSeller);
  WaitUntil([] { return IsWritten("You are with Marlow already"); });
  Touch("AdPaper Widget/Close");
  Pass(1);

  // No journey is pending any more, so the player can leave Marlow's house by its door.
  SceneHelper::VisitHouse(nullptr);
  // Being indoors is not enough: the screen must also be back in its basic state before the exit
  // can be tapped.
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && UIManager::Instance().IsBasicState(); });
  Pass(2);
  Tap(SceneHelper::FindExitWarp());
  WaitUntil([] { return DataManager::Instance().IsOutdoor(); });
}

TEST_F(AtThePostBox, AVideoAndASpecialOfferHavePlacesOfTheirOwn) {
  // The offer runs from an hour ago to an hour from now. Its slot names sale item 901, which must
  // also stand in SaleItemList, where the price of 99999 comes from.
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12},
      "SpecialItemEventList": [{"SpecialItemEventRef": 900, "StartAt": "now-01:00:00", "EndAt": "now+01:00:00",
      "EventType": "Luxury", "EventCategory": 9, "SlotList": [{"SaleItemRef": 901, "Slot": 1, "PurchaseCount": 2}]}],
      "SaleItemList": [{"ID": 901, "Category": "SpecialItemEventSlot", "CostCoin": 99999}]}})");
  OpenPaper();
  Pass(2);
  WaitForRest();
  Picture("paper-video");
  EXPECT_TRUE(IsWritten("A word from our friends"));
  Touch("Arrow/Right");
  WaitForRest();
  // The second turn is made with the finger, from x 1000 to 300, so this test covers dragging as
  // well as the arrows.
  Drag(engine::Vector2{1000, 120}, engine::Vector2{300, 120}, 0.5);
  WaitForRest();
  Picture("paper-offer");
  EXPECT_TRUE(Find("SpecialAd") && IsWritten("99,999"));
  // Offers for real money cannot be bought, because the game takes none.
  auto offer = std::ranges::find(Me().PaymentEventList, 901, [](auto& one) { return one->ID(); });
  auto* page = Find("SpecialAd")->GetComponentInParent<AdPageSlot>();
  // The order matters: 5 must disable the button, and 0 comes last so that the button can be
  // touched after the loop.
  for (int payment : {5, 0}) {
    (*offer)->SetPayment(payment);
    // The advert is shown again so that the button is set from the changed payment.
    page->ShowSpecialAd();
    EXPECT_EQ(Find("SpecialAd/Buy")->GetComponent<TButtonEnabler>()->enableButton, payment == 0);
  }
  Touch("SpecialAd/Buy");
  WaitFor("EAGWayContentWidget");
}

TEST_F(AtThePostBox, AVideoLeavesThePaperOpenWhereItWas) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}}})");
  OpenPaper();
  Pass(2);
  WaitForRest();
  Touch("VideoAd/Play");
  WaitForAnswer("AdvertRewardCollectReq");
  // The page number proves that the paper did not close or start again, and the video must be gone
  // once its reward is collected.
  EXPECT_TRUE(IsWritten("- 1 / 3 -") && !Find("VideoAd"));
  Touch("Arrow/Left");
  WaitForRest();
  // One turn back from pages 1 and 2 must reach the cover, so the paper also kept its place for
  // further turning.
  EXPECT_TRUE(IsWritten("Lake News"));
}

}  // namespace
