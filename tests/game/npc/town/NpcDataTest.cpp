/*
 * Checks how NpcData turns a spawn location, a path or a target into a position and a way of
 * moving, without a town around it. A flat piece of ground gives the heights, a small design table
 * gives the shops, and a pool hands out the paths. SetSpawnLoc only marks the location as new;
 * UpdatePositionFromSpawnLoc then works out the position and tells whether there is one. The room
 * in which the player is comes from DataManager, so it has to be set before that call.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/NpcData.h"
#include "game/npc/WaypointPool.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Npc.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"

namespace {

using engine::SceneObject;
using engine::Vector3;

// The top of the ground is at a height of 2, and the player is outdoors.
class NpcDataTest : public engine::EngineTest {
 protected:
  // The box is 2 high and centred at a height of 1, which puts its top at 2. It reaches 50 to each
  // side of the origin, and the places used in the tests lie within that.
  NpcDataTest() {
    auto* ground = SceneObject::New("ground");
    ground->SetLayer(LayerDef::ground);
    ground->SetPosition({0, 1, 0});
    ground->AddComponent<engine::BoxCollider>()->SetSize({100, 2, 100});
  }
  // DataManager is a singleton that outlives the test, so its town data is cleared for the next
  // one.
  ~NpcDataTest() override { DataManager::Instance().ClearTownData(); }

  // A room with the number 0, as in the default argument, makes an outdoor location.
  static std::shared_ptr<AgentLocation> Location(std::shared_ptr<Reactive::TargetBase> target,
                                                 const InstanceID& room = {}) {
    auto location = std::make_shared<AgentLocation>();
    location->targetPos = std::move(target);
    location->indoor = room.No() != 0;
    location->interiorID = room;
    return location;
  }
  static void EnterRoom(const InstanceID& room) { DataManager::Instance().SetCurrentScene(1, 1, {}, 0, room, 0, 0); }

  // Shops 1 and 2 are of the same type and shop 3 is of another, which is what the cases about
  // rooms depend on.
  DesignTables tables_{{"Shop", R"({"1": {"ShopType": 0}, "2": {"ShopType": 0}, "3": {"ShopType": 1}})"}};
  NpcData npc_{{IdentifierType::Npc, 1002, 0}, std::make_shared<Kivra::Blueprint::Npc>()};
  WaypointPool pool_;
};

TEST_F(NpcDataTest, AppearsOnlyWhereThePlayerIs) {
  auto shop = [](int number) { return InstanceID{IdentifierType::ShopInterior, number, 0}; };
  const InstanceID house{IdentifierType::HouseInterior, 5, 0};
  struct {
    InstanceID player, npc;
    // The rooms need not be the same: an NPC of shop 2 appears to a player in shop 1, because the
    // two shops share a type, but not to one in shop 3.
    bool appears;
  } cases[] = {{{}, {}, true},       {shop(1), {}, false}, {shop(1), shop(2), true}, {shop(3), shop(2), false},
               {{}, shop(2), false}, {house, house, true}};
  for (auto& c : cases) {
    EnterRoom(c.player);
    // Leaves lookAtPlayer set. An update that finds a place clears it, while a refused one must
    // leave it alone, so the flag shows below whether the old behaviour goes on.
    npc_.SetStandMode(true, false, 1);
    npc_.SetSpawnLoc(Location(std::make_shared<Reactive::TargetPos>(3.f, 4.f), c.npc));
    EXPECT_TRUE(npc_.spawnLocDirty);
    EXPECT_EQ(npc_.UpdatePositionFromSpawnLoc(pool_), c.appears) << &c - cases;
    EXPECT_EQ(npc_.lookAtPlayer, !c.appears) << "it goes on with what it did";
    if (c.appears) {
      // The NPC takes over the player's room, not the one in its own location: shop 1 in the case
      // where its location says shop 2.
      EXPECT_EQ(npc_.pos.interiorID, c.player);
    }
  }
  EXPECT_EQ(Vector3(npc_.pos.x, npc_.pos.y, npc_.pos.height), Vector3(3, 4, 2));
  npc_.SetSpawnLoc(nullptr);
  EXPECT_FALSE(npc_.spawnLocDirty);
  EXPECT_FALSE(npc_.UpdatePositionFromSpawnLoc(pool_));
}

TEST_F(NpcDataTest, HoldsOnePathAtATime) {
  pool_.Add("stroll", 0, 1, {{5, 6, 0}, {7, 6, 0}});
  pool_.Add("stroll", 0, 2, {{8, 9, 0}});
  pool_.Add("nowhere", 0, 1, {});
  npc_.SetSpawnLoc(Location(std::make_shared<Reactive::TargetWaypoint>("stroll", 1)));
  ASSERT_TRUE(npc_.UpdatePositionFromSpawnLoc(pool_));
  EXPECT_EQ(Vector3(npc_.pos.x, npc_.pos.y, npc_.pos.height), Vector3(5, 6, 3));
  // The path is held by npc_ now, so the pool has nothing to give for it.
  EXPECT_FALSE(pool_.Get(0, {"stroll"}, 0, 1));

  using Mode = NpcData::WaypointPlayMode;
  npc_.SetMoveAlongMode(Mode::PingPong, true, Reactive::TargetWaypoint("stroll", 0), pool_);
  EXPECT_EQ(npc_.allocatedWaypoints->id, 1) << "it keeps the one that it has";
  EXPECT_EQ(npc_.waypoints, (std::vector<Vector3>{{5, 6, 0}, {5, 6, 0}, {7, 6, 0}}));
  npc_.SetMoveAlongMode(Mode::Loop, false, Reactive::TargetWaypoint("stroll", 2), pool_);
  EXPECT_EQ(npc_.allocatedWaypoints->id, 2);
  EXPECT_EQ(npc_.moveType, NpcData::MoveType::Waypoint);
  EXPECT_TRUE(pool_.Get(0, {"stroll"}, 0, 1)) << "the first one is free again";

  // A path without points gives no position. The path held until now is given back all the same.
  npc_.SetSpawnLoc(Location(std::make_shared<Reactive::TargetWaypoint>("nowhere", 1)));
  EXPECT_FALSE(npc_.UpdatePositionFromSpawnLoc(pool_));
  EXPECT_FALSE(npc_.allocatedWaypoints);
  npc_.SetMoveAlongMode(Mode::Loop, false, Reactive::TargetWaypoint("", 0), pool_);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "no path";
}

TEST_F(NpcDataTest, GoesToTargets) {
  Vector3 place;
  npc_.SetMoveToMode(true, true, Reactive::TargetGrid(GridPos(3, 4)), place, false);
  // The grid's second coordinate becomes z, and the height of 2 comes from the ground: cell 3/4
  // turns into (3, 2, 4).
  EXPECT_EQ(place, Vector3(3, 2, 4));
  EXPECT_EQ(npc_.moveType, NpcData::MoveType::Fixed);
  EXPECT_TRUE(npc_.run && npc_.lookAtPlayer);

  auto* fountain = SceneObject::New("fountain");
  fountain->SetPosition({10, 5, 20});
  Reactive::TargetObject target;
  npc_.SetMoveToMode(false, false, target, place, false);
  // Without an object the target has no place, and the result is the zero vector.
  EXPECT_EQ(place, Vector3());
  target.objectRef = fountain;
  target.distance = 2;  // has no effect, because npc_ has no character yet that could come near
  npc_.SetMoveToMode(false, false, target, place, false);
  EXPECT_EQ(place, Vector3(10, 5, 20));
  target.offsetX = 1;
  npc_.SetMoveToMode(false, false, target, place, false);
  // With an offset the height is taken from the ground instead of from the object: x is 10 + 1 and
  // the height drops from 5 to 2.
  EXPECT_EQ(place, Vector3(11, 2, 20));

  npc_.SetFollowMode(true, target);
  EXPECT_EQ(npc_.moveType, NpcData::MoveType::Follow);
  // The fountain is no character, so the mode changes but there is nobody to follow.
  EXPECT_FALSE(npc_.followTarget);
  // A room can't be followed. The mode is left undefined and a complaint is made.
  npc_.SetFollowMode(true, Reactive::TargetRoom());
  EXPECT_EQ(npc_.moveType, NpcData::MoveType::Undefined);
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"Not implemented!"});

  npc_.SetWaypoints({}, true);
  EXPECT_TRUE(npc_.waypoints.empty());
}

}  // namespace
