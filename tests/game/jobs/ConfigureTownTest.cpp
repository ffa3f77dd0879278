/*
 * Runs the jobs that configure a town and that take the player into and out of buildings, and
 * checks the world events they send as well as the map, scene phase and position they leave
 * behind. The fixture signs in a player whose home is town 5 and whose guild is 77, and listens to
 * the world events itself. Run empties the record, runs one job and hands over what was heard
 * meanwhile, so an expected list of events covers a single job.
 */
#include "game/core/GameManager.h"
#include "game/core/events/EventBase.h"
#include "game/core/events/EventListener.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/jobs/LoginJobs.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/jobs/town/VisitJobs.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/TownBag.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/GameTest.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using enum E_WORLD_EVENT;

// A player at home in a town with two lands.
class ConfigureTown : public GameTest, private EventListener {
 protected:
  static constexpr std::int64_t kHome = 5;
  static constexpr std::int32_t kGuild = 77;

  ConfigureTown() {
    data.Awake();
    GameManager::Account->SetUserID(100000000000001);
    JobHelper::Run(Jobs::ApplyMyData(std::make_shared<Kivra::AvatarBag>(), kHome));
    data.AssoicationData->SetAssociationId(kGuild);
    WorldEventManager::Instance().AddEventListener(*this);
  }
  ~ConfigureTown() override {
    // The listener is the fixture itself, so it has to leave the manager before it is destroyed.
    // The data below belongs to a singleton and would otherwise be found by the next test, the
    // guild number included.
    WorldEventManager::Instance().RemoveEventListener(*this);
    JobHelper::Clear();
    data.AssoicationData->SetAssociationId(0);
    data.ClearTownData();
    data.ClearGameData();
  }
  void TearDown() override {
    TakeComplaints();  // the complaints that there is no interface
    GameTest::TearDown();
  }

  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override {
    // Changes of the game mode are left out, so the expected lists hold only the events about
    // scenes and the town.
    if (auto* event = dynamic_cast<const WorldEvent*>(msg.get()); event && event->Type() != GAME_MODE_CHANGED) {
      told.push_back(event->Type());
    }
    return true;
  }
  // Configures the town and returns the events that were sent meanwhile.
  std::vector<E_WORLD_EVENT> Configure(std::int64_t townID, std::int32_t townRef, std::shared_ptr<Kivra::TownBag> bag,
                                       bool visitIndoor = false, std::shared_ptr<WarpContext> warp = nullptr) {
    return Run(ConfigureTownJob(townID, townRef, bag, visitIndoor, warp));
  }
  std::vector<E_WORLD_EVENT> Run(IJob&& job) {
    // Drops events that came between two runs; the exchange below leaves the list empty again.
    told.clear();
    JobHelper::Run(job.Do());
    return std::exchange(told, {});
  }
  // Lists land 2 with its configuration 40, and a house on land 1. Land 1 has no entry of its own
  // in TownRefList.
  static std::shared_ptr<Kivra::TownBag> Bag() {
    return RecordOf<Kivra::TownBag>(R"({"TownRefList": [{"TownRef": 2, "TownCfgRef": 40}],
                                          "House": [{"HouseRef": 31, "TownRef": 1}]})");
  }

  // Land 1 finds its map directly in row 1 of Town (map 3). Land 2 goes through the TownCfgRef of
  // the bag to row 40 of LandRelation (map 12).
  DesignTables tables{{"Town", R"({"1": {"MapNo": 3}})"},
                      {"LandRelation", R"({"40": {"MapNo": 12}})"},
                      {"House", R"({"31": {"GroupID": 3}})"}};
  DataManager& data = DataManager::Instance();
  std::vector<E_WORLD_EVENT> told;
};

}  // namespace

TEST_F(ConfigureTown, TellsEverybodyInOrder) {
  EXPECT_THAT(Configure(kHome, 1, Bag()),
              ElementsAre(SCENE_BEFORE_CHANGING, SCENE_PREPARING, TOWN_CONFIGURED, SCENE_CHANGED));
  EXPECT_TRUE(GameManager::IsTownActive());

  // The player goes to another land of the same town.
  std::vector<TownScenePhase> phases;
  // Skip(1) passes over the phase that already holds when the subscription starts, so the list
  // begins with the first real change.
  auto watch = GameManager::TownScenePhase.Skip(1).Subscribe([&](TownScenePhase phase) { phases.push_back(phase); });
  // No bag comes along this time: what the first one told about the town has to be enough for land
  // 2.
  EXPECT_THAT(Configure(kHome, 2, nullptr),
              ElementsAre(SCENE_BEFORE_CHANGING, SCENE_PREPARING, TOWN_CONFIGURED, SCENE_CHANGED));
  EXPECT_THAT(phases, ElementsAre(TownScenePhase::Unactivating, TownScenePhase::Unactivated, TownScenePhase::Prepare,
                                  TownScenePhase::Loaded));

  // If the player goes straight on into a room, the events after the first one come with the room.
  EXPECT_THAT(Configure(kHome, 1, Bag(), true), ElementsAre(SCENE_BEFORE_CHANGING));
  EXPECT_EQ(GameManager::TownScenePhase.Value(), TownScenePhase::Prepare);
}

TEST_F(ConfigureTown, BuildsTheMapOfTheLand) {
  // The map depends on the land and not on whose town it is: town 6 gets map 3 for land 1, just as
  // the home does. The guild's town is told by its number, which equals the association set in the
  // fixture, and has no map of this kind (-1).
  struct {
    std::int64_t townID;
    std::int32_t townRef;
    int map;
  } cases[] = {{kHome, 1, 3}, {kHome, 2, 12}, {6, 1, 3}, {kGuild, -1, -1}};
  for (auto& c : cases) {
    Configure(c.townID, c.townRef, Bag());
    EXPECT_EQ(GameManager::GetMapType(), c.map) << c.townID << ", land " << c.townRef;
  }
}

TEST_F(ConfigureTown, PutsThePlayerBackWhereTheyWere) {
  auto warp = std::make_shared<WarpContext>();
  warp->preScene.TownID = kHome;
  warp->preScene.TownRefID = 1;
  warp->prePos.x = 4;
  // The stored position counts because the town and land in preScene are the ones being
  // configured.
  Configure(kHome, 1, Bag(), false, warp);
  EXPECT_EQ(data.MyAvatar->Position.x, 4);
  EXPECT_TRUE(data.MyAvatar->PositionChanged);

  // A player who comes from another town does not get the stored position.
  warp->preScene.TownID = 6;
  Configure(kHome, 1, Bag(), false, warp);
  // Position 4 from the run before must be gone too, so the job has to reset the position and the
  // flag, not merely leave them alone.
  EXPECT_EQ(data.MyAvatar->Position.x, 0);
  EXPECT_FALSE(data.MyAvatar->PositionChanged);
}

TEST_F(ConfigureTown, LetsThePlayerInAndOut) {
  // The player signs in indoors, so the town is complete only when the house has been entered.
  Configure(kHome, 1, Bag(), true);
  // Configure stopped after its first event because of visitIndoor. With true as its first
  // argument, the visit also sends the TOWN_CONFIGURED that was still owed.
  EXPECT_THAT(Run(VisitHouseJob(true, nullptr)),
              ElementsAre(SCENE_BEFORE_CHANGING, SCENE_PREPARING, TOWN_CONFIGURED, SCENE_CHANGED));
  EXPECT_TRUE(GameManager::IsTownActive());
  EXPECT_EQ(data.GetWorldScene().InteriorID, data.GetHouse()->InteriorId);
  EXPECT_EQ(GameManager::CurrentScene, SceneType::Indoor);

  auto warp = std::make_shared<WarpContext>();
  warp->preScene.TownID = kHome;
  warp->preScene.TownRefID = 1;
  warp->prePos.x = 4;
  // TOWN_CONFIGURED is absent here, since the town stays configured while the player is indoors.
  EXPECT_THAT(Run(LeaveHouseJob(warp)), ElementsAre(SCENE_BEFORE_CHANGING, SCENE_PREPARING, SCENE_CHANGED));
  EXPECT_TRUE(data.IsOutdoor());
  EXPECT_EQ(data.MyAvatar->Position.x, 4);
  Run(VisitHouseJob(false, nullptr));
  // Gets the same warp that put the player at 4 above, but here its position is passed over.
  Run(LeaveBuildingJob(warp));
  EXPECT_EQ(data.MyAvatar->Position.x, 0) << "the building decides where its door is";
}
