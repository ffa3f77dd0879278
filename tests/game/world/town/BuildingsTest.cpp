/*
 * Drives the controllers of the buildings directly and checks their models, cells, effects and
 * icons. Most tests enter the town, set fields in a building's data and call ChangeBuildingObject,
 * without sending a request. A building takes its cells only when its model is there, so ModelOf,
 * which loads the model and waits for it, is often called for this alone before the cells are
 * checked. The coordinates in the tests are those where the buildings stand in the sandbox town.
 */
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BuildingConstruction.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"
#include "schema/wire/Aquarium.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class TownBuildings : public PlayedTown {
 protected:
  static BuildingManager& All() { return BuildingManager::Instance(); }
  static bool IsWalkable(int x, int y) { return GridSystem::Instance().IsWalkable(true, x, y); }
  // Asks for more than IsWalkable: it must also be possible to place something on the cell. The
  // area goes from x to x and from y to y, which is a single cell.
  static bool IsFree(int x, int y) {
    return IsWalkable(x, y) && GridSystem::Instance().IsPlaceable(true, {x, x, y, y});
  }

  // Waits until the town has finished loading and then gives the camera three seconds to reach the
  // place.
  void PictureOf(const engine::Vector3& place, const std::string& name) {
    WaitForAnswer("TownLoadFinishedReq");
    GameManager::Scene->CameraController->SetLookAtTarget(place);
    Pass(3);
    Picture(name);
  }

  // Reads the building's object anew in each round of the wait, since a change of the building can
  // replace it.
  std::string ModelOf(BuildingController& building) {
    building.EnsureModelLoaded();
    WaitUntil([&] { return building.Object && building.Object->IsLoaded(); });
    return building.Object->modelName;
  }
};

// Counts the effects that end by themselves. The padlocks of the fixed props stay.
int PassingEffects() {
  return static_cast<int>(std::ranges::count_if(GameManager::Scene->FXGroup->Children(), [](const auto* effect) {
    return !effect->Name().starts_with("ICON_3D_Lock");
  }));
}

TEST_F(TownBuildings, StandWithoutDustAndInTheWay) {
  Enter();
  ASSERT_EQ(All().Ctrls.Count(), 8);
  for (const auto& [id, building] : All().Ctrls) {
    // Called only to load the model; the name does not matter here.
    ModelOf(*building);
    GridPos cell = building->Placement.GridPos;
    // The id has to lead to the same object that the controller holds.
    EXPECT_EQ(Find(id), building->GetSceneObject());
    EXPECT_FALSE(IsWalkable(cell.gridX, cell.gridY)) << id.ToString();
    EXPECT_EQ(PassingEffects(), 0) << id.ToString();
  }
  EXPECT_EQ(All().FindByRefID(IdentifierType::Shop, 311), All().FindFurnitureShop()) << "by another of its grades";
  PictureOf({0, 0, -8}, "buildings");
}

// The house starts at (0, -8). Moving it has to free these cells as well as take the new ones.
TEST_F(TownBuildings, LeaveNoCellsBehindWhateverHappenedMeanwhile) {
  Enter();
  auto house = All().FindHouse();
  ModelOf(*house);
  house->Relocate({-20, -16});
  EXPECT_TRUE(IsFree(0, -8));
  EXPECT_FALSE(IsWalkable(-20, -16));

  house->OnFree();
  // Now the placement names cells that the house no longer holds. Despawn has to free those it
  // really took, at (-20, -16), and not those that the placement names.
  house->Placement.SetGridPos({0, -8});
  All().Despawn(house->ID());
  EXPECT_TRUE(IsFree(-20, -16));
  EXPECT_FALSE(All().FindHouse());
}

TEST_F(TownBuildings, WhatChangesWhileThePlayerIsIndoorsShowsOnComingOut) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  auto house = All().FindHouse();
  auto moved = All().FindEquipmentShop(), bought = All().FindFurnitureShop();
  ModelOf(*moved);
  // Changes the scene at once, without a walk through the door. Empty ids lead outdoors.
  auto go = [](InstanceID building, InstanceID room) {
    GameManager::SetCurrentScene(Town().ID, Town().TownRefID, building, 0, room, 0, 0);
  };
  // The site begins to rise just before the player goes in, so its animation is interrupted.
  bought->Data->BuildState = BuildingBuildState::CONSTRUCTSTART;
  bought->ChangeBuildingObject();

  go(house->ID(), house->Data->InteriorId);
  Pass(0.1);
  EXPECT_EQ(PassingEffects(), 0) << "the site's dust, in the room";
  // Indoors the move frees the old cells at once, but the model is not loaded, so the new cells
  // are taken only after coming out.
  moved->Relocate({-20, -16});
  EXPECT_FALSE(moved->Loaded);
  EXPECT_TRUE(IsFree(8, -8));
  go({}, {});
  // The scene was set directly, so the buildings are reset by hand, after the change and not
  // before it.
  for (const auto& [id, building] : All().Ctrls) building->ResetPhysics();

  ModelOf(*moved);
  EXPECT_FALSE(IsWalkable(-20, -16));
  EXPECT_FALSE(bought->Scaffold) << "its rise was cut off";
  // The shop has to show its finished exterior, not a site that stopped halfway.
  EXPECT_EQ(ModelOf(*bought), bought->Data->ShopRef->Exterior());
  EXPECT_FALSE(IsWalkable(16, -8));
}

TEST_F(TownBuildings, ANewAquariumRisesWaitsAndIsUnveiled) {
  Enter();
  auto aquarium = All().FindAquarium();
  AquariumData& data = *aquarium->Data;
  // Two states work together: BuildingState is what the servers say, and BuildState is the step
  // that the next ChangeBuildingObject is to show.
  data.SetBuildingState(NetworkManager::Instance().Now().AddSeconds(60), Kivra::AquariumState::WaitForBuild);
  data.BuildState = BuildingBuildState::CONSTRUCTSTART;
  aquarium->ChangeBuildingObject();
  Pass(1.5);
  ASSERT_TRUE(aquarium->Scaffold);
  // Halfway through the animation the scaffold is still about 1.35 below its final height. After
  // 3.1 seconds in all it has risen and is gone.
  EXPECT_NEAR(aquarium->Scaffold->object->Find("DRT")->LocalPosition().y, -1.35, 0.2);
  Pass(1.6);
  EXPECT_FALSE(aquarium->Scaffold);
  EXPECT_EQ(ModelOf(*aquarium), "UnderConstruction_6b6");
  EXPECT_GE(aquarium->GetLemurs().size(), 2u);
  PictureOf({-17, 0, -8}, "site");

  // The 60 seconds set above are over, and the short Pass lets the building notice it.
  Skip(60);
  Pass(1.1);
  EXPECT_EQ(ModelOf(*aquarium), "UnderConstruction_6b6_Done");
  EXPECT_TRUE(aquarium->GetLemurs().empty());

  data.BuildState = BuildingBuildState::COMPLETENOW;
  aquarium->ChangeBuildingObject();
  EXPECT_EQ(ModelOf(*aquarium), "UnderConstruction_6b6_Done") << "the server has not agreed";

  // With the servers' consent the step that was asked for before is carried out. The new model
  // starts small and grows, and BuildState returns to NONE, so the step is not shown twice.
  data.BuildingState = Kivra::AquariumState::Normal;
  aquarium->ChangeBuildingObject();
  EXPECT_EQ(ModelOf(*aquarium), "Aquarium_1");
  // Kept to see below whether the next object gets this same model again.
  engine::Ref<engine::SceneObject> model = aquarium->Object->Model();
  EXPECT_LT(model->LocalScale().x, 0.7);
  EXPECT_EQ(data.BuildState, BuildingBuildState::NONE);

  // If the building is replaced during the animation, it gets the same model from the pool, in its full size.
  aquarium->ChangeBuildingObject();
  ModelOf(*aquarium);
  EXPECT_EQ(aquarium->Object->Model(), model.Get());
  EXPECT_EQ(model->LocalScale().x, 1);
}

TEST_F(TownBuildings, ASiteThatIsRemovedWhileItRisesLeavesNothing) {
  Enter();
  auto shop = All().FindEquipmentShop();
  shop->Data->BuildState = BuildingBuildState::CONSTRUCTSTART;
  shop->ChangeBuildingObject();
  Pass(1);
  // The reference becomes null when its object is destroyed, which the test checks after Despawn.
  engine::Ref<engine::SceneObject> site = shop->GetSceneObject();
  // A site is in the way from the time it rises, not only when it is finished.
  EXPECT_FALSE(IsWalkable(8, -8));
  All().Despawn(shop->ID());
  Pass(0.1);
  EXPECT_FALSE(site);
  EXPECT_TRUE(IsFree(8, -8));
  EXPECT_EQ(PassingEffects(), 0);
}

TEST_F(TownBuildings, APreviewTakesNoCellsUntilItBecomesTheBuilding) {
  Enter();
  // Held here, so that the same data can be spawned again after its building is gone.
  auto data = All().FindEquipmentShop()->Data;
  All().Despawn(data->BuildingId);
  auto draft = std::make_shared<ShopData>();
  draft->ShopRef = data->ShopRef;
  // The draft has the design and the place of the real shop, but the number 0 instead of its id.
  draft->BuildingId = {IdentifierType::Shop, 0};
  draft->LocalGridPos = data->LocalGridPos;
  auto preview = All().Spawn(draft);
  preview->Spawn();
  ModelOf(*preview);
  EXPECT_TRUE(IsFree(8, -8));

  // Spawning the real data takes over the preview instead of adding a building: one was removed
  // and one came, so there are eight again. The object now carries the real id.
  EXPECT_EQ(All().Spawn(data), preview);
  ModelOf(*preview);
  EXPECT_EQ(All().Ctrls.Count(), 8);
  EXPECT_EQ(preview->Object->identity()->ID(), data->BuildingId);
  EXPECT_FALSE(IsWalkable(8, -8));
}

TEST_F(TownBuildings, OneThatChangesInThePlayersHandStaysThere) {
  Enter();
  auto held = All().FindEquipmentShop();
  auto selection = std::make_shared<UIStatePlaceOutdoorSelect>(held->Object->identity(), false);
  UIManager::Instance().ChangeState(selection);
  // The shop gives up its cells before it moves in the hand. The change below must not take them
  // back, nor put the shop back in its old place.
  held->UnsetGridOccupant();
  held->Placement.SetPlacePos({3, 4});
  held->UpdatePhysics(true);

  held->ChangeBuildingObject();
  ModelOf(*held);
  // Place (3, 4) is x 3 and z 4 in the scene; the held shop floats half a unit above the ground.
  EXPECT_NEAR(engine::Distance(held->GetSceneObject()->Position(), {3, 0.5f, 4}), 0, 0.05);
  EXPECT_TRUE(IsFree(8, -8));
}

TEST_F(TownBuildings, ShowWhoHasHelpedOrBoughtUnlessTheTillIsFull) {
  Enter(R"({"Town": {"DayNightState": "NightAlways", "Aquarium": {"FishTankList": {"0": {"HelperId": 5}}},
                     "ShopList": {"ShopNo=1": {"ItemList": {"3": {"BuyerId": 7}}}}}})");
  auto aquarium = All().FindAquarium();
  ASSERT_TRUE(aquarium->riverHelperWidget);
  // Only one tank has a helper and only one shop has a buyer, so the other icons must be missing.
  EXPECT_FALSE(aquarium->seaHelperWidget || aquarium->coinWidget || All().FindFurnitureShop()->buyerWidget);
  auto buyer = All().FindEquipmentShop()->buyerWidget;
  ASSERT_TRUE(buyer);
  EXPECT_EQ(buyer->GetComponent<UIPropProfile>()->helperID, 7);
  Pass(1);
  EXPECT_TRUE(buyer->Find("DRT")->IsActive());
  PictureOf({-4, 0, -9}, "icons");

  // After eight hours there are coins to collect, and their icon takes the place of the helper's
  // when the icons are made again.
  Skip(8 * 3600);
  aquarium->SpawnWidget();
  EXPECT_TRUE(aquarium->coinWidget);
  EXPECT_FALSE(aquarium->riverHelperWidget);
}

TEST_F(TownBuildings, TheBridgeAndTheCrossingOpenWithTheResidentsLevel) {
  Enter();
  // The levels lie on both sides of each limit: the bridge opens between 2 and 3, the crossing
  // between 11 and 12.
  struct {
    int level;
    bool bridge, crossing;
  } cases[] = {{2, false, false}, {3, true, false}, {11, true, false}, {12, true, true}};
  for (auto& c : cases) {
    DataManager::Instance().Resident->Level = c.level;
    // The ground looks at the level when it prepares its grids, so this has to be called after
    // each change.
    GameManager::Scene->GetGround()->OnBeforeLoadingGrids();
    Pass(0.2);
    EXPECT_EQ(IsWalkable(-42, 0), c.bridge) << c.level;
    EXPECT_EQ(IsWalkable(40, 0), c.crossing) << c.level;
  }
}

}  // namespace
