/*
 * Plays through the screens that buildings open: growing the house, opening a ruin as a shop,
 * buying from a display and collecting what a visitor has paid. The tests sign in through Arrive
 * with an optional patch of the starting data, reach a building with TouchBuilding or GoInto, and
 * then press widgets by name. The outcome is read from the client's own data and from the requests
 * the test servers counted. Coins are noted before the step under test, so that the checks compare
 * differences and not absolute amounts.
 */
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/DisplayFurnitureWidget.h"
#include "game/world/rooms/FurnitureManager.h"
#include "schema/design/Building.h"
#include "tests/game/rooms/PlayedRooms.h"

using BuildingScreens = PlayedRooms;

TEST_F(BuildingScreens, TheHouseGrowsWithBoughtMaterialsBesideALanternAndKeepsItsFurniture) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMoney": {"Crystal": 5000}},
      "Town": {"FieldDecoList": {"+": [
        {"FieldDecoNo": 99, "ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": 3, "Y": -6}, "Direction": "South"}]}}})");
  int grade = DataManager::Instance().GetHouse()->HouseRef->Grade();
  TouchBuilding(IdentifierType::House);
  Touch("HouseUpgrade");
  Pass(1);
  Picture("upgrade");
  EXPECT_EQ(TextOf("Size/After"), "7x7");
  Touch("Building Upgrade Widget/Button");
  Pass(1);
  Picture("requirement");
  Touch("CrystalBtn");
  Pass(0.5);
  // A touch that leaves the state at GUIView half a second later has not finished the purchase, so
  // the button is touched once more before the answer is awaited.
  if (State() == UIState::GUIView) Touch("CrystalBtn");
  WaitForAnswer("HouseUpgradeReq");
  WaitUntil([] { return State() == UIState::Normal; });
  EXPECT_EQ(DataManager::Instance().GetHouse()->HouseRef->Grade(), grade + 1);
  EXPECT_FALSE(DataManager::Instance().GetHouse()->IsLocked());
  Pass(3);
  Picture("grown");
  Touch("House Picture Sign/Child");
  WaitFor("ExcitingShot Widget/Share");
  Pass(1);
  EXPECT_EQ(TextOf("ExcitingShot Widget/Size"), "7x7");
  Picture("grown-picture");
  Touch("ExcitingShot Widget/Close");
  // GoInto touches the scene next, so the sign must be gone as well as the state back to Normal.
  WaitUntil([] { return State() == UIState::Normal && !Find("House Picture Sign"); });
  GoInto(IdentifierType::House);
  // The house in RoomsTest also starts with four pieces, so growing has neither dropped nor
  // doubled one.
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 4);
}

TEST_F(BuildingScreens, ARuinIsOpenedAsAShop) {
  Arrive(R"({"Town": {"ShopList": {"ShopNo=1": {"ShopRef": 301, "ItemList": []}}}})");
  TouchBuilding(IdentifierType::Shop);
  Pass(1);
  Picture("open");
  EXPECT_EQ(TextOf("Stand/Label"), "4");
  EXPECT_EQ(TextOf("Coin/Qtys"), "200");
  int coins = Me().Money->Coin();
  // The position is kept, not the button, because the second tap has to land on the same spot
  // whatever the first one did to the widget.
  engine::Vector2 build = PointOf(WaitFor("Building Open Widget/Button"));
  // With the answer held back by 3, the two taps and the touch of the building about a second
  // later come before it. Pass(3) then runs past its arrival.
  servers->Misbehave("ShopUpgradeReq", {.Delay = 3});
  for (int touch = 0; touch < 2; touch++) {
    Tap(build);
    Pass(0.1);
  }
  Pass(1);
  Tap(InstanceID{IdentifierType::Shop, 1});
  Pass(3);
  EXPECT_FALSE(Find("Building Open Widget/Button")) << "it would sell the grade after this one";
  // Two taps may send just one request. A second one would show here, and as 400 coins taken
  // instead of 200.
  EXPECT_EQ(servers->CountOf("ShopUpgradeReq"), 1);
  EXPECT_EQ(Me().Money->Coin(), coins - 200);
  EXPECT_EQ(BuildingManager::Instance().Ctrls.Find({IdentifierType::Shop, 1})->RefId(), 302);
}

TEST_F(BuildingScreens, WhatIsOnDisplayIsBoughtOnce) {
  constexpr int kStove = 40004, kTiles = 40105;
  Arrive();
  GoInto(IdentifierType::Shop, 1);
  int coins = Me().Money->Coin();
  // A piece on display is addressed by its furniture reference and not by its slot: 40004 is the
  // ItemRef that the neighbour's request further down names beside slot 11.
  Tap(InstanceID{IdentifierType::Display, kStove});
  Pass(1);
  Picture("display");
  Touch("Buy");
  WaitForAnswer("ShopItemBuyReq");
  Pass(2);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(kStove), 1);
  EXPECT_EQ(Me().Money->Coin(), coins - 250);
  EXPECT_TRUE(Me().EnableRewardFurnitureCollection()) << "it was the last of a set";

  Tap(InstanceID{IdentifierType::Display, kStove});
  WaitFor("SoldOut");
  Pass(1);
  Touch("DisplayFurniture Widget/Close");
  Pass(1);
  Tap(InstanceID{IdentifierType::Display, kTiles});
  Pass(1);
  Picture("covering");
  // Without coins, buying leads to EAGWayContentWidget instead of a purchase.
  Me().Money->SetCoin(0);
  // The second touch comes before the screen that opens takes touches.
  for (int touch = 0; touch < 2; touch++) WidgetManager::Instance().Get<DisplayFurnitureWidget>()->OnClickBuy();
  WaitFor("EAGWayContentWidget");
  Pass(1);
  EXPECT_FALSE(Find("Furniture Preview Camera"));
  PressBack();
  Pass(1);
  // One press must be enough to come back to the display and its camera. Had both touches opened a
  // screen, a second one would still cover it here.
  EXPECT_TRUE(Find("Furniture Preview Camera"));
  PressBack();
  WaitUntil([] { return State() == UIState::Normal; });
  EXPECT_FALSE(Find("Furniture Preview Camera"));
}

TEST_F(BuildingScreens, WhoBuysWhatAVisitorHasJustBoughtIsTold) {
  constexpr int kStove = 40004;
  Arrive();
  GoInto(IdentifierType::Shop, 1);
  Tap(InstanceID{IdentifierType::Display, kStove});
  Pass(1);
  // The display was opened before the neighbour buys, so the player's own Buy starts from a screen
  // that still offers the piece.
  EXPECT_EQ(servers->AskAsNeighbour("ShopItemBuyReq", R"({"ShopNo": 2, "SlotNo": 11, "ItemRef": 40004})",
                                    DataManager::Instance().MyAvatarID),
            "Success");
  Pass(0.5);
  Touch("Buy");
  WaitUntil([] { return IsWritten("Somebody was faster."); });
}

TEST_F(BuildingScreens, WhatAVisitorHasBoughtPaysTheOwner) {
  constexpr int kTiles = 40105;
  Arrive();
  GoInto(IdentifierType::Shop, 1);
  servers->AskAsNeighbour("ShopItemBuyReq", R"({"ShopNo": 2, "SlotNo": 13, "ItemRef": 40105})",
                          DataManager::Instance().MyAvatarID);
  Pass(1);
  Picture("sold-to-marlow");
  // Read after the visitor's purchase, so the 20 coins are what touching the sold piece brings in.
  int coins = Me().Money->Coin();
  Tap(InstanceID{IdentifierType::Display, kTiles});
  WaitForAnswer("ShopItemRewardCollectReq");
  Pass(2);
  EXPECT_EQ(Me().Money->Coin(), coins + 20);
  ExpectSameAfterSignIn();
}
