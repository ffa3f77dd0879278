/*
 * Plays the menus of fields, factories, the boat and buildings by taps and touches, and checks
 * both what the screens say and what becomes of the player's money, goods and buildings. Each
 * group of tests uses a fixture from another suite under a name of its own. A test enters the
 * town, taps a thing, lets time pass until the menu stands, and waits for the server's answer
 * before it looks at the data. Tests for leftovers hand a closure to GrowthOverOpenings, whose
 * empty text means that nothing has grown.
 */
#include "engine/widgets/controls/Button.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/ui/screens/rooms/BuildingRepairWidget.h"
#include "game/ui/screens/rooms/BuildingUpgradeWidget.h"
#include "game/world/props/DeliveryPot.h"
#include "schema/design/Building.h"
#include "tests/game/factories/AtTheFactories.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/game/orders/PropsInTown.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/Openings.h"

#include <gmock/gmock.h>

namespace {

using FieldMenus = PlayedFields;

TEST_F(FieldMenus, ATreeCountsDownAndBearsAtOnceForCrystals) {
  EnterAt({12.5f, 12.5f});
  int crystals = Me().Money->Crystal();
  Tap(Trunk(2));
  Pass(1);
  Picture("tree-menu");
  std::string time = TextOf("Info/Time");
  Pass(1);
  EXPECT_NE(TextOf("Info/Time"), time);
  // The price is read from the menu before buying, so the test needs no fixed number and the
  // player must pay just what was shown.
  int price = std::stoi(TextOf("Info/Count"));
  // The purchase takes two touches of the same button, and one answer is awaited after both.
  for (int asked = 0; asked < 2; asked++) Touch("Info/Crystal/Button");
  WaitForAnswer("TreeFruitBearNowReq");
  Pass(2);
  EXPECT_EQ(Me().Money->FxCrystal.Value(), crystals - price);
  EXPECT_EQ(Tree(2)->Data->State(), TreeData::TreeState::HasFruit);
  EXPECT_TRUE(IsFree());

  Tap(Trunk(2));
  Pass(1);
  EXPECT_THAT(TextOf("Info/Time"), testing::StartsWith("7/"));
  EXPECT_FALSE(Find("Info/Crystal"));
}

TEST_F(FieldMenus, AHeldSeedTellsItsTimeAndNeitherMenuLeavesAnythingBehind) {
  EnterAt({10.5f, 12.5f});
  Tap(Soil(11));
  Pass(1.5);
  // The finger stays down, because the tooltip lasts only while the seed is held; Lift() below
  // must make it vanish.
  finger.Press(PointOf(WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kCarrot)));
  Pass(0.5);
  Picture("seed-tooltip");
  EXPECT_EQ(TextOf("Tooltip Action Button/Have"), "x14");
  Lift();
  EXPECT_FALSE(Find("Tooltip Action Button"));
  PressBack();
  Pass(1);

  for (auto [thing, menu] : {std::pair{Trunk(2), "Target Action Widget"}, {Soil(11), "Crop Seed Widget"}}) {
    // The structured bindings get captures of their own, since not every compiler lets a lambda
    // capture them directly.
    auto openAndClose = [&, thing = thing, menu = menu] {
      Tap(thing);
      WaitFor(menu);
      Pass(0.5);
      UIManager::Instance().DeselectObject();
      Pass(0.5);
    };
    EXPECT_EQ(GrowthOverOpenings(openAndClose), "") << menu;
  }
}

using FactoryScreens = AtTheFactories;

TEST_F(FactoryScreens, ATicketCollectsAllProductsAndItsButtonGoesWithItsTime) {
  Begin(R"({"Player": {"TicketList": {"+": [{"TicketRef": 109, "Count": 1}]}}})");
  // The stock is noted before collecting, because the test asks for an increase and not for a
  // certain amount.
  std::int64_t bread = InBarn(kBread);
  Touch("Collect/FactoryProduct");
  Touch("ButtonUseTicket");
  WaitForAnswer("MultiCollectBuyReq");
  Picture("collect-products");
  Touch("GaugePanel/Button");
  WaitForAnswer("FactoryProductCollectMultiReq");
  Pass(3);
  EXPECT_GT(InBarn(kBread), bread);
  Touch("Collect/FactoryProduct");
  EXPECT_FALSE(Find("MultiCollect Widget")) << "nothing is left";
  // Thirty days, in seconds, take the button past its time; the short wait after it lets the
  // screen follow.
  Skip(30 * 24 * 3600);
  Pass(1.5);
  EXPECT_FALSE(Find("Collect/FactoryProduct"));
}

TEST_F(FactoryScreens, LeaveNothingBehind) {
  // Both products need hours, so neither becomes ready between two openings and changes what the
  // screen holds.
  Begin(R"({"Town": {"FactoryList": {"FactoryNo=2": {"ProductList": {"1": {"FinishAt": "now+05:00:00"},
                                                            "ProductNo=5": {"FinishAt": "now+06:00:00"}}}}}})");
  LookAt(kOven);
  auto openAndClose = [&] {
    Tap(kOven);
    WaitFor("Factory Widget");
    Pass(0.6);
    PressBack();
    Pass(0.6);
  };
  EXPECT_EQ(GrowthOverOpenings(openAndClose), "");
}

using BoatScreen = PropsInTown;

TEST_F(BoatScreen, LeavesNothingBehindHoweverOftenItIsOpenedAndDrawn) {
  Arrive();
  GoTo(DeliveryPot::Find()->object);
  // Opening is separate from closing because the second measurement redraws a screen that stays
  // open.
  auto open = [&] {
    Tap(DeliveryPot::Find());
    // Waits for a count deep inside the screen, not just for the screen itself, so that its items
    // are there before it is closed or redrawn.
    WaitFor("BoatItem1/Boat-Send/2/Count");
    Pass(0.6);
  };
  auto openAndClose = [&] {
    open();
    PressBack();
    Pass(0.6);
  };
  auto redraw = [&] {
    DragonBoatWidget::Find()->SetDragonBoatView(false);
    Pass(0.1);
  };
  EXPECT_EQ(GrowthOverOpenings(openAndClose), "");
  open();
  EXPECT_EQ(GrowthOverOpenings(redraw), "");
}

using Buildings = PlayedRooms;

TEST_F(Buildings, ARuinTellsItsTermsAndARepairAsksForItsCoins) {
  Arrive(R"({"Town": {"ShopList": {"ShopNo=1": {"ShopRef": 301, "ItemList": []}}}})");
  // With this main quest the second term, a quest that must be finished first, is still unmet,
  // while the first is fulfilled.
  QuestManager::Instance().MainQuestData->refId = 20001;
  TouchBuilding(IdentifierType::Shop);
  WaitFor("Building Terms Widget");
  Pass(0.6);
  Picture("terms");
  EXPECT_TRUE(Find("Terms/1/Checked"));
  EXPECT_FALSE(Find("Terms/2/Checked"));
  EXPECT_EQ(TextOf("Terms/2/Label"), "After the quest The first fire");
  PressBack();
  // The next screen is opened only after the former one has given the town back.
  WaitUntil([] { return State() == UIState::Normal; });

  // The repair screen is opened directly with a blueprint made here, which fixes the price. The
  // closure holds a shared pointer of its own, so the blueprint lives as long as the closure does.
  auto ruin = std::make_shared<Kivra::Blueprint::SlotBuilding>();
  ruin->SetPrice(1'000'000);
  UIManager::Instance().ChangeToGUIView<BuildingRepairWidget>("Building Repair Widget", GUIViewOption::Default,
                                                              [ruin](auto& view) { view.nextSlotBuildingRef = ruin; });
  Pass(0.6);
  Picture("repair");
  EXPECT_EQ(TextOf("Coin/Value"), "1,000,000");
  PressBack();
  WaitUntil([] { return State() == UIState::Normal; });
}

TEST_F(Buildings, AShopGrowsForCoinsAndStaysAsItIsAfterARefusal) {
  Arrive(R"({"Player": {"AvatarMoney": {"Coin": 3000}}})");
  // The first request is refused and the second goes through: the player has 3000 coins after the
  // refusal, and 3000 - 2500 = 500 after the purchase.
  servers->Misbehave("ShopUpgradeReq", {.Result = 1});
  for (int attempt : {1, 2}) {
    TouchBuilding(IdentifierType::Shop);
    Touch("BuildingUpgrade");
    Pass(0.6);
    Picture("shop-upgrade");
    Touch("Building Upgrade Widget/Button");
    Pass(0.6);
    Picture("shop-price");
    EXPECT_TRUE(IsWritten("2,500"));
    finger.Tap(PointOf(Find("Building Upgrade Widget")
                           ->GetComponentInChildren<BuildingUpgradeReqWidget>()
                           ->object->At("Child/Button")));
    // The attempt's number makes the second round wait for the second answer, instead of being
    // content with the first.
    WaitForAnswer("ShopUpgradeReq", attempt);
    WaitUntil([] { return State() == UIState::Normal; });
    EXPECT_EQ(Me().Money->Coin(), attempt == 1 ? 3000 : 500);
  }
  EXPECT_EQ(BuildingManager::Instance().Ctrls.Find({IdentifierType::Shop, 1})->RefId(), 303);
}

}  // namespace
