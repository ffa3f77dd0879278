/*
 * Checks the town's models against the data tables and against what movement, touches and
 * animations need from them. The tests load one model at a time at the origin, then measure its
 * visible triangles, cast rays at its colliders or sample its clips. Most walk through table rows,
 * so a new row is tested without a change here, while models with fixed names are listed by hand.
 * The tile tests build on the same fixture and compare ground and fence pieces with patterns of
 * neighbours.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/render/text/TextMesh.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/grid/GridTiles.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/assets/AssetsTest.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace {

using engine::SceneObject;
using engine::Vector3;
using nlohmann::json;
namespace Physics = engine::Physics;

// A table with the column that names its models, the paths that have to exist in each model, and
// the most triangles that may be visible.
struct Kind {
  const char *table, *column, *archive;
  std::vector<const char*> children;
  int triangles = 3200;
};
// Tree appears once for each column that names a model, because the sprouts have a lower limit and
// no required parts. The tests about doors walk this list too and pass over rows without an
// interior.
const Kind kTownThingsKinds[] = {
    {"House", "Name", "buildingexterior", {"DRT", "NestPoint"}, 5000},
    {"Shop", "Exterior", "buildingexterior", {"DRT", "NestPoint"}},
    {"BeautyShop", "Exterior", "buildingexterior", {"DRT"}},
    {"CraftShop", "Exterior", "buildingexterior", {"DRT"}},
    {"Laboratory", "Exterior", "buildingexterior", {"DRT"}},
    {"Aquarium", "Exterior", "buildingexterior", {"DRT"}},
    {"WareHouse", "Exterior", "buildingexterior", {"DRT", "NestPoint"}},
    {"Landmark", "Exterior", "buildingexterior", {"DRT", "NestPoint"}},
    {"Specialty", "Exterior", "fielddeco", {"DRT/SKEL", "position_SocialClick01"}},
    {"FactorySkin", "Name", "factory", {"DRT/SKEL/particle"}},
    {"Farm",
     "Exterior",
     "prop",
     {"on", "off", "select_element", "powder_effect/Powder_effect_3", "harvest_effect"},
     300},
    {"Crop", "Name", "prop", {"0", "1", "2"}, 1500},
    {"Tree",
     "Name",
     "prop",
     {"DRT/0", "DRT/1", "DRT/2", "SRT", "DRT/Collider", "DRT/ColliderWilt", "powder_effect/Powder_effect_3"},
     1100},
    {"Tree", "Sprout1", "prop", {}, 600},
    {"Tree", "Sprout2", "prop", {}, 600},
    {"Tree", "Sprout3", "prop", {}, 600},
    {"Ranch", "Exterior", "prop", {"DRT"}},
    {"Site", "Name", "prop", {"DRT/Grass"}, 3500},
    {"PetHouse",
     "Exterior",
     "prop",
     {"position_SocialCare01", "Food_position", "DRT/Pet_food_01", "DRT/Pet_food_02"},
     600},
    {"TreasureBox", "Name", "prop", {"DRT/SKEL"}, 300},
    {"Artifact", "Exterior", "fielddeco", {}, 1200},
    {"Facility", "Exterior", "fielddeco", {"DRT", "NestPoint"}, 1200},
};

// Since a model stands at the origin, world coordinates can be compared directly with half the
// size of its area.
class TownThingsTest : public AssetsTest {
 protected:
  // Shows the model alone in the scene, at 0/0.
  SceneObject* Show(const std::string& archive, const json& name) {
    // The former model goes at once, so that its colliders cannot answer the next ray. Pointers
    // into it are dead from here on, so a test has to copy what it needs before it calls Show
    // again.
    if (shown_) shown_->DestroyNow();
    return shown_ = showroom.Show(archive + ":" + name.get<std::string>());
  }

  // Returns the corners of all parts that are switched on.
  static std::vector<Vector3> Corners(SceneObject* object) {
    // Each triangle adds its three corners in a row, with shared ones repeated, so the size
    // divided by 3 is the number of triangles. Only the first triangle list of a mesh is read. The
    // order stays the same while the same parts are on, which Farthest relies on.
    std::vector<Vector3> corners;
    for (auto* filter : object->GetComponentsInChildren<engine::MeshFilter>()) {
      const engine::MeshData& mesh = filter->mesh->Data();
      for (int corner : mesh.triangles[0]) corners.push_back(filter->object->PointToWorld(mesh.positions[corner]));
    }
    return corners;
  }
  static engine::Bounds Around(SceneObject* object) {
    std::vector<Vector3> corners = Corners(object);
    // Starting at a real corner keeps the origin from being counted in. An object with nothing
    // visible throws here.
    engine::Bounds bounds{corners.at(0), {}};
    for (const Vector3& corner : corners) bounds.Encapsulate(corner);
    return bounds;
  }
  // Poses the object at a share of the clip's length without waiting for a frame: 0.25 of a clip
  // of 2 seconds is its pose at 0.5. The pose stays until something else changes it.
  static std::vector<Vector3> CornersAt(engine::Animation* animation, const std::string& clip, float part) {
    EXPECT_TRUE(animation->Play(clip)) << clip;
    if (auto* state = animation->State(clip)) state->time = state->Clip()->Length() * part;
    animation->Sample();
    return Corners(animation->object);
  }
  // Compares corner by corner, so both lists must come from the same object with the same parts
  // on. A shorter second list throws.
  static float Farthest(const std::vector<Vector3>& before, const std::vector<Vector3>& after) {
    float farthest = 0;
    for (std::size_t i = 0; i < before.size(); i++) farthest = std::max(farthest, (before[i] - after.at(i)).Length());
    return farthest;
  }
  // The ray starts at height 30 and ends at -10, so it crosses the ground.
  static bool IsHitFromAbove(Vector3 place, std::uint32_t layers) {
    return static_cast<bool>(Physics::Raycast({{place.x, 30, place.z}, {0, -1, 0}}, 40, static_cast<int>(layers)));
  }
  // Accepts Width and Height or X and Y, and takes 2 for a missing side. X 3 and Y 4 give 1.5
  // along x and 2 along z.
  static Vector3 HalfArea(const json& row) {
    json area = row.value("Area", json::object());
    return Vector3(area.value("Width", area.value("X", 2.0f)), 0, area.value("Height", area.value("Y", 2.0f))) / 2;
  }

 private:
  // The model of the last Show, null before the first.
  SceneObject* shown_ = nullptr;
};

TEST_F(TownThingsTest, EveryRowHasAModelWithItsPartsThatKeepsToItsFootprint) {
  for (const Kind& kind : kTownThingsKinds) {
    for (const json& row : Table(kind.table)) {
      SCOPED_TRACE(row.at(kind.column).get<std::string>());
      SceneObject* model = Show(kind.archive, row.at(kind.column));
      for (const char* child : kind.children) EXPECT_TRUE(model->Find(child)) << child;
      EXPECT_LE(Corners(model).size() / 3, kind.triangles);
      // Leaves and eaves may hang over a little.
      engine::Bounds bounds = Around(model);
      // Centre and extent together give the farthest reach to either side. A model from -1 to 1.4
      // has centre 0.2 and extent 1.2, so it reaches 1.4 and fails on an area 2 wide, where 1.25
      // is allowed.
      EXPECT_LE(std::abs(bounds.center.x) + bounds.extents.x, HalfArea(row).x + 0.25f);
      EXPECT_LE(std::abs(bounds.center.z) + bounds.extents.z, HalfArea(row).z + 0.25f);
    }
  }
}

// No table row leads the tests above to these names, so they are listed here. An empty list of
// children asks for the model alone.
TEST_F(TownThingsTest, WhatTheGameAsksForByAFixedNameIsThere) {
  const struct {
    const char *archive, *name;
    std::vector<const char*> children;
  } cases[] = {
      {"buildingexterior", "+Building", {"default"}},
      {"factory", "+Factory", {"default"}},
      {"fielddeco", "+FieldDeco", {"default"}},
      {"prop", "+Farm", {"default"}},
      {"prop", "+Crop", {"default"}},
      {"prop", "+Tree", {"default"}},
      {"prop", "+Ranch", {"default"}},
      {"prop", "+PetHouse", {"default"}},
      {"prop", "+Site", {}},
      {"prop", "MessageA01", {"DRT/Unread", "DRT/Read"}},
      {"prop", "MessageA02", {"DRT/Read"}},
      {"prop", "ParcelPostA01", {"DRT/m", "DRT/ParcelPostA02", "DRT/ParcelPostA03"}},
      {"prop", "DailyGiftBoxA01", {"DRT/m"}},
      {"fielddeco_10", "HonorStatueA00", {"DRT"}},
      {"scaffolding", "UnderConstruction_4b4_Done", {"DRT", "SRT"}},
      {"scaffolding", "UnderConstruction_6b6_Done", {"DRT", "SRT"}},
      {"scaffolding", "UnderConstruction_8b8_Done", {"DRT", "SRT"}},
      {"scaffolding", "UnderConstruction_8b8", {"DRT/UnderConstruction", "SRT"}},
      {"scaffolding", "UnderConstruction_6b6_Socket", {"BuildingEntry"}},
      {"scaffolding", "UnderConstruction_8b8_Doing_Pre", {"DRT", "Post1/FX_Socket1", "Post3/FX_Socket3"}},
      {"buildingexterior",
       "Aquarium_1_Socket",
       {"Position_ExclamationMark", "Aqua_Social_Position_River", "Aqua_Social_Position_Sea"}},
  };
  for (auto& c : cases) {
    SceneObject* model = Show(c.archive, c.name);
    for (const char* child : c.children) EXPECT_TRUE(model->Find(child)) << c.name << " " << child;
  }
}

TEST_F(TownThingsTest, WhoLeavesABuildingStandsFreeBeforeItsDoor) {
  for (const Kind& kind : kTownThingsKinds) {
    for (const json& row : Table(kind.table)) {
      // The interior may stand in either of two columns. A row with neither, or with an empty
      // text, has no door to test.
      if (row.value("Interior", row.value("InteriorName", "")).empty()) continue;
      std::string name = row.at(kind.column);
      // The position is copied before the next Show destroys the socket model.
      Vector3 entry = Show(kind.archive, name + "_Socket")->Find("BuildingEntry")->Position();
      Show(kind.archive, name);
      // Joining the masks with & leaves the layers that are in both, so the hit part has to be
      // touchable and solid at once.
      EXPECT_TRUE(IsHitFromAbove({}, LayerDef::maskForTouch & LayerDef::maskForMoveCollision)) << name;
      // The sphere spans heights from 0.7 to 1.7, about the body of someone standing at the entry.
      EXPECT_TRUE(Physics::OverlapSphere(entry + Vector3(0, 1.2f, 0), 0.5f).empty()) << name;
      // The entry lies in the front half of the building's own area: with a depth of 6, z is
      // between 0 and 3.
      EXPECT_TRUE(entry.z > 0 && entry.z < HalfArea(row).z) << name;
    }
  }
}

TEST_F(TownThingsTest, ADoorSwingsOutwardsAndMissesWhoStandsBeforeIt) {
  for (const Kind& kind : kTownThingsKinds) {
    for (const json& row : Table(kind.table)) {
      if (row.value("Interior", row.value("InteriorName", "")).empty()) continue;
      std::string name = row.at(kind.column);
      SCOPED_TRACE(name);
      Vector3 entry = Show(kind.archive, name + "_Socket")->Find("BuildingEntry")->Position();
      SceneObject* door = Show(kind.archive, name)->Find("DRT/Door");
      ASSERT_TRUE(door);
      // Measured before the door is turned, as the later lines compare with the shut door.
      engine::Bounds shut = Around(door);
      EXPECT_NEAR(shut.center.x, entry.x, 0.01f);
      // A quarter turn brings the door's width into z. Opening to the front adds about 0.7 to its
      // reach, while a door that swings inwards would add nothing. The open door still has to end
      // short of the entry.
      door->SetAngles({0, -90, 0});
      EXPECT_NEAR(Around(door).Max().z, shut.Max().z + 0.7f, 0.1f);
      EXPECT_LT(Around(door).Max().z, entry.z);
    }
  }
}

TEST_F(TownThingsTest, ABuildingGrowsWithItsGrade) {
  for (auto [name, first, last] : {std::tuple("House_Lakeside", 1, 5),
                                   {"Barn_", 1, 5},
                                   {"Silo_", 1, 5},
                                   {"Aquarium_", 1, 3},
                                   {"Shop_Tailor", 0, 3},
                                   {"Shop_Carpenter", 0, 3},
                                   {"Shop_Heron", 0, 2}}) {
    // Starts anew for each building, so the first grade only has to be higher than 0.1. Each later
    // one has to exceed the grade before it by more than 0.1.
    float before = 0;
    for (int grade = first; grade <= last; grade++) {
      float height = Around(Show("buildingexterior", name + std::to_string(grade))).Max().y;
      EXPECT_GT(height, before + 0.1f) << name << grade;
      before = height;
    }
  }
}

TEST_F(TownThingsTest, ABuildingSiteRisesFromWhollyBelowTheGround) {
  // The second number is the height that the top of DRT has to stay under, 1.5 for the smallest
  // size and 2.5 for the others.
  for (auto [size, depth] : {std::pair(4, 1.5f), {6, 2.5f}, {8, 2.5f}}) {
    SceneObject* site = Show("scaffolding", fmt::format("UnderConstruction_{0}b{0}", size));
    EXPECT_LT(Around(site->Find("DRT")).Max().y, depth) << size;
  }
}

TEST_F(TownThingsTest, AWorkshopMovesWhileItWorksAndItsClipsJoin) {
  for (const json& row : Table("FactorySkin")) {
    SCOPED_TRACE(row.at("Name").get<std::string>());
    auto* animation = Show("factory", row.at("Name"))->Find("DRT/SKEL")->GetComponent<engine::Animation>();
    ASSERT_TRUE(animation);
    // The first pose of idle01 is the measure for all other clips.
    std::vector<Vector3> rest = CornersAt(animation, "idle01", 0);
    // Idling has to stay still, while a quarter into produce some corner has to be more than 0.3
    // away from rest.
    EXPECT_LT(Farthest(rest, CornersAt(animation, "idle01", 0.4f)), 0.01f);
    EXPECT_GT(Farthest(rest, CornersAt(animation, "produce", 0.25f)), 0.3f);
    // Each clip starts and ends close to the same pose, so one can follow another without a
    // visible jump. 0.999 takes the pose just before the end.
    for (const char* clip : {"start", "produce", "end"}) {
      for (float part : {0.0f, 0.999f}) EXPECT_LT(Farthest(rest, CornersAt(animation, clip, part)), 0.03f) << clip;
    }
  }
}

// The game uses the first box or capsule of a model as the trigger for its harvest. The player stops half a cell before
// solid parts, so the trigger has to reach that far.
TEST_F(TownThingsTest, ThePlayerCanWalkIntoWhatCollectsAHarvest) {
  // A failed ASSERT leaves only this lambda, so the models after it are still tested.
  auto check = [](SceneObject* model, engine::Collider* first) {
    ASSERT_TRUE(first);
    EXPECT_EQ(first->object->Layer(), LayerDef::touchable);
    // The ray comes from the front at height 1.2 and ends at the middle, so it meets the foremost
    // solid face first. With a wall at z 1.5, the trigger has to reach beyond 2. With no wall it
    // only has to reach beyond the middle.
    engine::RayHit wall = Physics::Raycast({{0, 1.2f, 9}, {0, 0, -1}}, 9, LayerDef::maskForMoveCollision);
    EXPECT_LT(wall ? wall.point.z + 0.5f : 0, first->WorldBounds().Max().z) << model->Name();
  };
  for (const json& row : Table("FactorySkin")) {
    SceneObject* model = Show("factory", row.at("Name"));
    check(model, model->GetComponentInChildren<engine::BoxCollider>());
  }
  for (const json& row : Table("Tree")) {
    SceneObject* model = Show("prop", row.at("Name"));
    check(model, model->GetComponentInChildren<engine::CapsuleCollider>());
  }
  for (const json& row : Table("Farm")) {
    SceneObject* model = Show("prop", row.at("Exterior"));
    // A farm needs the box on the model itself, while the other two may have their collider on a
    // child.
    check(model, model->GetComponent<engine::BoxCollider>());
  }
}

TEST_F(TownThingsTest, ARanchIsFencedAllRoundAndItsInnerCellsAreFree) {
  for (const json& row : Table("Ranch")) {
    Show("prop", row.at("Exterior"));
    // Looks outwards from the middle in 63 directions, about 6 degrees apart. The first thing hit
    // has to be the fence, so a gap or something standing inside fails.
    for (float turn = 0; turn < 6.28f; turn += 0.1f) {
      engine::RayHit hit =
          Physics::Raycast({{0, 0.4f, 0}, {std::sin(turn), 0, std::cos(turn)}}, 9, LayerDef::maskForTouable);
      ASSERT_TRUE(hit);
      EXPECT_EQ(hit.collider->object->Tag(), "Fence");
    }
    Vector3 half = HalfArea(row);
    // Steps through the middles of the cells and leaves out the outer ring, where the fence
    // stands. A ranch 6 wide has half.x 3, which gives -1.5, -0.5, 0.5 and 1.5.
    for (float x = 1.5f - half.x; x < half.x - 1; x++) {
      for (float z = 1.5f - half.z; z < half.z - 1; z++) EXPECT_FALSE(IsHitFromAbove({x, 0, z}, LayerDef::maskForProp));
    }
  }
}

TEST_F(TownThingsTest, WildLandTakesNoTouchesOnceItsCapsuleIsOff) {
  for (const json& row : Table("Site")) {
    auto* capsule = Show("prop", row.at("Name"))->GetComponentInChildren<engine::CapsuleCollider>();
    ASSERT_TRUE(capsule);
    EXPECT_TRUE(IsHitFromAbove({}, LayerDef::maskForTouch));
    // The first ray proves that touches arrive at all. With the capsule off no other part may
    // catch them there, yet the land still has to block movement at 3/3.
    capsule->SetEnabled(false);
    EXPECT_FALSE(IsHitFromAbove({}, LayerDef::maskForTouch));
    EXPECT_TRUE(IsHitFromAbove({3, 0, 3}, LayerDef::maskForMoveCollision));
  }
}

class TileTest : public TownThingsTest {
 protected:
  // Returns the tile's piece for these neighbours, turned as the game turns it.
  static SceneObject* Lay(SceneObject* tiles, const GridFloorAttr& attr) {
    // Pieces are named by two digits, so number 5 is "05". The piece is switched on because
    // Corners leaves out what is off. Earlier pieces stay on, which does not matter as long as
    // callers measure only the returned one.
    SceneObject* piece = tiles->Find(fmt::format("{:02}", attr.selectedNo));
    piece->SetActive(true);
    piece->SetRotation(engine::Quaternion::FromAngles({0, MathFunctions::GetAngleFromDirection(attr.selectedDir), 0}));
    return piece;
  }
  // Tells whether a triangle lies over or under the place, as the y of the cross product depends
  // on x and z alone. The place has to be on the inner side of all three edges, and the small
  // tolerance lets a place on an edge count. Triangles wound to face downwards do not count.
  static bool Covers(const std::vector<Vector3>& corners, const Vector3& place) {
    for (std::size_t i = 0; i < corners.size(); i += 3) {
      auto isWithin = [&](int from, int to) {
        return Cross(corners[i + to] - corners[i + from], place - corners[i + from]).y >= -1e-6f;
      };
      if (isWithin(0, 1) && isWithin(1, 2) && isWithin(2, 0)) return true;
    }
    return false;
  }
};

TEST_F(TileTest, PathsAndStreamsReachJustTheNeighboursThatTheyHave) {
  // The neighbours, by the bits of a pattern. A corner only counts together with the two sides next to it, whose bits
  // are `needs`.
  constexpr struct {
    Vector3 way;
    int needs;
  } kNeighbours[] = {{{1, 0, -1}, 2 + 8}, {{0, 0, -1}, 0},     {{-1, 0, -1}, 2 + 16}, {{1, 0, 0}, 0},
                     {{-1, 0, 0}, 0},     {{1, 0, 1}, 64 + 8}, {{0, 0, 1}, 0},        {{-1, 0, 1}, 64 + 16}};
  for (std::string name : {"Deco_Path", "Deco_Stream"}) {
    SceneObject* tiles = Show("fielddeco", name);
    for (int pattern = 0; pattern < 256; pattern++) {
      // Skips patterns with a corner that lacks one of its sides. Pattern 1 is a lone corner and
      // needs 2 + 8, so it is skipped, while 11 has all three bits and is tested. 47 of the 256
      // patterns remain.
      bool isPlain = true;
      for (int bit = 0; bit < 8; bit++)
        isPlain &= !(pattern >> bit & 1) || (pattern & kNeighbours[bit].needs) == kNeighbours[bit].needs;
      if (!isPlain) continue;
      SceneObject* piece = Lay(tiles, GridFloor::FloorAttrList()[pattern]);
      // For a stream only the first child of the piece is measured.
      std::vector<Vector3> corners = Corners(name == "Deco_Stream" ? piece->Child(0) : piece);
      // Probes at 0.47 towards each neighbour, and the piece has to cover just the places whose
      // bit is set. Pattern 10 has two sides without the corner between them, so the place at
      // 0.47/-0.47 must stay bare.
      for (int bit = 0; bit < 8; bit++)
        EXPECT_EQ(Covers(corners, kNeighbours[bit].way * 0.47f), (pattern >> bit & 1) != 0)
            << name << " " << pattern << " " << bit;
    }
  }
}

TEST_F(TileTest, AFenceReachesTheNextPostsOnTwoOfItsSides) {
  SceneObject* tiles = Show("fielddeco", "Deco_Fence");
  EXPECT_TRUE(tiles->Child(0)->Find("post"));
  // Bit 1 stands for a rail towards -z and bit 2 for one towards +x. Pattern 3 has to reach about
  // 1 both ways. Bits 4 and 8 must not add any reach, so pattern 12 looks like a lone post.
  for (int pattern = 0; pattern < 16; pattern++) {
    engine::Bounds bounds = Around(Lay(tiles, GridFence::FenceAttrList()[pattern]));
    EXPECT_NEAR(bounds.Min().z, pattern & 1 ? -1 : 0, 0.2f) << pattern;
    EXPECT_NEAR(bounds.Max().x, pattern & 2 ? 1 : 0, 0.2f) << pattern;
    EXPECT_LT(std::max(-bounds.Min().x, bounds.Max().z), 0.2f) << pattern;
  }
}

TEST_F(TownThingsTest, TheLongestTextInTheLargeLettersFitsOnANamePlate) {
  auto* text = Show("fielddeco", "Deco_Sign")->GetComponentInChildren<engine::TextMesh>();
  ASSERT_TRUE(text);
  text->text = "Welcome in";
  text->size = 25;
  // The width may lie between 0.5 and 0.9, so text that comes out far too small fails as well.
  EXPECT_NEAR(text->WorldBounds().Size().x, 0.7f, 0.2f);
}

TEST_F(TownThingsTest, WhatFadesAwayHasAMaterialThatCan) {
  std::vector<std::pair<std::string, std::string>> cases = {
      {"MessageA01", "Read"}, {"MessageA02", "Read"}, {"ParcelPostA01", "PostA03"}, {"DailyGiftBoxA01", "m"}};
  // In a treasure box the fading part carries the same name as the model.
  for (const json& row : Table("TreasureBox")) cases.emplace_back(row.at("Name"), row.at("Name"));
  for (auto& [name, ending] : cases) {
    SceneObject* part = GOHelper::FindChildEndsWith(Show("prop", name)->Find("DRT"), ending);
    ASSERT_TRUE(part && part->GetComponent<engine::Renderer>()) << name;
    // The true takes in parts that are switched off, since they may be shown later.
    for (auto* renderer : part->GetComponentsInChildren<engine::Renderer>(true))
      EXPECT_TRUE(renderer->SharedMaterial()->Shader().ends_with("Transparent")) << name;
  }
}

TEST_F(TownThingsTest, ClipsMoveTheirThingAndLeaveItAsItWas) {
  auto check = [](engine::Animation* animation, const char* clip) {
    ASSERT_TRUE(animation) << clip;
    // Has to be read before the first clip is sampled, because sampling changes the pose. The clip
    // must move some corner by more than 0.1 and bring all of them back to within 0.02.
    std::vector<Vector3> rest = Corners(animation->object);
    EXPECT_GT(Farthest(rest, CornersAt(animation, clip, 0.27f)), 0.1f) << clip;
    EXPECT_LT(Farthest(rest, CornersAt(animation, clip, 0.999f)), 0.02f) << clip;
  };
  check(Show("prop", "Tree_Apple")->GetComponent<engine::Animation>(), "shake01");
  check(Show("prop", "TreasureBox_Free")->Find("DRT/SKEL")->GetComponent<engine::Animation>(), "action01");
  // These models get their clip from the helper, which returns the animation to be checked.
  check(ResourceHelper::AddTouchAnim(Show("buildingexterior", "Barn_1"), false), "SelectTarget_Focus");
  check(ResourceHelper::AddTouchAnim(Show("fielddeco", "Deco_Lantern"), true), "SelectTarget_Focus");
  check(ResourceHelper::AddTouchIndoorAnim(Show("fielddeco", "Deco_Lantern")), "SelectTarget_Focus");
}

}  // namespace
