/*
 * Plays the town's edit mode by finger: things are bought, turned, moved, stored, felled and given
 * up, with an obedient, a slow or a refusing server. A card dragged out of the catalogue leads
 * from PlaceOutdoorReady to PlaceOutdoor, and a long press on a thing or the Edit button leads to
 * PlaceOutdoorSelect; placing, storing or cancelling can lead out again. What is held does not
 * occupy the grid, so the tests compare the state, the held controller, the grid's occupants and
 * the data around the answers.
 */
#include "engine/platform/device/Input.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/widgets/Panel.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/placement/OutdoorKind.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/interaction/work/SingleWorkStates.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/screens/placing/PropSelectSlot.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Land.h"
#include "tests/game/interaction/RefuseEverything.h"
#include "tests/game/placing/EditedTown.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using Placing = EditedTown;
using Kivra::Blueprint::Direction;

constexpr std::int32_t kLantern = 41001, kPath = 41002, kFence = 41003, kFlowerbed = 41004;
constexpr InstanceID kFirstLantern{IdentifierType::FieldDeco, 1}, kMill{IdentifierType::Factory, 1};

// Returns the decoration with the highest number, taken as the latest one added, and null if the
// town has none. The map's order does not matter, since every entry is compared.
std::shared_ptr<ArtifactData> NewestDeco() {
  std::shared_ptr<ArtifactData> newest;
  for (const auto& [number, deco] : DataManager::Instance().FieldDecos) {
    if (!newest || number > newest->ArtifactID) newest = deco;
  }
  return newest;
}

TEST_F(Placing, AFlowerbedIsBoughtTurnedAndStaysWhereItWasPut) {
  EnterOnLawn();
  OpenCatalogue(PropSelectWidget::TabArtifactShop);
  Picture("catalogue");
  Touch("Category/Selected");
  Picture("categories");
  Touch("Categories/6");
  EXPECT_FALSE(Card(kLantern));

  // Holding a card still for a second shows its size, here 2X1, and letting go without a drag
  // takes nothing out.
  finger.Press(PointOf(Card(kFlowerbed)));
  Pass(1);
  EXPECT_TRUE(IsWritten("2X1"));
  Picture("card-held");
  finger.Release();
  Pass(0.5);

  // A thumb that holds the device touches the screen's edge. It must not disturb the tap.
  engine::Input::TouchDown(1, {30, 10});
  Tap(Card(kFlowerbed));
  engine::Input::TouchUp(1);
  Pass(0.2);
  EXPECT_TRUE(IsWritten("Drag it"));
  DragCard(kFlowerbed, {12, 7});
  ASSERT_EQ(State(), UIState::PlaceOutdoor);
  Touch("01_Rotate");
  Pass(0.3);
  Picture("flowerbed-held");
  // Read while the flowerbed is still in the hand; after the placing the test needs this cell for
  // the grid and for the data of the next sign-in.
  GridPos cell = Held()->Placement.GridPos;
  Touch("00_Place");
  WaitForAnswer("FieldDecoAddReq");
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady);
  EXPECT_EQ(Me().Money->Coin(), 2480 - 30);
  EXPECT_GT(Me().Prosperity, 94);
  EXPECT_TRUE(Has(cell, GridOccupants::Prop));
  // A new thing has the number 0 until the server gives it a real one. Nothing may be left under 0
  // once the answer has come.
  EXPECT_FALSE(FieldDecoManager::Instance().Ctrls.Find(0));

  // The tab of stored things ignores the category that was chosen in the shop's tab.
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  EXPECT_TRUE(Card(kLantern));
  Picture("stored");

  SignInAgain();
  EXPECT_EQ(NewestDeco()->GridPos, cell);
  EXPECT_EQ(NewestDeco()->Direction, Direction::West);
}

TEST_F(Placing, TheCatalogueOpensAsItWasLeftAndTellsOfMissingProsperity) {
  constexpr std::int32_t kMillDesign = 1011;
  EnterOnLawn(R"({"AvatarLevel": {"Level": 17, "Exp": 0, "RewardLevel": 17}})");
  OpenCatalogue(PropSelectWidget::TabFactory);
  PressBack();
  Pass(1);
  UIManager::Instance().SetPanelOffset({20'000, 0});  // the offset that a long list of furniture leaves behind
  Touch("FieldDeco");
  Pass(1);
  EXPECT_TRUE(Find("Tabs/2/On"));
  EXPECT_TRUE(Find("PropSelect Widget")->GetComponentInChildren<PropSelectSlot>());
  Picture("catalogue-end");

  OpenCatalogue(PropSelectWidget::TabFactory);
  // The prosperity is too low for this design, so the drag does not take the card out and the
  // state stays as it is. A tap then explains what is missing.
  DragCard(kMillDesign, {12, 7});
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady);
  Tap(Card(kMillDesign));
  Pass(0.5);
  Picture("points-lacking");
  EXPECT_THAT(TextOf("Frame/Desc1"), testing::HasSubstr("120"));
  Touch("Inner/Button");
  Pass(0.2);
  EXPECT_TRUE(Find("Tabs/4/On"));
}

TEST_F(Placing, WhoPullsACardOutAtASlantFindsTheCatalogueWhereItWas) {
  EnterOnLawn();
  OpenCatalogue(PropSelectWidget::TabArtifactShop);
  auto scrolled = [] { return Find("PropSelect Widget/Views")->GetComponent<engine::Panel>()->ClipOffset().x; };
  engine::Vector2 card = PointOf(Card(kFlowerbed));
  Drag(card, card - engine::Vector2(200, 0));
  Pass(2);
  const float before = scrolled();
  EXPECT_GT(before, 0);
  // The scrolling has moved the card, so its point is read again. The slanted pull goes 250 to the
  // left and 150 up: it must lift the card out and yet leave the list's offset as it was.
  card = PointOf(Card(kFlowerbed));
  finger.Press(card);
  finger.Move(card + engine::Vector2(-250, 150), 0.3);
  finger.Release();
  ASSERT_TRUE(Held());
  PressBack();
  Pass(1);
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady);
  EXPECT_EQ(scrolled(), before);
}

TEST_F(Placing, OnALandWithoutItsLastTabTheCatalogueOpensAtTheFirst) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0, "Guests": []}})");
  for (int tab : {PropSelectWidget::TabFactory, PropSelectWidget::TabArtifactShop}) {
    OpenCatalogue(tab);
    Picture(fmt::format("catalogue-of-nine-tabs-{}", tab));
    OpenCatalogue(PropSelectWidget::TabWorshipStatue);  // fails if the open tab's buttons cover the last tab
  }
  // The tab left open here is the one to be remembered. The other land has no Tabs/4, so there the
  // catalogue must fall back to tab 0 and fill it with cards, not open on nothing.
  OpenCatalogue(PropSelectWidget::TabFacility);
  Touch("PropSelect Widget/Close");
  Pass(1);
  SceneHelper::SwitchTown(2, nullptr);
  WaitUntil([] { return Town().TownRefID == 2 && State() == UIState::Normal; }, 60);
  Pass(1);
  Touch("FieldDeco");
  Pass(1);
  Picture("catalogue-on-a-land");
  EXPECT_EQ(Find("Tabs/4"), nullptr);
  EXPECT_TRUE(Find("Tabs/0/On"));
  EXPECT_TRUE(Find("Views/Card: 0"));
}

TEST_F(Placing, WhatIsMarkedForAnotherLandIsPutDownThere) {
  constexpr InstanceID kKitten{IdentifierType::FieldPet, 1}, kItsHouse{IdentifierType::PetHouse, 1};
  situation = "Village";
  EnterAt({-4, 2}, R"({"Operators": {"Visitors": 0, "Guests": []}})");
  for (InstanceID thing : {kMill, kItsHouse}) {
    // Marks, unmarks and marks again, so each thing ends up marked. The kitten is marked through
    // its house.
    for (const char* button : {"Moving", "MovingOff", "Moving"}) {
      Hold(thing);
      Touch(std::string("MoveOutdoor Widget/") + button);
      PressBack();
      Pass(1);
    }
  }
  SceneHelper::SwitchTown(2, nullptr);
  WaitUntil([] { return Town().TownRefID == 2 && State() == UIState::Normal; }, 60);
  GoTo({11, 9});
  OpenCatalogue(PropSelectWidget::TabFactory);
  Picture("marked-for-this-land");
  DragCard(1011, {12, 7});
  Touch("00_Place");
  WaitForAnswer("FactoryMoveReq");
  EXPECT_EQ(GetOrNull(Data().Factories, 1)->TownRefID, 2);
  EXPECT_TRUE(Find(kMill));
  OpenCatalogue(PropSelectWidget::TabFactory);
  EXPECT_FALSE(Find("View/Multi"));

  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  Picture("kitten-marked-for-this-land");
  DragCard(201, {8, 7});
  Touch("00_Place");
  WaitForAnswer("FieldPetMoveReq");
  EXPECT_TRUE(Find(kKitten));
  EXPECT_EQ(State(), UIState::Normal);
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  EXPECT_FALSE(Find("View/Multi"));
}

TEST_F(Placing, AHouseKeepsTheCellsThatWhatStoodInItLeaves) {
  constexpr InstanceID kLantern{IdentifierType::FieldDeco, 99}, kBarn{IdentifierType::WareHouse, 1};
  EnterAt({3, -3}, R"({"Town": {
      "ShopList": [], "WareHouseList": {"WareHouseNo=1": {"Pos": {"X": 4, "Y": -6}}},
      "FieldDecoList": {"+": [
        {"FieldDecoNo": 98, "ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": -3, "Y": -8}, "Direction": "South"},
        {"FieldDecoNo": 99, "ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": -3, "Y": -7}, "Direction": "South"}]}}})");
  // Both things overlap the house in the patched town. Carrying one away clears its own occupants
  // from the cells, and must not clear those of the house that share them.
  for (auto [neighbour, to] : {std::pair(kLantern, GridPos(8, -5)), std::pair(kBarn, GridPos(9, -9))}) {
    Carry(neighbour, to);
    Touch("00_Place");
    Pass(1);
  }
  for (GridPos left : {GridPos(-3, -7), GridPos(2, -7)}) {
    EXPECT_TRUE(Has(left, GridOccupants::Building));
    EXPECT_TRUE(Has(left, GridOccupants::PathObstacle));
  }

  // The decoration still takes the shared cell when the house has been moved away.
  constexpr GridPos kShared(-3, -8);
  NetworkHelper::SendHouseMove(ToProtocolPos(GridPos(31, -13)), Direction::South, nullptr);
  WaitForAnswer("HouseMoveReq");
  // PathObstacle came from the house and the decoration alike. When the house goes, its Building
  // mark goes with it, but the obstacle has to stay for the sake of the decoration.
  EXPECT_FALSE(Has(kShared, GridOccupants::Building));
  EXPECT_TRUE(Has(kShared, GridOccupants::Prop));
  EXPECT_TRUE(Has(kShared, GridOccupants::PathObstacle));
}

// Towns that were stored before the road was moved may have things on it.
TEST_F(Placing, WhatStandsOnTheRoadCanBePutBack) {
  constexpr InstanceID kPigGarden{IdentifierType::Ranch, 3};
  situation = "Village";
  EnterAt({5, 15}, R"({"Operators": {"Visitors": 0, "Guests": []},
                       "Town": {"RanchList": {"RanchNo=3": {"Pos": {"X": 5, "Y": 20}}}}})");
  // The finger lifts without having moved, so the garden is offered its old cells on the road.
  // They must count as allowed, or 00_Place could not be touched.
  finger.Press(PointOf(kPigGarden));
  WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
  finger.Release();
  Pass(0.5);
  Picture("pig-garden-on-the-road");
  Touch("00_Place");
  WaitForAnswer("RanchMoveReq");
  Pass(0.5);
  EXPECT_EQ(State(), UIState::Normal);
}

TEST_F(Placing, APlotListsWhatGainsFromTheElementUnderIt) {
  EnterOnLawn();
  // Here every crop grows better on water, and one also on fire.
  for (const auto& [id, crop] : Designs().LandCrop->Records()) {
    crop->Effect().push_back(Designs().LandTree->Item(20002)->Effect().front());
  }
  // Covers the whole lawn from (6, 4) to (16, 11): water for x up to 11, fire from 12 on. The plot
  // therefore lies on water at (9, 7) and on fire at (14, 7).
  for (int x = 6; x <= 16; x++) {
    for (int y = 4; y <= 11; y++) {
      GridSystem::Instance().GetGrid(true, {x, y})->SetGridElement(x < 12 ? GridElement::Water : GridElement::Fire);
    }
  }
  OpenCatalogue(PropSelectWidget::TabFarmTree);
  DragCard(Designs().Farm->Records().begin()->first, {9, 7});
  Picture("products");
  Touch("Element/ArrowR");
  Pass(0.6);
  EXPECT_LT(Find("Element/Panel")->LocalPosition().x, 0);

  Drag(GridPos(9, 7), GridPos(14, 7));
  Pass(0.5);
  Picture("one-product");
  EXPECT_FALSE(Find("Element/ArrowR") || Find("Element/50001"));
  EXPECT_TRUE(Find("Element/50005"));
  // The new list is shorter and needs no arrow. If the panel kept its offset, the single product
  // could be out of view.
  EXPECT_EQ(Find("Element/Panel")->LocalPosition().x, 0);
}

TEST_F(Placing, FencesAreLaidInARowThatJoinsAndStoredAllAtOnce) {
  EnterOnLawn(R"({"Artifact": {"ArtifactItemList": {"ArtifactRef=41003": {"ItemCount": 3}}}})");
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  DragCard(kFence, {12, 7});
  // After each placing the next piece is offered one cell further on, so touching 00_Place three
  // times lays the cells at y 7, 8 and 9. The third piece empties the stock and ends the row.
  for (int laid = 1; laid <= 3; laid++) {
    Touch("00_Place");
    WaitForAnswer("FieldDecoAddReq", laid);
    Pass(0.5);
  }
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady) << "the stock is used up, and no more are bought";
  for (int y : {7, 8, 9}) EXPECT_TRUE(Has({12, y}, GridOccupants::Fence)) << y;
  auto shapeAt = [](GridPos cell) {
    for (const auto& [number, tile] : FloorTileManager::Instance().Ctrls) {
      if (tile->Placement.GridPos == cell) return tile->GetSceneObject()->GetComponent<engine::MeshFilter>()->mesh;
    }
    return std::shared_ptr<engine::Mesh>();
  };
  // The piece at (12, 7) ends the row and has one neighbour, while (12, 8) has one on each side,
  // so they need different shapes.
  EXPECT_NE(shapeAt({12, 7}), shapeAt({12, 8}));
  Picture("fences");

  PressBack();
  Pass(1);
  Hold(InstanceID{IdentifierType::FieldDeco, NewestDeco()->ArtifactID});
  Touch("StoreAll");
  Answer("Yes");
  WaitForAnswer("FieldDecoRemoveByRefReq");
  EXPECT_EQ(Me().Artifact->GetCount(kFence), 6) << "with the three that the town had";
  for (int y : {7, 8, 9}) EXPECT_FALSE(Has({12, y}, GridOccupants::Fence)) << y;
  EXPECT_EQ(State(), UIState::Normal);
}

TEST_F(Placing, TheNextPieceOfARowIsInViewAlsoAtTheScreensEdge) {
  EnterOnLawn();
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  DragCard(kFence, {9, 10});
  // The piece is dragged to (9, 16), so the row continues at (9, 17), which could lie outside the
  // view or under the buttons if the camera did not follow.
  Drag(GridPos(9, 10), GridPos(9, 16));
  Pass(0.5);
  Picture("row-at-the-edge");
  Touch("00_Place");
  WaitForAnswer("FieldDecoAddReq");
  Pass(1);
  Picture("row-in-view");
  ASSERT_TRUE(Held());
  EXPECT_EQ(Held()->Placement.GridPos, GridPos(9, 17));
  EXPECT_GT(PointOf(GridPos(9, 17)).y, 150) << "the buttons are below";
}

TEST_F(Placing, ATreeStaysInTheHandWhileAReplantedOneComesBack) {
  constexpr std::int32_t kDead = 4, kAppleTree = 20001;
  auto& trees = TreeManager::Instance().Ctrls;
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 9000}})");
  servers->Misbehave("TreeReviveReq", {.Delay = 8});
  // Replanting is started through its state and not by touch. The dead tree goes first, and the
  // answer, delayed by eight seconds, brings a tree back under the same number 4.
  UIManager::Instance().ChangeState(std::make_shared<UIStateTreePlant>(trees.Find(kDead)->GetSceneObject()));
  WaitUntil([&] { return !trees.Find(kDead) && State() == UIState::Normal; });
  OpenCatalogue(PropSelectWidget::TabFarmTree);
  DragCard(kAppleTree, {12, 7});
  auto held = Held();
  ASSERT_TRUE(held && !trees.Find(kDead));
  WaitUntil([&] { return trees.Find(kDead) != nullptr; });
  // Compares the controller itself: the returning tree must not replace or drop what the finger
  // has taken out meanwhile.
  EXPECT_EQ(Held(), held);
  Touch("00_Place");
  WaitForAnswer("TreeAddReq");
  Pass(1);
  EXPECT_TRUE(Has({12, 7}, GridOccupants::Tree));
}

TEST_F(Placing, ARefusedPieceEndsTheRowAndLeavesNothingBehind) {
  EnterOnLawn();
  servers->Misbehave("FieldDecoAddReq", {.Result = 2});
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  DragCard(kFence, {12, 7});
  Touch("00_Place");
  WaitForAnswer("FieldDecoAddReq");
  // An accepted fence would put the next piece in the hand. After the refusal the row is over, and
  // neither a tile with number 0 nor an occupied cell is left.
  EXPECT_EQ(State(), UIState::PlaceOutdoorReady);
  EXPECT_FALSE(FloorTileManager::Instance().Ctrls.Find(0));
  EXPECT_FALSE(Has({12, 7}, GridOccupants::Fence));
  TakeComplaints();
}

TEST_F(Placing, WhoLacksCrystalsIsLedToTheShopAndThenToTheTown) {
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 0, "Crystal": 0, "FreeCrystal": 0}})");
  OpenCatalogue(PropSelectWidget::TabArtifactShop);
  // The order matters: without a shop the catalogue stays open for the second round's drag, while
  // the visit to the shop ends in the Normal state with the catalogue closed.
  for (bool hasShop : {false, true}) {
    SCOPED_TRACE(hasShop);
    GameManager::EntryMeta->CBT = !hasShop;
    DragCard(kFlowerbed, {12, 7});
    Touch("00_Place");
    Answer("Yes");
    Pass(1);
    if (hasShop) Touch("NewAllShop Widget/Close");
    Pass(1.5);
    EXPECT_EQ(State(), hasShop ? UIState::Normal : UIState::PlaceOutdoorReady);
  }
}

TEST_F(Placing, WithEverythingRefusedNothingIsLeftFloating) {
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 90000}})");
  servers->Misbehave(RefuseEverything);
  struct {
    int tab;
    std::int32_t design;
    const char* request;
  } purchases[] = {{PropSelectWidget::TabArtifactShop, kFlowerbed, "ArtifactItemBuyReq"},
                   {PropSelectWidget::TabFarmTree, 1009, "FarmAddReq"},
                   {PropSelectWidget::TabFacility, 33001, "FacilityAddReq"}};
  for (auto [tab, design, request] : purchases) {
    OpenCatalogue(tab);
    DragCard(design, {12, 7});
    Touch("00_Place");
    WaitForAnswer(request);
    Pass(1);
    // The refused flowerbed ends the edit mode, while a refused plot or facility leads back to the
    // catalogue. OpenCatalogue copes with both, as it touches FieldDeco only when the catalogue is
    // not open yet.
    EXPECT_EQ(State(), design == kFlowerbed ? UIState::Normal : UIState::PlaceOutdoorReady) << request;
    EXPECT_FALSE(GridSystem::Instance().GetGrid(true, {12, 7})->HasOccupant()) << request;
    EXPECT_FALSE(Find("TouchBox")) << request;
  }
  EXPECT_EQ(Me().Money->Coin(), 90000);
  PressBack();

  GoTo({0, 7});
  Carry(kMill, {7, 6});
  Touch("00_Place");
  WaitForAnswer("FactoryMoveReq");
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_TRUE(Has({7, 6}, GridOccupants::Prop)) << "it stays where it was put, until the town is loaded again";

  GoTo({5, 15});
  Hold(InstanceID{IdentifierType::Tree, 3});
  GridPos trunk = Held()->Placement.GridPos;
  Touch("Remove");
  Answer("Yes");
  WaitForAnswer("TreeRemoveReq");
  EXPECT_EQ(State(), UIState::Normal);
  // The refused felling leaves the tree standing, so its cell must be occupied again after it had
  // been freed for the hand.
  EXPECT_TRUE(Has(trunk, GridOccupants::Tree));
  TakeComplaints();
}

TEST_F(Placing, WhatTheServerWillNotStoreStandsWhereItStood) {
  situation = "Village";  // this town has a kitten
  EnterAt({3, -6});
  servers->Misbehave(RefuseEverything);
  auto firstOf = [](IdentifierType type, const auto& all) { return InstanceID{type, all.begin()->first}; };
  auto firstTile = FloorTileManager::Instance().Ctrls.begin()->second->ID();
  for (InstanceID id :
       {kFirstLantern, firstTile, firstOf(IdentifierType::SpecialtyMaker, Data().SpecialtyMakers),
        firstOf(IdentifierType::NamePlate, Data().NamePlates), firstOf(IdentifierType::Facility, Data().Facilities),
        firstOf(IdentifierType::FieldPet, Data().FieldPets)}) {
    SCOPED_TRACE(static_cast<int>(id.Type()));
    auto find = OutdoorKind::Of(id.Type()).Find;
    // Some things are moved through a follower; where there is one, its cell counts and not the
    // controller's.
    auto cellOf = [](const OutdoorKind::Thing& thing) {
      return (thing.Follower ? thing.Follower : thing.Ctrl)->Placement.GridPos;
    };
    ASSERT_TRUE(find(id).Object);
    GridPos cell = cellOf(find(id));
    auto state = std::make_shared<UIStatePlaceOutdoorSelect>(find(id).Object->GetComponent<Identity>(), false);
    UIManager::Instance().ChangeState(state);
    // The thing disappears as soon as it is stored, before the server has answered. The refusal
    // must then bring it back on the same cell, visible and occupying the grid.
    state->RetrievalProp();
    ASSERT_FALSE(find(id).Ctrl);
    WaitUntil([&] { return find(id).Object != nullptr; });
    EXPECT_EQ(cellOf(find(id)), cell);
    EXPECT_TRUE(find(id).Object->IsActive());
    EXPECT_TRUE(GridSystem::Instance().GetGrid(true, cell)->HasOccupant());
  }
  TakeComplaints();
}

TEST_F(Placing, ALateAnswerDoesNotTakeWhatThePlayerHoldsByThen) {
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 90000}})");
  struct {
    int tab;
    std::int32_t design;
    const char* request;
    GridPos first, second;
  } cases[] = {{PropSelectWidget::TabFarmTree, 1009, "FarmAddReq", {14, 7}, {9, 7}},
               {PropSelectWidget::TabArtifactBag, kFence, "FieldDecoAddReq", {12, 10}, {9, 10}}};
  auto isTaken = [](GridPos cell) { return GridSystem::Instance().GetGrid(true, cell)->HasOccupant(); };
  for (auto [tab, design, request, first, second] : cases) {
    servers->Misbehave(request, {.Delay = 8});
    OpenCatalogue(tab);
    DragCard(design, first);
    Touch("00_Place");
    Pass(0.5);
    // The row has offered the next piece by now. Moving it to the second cell and cancelling
    // leaves that cell free for the piece held when the late answer comes.
    Tap(second);
    Touch("Cancel");
    OpenCatalogue(tab);
    DragCard(design, second);
    // The first cell is taken once the delayed answer arrives, so this waits for the moment that
    // the test is about.
    WaitUntil([&] { return isTaken(first); });
    Pass(0.5);
    ASSERT_TRUE(Held()) << request;
    // Number 0 means that the held piece is still a new one. If the answer were applied to it, it
    // would carry the server's number.
    EXPECT_EQ(Held()->ID().No(), 0) << request;
    EXPECT_FALSE(isTaken(second)) << request;
    Touch("Cancel");
    EXPECT_TRUE(isTaken(first)) << request;
  }
}

TEST_F(Placing, ALateAnswerDoesNotPutBackWhatIsPickedUpAgain) {
  constexpr InstanceID kPost{IdentifierType::FieldDeco, 12};
  constexpr GridPos kFirst(15, 8), kSecond(14, 6);
  EnterOnLawn();
  servers->Misbehave("FieldDecoMoveReq", {.Delay = 5});
  Touch("Edit");
  Pass(1);
  Tap(kPost);
  Pass(0.5);
  Tap(kFirst);
  Pass(0.5);
  Touch("00_Place");
  Pass(0.5);
  Tap(kPost);
  Pass(0.5);
  Tap(kSecond);
  // The data takes over the first cell when the answer comes. By then the post is in the hand
  // again over the second cell, where it must stay without occupying it.
  WaitUntil([&] { return GetOrNull(Data().FieldDecos, 12)->GridPos == kFirst; });
  Pass(0.5);
  ASSERT_TRUE(Held());
  EXPECT_EQ(Held()->Placement.GridPos, kSecond);
  EXPECT_FALSE(Has(kSecond, GridOccupants::Fence));
}

TEST_F(Placing, HensAreHiddenAsLongAsTheirCoopIsHeld) {
  constexpr InstanceID kCoop{IdentifierType::Ranch, 1};
  EnterAt({-5, 14});
  auto isHenShown = [] { return LivestockManager::Instance().Find(1, 1)->Object->object->IsActive(); };
  servers->Misbehave("RanchMoveReq", {.Delay = 5});
  Hold(kCoop);
  Touch("00_Place");
  Pass(0.5);
  Hold(kCoop);
  // Six seconds outlast the delay of five, so the answer comes while the coop is held a second
  // time. It must not show the hens while their coop is in the air.
  Pass(6);
  ASSERT_TRUE(Held());
  EXPECT_FALSE(isHenShown()) << "the answer to the first move has come";
  Touch("Cancel");
  Pass(0.5);
  EXPECT_TRUE(isHenShown());
}

TEST_F(Placing, WhatIsGivenUpOverABuildingLeavesItsCellsTaken) {
  EnterAt({0, 7}, R"({"Town": {"FarmList": []}})");
  OpenCatalogue(PropSelectWidget::TabFarmTree);
  DragCard(1009, {-4, 6});
  // The button in its off form means that the plot may not be put here, over the mill at (-4, 6).
  // Cancelling must take away the plot alone and leave the mill's mark on the cell.
  EXPECT_TRUE(Find("00_PlaceOff"));
  Touch("Cancel");
  EXPECT_TRUE(Has({-4, 6}, GridOccupants::Prop));

  // The cells also stay taken if the thing that the player holds gets another model meanwhile.
  PressBack();
  GoTo({0, 7});
  GridPos bakery = GetOrNull(Data().Factories, 2)->GridPos;
  Carry(kMill, bakery);
  // The new model is made while the mill hangs over the bakery. Replacing the old one must not
  // free the cells of the bakery.
  FactoryManager::Instance().Ctrls.Find(kMill.No())->Rebuild();
  Pass(0.5);
  EXPECT_TRUE(Find("00_PlaceOff"));
  Touch("Cancel");
  EXPECT_TRUE(Has(bakery, GridOccupants::Prop));
  EXPECT_TRUE(Has({-4, 6}, GridOccupants::Prop));
}

TEST_F(Placing, MissingCoinsArePaidWithCrystalsOnce) {
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 1}})");
  servers->Misbehave("FieldDecoAddReq", {.Delay = 3});
  OpenCatalogue(PropSelectWidget::TabArtifactShop);
  DragCard(kPath, {12, 7});
  Touch("00_Place");
  Pass(0.6);
  Picture("crystals-for-coins");
  Answer("Yes");
  Pass(0.5);
  ASSERT_EQ(State(), UIState::PlaceOutdoor);
  // The answer is held back for three seconds. A tap elsewhere meanwhile must neither bring the
  // button back nor change where the piece is bought: it ends up at (12, 7), not (10, 9).
  Tap(GridPos(10, 9));
  Pass(0.2);
  EXPECT_FALSE(Find("00_Place")) << "a second OK would buy a second one";
  WaitUntil([] { return State() == UIState::PlaceOutdoorReady; });
  EXPECT_EQ(NewestDeco()->GridPos, GridPos(12, 7));
  EXPECT_EQ(Me().Money->Coin(), 0);
  EXPECT_EQ(Me().Money->Crystal(), 57);
}

TEST_F(Placing, APlotOffersTheNext) {
  EnterOnLawn(R"({"AvatarMoney": {"Coin": 90000}})");
  OpenCatalogue(PropSelectWidget::TabFarmTree);
  Picture("farm-tab");
  DragCard(1009, {12, 7});
  Touch("00_Place");
  WaitForAnswer("FarmAddReq");
  Pass(0.5);
  ASSERT_TRUE(Held());
  EXPECT_EQ(Held()->Placement.GridPos.Distance({12, 7}), 2) << "a plot's width";
  Picture("next-plot");
  Touch("Cancel");
  Pass(1);
  EXPECT_EQ(Data().Farms.size(), 1u);
}

TEST_F(Placing, AHenFitsOnlyInItsCoop) {
  EnterAt({-1, 20});
  OpenCatalogue(PropSelectWidget::TabRanch);
  Picture("ranch-tab");
  DragCard(32001, {0, 19});
  EXPECT_TRUE(Find("00_PlaceOff")) << "beside the coop";
  Tap(GridPos(-5, 20));
  Pass(0.5);
  Picture("hen-held");
  auto hens = Data().Livestocks.size();
  Touch("00_Place");
  WaitForAnswer("LivestockBuyReq");
  EXPECT_EQ(Data().Livestocks.size(), hens + 1);
}

TEST_F(Placing, AFactoryIsTurnedAndPutBackThenMoved) {
  EnterAt({0, 7}, R"({"Town": {"FarmList": []}})");
  Hold(kMill);
  ASSERT_EQ(State(), UIState::PlaceOutdoorSelect);
  // Kept because Held() no longer leads to the mill after Cancel, while the test still has to look
  // at its place and direction.
  auto mill = Held();
  // While it is held the mill's own cells are free, so that it does not stand in its own way when
  // it is put back.
  EXPECT_FALSE(Has({-4, 6}, GridOccupants::Prop));
  Touch("01_Rotate");
  Drag(kMill, GridPos(-8, 6));
  Pass(0.5);
  EXPECT_TRUE(Find("00_PlaceOff")) << "on the bakery";
  Picture("mill-on-bakery");
  Touch("Cancel");
  Pass(1);
  EXPECT_EQ(mill->Placement.GridPos, GridPos(-4, 6));
  EXPECT_EQ(mill->Placement.Direction, Direction::South);
  EXPECT_TRUE(Has({-4, 6}, GridOccupants::Prop));

  // Whatever ends the edit mode, the thing goes back to its place.
  GoTo({0, 7});
  Carry(kMill, {7, 6});
  UIManager::Instance().ChangeToBasicState();
  EXPECT_EQ(mill->Placement.GridPos, GridPos(-4, 6));
  EXPECT_TRUE(Has({-4, 6}, GridOccupants::Prop));

  GoTo({0, 7});
  Carry(kMill, {7, 6});
  Touch("00_Place");
  WaitForAnswer("FactoryMoveReq");
  EXPECT_EQ(State(), UIState::Normal);
  SignInAgain();
  EXPECT_EQ(GetOrNull(Data().Factories, 1)->GridPos, GridPos(7, 6));
}

TEST_F(Placing, APavilionIsPickedUpByItsRoofToo) {
  constexpr InstanceID kPavilion{IdentifierType::FieldDeco, 99};
  EnterAt({14, 18}, R"({"Town": {"TreeList": [], "FieldDecoList": [
      {"FieldDecoNo": 99, "ArtifactRef": 41007, "TownRef": 1, "Pos": {"X": 8, "Y": 12}, "Direction": "South"}]}})");
  // A point three units above the pavilion's position, turned into a screen position. On the
  // screen it lies over ground behind the pavilion, so the touch has to hit the model and not the
  // ground.
  engine::Vector3 roof = Find(kPavilion)->Position() + engine::Vector3(0, 3, 0);
  PlayedTown::Hold(GameManager::Scene->MainCamera()->WorldToScreen(roof).XY());
  ASSERT_TRUE(Held());
  EXPECT_EQ(Held()->ID(), kPavilion);
}

TEST_F(Placing, FourTurnsLeadAFlowerbedBackToItsCells) {
  EnterAt({3, -6});
  Hold(InstanceID{IdentifierType::FieldDeco, 5});
  // The whole rectangle is compared, since a 2X1 bed swaps its width and depth with each turn; an
  // error in the corner would show as a shift after four.
  const GridRect cells = Held()->Placement.GetGridRect();
  for (int turn = 0; turn < 4; turn++) Touch("01_Rotate");
  EXPECT_EQ(Held()->Placement.GetGridRect(), cells);
}

TEST_F(Placing, InMoveModeATapOnTheNextThingSetsDownTheLast) {
  EnterAt({3, -6});
  Touch("Edit");
  Pass(1);
  Tap(kFirstLantern);
  Pass(0.5);
  Tap(GridPos(4, -5));
  Pass(0.5);
  Picture("move-mode");
  // This tap does two things: it places the lantern, which sends the move, and picks up the
  // flowerbed, which Store then takes.
  Tap(InstanceID{IdentifierType::FieldDeco, 5});
  WaitForAnswer("FieldDecoMoveReq");
  EXPECT_EQ(GetOrNull(Data().FieldDecos, 1)->GridPos, GridPos(4, -5));
  EXPECT_FALSE(Has({4, -3}, GridOccupants::Prop));

  Touch("Store");
  WaitForAnswer("FieldDecoRemoveReq");
  EXPECT_EQ(Me().Artifact->GetCount(kFlowerbed), 1);
  EXPECT_FALSE(Has({2, -3}, GridOccupants::Prop));
  EXPECT_EQ(State(), UIState::PlaceOutdoorSelect);
}

TEST_F(Placing, MoveModeClosesTheMenuThatIsOpen) {
  EnterAt({14, 13});
  Tap(InstanceID{IdentifierType::Tree, 1});
  WaitFor("TreeHarvest");
  Touch("Edit");
  Pass(1);
  EXPECT_FALSE(Find("TreeHarvest"));
}

TEST_F(Placing, TheWayBackLeadsOutOfMoveMode) {
  EnterAt({3, -6});
  for (bool holdsSomething : {false, true}) {
    Touch("Edit");
    Pass(1);
    if (holdsSomething) Tap(kFirstLantern);
    // With something in the hand the first press lets go of it and the second leaves the mode;
    // with an empty hand one press is enough. Before each press the mode must still be on.
    for (int presses = holdsSomething ? 2 : 1; presses > 0; presses--) {
      Pass(1);
      ASSERT_EQ(State(), UIState::PlaceOutdoorSelect);
      PressBack();
    }
    Pass(1);
    ASSERT_EQ(State(), UIState::Normal) << holdsSomething;
  }
}

TEST_F(Placing, ATreeIsFelledOnlyAfterAYes) {
  EnterAt({5, 15}, R"({"Town": {"TreeList": {"TreeNo=3": {"State": "Dead"}}}})");
  Hold(InstanceID{IdentifierType::Tree, 3});
  EXPECT_FALSE(Find("01_Rotate") || Find("Store"));
  Touch("Remove");
  Pass(1);
  EXPECT_TRUE(IsWritten("costs 0 coin"));
  Answer("No");
  Pass(1);
  // The No left the tree in the hand, so Remove can be touched again without another long press.
  Touch("Remove");
  Answer("Yes");
  WaitForAnswer("TreeRemoveReq");
  Pass(3);
  EXPECT_FALSE(Data().Trees.Find(3));
  EXPECT_EQ(State(), UIState::Normal);
}

TEST_F(Placing, TheViewScrollsWhileTheFingerIsNearTheScreensEdge) {
  EnterAt({3, -6});
  finger.Press(PointOf(kFirstLantern));
  WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
  // The points lie near the right edge, the top, the bottom and in the middle, with y counted from
  // below. The view does not scroll at the bottom, where the buttons are.
  struct {
    engine::Vector2 point;
    bool scrolls;
  } cases[] = {{{1250, 360}, true}, {{640, 677}, true}, {{640, 43}, false}, {{700, 400}, false}};
  for (auto [point, scrolls] : cases) {
    finger.Move(point);
    engine::Vector3 before = GameManager::Scene->CameraController->GetLookAtPos();
    Pass(0.2);
    EXPECT_EQ(engine::Distance(GameManager::Scene->CameraController->GetLookAtPos(), before) > 1, scrolls) << point.y;
  }
  finger.Release();
}

}  // namespace
