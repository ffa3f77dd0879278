/*
 * Checks the outdoor land against what stands on it and moves over it, from building sites and the
 * camera to the ferry and the dragons. Several tests show a world model, drop a ray onto a place
 * from above, and judge by the layer or the height of what it meets first. Moving things are posed
 * by Strike, which sets a clip to a part of its length and samples it at once, so that positions
 * can be read without running frames. Such a pose stays until the next one is sampled, and the
 * ferry test builds on that.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/render/text/TextMesh.h"
#include "game/data/town/FieldSlot.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/curves/BezierSplineComponent.h"
#include "game/world/markers/AnimalSlot.h"
#include "tests/assets/AssetsTest.h"

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <set>

namespace {

using engine::Animation;
using engine::SceneObject;
using engine::Vector3;
using nlohmann::json;
using Cell = std::pair<int, int>;

// Finds the ground below a place in the same way as the game.
engine::RayHit Below(const Vector3& place, std::uint32_t layers = LayerDef::maskForGroundHeight) {
  // The height of the place is ignored: the ray starts at 39 and is 40 long, so it ends at -1.
  // Surfaces above 39 or below -1 are not found. Only the given layers are hit, so the mask
  // decides what can hide the ground.
  return engine::Physics::Raycast({{place.x, 39, place.z}, {0, -1, 0}}, 40, static_cast<int>(layers));
}
// Gives -1 when the ray meets nothing, so that a hole in the land shows up as a wrong layer and
// not as a crash.
int LayerAt(const Vector3& place) {
  engine::RayHit hit = Below(place);
  return hit ? hit.collider->object->Layer() : -1;
}

SceneObject* FixtureOf(SceneObject* ground, const std::string& path) {
  return ground->Find("offset/_Scripted Props/" + path);
}

// The part runs from 0, the beginning of the clip, to 1, its end: 0.25 of a clip of 4 seconds is
// the pose at 1 second. A missing clip ends only this function, not the test that calls it,
// because ASSERT returns from the function in which it stands.
void Strike(Animation& animation, const std::string& clip, float part) {
  ASSERT_TRUE(animation.Play(clip)) << clip;
  animation.State(clip)->time = part * animation.State(clip)->Clip()->Length();
  animation.Sample();
}

class LandTest : public AssetsTest {
 protected:
  // Returns the cells that are in use: the fixed places of the lessons, the slots of the map, and the places of the
  // invented town's things, each with room for the largest thing of its list.
  std::set<Cell> CellsInUse() const {
    // How many cells a thing takes on each side of its middle. A reach of 3 makes a square of 7 by
    // 7 cells, a reach of 4 one of 9 by 9. Lists that are not named here get a reach of 1, which
    // is 3 by 3.
    const std::map<std::string, int> kReach = {{"House", 3},       {"ShopList", 3},     {"BeautyShop", 3},
                                               {"Aquarium", 4},    {"LandmarkList", 4}, {"WareHouseList", 2},
                                               {"FactoryList", 2}, {"RanchList", 3}};
    std::set<Cell> cells;
    // Squares may overlap, since the set keeps each cell once.
    auto take = [&](int x, int z, int reach) {
      for (int i = -reach; i <= reach; i++) {
        for (int j = -reach; j <= reach; j++) cells.emplace(x + i, z + j);
      }
    };
    for (auto [x, z] : {Cell(4, 52), Cell(-61, -48), Cell(-32, -14), Cell(-29, -14), Cell(-9, 6)}) take(x, z, 1);
    // The json needs a name of its own, because items() only refers to it and the loop goes on
    // reading it.
    json town = ReadJson("sandbox/world/Town.json");
    for (auto& [name, list] : town.items()) {
      // An entry of the town may be a list or a single thing; a single one is wrapped in a list,
      // so that both take the same path. Things without a position take no cells.
      for (const json& thing : list.is_array() ? list : json::array({list})) {
        if (thing.contains("Pos"))
          take(thing["Pos"]["X"], thing["Pos"]["Y"], kReach.contains(name) ? kReach.at(name) : 1);
      }
    }
    for (SceneObject* group : showroom.Show("world:FieldSlot_nft01")->Children()) {
      for (SceneObject* slot : group->Children()) {
        // A slot of the group Site takes 9 by 9 cells, a slot of another group just its own. The
        // casts cut off a fraction toward zero.
        take(static_cast<int>(slot->Position().x), static_cast<int>(slot->Position().z),
             group->Name() == "Site" ? 4 : 0);
      }
    }
    return cells;
  }
};

TEST_F(LandTest, WhereverSomethingIsBuiltTheLandIsFlatAndFree) {
  // Both models hang under one parent, so that the search for meshes below covers the ground and
  // its decoration together.
  SceneObject* all = SceneObject::New("World");
  for (const char* name : {"world:ground01", "world:ground_deco_nft"}) showroom.Show(name)->SetParent(all);
  std::set<Cell> cells = CellsInUse();
  // Guards the loops below, which would pass without checking much if the town or the slots gave
  // too few cells.
  ASSERT_GT(cells.size(), 1000u);
  for (auto [x, z] : cells) {
    engine::RayHit hit = Below(Vector3(x, 0, z));
    // The first hit has to be the ground itself, so another layer of the mask that lies above it
    // fails here, just as a hole does.
    ASSERT_TRUE(hit && hit.collider->object->Layer() == LayerDef::ground) << x << "/" << z;
    ASSERT_NEAR(hit.point.y, 0, 0.001f) << x << "/" << z;
  }
  for (auto* filter : all->GetComponentsInChildren<engine::MeshFilter>()) {
    if (filter->object->Layer() == LayerDef::water) continue;  // the water goes on below the bank
    for (const Vector3& corner : filter->mesh->Data().positions) {
      Vector3 at = filter->object->PointToWorld(corner);
      // A vertex belongs to the nearest whole cell: one at 3.6/-2.4 counts for cell 4/-2. If that
      // cell is in use, the vertex may lie at most 0.02 above or below zero. This also finds
      // meshes that have no collider, which the rays above cannot meet.
      ASSERT_FALSE(std::abs(at.y) > 0.02f && cells.contains({std::lround(at.x), std::lround(at.z)}))
          << filter->object->Name() << " at " << at.x << "/" << at.z;
    }
  }
}

TEST_F(LandTest, TheCameraStandsAboveHillsAndTrees) {
  // At the usual zoom, the camera stands this high, and this far east and south of the place that it shows. The player
  // can drag the view to any place within the limits below.
  constexpr float kHigh = 11.5f, kEast = 10, kSouth = 15;
  SceneObject* land[] = {showroom.Show("world:ground01")->Find("Terrain"), showroom.Show("world:ground_deco_nft")};
  for (SceneObject* part : land) {
    for (auto* filter : part->GetComponentsInChildren<engine::MeshFilter>()) {
      for (const Vector3& corner : filter->mesh->Data().positions) {
        Vector3 at = filter->object->PointToWorld(corner), seen = at + Vector3(kEast, 0, -kSouth);
        ASSERT_FALSE(at.y > kHigh && seen.x > -90 && seen.x < 70 && seen.z > -62 && seen.z < 58)
            << filter->object->Name() << " at " << at.x << "/" << at.z;
      }
    }
  }
}

TEST_F(LandTest, EverySlotOfTheTableIsMarkedUnderItsName) {
  SceneObject* slots = showroom.Show("world:FieldSlot_nft01");
  // Leads from the type in the table to the group of markers. A type that is not listed, other
  // than Site, makes at() throw, so a new type needs an entry here.
  const std::map<std::string, std::string> kGroups = {
      {"WildShellfish", "Shellfish"}, {"TreasureBox", "TreasureBox"}, {"WildAnimal", "Animal"}};
  json table = Table("FieldSlot");
  for (auto& [id, row] : table.items()) {
    // Sites are found by their ReferenceID, the others by their own id, filled up with zeros to
    // three digits: a TreasureBox with the id 7 is looked for at TreasureBox/007.
    std::string path = row["Type"] == "Site" ? "Site/" + row["ReferenceID"].dump()
                                             : fmt::format("{}/{:0>3}", kGroups.at(row["Type"]), id);
    SceneObject* marker = slots->Find(path);
    ASSERT_TRUE(marker) << path;
    // The index sits in a different component for wild animals, so the type of the row decides
    // which one is read.
    int index = row["Type"] == "WildAnimal" ? marker->GetComponent<AnimalSlot>()->slotIndex
                                            : marker->GetComponent<FieldSlot>()->slotIndex;
    EXPECT_EQ(index, std::stoi(id));
  }
  EXPECT_FALSE(showroom.Show("world:FieldSlot_nft")->GetComponentInChildren<FieldSlot>()) << "on the guild's land";
}

TEST_F(LandTest, FishSwimInWaterAndAnglersStandOnLand) {
  SceneObject* ground = showroom.Show("world:ground01");
  for (const char* kind : {"Currents/Flow", "Currents/River", "Currents/Sea"}) {
    auto curves = ground->Find(kind)->GetComponentsInChildren<BezierSplineComponent>();
    // An empty list would leave the loop below with nothing to check.
    ASSERT_FALSE(curves.empty()) << kind;
    for (BezierSplineComponent* curve : curves) {
      for (const Vector3& point : curve->Spline()->GenerateDrawPoints(4)) {
        // Leaves out points whose z lies between -2.5 and 1.5, where a ray from above would meet
        // the bridge before the water.
        if (std::abs(point.z + 0.5f) < 2) continue;  // under the bridge
        EXPECT_EQ(LayerAt(point), LayerDef::water) << kind << " at " << point.x << "/" << point.z;
      }
    }
  }
  EXPECT_EQ(LayerAt(ground->Find("Spots/FishingGuide")->Position()), LayerDef::water);

  // The fishing contest casts its floats around the pond's middle, and sends its players to a fixed place on the bank.
  for (float x : {-1.0f, 1.0f}) {
    // The signs give four corners each time: 3 to the sides and 2.5 to the front and back of the
    // pond's middle, and 1.5 each way around the place on the bank at -80/-45.
    for (float z : {-1.0f, 1.0f}) {
      EXPECT_EQ(LayerAt(FixtureOf(ground, "Pond/WaterCollider")->Position() + Vector3(3 * x, 0, 2.5f * z)),
                LayerDef::water);
      EXPECT_EQ(LayerAt({-80 + 1.5f * x, 0, -45 + 1.5f * z}), LayerDef::ground);
    }
  }
  // Walks along the bridge in 32 steps of half a unit, from -50 to -34.5, so that a gap between
  // its colliders is found.
  for (float x = -50; x < -34; x += 0.5f) EXPECT_EQ(LayerAt({x, 0, -0.5f}), LayerDef::ground) << "the bridge at " << x;
}

TEST_F(LandTest, TheFerryComesOverTheWaterAndItsPassengerWalksAshoreDry) {
  struct {
    const char *ground, *ferry, *ending;
  } cases[] = {{"world:ground01", "world:Train_MyTown", ""},
               {"world:ground_alliance", "world:Train_OtherTown", "_OtherTown"}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.ferry);
    SceneObject* ground = showroom.Show(c.ground);
    // The ferry is shown at the pier's socket, and its clips move the parts below it. This makes
    // the socket the place from which the way out is measured.
    Vector3 stop = FixtureOf(ground, "Pier/TrainSocket")->Position();
    SceneObject* ferry = showroom.Show(c.ferry, stop);
    Animation& course = *ferry->GetComponentInChildren<Animation>();
    SceneObject* passenger = ferry->Find("Course/Ship/Socket");
    for (std::string clip : {"start", "arrive"}) {
      // An eighth has an exact binary form, so the nine parts add up to exactly 1. The loop
      // therefore reaches the end of the clip, and the comparison with 0 or 1 below can be an
      // exact one.
      for (float part = 0; part <= 1; part += 0.125f) {
        Strike(course, clip + c.ending, part);
        EXPECT_FALSE(Below(passenger->Position(), LayerDef::maskForGround)) << clip << " runs aground at " << part;
        // The far point is the end of the start clip and the beginning of the arrive clip. There
        // the passenger has to be more than 15 from the pier.
        if (part == (clip == "start" ? 1 : 0)) {
          EXPECT_GT(Distance(passenger->Position(), stop), 15) << clip;
        }
      }
    }
    // The last pose of the loops above is the end of the arrive clip, so the passenger is now at
    // the pier. From there, 29 places along z, from 0 to 7, must have a surface to walk on at a
    // height of 0.09 to 0.11.
    for (float step = 0; step <= 7; step += 0.25f) {
      EXPECT_NEAR(Below(passenger->Position() + Vector3(0, 0, step), LayerDef::maskForTouchMove).point.y, 0.1f, 0.01f)
          << step;
    }
    for (Vector3 offset : {Vector3(-1.1f, 0, 2), Vector3(1.1f, 0, 5)}) {
      EXPECT_EQ(LayerAt(FixtureOf(ground, "Pier/TrainSocket2")->Position() + offset), LayerDef::ground);
    }
    EXPECT_TRUE(course.State("idle"));
    for (const char* clip : {"yundong", "daiji"})
      EXPECT_TRUE(ferry->Find("Course/Ship/Model")->GetComponent<Animation>()->State(clip));
    // Both cases use one scene. If the first ground stayed, its colliders could answer the rays of
    // the second case.
    ground->DestroyNow();
    ferry->DestroyNow();
  }
}

TEST_F(LandTest, WhatStandsThereFromTheStartCanBeTouchedAndHasItsParts) {
  struct {
    std::string name;
    std::vector<const char*> parts;
  } fixtures[] = {
      {"OrderBoard", {"Papers/EnoughSlots/9", "Papers/NotEnoughSlots/9", "Curtain", "Fx_Effect", "NestPoint"}},
      {"RoadShop", {"Curtain", "NestPoint"}},
      {"TownNameSign", {"TownName"}},
      {"DeliveryPot", {"Broken", "Unbroken/Owl"}},
      {"FameStatue", {}},
      {"AchievementStatue", {"NestPoint"}},
      {"ArtifactMixer", {"DRT/SKEL"}},
      {"Master", {}},
      {"Packing", {}},
      {"Tent", {"NestPoint"}},
      {"Clock", {"HourHand", "MinuteHand", "SecondHand"}},
      {"HotAirBalloon", {"Coin"}},
      {"GuildHouse", {"Broken", "Unbroken"}},
      {"GuildBoard", {"ClanIcon", "ClanName"}},
      {"PuzzleBoard", {"Curtain", "NestPoint"}},
      {"GuildRaceLandingPort", {"LockPort", "UnlockPort"}},
      {"Pond", {"TouchCollider", "WaterCollider", "FishSpawnPoint"}},
  };
  SceneObject* ground = showroom.Show("world:ground01");
  for (auto& [name, parts] : fixtures) {
    SceneObject* fixture = FixtureOf(ground, name);
    ASSERT_TRUE(fixture) << name;
    engine::RayHit touch = Below(fixture->Position(), LayerDef::maskForTouch);
    // The first thing that a touch from above meets must be the fixture's own collider. This fails
    // when the fixture has none, and also when something else covers its middle.
    EXPECT_TRUE(touch && touch.collider == fixture->GetComponentInChildren<engine::Collider>()) << name;
    for (const char* part : parts) EXPECT_TRUE(fixture->Find(part)) << name << "/" << part;
  }
  EXPECT_TRUE(ground->Find("offset"));
}

TEST_F(LandTest, ATownsNameFitsOnItsSignInEachSizeThatTheGameWrites) {
  auto* name = FixtureOf(showroom.Show("world:ground01"), "TownNameSign/TownName")->GetComponent<engine::TextMesh>();
  // Longer names are written smaller. The last one brings its own line breaks, even within a word,
  // so it also tests the height of three lines.
  for (auto [text, size] : {std::pair("Meadows", 0.2f),
                            {"Meadowsweet Bay", 0.1f},
                            {"Lanterns and wa\nter lilies upon\n the quiet lake", 0.09f}}) {
    name->text = text;
    name->size = size;
    EXPECT_LT(name->WorldBounds().Size().x, 3.3f) << text;
    EXPECT_LT(name->WorldBounds().Size().y, 1.2f) << text;
    // The lower limit catches a text that has no extent, which would pass both upper limits.
    EXPECT_GT(name->WorldBounds().Size().x, 1) << text;
  }
}

TEST_F(LandTest, EachBoatHasADragonThatFliesAwayAndComesBack) {
  SceneObject* pot = FixtureOf(showroom.Show("world:ground01"), "DeliveryPot/Unbroken");
  for (const char* clip : {"idle", "walk", "run"})
    EXPECT_TRUE(pot->Find("Owl")->GetComponent<Animation>()->State(clip));
  // The slots count from 0 to one less than the rows of the Boat table, so a new boat needs a
  // paper and a dragon of its own in the pot.
  for (std::size_t slot = 0; slot < Table("Boat").size(); slot++) {
    SceneObject *paper = pot->Find(fmt::format("Papers/{}", slot)),
                *dragon = pot->Find(fmt::format("Dragons/{}", slot));
    ASSERT_TRUE(paper && dragon) << slot;
    EXPECT_TRUE(paper->GetComponent<Animation>());
    // The dragon is switched on before its animation is looked up and sampled.
    dragon->SetActive(true);
    Animation& flight = *dragon->GetComponentInChildren<Animation>();
    for (const char* part : {"Dragon_start_Point", "Dragon_end_Point", "fxIdle", "fxStart", "fxEnd"})
      EXPECT_TRUE(flight.object->Find(part)) << part;
    // Each moment is the beginning or the end of a clip. Together they make one round: waiting at
    // the boat, gone at the end of start, back at the beginning of idle01, then from far away to
    // the boat again during end.
    struct {
      const char* clip;
      float part;
      bool isAway;
    } moments[] = {
        {"ready01", 1, false}, {"start", 1, true}, {"idle01", 0, false}, {"end", 0, true}, {"end", 1, false}};
    for (auto& moment : moments) {
      Strike(flight, moment.clip, moment.part);
      // The clips move the body, while the dragon's root stays at the boat, so the distance
      // between them tells how far it has flown. Values between 0.1 and 15 fail in both cases.
      float away = Distance(flight.object->Find("Body")->Position(), dragon->Position());
      EXPECT_TRUE(moment.isAway ? away > 15 : away < 0.1f) << moment.clip << " " << away;
    }
    // The game begins to fade the picture this many seconds before the clips end.
    EXPECT_GT(flight.State("start")->Clip()->Length(), 3);
    EXPECT_GT(flight.State("end")->Clip()->Length(), 1.5f);
  }
}

}  // namespace
