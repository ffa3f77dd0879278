/*
 * Plays the aquarium through its screens: a JSON patch sets up the sandbox, touches drive the
 * game, and labels, scene objects and the managers' data are then compared with what the patch
 * implies. Two tests go inside through GoIn and share its five fish, so their numbers depend on
 * that patch; the third stays in town with the coin. Fish in the scene come from a manager's
 * controllers, while rewards and the fish list come from the building's interior data, so a
 * release is checked in both.
 */
#include "engine/physics/BoxCollider.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/interaction/actions/AquariumActions.h"
#include "game/world/fish/AquaFishManager.h"
#include "game/world/fish/FishControllers.h"
#include "schema/wire/Aquarium.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <map>
#include <set>

namespace {

class Aquarium : public PlayedRooms {
 protected:
  static auto& Fishes() { return AquaFishManager::Instance().Ctrls; }
  static AquariumInteriorData& Tanks() { return *DataManager::Instance().GetBuilding<AquariumData>()->InteriorData; }

  // The patch resizes fish 1 and appends fish 7 and 8 to the three of the standing situation,
  // which makes five: four in the river tank and fish 3 alone in the sea tank. The counts, sizes
  // and rewards in the tests follow from this.
  void GoIn() {
    Arrive(R"({"Town": {"Aquarium": {"FishRewardInfo": {"RemainFishReward": 0, "FishRewardStartAt": "now"},
        "FishList": {"FishNo=1": {"FishSize": 1250}, "+": [
          {"FishNo": 7, "FishRef": 4, "FishSize": 2000, "Grade": 3, "Habitat": "River"},
          {"FishNo": 8, "FishRef": 3, "FishSize": 500, "Grade": 1, "Habitat": "River"}]}}}})");
    GoInto(IdentifierType::Aquarium);
  }
};

TEST_F(Aquarium, FishWanderInTheirTanksAndAreLookedAtClosely) {
  GoIn();
  ASSERT_EQ(Fishes().Count(), 5);
  std::map<std::int64_t, float> depths;
  std::set<E_AQUA_FISH_STATE> states;
  for (int step = 0; step < 40; step++) {
    Pass(0.25);
    for (const auto& [id, fish] : Fishes()) {
      engine::Vector3 place = fish->Object->object->Position();
      auto* tank = Find(id.No() == 3 ? "seaTank_1" : "riverTank_1")->GetComponent<engine::BoxCollider>();
      ASSERT_TRUE(tank->WorldBounds().Contains(place)) << id.No();
      // emplace keeps an entry that is already there, so the height from a fish's first step is
      // what all 40 steps are compared with: fish may swim about but neither rise nor sink.
      ASSERT_NEAR(depths.emplace(id.No(), place.y).first->second, place.y, 0.001f);
      states.insert(fish->Object->GetCurrentFishState());
    }
  }
  EXPECT_EQ(states, (std::set{E_AQUA_FISH_STATE::IDLE, E_AQUA_FISH_STATE::RUN}));
  Picture("aquarium");

  for (std::string water : {"sea", "river"}) {
    Tap(Find(water + "Tank_1"));
    WaitFor(water + "Camera_1");
    Pass(1);
    Picture(water + "-tank");
    EXPECT_EQ(State(), UIState::WaterTank);
    Touch("Exit Mode Button/Close");
    Pass(1);
    EXPECT_EQ(State(), UIState::Normal);
    EXPECT_FALSE(Find(water + "Camera_1"));
  }
  // The feed count is emptied in the player's own data, so the action has to end with the message
  // instead of a feeding.
  Me().AquariumFeed->SetAquariumFishFeedCount(0);
  AquariumTankActionFeed().Run();
  EXPECT_TRUE(IsWritten("You have no fish food left."));
  GoOut();
  EXPECT_EQ(Fishes().Count(), 0);
}

TEST_F(Aquarium, ItsCoinIsTouchedAsTheAquariumItselfWhichMayGrowThen) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 15, "RewardLevel": 15}},
      "Town": {"Aquarium": {"FishRewardInfo": {"RemainFishReward": 200, "FishRewardStartAt": "now"}}}})");
  Player().MoveTo(Find("ICON_3D_Coin")->Position() + engine::Vector3(0, 0, -8));
  Pass(12);
  Tap(Find("ICON_3D_Coin"));
  WaitForAnswer("AquariumFishRewardCollectReq");
  Pass(1);
  TouchBuilding(IdentifierType::Aquarium);
  Touch("BuildingUpgrade");
  Pass(1);
  Picture("upgrade");
  EXPECT_EQ(TextOf("Building Upgrade Widget/Button/Label"), "Improve");
}

TEST_F(Aquarium, AFishIsLetGoFromTheBookAndStaysAway) {
  GoIn();
  Tap(Find("Guidebook"));
  WaitFor("RewardDesc");
  Pass(1);
  Picture("river-list");
  // The patch puts four fish in a tank whose label gives 3 as the second number; the list has to
  // show the surplus as it is. Below, the patched size of 1250 reads as 1.25 kg.
  EXPECT_EQ(TextOf("Tabs/River/Qty"), "4/3");
  EXPECT_EQ(TextOf("Grid/1/Size"), "1.25 kg");
  EXPECT_EQ(TextOf("Grid/1/Fee"), "6 / h");
  EXPECT_TRUE(Find("Grid/1/Rate")->At("1")->IsActive());
  EXPECT_FALSE(Find("Grid/1/Rate")->At("2")->IsActive());

  Touch("Tabs/Sea");
  Touch("Grid/3/Button");
  Pass(1);
  Picture("release");
  // Going back closes the question without releasing the fish, so the same entry can be opened
  // again below.
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("ReleaseView"));

  Touch("Grid/3/Button");
  Pass(1);
  Touch("ReleaseView/Release");
  WaitFor("NoFish");
  Pass(1);
  Picture("sea-empty");
  EXPECT_EQ(TextOf("Tabs/Sea/Qty"), "0/3");
  EXPECT_FALSE(Find("ReleaseView"));
  EXPECT_FALSE(Fishes().Find({IdentifierType::AquaFish, 3, 0}));
  // Four addends for the four fish left; the share of fish 3 has to be gone from the sum.
  EXPECT_FLOAT_EQ(Tanks().FishRewardPerTime, 0.1f + 0.1f + 0.6f + 0.15f);

  PressBack();
  WaitUntil([] { return State() == UIState::Normal; });
  // A new sign-in loads the list afresh, which shows that the release was kept by the servers and
  // not just in the game's memory.
  SignInAgain();
  EXPECT_EQ(Tanks().FishList.size(), 4u);
}

}  // namespace
