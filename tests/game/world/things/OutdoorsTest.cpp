/*
 * Plays scenes under the open sky and checks what stands there: models, occupied cells, effects,
 * lamps and the pictures of helpers. Each test enters with a JSON text that arranges the town,
 * then acts by taps and cards, by notifications or by orders that the neighbour gives to the
 * servers. It waits for the answers before it looks. Building times are jumped over with Skip, and
 * the short Pass after it gives the scene time to follow.
 */
#include "engine/render/light/Light.h"
#include "engine/render/shapes/MeshFilter.h"
#include "game/data/town/SiteData.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/finds/DailyGiftManager.h"
#include "schema/wire/Tree.h"
#include "tests/game/world/things/StandingTown.h"

#include <fmt/format.h>

namespace {

using Outdoors = StandingTown;

TEST_F(Outdoors, AllOfTheVillageStandsWithoutDustAndItsLampsGlow) {
  using enum IdentifierType;
  situation = "Village";
  // The night is fixed, so the lamps do not depend on the time at which the test runs.
  EnterAt({0, 0}, R"({"Town": {"DayNightState": "NightAlways"}, "Operators": {"Visitors": 0}})");
  LoadEverything();
  EXPECT_FALSE(IsPlaying("FX_Place") || IsPlaying("FX_UnderConstruct"));
  struct {
    InstanceID thing;
    const char* model;
  } cases[] = {{kTailor, "Shop_Tailor1"},
               {kAquarium, "Aquarium_1"},
               {{WorShipStatue, 1}, "Statue_Lamplighter"},
               {{Facility, 1}, "Facility_Swing"},
               {{Facility, 3}, "UnderConstruction_3b3"},
               {{FieldDeco, 1}, "Deco_Lantern"},
               {{NamePlate, 1}, "Deco_Sign"},
               {{Ranch, 3}, "Ranch_PigGarden"}};
  // ModelOf returns an empty name for a thing that is missing or not loaded, so either fails here
  // like a wrong model.
  for (auto& c : cases) EXPECT_EQ(ModelOf(c.thing), c.model);
  for (auto* holder : Holders()) EXPECT_TRUE(holder->IsLoaded()) << holder->object->Name() << " " << holder->modelName;
  EXPECT_TRUE(Has({0, -3}, GridOccupants::FloorTile) && Has({18, 5}, GridOccupants::Fence) &&
              Has({18, 9}, GridOccupants::WaterWay));
  Pass(0.5);
  auto* lamp = Find(InstanceID{FieldDeco, 1})->GetComponentInChildren<engine::Light>();
  ASSERT_TRUE(lamp);
  // The lamp has to be in the list exactly once; both a missing and a double entry fail.
  EXPECT_EQ(std::ranges::count(engine::Light::Lamps(), lamp), 1);
  for (GridPos cell : {GridPos(5, -12), GridPos(4, 15), GridPos(19, 9)}) {
    GoTo(cell);
    // The name holds only the x of the cell, as in "village5", so another cell needs an x of its
    // own to get its own picture.
    Picture(fmt::format("village{}", cell.gridX));
  }
}

TEST_F(Outdoors, AnAquariumIsBoughtRisesWaitsAndIsOpenedWithFireworks) {
  EnterAt({11, 11}, R"({"Town": {"FarmList": [], "Aquarium": null}, "Player": {"AvatarMoney": {"Coin": 9000}}})");
  OpenCatalogue(PropSelectWidget::TabBuilding);
  // 341 is the design on the card and also the number in kAquarium, which is how the new building
  // is found below.
  DragCard(341, {11, 7});
  Touch("00_Place");
  WaitForAnswer("AquariumAddReq");
  auto aquarium = Buildings().Ctrls.Find(kAquarium);
  ASSERT_TRUE(aquarium && aquarium->Scaffold);
  EXPECT_TRUE(IsPlaying("FX_UnderConstruct"));
  // Leaves the placing only if it has not ended by itself.
  if (State() != UIState::Normal) PressBack();
  Pass(1.5);
  Picture("aquarium-rises");
  // The scaffold gives way to the model of the site when it has risen.
  WaitUntil([] { return ModelOf(kAquarium) == "UnderConstruction_6b6"; });
  EXPECT_TRUE(Has({11, 7}, GridOccupants::Building));

  // An hour later the site shows by itself that it is done, but it stays a site until the player
  // taps it and the server answers.
  Skip(3600);
  Pass(2.5);
  EXPECT_EQ(ModelOf(kAquarium), "UnderConstruction_6b6_Done");
  Picture("aquarium-waits");
  Tap(kAquarium);
  WaitForAnswer("AquariumCompleteReq");
  EXPECT_EQ(ModelOf(kAquarium), "Aquarium_1");
  EXPECT_TRUE(IsPlaying("FX_FireWork"));
  Pass(1.5);
  Picture("aquarium-opened");
  ExpectSameAfterSignIn();
}

TEST_F(Outdoors, AVisitorSeesWhatTheOwnerBuilds) {
  // `kind` begins the names of the requests and of the design's field, and `model` is only the
  // beginning of a model's name. `named` is what the request for completion holds; it is empty for
  // the aquarium, so that request is just "{}".
  struct {
    InstanceID thing;
    std::string kind, design, named, model;
    GridPos cell;
  } cases[] = {{{IdentifierType::Factory, 1}, "Factory", "30004", R"("FactoryNo": 1)", "Factory", {-4, 13}},
               {{IdentifierType::Ranch, 1}, "Ranch", "31001", R"("RanchNo": 1)", "Ranch", {5, 13}},
               {kAquarium, "Aquarium", "341", "", "Aquarium_1", {13, 13}}};
  EnterAt({0, 0}, R"({"Neighbour": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}, "AvatarMoney": {"Coin": 90000},
      "FieldPoint": 100}})");
  TravelTo(Sandbox::kNeighbour);
  GoTo({4, 18});
  for (auto& c : cases) {
    // Doubled braces stand for single ones. The first case becomes {"FactoryRef": 30004,
    // "TownRef": 1, "Direction": "South", "Pos": {"X": -4, "Y": 13}}.
    std::string order =
        fmt::format(R"({{"{}Ref": {}, "TownRef": 1, "Direction": "South", "Pos": {{"X": {}, "Y": {}}}}})", c.kind,
                    c.design, c.cell.gridX, c.cell.gridY);
    EXPECT_EQ(servers->AskAsNeighbour(c.kind + "AddReq", order), "Success") << c.kind;
  }
  Pass(4);
  for (auto& c : cases) EXPECT_TRUE(ModelOf(c.thing).starts_with("UnderConstruction")) << ModelOf(c.thing);
  Picture("visited-sites");

  Skip(3600);
  for (auto& c : cases) EXPECT_EQ(servers->AskAsNeighbour(c.kind + "CompleteReq", "{" + c.named + "}"), "Success");
  Pass(3);
  for (auto& c : cases) EXPECT_TRUE(ModelOf(c.thing).starts_with(c.model)) << ModelOf(c.thing);
  Pass(1.5);
  // ModelOf sees only the model that a building has now, so a site left behind has to be looked
  // for by its name.
  EXPECT_FALSE(Find("UnderConstruction_6b6_Done")) << "they are unveiled";
  Picture("visited-built");
}

TEST_F(Outdoors, APathIsLaidOnLandThatWasJustOpenedAndJoins) {
  constexpr InstanceID kReeds{IdentifierType::Site, 1};
  // The bag holds three pieces, one for each tile that is laid below.
  EnterAt({0, 0}, R"({"Town": {"SiteDic": {"1": {"FieldSlotRefs": []}}},
      "Player": {"Artifact": {"ArtifactItemList": [{"ArtifactRef": 41002, "ItemCount": 3}]}}})");
  // The position is copied, because the site's controller is gone once the land is open.
  GridPos cell = SiteManager::Instance().Ctrls.Find(kReeds)->Data->GridPos;
  GoTo({cell.gridX, cell.gridY + 6});
  Tap(kReeds);
  Pass(1);
  // Either button may be shown, and each of them opens the land.
  Touch(Find("Expand") ? "Expand" : "CrystalBtn");
  WaitUntil([&] { return !SiteManager::Instance().Ctrls.Find(kReeds); });
  GoTo({cell.gridX, cell.gridY + 2});

  auto& tiles = FloorTileManager::Instance().Ctrls;
  auto shapeOf = [&](int index) {
    return tiles[index].second->GetSceneObject()->GetComponent<engine::MeshFilter>()->mesh;
  };
  // The index of the first new tile, provided that new tiles are added at the end of the list.
  int first = tiles.Count();
  OpenCatalogue(PropSelectWidget::TabArtifactBag);
  DragCard(41002, cell);
  Touch("00_Place");
  WaitForAnswer("FieldDecoAddReq");
  EXPECT_TRUE(Has(cell, GridOccupants::FloorTile));
  // Remembers the shape of a tile without neighbours, to see later that it changes when others
  // join it.
  auto alone = shapeOf(first);
  // The number is how many answers must have come in all, not how many tiles to lay. The card
  // stays in use, so one touch lays each further tile.
  for (int laid : {2, 3}) {
    Pass(0.5);
    Touch("00_Place");
    WaitForAnswer("FieldDecoAddReq", laid);
  }
  EXPECT_NE(shapeOf(first), alone);
  EXPECT_EQ(shapeOf(first), shapeOf(first + 2)) << "its two ends";
  // The second tile lies between the other two, so it needs a shape other than the ends.
  EXPECT_NE(shapeOf(first), shapeOf(first + 1));
  Picture("path");
}

TEST_F(Outdoors, AVisitorSeesWhoHasHelped) {
  EnterAt({0, 0}, R"({"NeighbourTown": {"FarmList": {"FarmNo=1": {"HelperId": 77}}, "TreeList": {"TreeNo=1":
      {"HelperId": 78}}}})");
  TravelTo(Sandbox::kNeighbour);
  GoTo({1, 8});
  LoadEverything();
  std::vector<std::int64_t> helpers;
  for (auto* picture : GameManager::Scene->FXGroup->GetComponentsInChildren<UIPropProfile>())
    helpers.push_back(picture->helperID);
  // The pictures may be found in any order. The comparison is exact, so a picture too many also
  // fails.
  std::ranges::sort(helpers);
  EXPECT_EQ(helpers, (std::vector<std::int64_t>{77, 78}));
  Picture("helpers");

  // "Growing" comes first, so that the second round checks that the effect is taken away again.
  for (std::string state : {"Growing", "Dead"}) {
    Tell<Kivra::TreeChangeNoti>(
        fmt::format(R"({{"TreeChangeList": [{{"TreeChangeState": {{"TreeNo": 1, "State": "{}"}}}}]}})", state));
    Pass(0.5);
    EXPECT_EQ(Find("P_FX_TreeSapClickA01/DRT") != nullptr, state == "Growing") << "asks for water";
  }
}

TEST_F(Outdoors, AGiftIsTakenAndFreesItsCell) {
  EnterAt({-3, -1});
  std::int64_t coins = Me().Money->Coin();
  EXPECT_TRUE(Has({-6, -2}, GridOccupants::Letter));
  Tap(InstanceID{IdentifierType::DailyGift, 1});
  WaitForAnswer("FriendGiftReadReq");
  // The tap only reads the letter. The gift is collected by calling the helper directly, without a
  // touch on a button.
  NetworkHelper::SendFriendGiftCollect(1, Sandbox::kNeighbour);
  WaitUntil([] { return DailyGiftManager::Instance().Ctrls.Count() == 0; });
  EXPECT_FALSE(Has({-6, -2}, GridOccupants::Letter));
  // Waits for any gain, so the test does not depend on how much the gift holds.
  WaitUntil([&] { return Me().Money->Coin() > coins; });
}

}  // namespace
