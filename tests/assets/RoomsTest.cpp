/*
 * Sets up rooms, furniture, tanks and preview cameras, and checks that they fit the design tables
 * and leave people room to walk. Most tests empty the scene first, because rays, overlap spheres
 * and lookups by tag would otherwise meet objects of an earlier case. Walking is tried by a flood
 * over cells of one unit that starts at the object tagged "Warp". What can't be measured with
 * colliders or bounds is judged from the pixels of a picture.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Scene.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "tests/assets/AssetsTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cmath>
#include <cstring>
#include <map>
#include <set>

namespace {

using engine::Material;
using engine::Renderer;
using engine::SceneObject;
using engine::Vector3;
using Kivra::Blueprint::Direction;
using nlohmann::json;
namespace Physics = engine::Physics;

using Cell = std::pair<int, int>;
Cell CellAt(const Vector3& place) { return {std::lround(place.x), std::lround(place.z)}; }

// The order matters twice: it matches the outward directions in the test of homes, and it sets how
// wallpaper slots are numbered across the walls.
constexpr const char* kWalls[] = {"Indoor/left_wall", "Indoor/front_wall", "Indoor/right_wall"};

class RoomsTest : public AssetsTest {
 protected:
  // Shows the room alone in the scene.
  SceneObject* Enter(const std::string& room) {
    // Objects taken from an earlier room must not be used after this.
    engine::Scenes::Reset();
    return showroom.Show("interior:" + room);
  }

  // A place is free if there is ground at most 0.01 below it and no prop within 0.4 of knee
  // height. That radius is less than half a cell, so a prop that keeps to the next cell doesn't
  // block this one.
  static bool IsFree(const Vector3& place) {
    Vector3 knees = place + Vector3(0, 0.5f, 0);
    return Physics::Raycast({knees, {0, -1, 0}}, 0.51f, LayerDef::maskForGround) &&
           Physics::OverlapSphere(knees, 0.4f, LayerDef::maskForProp).empty();
  }
  // Returns the cells that the player can walk to from the entrance.
  static std::set<Cell> Reachable() {
    SceneObject* warp = engine::Scenes::FindWithTag("Warp");
    std::set<Cell> reached;
    // Starts one cell in front of the entrance, not on it.
    std::vector<Vector3> open = {warp->Position() + warp->Forward()};
    while (!open.empty()) {
      Vector3 place = open.back();
      open.pop_back();
      // A cell that isn't free is never recorded, and a recorded one isn't expanded again. As
      // there is no ground outside the room, the flood comes to an end.
      if (!IsFree(place) || !reached.insert(CellAt(place)).second) continue;
      for (Vector3 step : {Vector3(1, 0, 0), Vector3(0, 0, 1)}) open.insert(open.end(), {place + step, place - step});
    }
    return reached;
  }
  // Whether a touch from the camera's side hits the object, or a child of it, before anything else.
  static bool CanBeTouched(SceneObject& object, float height) {
    // The ray starts 10 up and 10 towards positive z, so it comes down at 45 degrees from the side
    // where the camera stands.
    Vector3 back = Vector3(0, 1, 1) * 10;
    engine::RayHit hit = Physics::Raycast({object.Position() + Vector3(0, height, 0) + back, -back.Normalized()}, 100,
                                          LayerDef::maskForTouch);
    // A collider may sit on the object or directly below it. One that is two levels down doesn't
    // count.
    return hit && (hit.collider->object == &object || hit.collider->object->Parent() == &object);
  }

  SceneObject* Put(const std::string& name, const Vector3& place, float yaw = 0) {
    return showroom.Show("furniture:" + name, place, yaw);
  }
  void Cover(SceneObject& piece, const std::string& covering) {
    // Replaces the whole list of materials, so the piece keeps nothing of its former covering.
    piece.GetComponent<Renderer>()->sharedMaterials = {showroom.Archive("furniture").Load<Material>(covering)};
  }
  static engine::Image Look(const std::string& name, const Vector3& at, float distance) {
    engine::Screen::SetSize(1280, 800);
    SceneObject* eye = SceneObject::New("Camera");
    eye->SetAngles({35, 180, 0});
    // Steps back from the target along the view, which puts the target in the middle of the
    // picture. The angles must be set before, since Forward() depends on them.
    eye->SetPosition(at - eye->Forward() * distance);
    auto* camera = eye->AddComponent<engine::Camera>();
    camera->fieldOfView = 32;
    camera->background = {0.23f, 0.19f, 0.17f, 1};
    camera->clear = engine::Camera::Clear::Color;
    SceneObject* sun = SceneObject::New("Sun");
    sun->SetAngles({45, 200, 0});
    sun->AddComponent<engine::Light>();
    return TakePicture(name);
  }
};

TEST_F(RoomsTest, AHomeHasAPlaceForEveryCoveringAndPartitionThatItsTableCounts) {
  for (const json& house : Table("House")) {
    std::string name = house.at("InteriorName");
    SCOPED_TRACE(name);
    // The variant with "_DP" is entered first and must have no entrance. The room proper is
    // entered further down and replaces it, and Reachable needs the entrance there.
    EXPECT_TRUE(Enter(name + "_DP")->Find("CameraLookAtSocket"));
    EXPECT_FALSE(engine::Scenes::FindWithTag("Warp"));
    for (const char* shade : {"_Wall_AO", "_linoleum_AO"}) {
      EXPECT_TRUE(showroom.Archive("interior").Load<engine::Texture>("AO/" + name + shade));
    }
    SceneObject* room = Enter(name);
    // Collects the children 001, 002 and so on until a number is missing. If there is a gap or a
    // child with another name, fewer are found than the group has, and the count below differs.
    auto places = [&](const char* group) {
      std::vector<SceneObject*> found;
      while (SceneObject* place = room->Find(fmt::format("{}/{:03}", group, found.size() + 1))) found.push_back(place);
      EXPECT_EQ(found.size(), room->Find(group)->ChildCount()) << group;
      return found;
    };

    std::set<Cell> floor, reachable = Reachable();
    for (SceneObject* piece : places("Indoor/floor")) {
      floor.insert(CellAt(piece->LocalPosition()));
      EXPECT_TRUE(reachable.contains(CellAt(piece->Position())));
      EXPECT_TRUE(piece->GetComponent<Renderer>() && piece->GetComponent<engine::Collider>());
    }
    // The set holds a cell once, so two floor pieces in one cell would make it smaller than the
    // table's count.
    EXPECT_EQ(floor.size(), house.at("LinoleumSlotCount"));
    EXPECT_TRUE(floor.contains({-2, -2})) << "where the beginner puts a closet";

    // A ray from the middle of the room must hit each wall in its own direction. The game casts such rays while the
    // player drags a piece along a wall.
    constexpr Vector3 kOutwards[] = {{1, 0, 0}, {0, 0, -1}, {-1, 0, 0}};
    int pieces = 0;
    for (int wall = 0; wall < 3; wall++) {
      engine::Ray ray{{0, 1, 0}, kOutwards[wall]};
      EXPECT_EQ(Physics::Raycast(ray, 20, LayerDef::maskForPlaceHang).collider->object, room->Find(kWalls[wall]));
      for (SceneObject* piece : places(kWalls[wall])) {
        // A wall piece stands on the border of the floor. At x = 4.5 on the wall that faces
        // outwards along positive x, half a unit inwards is cell 4, which must have floor, and
        // half a unit outwards is cell 5, which must not.
        EXPECT_TRUE(floor.contains(CellAt(piece->LocalPosition() - kOutwards[wall] / 2)));
        EXPECT_FALSE(floor.contains(CellAt(piece->LocalPosition() + kOutwards[wall] / 2)));
        pieces++;
      }
    }
    EXPECT_EQ(pieces, house.at("WallPaperSlotCount"));

    // The position and direction of a partition tell its cell, and on which of two edges of the cell it stands.
    std::set<std::pair<Cell, bool>> edges;
    for (SceneObject* place : places("Indoor/partition")) {
      Vector3 at = place->LocalPosition();
      bool facesSouth = place->Forward().z > 0.9f;
      // A partition that faces positive z stands on its cell's edge towards positive z: (2, -1.5)
      // gives cell (2, -2). One that faces negative x stands on the edge towards negative x: (1.5,
      // 3) gives cell (2, 3).
      Cell cell(std::ceil(at.x), facesSouth ? std::floor(at.z) : std::ceil(at.z));
      EXPECT_TRUE(floor.contains(cell) && (facesSouth || place->Forward().x < -0.9f));
      // The direction is part of the entry because a cell can have a partition on both edges. Two
      // on the same edge would count once and miss the total.
      edges.emplace(cell, facesSouth);
    }
    EXPECT_EQ(edges.size(), house.at("PartitionSlotCount"));
  }
}

TEST_F(RoomsTest, EveryBuildingsRoomHasWhatItsPeopleAndToolsNeed) {
  struct {
    const char* table;
    // Paths below the room: parts must exist, toWalkTo must lie in cells that the flood reaches,
    // and toTouch must be the first thing that a touch hits.
    std::vector<const char*> parts, toWalkTo, toTouch;
  } cases[] = {
      {"Shop", {"SOCK/shopkeeper", "Changedp_Fx", "Timer/hour1", "Timer/sec0"}, {}, {}},
      {"BeautyShop",
       {"Indoor/rear_wall", "Seat/Place/Socket", "Seat/m"},
       {"SOCK/shopkeeper", "Seat/Place/Front"},
       {"Seat"}},
      {"CraftShop",
       {"Indoor/rear_wall", "Seat/Place/Socket"},
       {"SOCK/shopkeeper", "Seat/Place/Left"},
       {"CraftMaking", "CraftEvolution", "CraftDismantle"}},
      {"Laboratory", {}, {}, {}},
      {"Aquarium", {}, {}, {"Guidebook", "Tanks/seaTank_1", "Tanks/riverTank_1"}},
  };
  for (auto& c : cases) {
    for (const json& building : Table(c.table)) {
      std::string name = building.at("Interior");
      // A building with an empty interior has no room to enter.
      if (name.empty()) continue;
      SCOPED_TRACE(name);
      SceneObject* room = Enter(name);
      std::set<Cell> reachable = Reachable();
      EXPECT_GT(reachable.size(), 20u);
      // The flood began in front of the entrance, so this shows that the player can get back to
      // it.
      EXPECT_TRUE(reachable.contains(CellAt(room->Find("Warp")->Position())));
      for (const char* part : c.parts) EXPECT_TRUE(room->Find(part)) << part;
      for (const char* part : c.toWalkTo) EXPECT_TRUE(reachable.contains(CellAt(room->Find(part)->Position()))) << part;
      for (const char* part : c.toTouch) EXPECT_TRUE(CanBeTouched(*room->Find(part), 0.5f)) << part;
      EXPECT_TRUE(room->Find("Exit/DRT"));
    }
  }
}

TEST_F(RoomsTest, AShopHasADisplayForEachLineOfItsSchedule) {
  json shops = Table("Shop"), schedule = Table("ShopSchedule");
  for (const json& shop : shops) {
    if (shop.at("Dummy")) continue;
    SceneObject* room = Enter(shop.at("Interior"));
    for (auto& [number, line] : schedule.items()) {
      // A schedule line applies to each shop in the group of the shop that it names. dump() turns
      // the number into the text that serves as the table's key.
      if (shops.at(line.at("ShopID").dump()).at("GroupID") != shop.at("GroupID")) continue;
      SCOPED_TRACE(number);
      SceneObject* display = room->Find("SocketDisplay/" + number);
      ASSERT_TRUE(display);
      bool sellsClothes = shop.at("ShopType") == "EquipmentShop";
      // Just the display types 3 and 4 have a frame, and none do in a shop that sells clothes,
      // where a character stands instead.
      bool hasFrame = !sellsClothes && (line.at("Display") == 3 || line.at("Display") == 4);
      // The game removes all other children of the display together with the goods.
      EXPECT_EQ(display->ChildCount(), sellsClothes || hasFrame ? 1 : 0);
      if (sellsClothes || hasFrame) {
        EXPECT_TRUE(display->Find(sellsClothes ? "Character/DRT" : "Frame"));
        EXPECT_TRUE(CanBeTouched(*display, 1));
      }
    }
  }
  EXPECT_TRUE(showroom.Show("prop:SoldOutA01")->Find("DRT"));
}

TEST_F(RoomsTest, EachTankIsSeenWholeByItsCameraAndFeedSinksInIt) {
  engine::Screen::SetSize(1024, 768);
  for (const json& aquarium : Table("Aquarium")) {
    for (const char* habitat : {"sea", "river"}) {
      int grade = aquarium.at("Grade");
      SCOPED_TRACE(fmt::format("{} {}", habitat, grade));
      SceneObject* room = Enter(aquarium.at("Interior"));
      SceneObject* tank = room->Find(fmt::format("Tanks/{}Tank_{}", habitat, grade));
      SceneObject* eye = room->Find(fmt::format("Cameras/{}Camera_{}", habitat, grade));
      ASSERT_TRUE(tank && eye && tank->Find("Feed"));
      // The first tank is hidden before the wanted one is shown. For grade 1 they are the same
      // object, so the opposite order would leave it hidden.
      room->Find(fmt::format("Tanks/{}Tank_1", habitat))->SetActive(false);
      // The camera's parent is activated as well, because an object below an inactive parent stays
      // inactive.
      for (SceneObject* object : {tank, eye, eye->Parent()}) object->SetActive(true);

      engine::Bounds water = tank->Find("DRT/Water")->GetComponent<Renderer>()->WorldBounds();
      for (float side : {-1.0f, 1.0f}) {
        // Takes the lower corner on one side and the upper corner on the other, both on the face
        // towards positive z. With centre (0, 1, 0) and extents (2, 1, 0.5) these are (-2, 0, 0.5)
        // and (2, 2, 0.5).
        Vector3 corner = water.center + Vector3(side * water.extents.x, side * water.extents.y, water.extents.z);
        Vector3 seen = eye->GetComponent<engine::Camera>()->WorldToViewport(corner);
        // Viewport coordinates run from 0 to 1 across the picture. A positive z means that the
        // corner is in front of the camera.
        EXPECT_TRUE(seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1 && seen.z > 0);
      }
      auto* feeding = tank->Find("FeedAnim")->GetComponent<engine::Animation>();
      ASSERT_TRUE(feeding->Play("feed"));
      // Moves to time 1 of the clip, where the flakes must have sunk into the tank's collider.
      feeding->State("feed")->time = 1;
      feeding->Sample();
      EXPECT_THAT(Physics::OverlapSphere(tank->Find("FeedAnim/Flakes")->Position(), 0.01f),
                  testing::Contains(tank->GetComponent<engine::Collider>()));
      if (grade == 2) {
        SceneObject::New("Sun")->AddComponent<engine::Light>()->object->SetAngles({45, 200, 0});
        TakePicture(fmt::format("Tank {}", habitat));
      }
    }
  }
}

TEST_F(RoomsTest, FurnitureKeepsToItsCellsHoweverItIsTurned) {
  for (const json& row : Table("Furniture")) {
    std::string name = row.at("Name");
    SCOPED_TRACE(name);
    // Coverings have no shape of their own. They are materials, one under the plain name and one
    // with "_Goods", so the measurements below don't apply.
    if (row.at("Type") == "Wallpaper" || row.at("Type") == "Linoleum") {
      for (const std::string& material : {name, name + "_Goods"}) {
        EXPECT_TRUE(showroom.Archive("furniture").Load<Material>(material)->GetTexture("_MainTex"));
      }
      continue;
    }
    Kivra::GrSize size;
    size.SetWidth(row.at("Area").at("X"));
    size.SetHeight(row.at("Area").at("Y"));
    float height = row.at("Area").at("Z");
    engine::Vector2 pivot(row.at("PivotOffset").at("X"), row.at("PivotOffset").at("Y"));
    for (Direction direction : {Direction::South, Direction::West, Direction::North, Direction::East}) {
      engine::Scenes::Reset();
      // The piece is placed as if it occupied the grid's origin. Position, angle and covered cells
      // are derived from the same direction and pivot, so a model with a wrong pivot sticks out in
      // at least some direction.
      engine::Vector2 at = MathFunctions::GetPivotPos({}, direction, pivot);
      SceneObject* piece = Put(name, {at.x, 0, at.y}, MathFunctions::GetAngleFromDirection(direction));
      GridRect cells = MathFunctions::GetGridRectBySize({}, direction, size, pivot);
      engine::Bounds bounds = piece->Find("DRT")->GetComponent<Renderer>()->WorldBounds();
      Vector3 low = bounds.center - bounds.extents, high = bounds.center + bounds.extents;
      // The margin is half a cell plus 0.01 of slack: with xMin 0 and xMax 1 the piece may span
      // -0.51 to 1.51.
      EXPECT_TRUE(low.x > cells.xMin - 0.51f && high.x < cells.xMax + 0.51f) << low.x << " to " << high.x;
      EXPECT_TRUE(low.z > cells.yMin - 0.51f && high.z < cells.yMax + 0.51f) << low.z << " to " << high.z;
      EXPECT_LT(high.y, height + 0.05f);
      if (row.at("Placement") == 2) {
        EXPECT_NEAR(high.y, height, 0.01f) << "what is put on it stands at its height";
      }
      // Exactly one collider must take a touch at the middle of the piece.
      EXPECT_EQ(Physics::OverlapSphere(bounds.center, 0.1f, LayerDef::maskForTouch).size(), 1u);
      // Only pieces that stand on the floor are in people's way.
      bool stands = row.at("Placement") == 1 || row.at("Placement") == 2;
      // The flag converts to a number: one prop collider for a piece that stands on the floor,
      // none for others.
      EXPECT_EQ(Physics::OverlapSphere({bounds.center.x, 0.3f, bounds.center.z}, 0.1f, LayerDef::maskForProp).size(),
                stands);

      bool offersRest = name.ends_with("Bed") || name.ends_with("Chair");
      // Works in both directions: beds and chairs must have a "Place", and other pieces must not.
      ASSERT_EQ(piece->Find("Place") != nullptr, offersRest);
      if (!offersRest) continue;
      for (const char* side : {"Place/Front", "Place/Left", "Place/Right"}) {
        // No layer mask is given, so any collider within 0.4 counts. The scene holds no floor
        // here, which would otherwise be found.
        EXPECT_THAT(Physics::OverlapSphere(piece->Find(side)->Position(), 0.4f), testing::IsEmpty()) << side;
      }
    }
  }
}

TEST_F(RoomsTest, APreviewsCameraSeesTheWholeOfWhatItsDisplayShows) {
  struct {
    const char *rig, *display;
    std::vector<const char*> exhibits, parts;
    float yaw, size;
  } cases[] = {
      {"PropStore Camera",
       "Prop",
       {"interior:Room_Interior_4x4_DP"},
       {"Room_wallpaper_front", "Room_wallpaper_right", "Room_linoleum"},
       -90,
       5.5f},
      {"PropStore Camera", "Prop", {"furniture:Stand_PreviewA01", "furniture:Furniture_Piano"}, {}, 0, 2},
      {"Pet Camera", "Pet", {"animal:Pet_Puppy"}, {}, 0, 0.75f},
  };
  engine::Screen::SetSize(512, 512);
  for (auto& c : cases) {
    SCOPED_TRACE(c.exhibits.front());
    engine::Scenes::Reset();
    SceneObject* rig = showroom.Show(fmt::format("utilityobject:{}", c.rig));
    EXPECT_TRUE(rig->Find("Camera/Light"));
    auto* camera = rig->Find("Camera")->GetComponent<engine::Camera>();
    camera->orthographicSize = c.size;
    SceneObject* display = rig->Find(c.display);
    display->SetLocalPosition({0, -0.5f, 12});
    for (const char* exhibit : c.exhibits) {
      // The exhibit's own turn is added to that of the display. Several exhibits of a case share
      // one place, as the piano and its stand do.
      SceneObject* shown = showroom.Show(exhibit, display->Position(), display->Angles().y + c.yaw);
      for (const char* part : c.parts) EXPECT_TRUE(shown->Find(part)) << part;
      // The two forward directions must point against each other, so that the exhibit faces the
      // camera.
      EXPECT_LT(Dot(shown->Forward(), camera->object->Forward()), 0) << "from its front";
    }
    engine::Texture picture(TakePicture(fmt::format("Preview {}", std::strchr(c.exhibits.back(), ':') + 1)));
    // The corner pixel is taken as the empty background. The pixel near the middle must differ
    // from it, or an empty picture would pass the test of the edges.
    engine::Color nothing = picture.PixelAt(0, 0);
    EXPECT_NE(picture.PixelAt(256, 236), nothing);
    int cut = 0;
    for (int i = 0; i < 512; i++) {
      // Walks along the four edges at once. Anything but background there means that the exhibit
      // runs out of the picture.
      for (int edge : {0, 511}) cut += picture.PixelAt(i, edge) != nothing || picture.PixelAt(edge, i) != nothing;
    }
    EXPECT_EQ(cut, 0);
  }
}

TEST_F(RoomsTest, AGridAtHeightZeroCoversFloorAndMeadow) {
  for (const char* ground : {"interior:Room_Interior_9x9", "world:ground01"}) {
    engine::Scenes::Reset();
    showroom.Show(ground);
    engine::MeshBuilder cells;
    cells.Plane({9, 9});
    SceneObject* grid = showroom.Show("fx:FX_IndoorRegionGrid");
    // The grid gets a plane of 9 by 9 cells and, below, an opaque black material, so ground that
    // rises above it shows up as brighter pixels.
    grid->GetComponent<engine::MeshFilter>()->mesh = std::make_shared<engine::Mesh>(cells.Take());
    auto black = std::make_shared<Material>("Custom/Grid");
    black->Set("_Color", engine::Color{0, 0, 0, 1});
    grid->GetComponent<Renderer>()->sharedMaterials = {black};
    engine::Texture picture(Look("Grid", {0.3f, 0, 0.2f}, 22));
    int showsThrough = 0;
    // Searches a block of 280 by 140 pixels around the middle of the picture, which is 1280 by
    // 800.
    for (int y = 330; y < 470; y++) {
      for (int x = 500; x < 780; x++) showsThrough += picture.PixelAt(x, y).r > 0.1f;
    }
    EXPECT_EQ(showsThrough, 0) << ground;
  }
}

TEST_F(RoomsTest, ThePlayersFurnitureStandsInTheirHome) {
  json home = ReadJson("sandbox/world/Town.json").at("House").at(0), furniture = Table("Furniture");
  auto nameOf = [&](const json& number) { return furniture.at(number.dump()).at("Name").get<std::string>(); };
  SceneObject* room = Enter(Table("House").at(home.at("HouseRef").dump()).at("InteriorName"));
  std::vector<SceneObject*> walls;
  for (const char* wall : kWalls) {
    // Puts the pieces of the three walls into one list, because wallpaper slots are numbered on
    // from wall to wall. If the first wall has 9 pieces, slot 10 is the first piece of the second.
    for (SceneObject* piece : room->Find(wall)->Children()) walls.push_back(piece);
  }
  for (const json& paper : home.at("WallPaperList")) {
    // Slots count from 1. A slot 0 would wrap to a huge index, and at() throws for that as it does
    // for a slot beyond the last.
    Cover(*walls.at(paper.at("SlotNo").get<std::size_t>() - 1), nameOf(paper.at("FurnitureRef")));
  }
  for (const json& floor : home.at("LinoleumList")) {
    // Floor slots are found by name with three digits: slot 7 is "Indoor/floor/007".
    Cover(*room->Find(fmt::format("Indoor/floor/{:03}", floor.at("SlotNo").get<int>())),
          nameOf(floor.at("FurnitureRef")));
  }
  const std::map<std::string, float> yaws = {{"South", 0}, {"West", 90}, {"North", 180}, {"East", 270}};
  for (const json& item : home.at("DecoItemList")) {
    const json& pos = item.at("Pos");
    // In the saved home Y is the depth and Z is the height in tenths of a unit, so a Z of 7
    // becomes 0.7.
    Vector3 place(pos.at("X"), pos.at("Z").get<float>() / 10, pos.at("Y"));
    // Tested before the piece is put down, since it would find itself afterwards. Pieces that are
    // already there count as obstacles, except for an item above the floor, which may stand on
    // one.
    EXPECT_TRUE(IsFree({place.x, 0, place.z}) || place.y > 0) << item;
    Put(nameOf(item.at("ItemRef")), place, yaws.at(item.at("Direction")));
  }
  // Counted with the furniture in place, so it shows that the home can still be walked through.
  EXPECT_GT(Reachable().size(), 15u);

  // Look creates the object named "Camera" that is searched for below, so it must come first.
  engine::Image picture = Look("Home", {-0.5f, 0.7f, -0.2f}, 15);
  // The quilt is blue and the boards are brown.
  auto* camera = engine::Scenes::Find("Camera")->GetComponent<engine::Camera>();
  auto colorAt = [&](const Vector3& place) {
    // Finds where a place in the world appears in the picture. A viewport x of 0.5 times the width
    // of 1280 is column 640.
    Vector3 seen = camera->WorldToViewport(place);
    return engine::Texture(picture).PixelAt(static_cast<int>(seen.x * picture.Width),
                                            static_cast<int>(seen.y * picture.Height));
  };
  engine::Color quilt = colorAt({1.5f, 0.45f, -1.5f}), boards = colorAt({0.1f, 0, 1.4f});
  EXPECT_GT(quilt.b, quilt.r);
  EXPECT_GT(boards.r, boards.b + 0.1f);
}

}  // namespace
