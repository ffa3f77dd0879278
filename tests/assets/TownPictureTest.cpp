/*
 * Builds the town from its tables and models, then judges pictures of it by the colour of single
 * pixels and by what drawing them cost. SetUp shows the ground, the things with their crops and
 * animals, the shells and last the camera. A test aims with LookAt, takes a picture and asks Seen
 * for the pixel at a place in the world. Seen projects with the camera as it stands at that
 * moment, so the camera must not move between a picture and the questions about it.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/data/grid/GridTiles.h"
#include "game/data/town/FieldSlot.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/assets/TownPlan.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

using engine::SceneObject;
using engine::Vector3;
using nlohmann::json;

struct Pixel {
  int red, green, blue;

  // Channels are compared with each other, which tolerates some change of light: 90, 130, 60 is
  // grass, since 130 exceeds both 100 and 90.
  bool IsGrass() const { return green > red + 10 && green > blue + 30; }
  bool IsWater() const { return blue > red + 40 && green > red + 20; }
  bool IsGravel() const { return red >= green && green > blue + 10 && blue > 120; }
};

// Shows the invented world's town with the models of its archives. A few kinds of things are left out.
class TownPictureTest : public TownPlan {
 protected:
  void SetUp() override {
    engine::Screen::SetSize(1440, 800);
    showroom.Show("world:ground01");
    showroom.Show("world:ground_deco_nft");
    showroom.Show("world:Train_MyTown", {0, 0, -39.5f});
    for (const Thing& thing : things_) ShowThing(thing);
    ShowShells();
    auto eye = showroom.Archive("utilityobject").Load<engine::Template>("Town Camera");
    camera = SceneObject::Instantiate(eye->Root())->GetComponent<engine::Camera>();
  }

  void LookAt(const Vector3& place, float distance) {
    // Stepping back along the camera's own view keeps its angle and puts the place in the middle
    // of the picture.
    camera->object->SetPosition(place - camera->object->Forward() * distance);
  }
  Pixel Seen(const engine::Image& picture, const Vector3& place) const {
    Vector3 at = camera->WorldToScreen(place);
    // Screen heights count from the bottom and picture rows from the top, so height 0 is row 799
    // of 800.
    int x = static_cast<int>(at.x), y = picture.Height - 1 - static_cast<int>(at.y);
    if (x < 0 || y < 0 || x >= picture.Width || y >= picture.Height) throw std::out_of_range("It is out of view.");
    // A pixel takes 4 bytes: x = 10, y = 2 in a picture 1440 wide starts at (2880 + 10) * 4 =
    // 11560.
    const std::uint8_t* bytes = &picture.Pixels[(static_cast<std::size_t>(y) * picture.Width + x) * 4];
    return {bytes[0], bytes[1], bytes[2]};
  }

  // Shows a villager with the clothes and colours that the table of villagers names.
  void ShowVillager(int number, const Vector3& place, float yaw, const std::string& clip) {
    json villager = RowOf("Npc", number);
    std::string exhibit = "characteranimation:Bone_human", hair = RowOf("Equipment", villager.at("Hair")).at("Name");
    for (auto [column, archive] : {std::pair("Hair", "characterhairparts"),
                                   {"Face", "characterfaceparts"},
                                   {"Body", "characterequipment"},
                                   {"HeadAcc", "characterequipment"}}) {
      // A 0 in the table means that nothing is worn there, so no row is looked up.
      if (villager.at(column) == 0) continue;
      exhibit += fmt::format("&{}:{}", archive, RowOf("Equipment", villager.at(column)).at("Name").get<std::string>());
    }
    SceneObject* person = showroom.Show(exhibit + "&characteranimation:AnimSet_human@" + clip, place, yaw);
    // The order matters: the first call tints the whole person, hair included, and the second
    // overwrites the tint of the hair.
    Tint(person, RowOf("SkinColor", villager.at("SkinColorID")).at("BaseColor"));
    Tint(person->Find(hair), RowOf("HairColor", villager.at("HairColorID")).at("ColorR"));
  }

  engine::Camera* camera = nullptr;
  // Counts the models of things, crops, animals and shells, but not the ground, the train or the
  // villagers.
  int count = 0;

 private:
  static void Tint(SceneObject* part, const json& color) {
    auto level = [&](const char* name) { return color.at(name).get<float>() / 255; };
    for (auto* renderer : part->GetComponentsInChildren<engine::Renderer>())
      renderer->Material()->Set("_SkinTint", engine::Color{level("R"), level("G"), level("B"), 1});
  }
  SceneObject* ShowRow(const std::string& archive, const json& row, const Vector3& place, float yaw = 0) {
    count++;
    return showroom.Show(archive + ":" + row.at("Name").get<std::string>(), place, yaw);
  }

  // Shows the thing with what grows or lives on it.
  void ShowThing(const Thing& thing) {
    const json& record = thing.record;
    SceneObject* model = Show(thing, record.contains("CropRef") ? "~on~off" : "");
    count++;
    if (model->Find("01")) Join(thing, model);
    if (record.contains("CropRef")) ShowRow("prop", RowOf("Crop", record.at("CropRef")), thing.Place());
    if (record.contains("PetRef"))
      ShowRow("animal", RowOf("Pet", record.at("PetRef")), model->Find("Socket_Rest")->Position());
    constexpr Vector3 kStands[] = {{-1.4f, 0, 1.2f}, {1.2f, 0, 1.4f}, {0, 0, 0.4f}, {1.7f, 0, 0.1f}};
    for (std::size_t i = 0; const json& animal : record.value("LivestockList", json::array())) {
      // A fifth animal starts again at the first stand. The yaw depends on the offset to the side,
      // so x = -1.4 turns the animal by 56 degrees.
      Vector3 stand = kStands[i++ % std::size(kStands)];
      ShowRow("animal", RowOf("Livestock", animal.at("LivestockRef")), thing.Place() + stand, stand.x * -40);
    }
  }
  // Gives a path or a fence the shape that fits its neighbours.
  void Join(const Thing& tile, SceneObject* model) const {
    auto has = [&](int x, int y) -> int {
      GridPos cell(tile.cell.gridX + x, tile.cell.gridY + y);
      return std::ranges::any_of(things_,
                                 [&](const Thing& other) { return other.name == tile.name && other.cell == cell; });
    };
    // A diagonal neighbour counts only if at least one of the two cells beside both tiles is taken
    // as well.
    auto corner = [&](int x, int y) { return has(x, y) & (has(x, 0) | has(0, y)); };
    // Each neighbour sets one bit of the index, in the order of the table. A fence with neighbours
    // at x + 1 and x - 1 has index 2 + 4 = 6, a path with the same neighbours 8 + 16 = 24.
    GridFloorAttr piece =
        tile.row.at("Type") == "Fence"
            ? GridFence::FenceAttrList()[has(0, -1) | has(1, 0) << 1 | has(-1, 0) << 2 | has(0, 1) << 3]
            : GridFloor::FloorAttrList()[corner(1, -1) | has(0, -1) << 1 | corner(-1, -1) << 2 | has(1, 0) << 3 |
                                         has(-1, 0) << 4 | corner(1, 1) << 5 | has(0, 1) << 6 | corner(-1, 1) << 7];
    model->Child(0)->GetComponent<engine::MeshFilter>()->mesh =
        model->Find(fmt::format("{:02}", piece.selectedNo))->GetComponent<engine::MeshFilter>()->mesh;
    model->SetAngles({0, MathFunctions::GetAngleFromDirection(piece.selectedDir), 0});
  }
  void ShowShells() {
    auto slots = showroom.Show("world:FieldSlot_nft01")->Find("Shellfish")->GetComponentsInChildren<FieldSlot>();
    // Only the length of the list is used: shell i goes to slot i, whose index leads through the
    // FieldSlot table to the model. More shells than slots throw.
    for (std::size_t i = 0; i < town.at("ShellfishList").size(); i++) {
      json shell = RowOf("Shellfish", RowOf("FieldSlot", slots.at(i)->slotIndex).at("ReferenceID"));
      ShowRow("prop", shell, slots.at(i)->object->Position());
    }
  }

  // Filled before SetUp shows the first thing, because Join also needs the neighbours that are
  // shown later.
  const std::vector<Thing> things_ = Things();
};

TEST_F(TownPictureTest, EverythingInTheTownHasAModel) {
  EXPECT_GE(count, 74);
  LookAt({0, 0, -1}, 68);
  engine::Image picture = TakePicture("Town");
  EXPECT_TRUE(Seen(picture, {21, 0, 18}).IsGrass());
  EXPECT_TRUE(Seen(picture, {20, 0, -0.5f}).IsGravel());
  EXPECT_TRUE(Seen(picture, {-18, -0.5f, -41}).IsWater()) << "the lake";
  EXPECT_TRUE(Seen(picture, {-43, -0.5f, -9}).IsWater()) << "the river";
  EXPECT_FALSE(Seen(picture, {0, 2, -8}).IsGrass()) << "the house";
  EXPECT_LT(engine::Display::LatestCosts().calls, 60);
}

TEST_F(TownPictureTest, FromNearOnlyWhatIsInViewIsDrawn) {
  LookAt({0, 0, -1}, 68);
  // Taken only for its costs, which have to be read before the next picture replaces them.
  engine::Display::Picture();
  int fromFar = engine::Display::LatestCosts().triangles;

  LookAt({3, 0, -2}, 24);
  engine::Image picture = TakePicture("TownFromNear");
  EXPECT_TRUE(Seen(picture, {9, 0, 2}).IsGrass());
  EXPECT_TRUE(Seen(picture, {7, 0, -0.3f}).IsGravel());
  EXPECT_FALSE(Seen(picture, {0, 2, -8}).IsGrass()) << "the house";
  EXPECT_LT(engine::Display::LatestCosts().triangles, fromFar * 2 / 3);
}

TEST_F(TownPictureTest, VillagersStandAndWalkOnTheRoad) {
  const struct {
    int number;
    Vector3 place;
    float yaw;
    const char* clip;
  } villagers[] = {{2001, {2.6f, 0, -0.6f}, 30, "m_idle01"},
                   {5000, {3.8f, 0, -0.4f}, -40, "w_idle01"},
                   {1000, {8, 0, 0.2f}, -80, "walk01@0.2"},
                   {2004, {-1.5f, 0, 0}, 70, "walk01@0.1"},
                   {2007, {0.2f, 0, 5}, 0, "walk01@0.3"}};
  LookAt({5, 0, 0}, 20);
  // The same view without villagers, so that a difference at chest height can only come from them.
  engine::Image empty = engine::Display::Picture();
  for (auto& [number, place, yaw, clip] : villagers) ShowVillager(number, place, yaw, clip);
  engine::Image picture = TakePicture("TownWithVillagers");
  for (auto& villager : villagers) {
    Vector3 chest = villager.place + Vector3(0, 0.6f, 0);
    Pixel before = Seen(empty, chest), now = Seen(picture, chest);
    // The differences of the channels add up: from 150, 140, 110 to 120, 150, 130 they make 30 +
    // 10 + 20 = 60.
    EXPECT_GT(std::abs(now.red - before.red) + std::abs(now.green - before.green) + std::abs(now.blue - before.blue),
              20)
        << villager.number;
  }
}

TEST_F(TownPictureTest, TheLakeMoves) {
  LookAt({-6, 0, -32}, 28);
  engine::Image before = TakePicture("Harbour");
  // The camera stays and only time moves on between the two pictures.
  engine::Clock::Turn(0.3);
  engine::Scenes::Run();
  engine::Image after = engine::Display::Picture();
  int changed = 0;
  // Probes about 200 points along 10 units of the lake and counts those whose red has changed.
  for (float x = -16; x < -6; x += 0.05f)
    changed += Seen(before, {x, -0.5f, -40}).red != Seen(after, {x, -0.5f, -40}).red;
  EXPECT_GT(changed, 5);
}

}  // namespace
