#include "engine/platform/Clock.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/foundation/MathFunctions.h"
#include "game/world/FieldSlot.h"
#include "schema/design/Building.h"
#include "tests/assets/AssetsTest.h"

#include <algorithm>
#include <map>

namespace {

using engine::SceneObject;
using engine::Vector3;
using Kivra::Blueprint::Direction;
using nlohmann::json;

// Which list of the town holds what: the column with its number, the table behind it, the column with its model's name,
// and the archive.
struct Kind {
  const char *list, *number, *table, *name, *archive;
};
constexpr Kind kKinds[] = {
    {"House", "HouseRef", "House", "Name", "buildingexterior"},
    {"ShopList", "ShopRef", "Shop", "Exterior", "buildingexterior"},
    {"BeautyShop", "BeautyShopRef", "BeautyShop", "Exterior", "buildingexterior"},
    {"Aquarium", "AquariumRef", "Aquarium", "Exterior", "buildingexterior"},
    {"WareHouseList", "WareHouseRef", "WareHouse", "Exterior", "buildingexterior"},
    {"LandmarkList", "LandmarkRef", "Landmark", "Exterior", "buildingexterior"},
    {"FarmList", "FarmRef", "Farm", "Exterior", "prop"},
    {"FarmList", "CropRef", "Crop", "Name", "prop"},
    {"TreeList", "TreeRef", "Tree", "Name", "prop"},
    {"RanchList", "RanchRef", "Ranch", "Exterior", "prop"},
    {"FacilityList", "FacilityRef", "Facility", "Exterior", "fielddeco"},
    {"FieldDecoList", "ArtifactRef", "Artifact", "Exterior", "fielddeco"},
    {"NamePlateList", "ArtifactRef", "Artifact", "Exterior", "fielddeco"},
};

const std::map<std::string, Direction> kDirections = {
    {"South", Direction::South}, {"East", Direction::East}, {"North", Direction::North}, {"West", Direction::West}};

struct Pixel {
  int red, green, blue;

  bool IsGrass() const { return green > red + 10 && green > blue + 30; }
  bool IsWater() const { return blue > red + 40 && green > red + 20; }
  bool IsGravel() const { return red >= green && green > blue + 10 && blue > 120; }
};

// The invented world's town with the models that its archives hold, as far as a model's name is all that it takes.
class TownPictureTest : public AssetsTest {
 protected:
  void SetUp() override {
    engine::Screen::SetSize(1440, 800);
    showroom.Show("world:ground01");
    showroom.Show("world:ground_deco_nft");
    showroom.Show("world:Train_MyTown", {0, 0, -39.5f});
    ShowLists();
    ShowFactories();
    ShowLivestock();
    ShowSlots();
    auto eye = showroom.Archive("utilityobject").Load<engine::Template>("Town Camera");
    camera = SceneObject::Instantiate(eye->Root())->GetComponent<engine::Camera>();
  }

  void LookAt(const Vector3& place, float distance) {
    camera->object->SetPosition(place - camera->object->Forward() * distance);
  }
  Pixel Seen(const engine::Image& picture, const Vector3& place) const {
    Vector3 at = camera->WorldToScreen(place);
    int x = static_cast<int>(at.x), y = picture.Height - 1 - static_cast<int>(at.y);
    if (x < 0 || y < 0 || x >= picture.Width || y >= picture.Height) throw std::out_of_range("It is out of view.");
    const std::uint8_t* bytes = &picture.Pixels[(static_cast<std::size_t>(y) * picture.Width + x) * 4];
    return {bytes[0], bytes[1], bytes[2]};
  }

  const json town = ReadJson("sandbox/world/Town.json");
  engine::Camera* camera = nullptr;
  int count = 0;

 private:
  static json RowOf(const std::string& table, const json& number) { return Table(table).at(number.dump()); }
  static Vector3 CellOf(const json& thing) { return {thing.at("Pos").at("X"), 0, thing.at("Pos").at("Y")}; }

  void Show(const std::string& archive, const json& name, const Vector3& place, float yaw = 0) {
    count += showroom.Show(archive + ":" + name.get<std::string>(), place, yaw) != nullptr;
  }
  void Place(const std::string& archive, const json& name, const json& thing, const json& row) {
    Direction direction = kDirections.at(thing.value("Direction", "South"));
    json pivot = row.value("PivotOffset", json::object());
    Vector3 offset = MathFunctions::RotateOffset(direction, Vector3(pivot.value("X", 0.0f), 0, pivot.value("Y", 0.0f)));
    Show(archive, name, CellOf(thing) - offset, MathFunctions::GetAngleFromDirection(direction));
  }

  void ShowLists() {
    for (const Kind& kind : kKinds) {
      const json& list = town.at(kind.list);
      for (const json& thing : list.is_array() ? list : json::array({list})) {
        if (!thing.contains(kind.number)) continue;  // a field where nothing grows
        json row = RowOf(kind.table, thing.at(kind.number));
        Place(kind.archive, row.at(kind.name), thing, row);
      }
    }
  }
  void ShowFactories() {
    for (const json& owned : town.at("FactorySkinList")) {
      json skin = RowOf("FactorySkin", owned.at("SkinRef"));
      for (const json& factory : town.at("FactoryList")) {
        if (owned.at("Apply") && skin.at("Factory") == factory.at("FactoryRef"))
          Place("factory", skin.at("Name"), factory, skin);
      }
    }
  }
  void ShowLivestock() {
    constexpr Vector3 kStands[] = {{-1.4f, 0, 1.2f}, {1.2f, 0, 1.4f}, {0, 0, 0.4f}, {1.7f, 0, 0.1f}};
    for (const json& ranch : town.at("RanchList")) {
      std::size_t i = 0;
      for (const json& animal : ranch.at("LivestockList")) {
        Vector3 stand = kStands[i++ % std::size(kStands)];
        Show("animal", RowOf("Livestock", animal.at("LivestockRef")).at("Name"), CellOf(ranch) + stand, stand.x * -40);
      }
    }
  }
  // The sites that are not cleared yet, and as many shells as the town has.
  void ShowSlots() {
    const json& cleared = town.at("SiteDic").at("1").at("FieldSlotRefs");
    std::size_t shells = 0;
    for (FieldSlot* slot : showroom.Show("world:FieldSlot_nft01")->GetComponentsInChildren<FieldSlot>()) {
      json row = RowOf("FieldSlot", slot->slotIndex);
      if (row.at("Type") == "Site" && std::ranges::count(cleared, json(slot->slotIndex)) == 0) {
        Show("prop", RowOf("Site", row.at("ReferenceID")).at("Name"), slot->object->Position());
      } else if (row.at("Type") == "WildShellfish" && shells++ < town.at("ShellfishList").size()) {
        Show("prop", RowOf("Shellfish", row.at("ReferenceID")).at("Name"), slot->object->Position());
      }
    }
  }
};

TEST_F(TownPictureTest, EverythingInTheTownHasAModel) {
  EXPECT_GE(count, 69);
  LookAt({0, 0, -1}, 68);
  engine::Image picture = TakePicture("Town");
  EXPECT_TRUE(Seen(picture, {21, 0, 18}).IsGrass());
  EXPECT_TRUE(Seen(picture, {20, 0, -0.5f}).IsGravel());
  EXPECT_TRUE(Seen(picture, {-12, -0.5f, -41}).IsWater()) << "the lake";
  EXPECT_TRUE(Seen(picture, {-43, -0.5f, -9}).IsWater()) << "the river";
  EXPECT_FALSE(Seen(picture, {0, 2, -8}).IsGrass()) << "the house";
  EXPECT_LT(engine::Display::LatestCosts().calls, 60);
}

TEST_F(TownPictureTest, FromNearOnlyWhatIsInViewIsDrawn) {
  LookAt({0, 0, -1}, 68);
  engine::Display::Picture();
  int fromFar = engine::Display::LatestCosts().triangles;

  LookAt({3, 0, -2}, 24);
  engine::Image picture = TakePicture("TownFromNear");
  EXPECT_TRUE(Seen(picture, {9, 0, 2}).IsGrass());
  EXPECT_TRUE(Seen(picture, {7, 0, -0.3f}).IsGravel());
  EXPECT_FALSE(Seen(picture, {0, 2, -8}).IsGrass()) << "the house";
  EXPECT_LT(engine::Display::LatestCosts().triangles, fromFar * 2 / 3);
}

TEST_F(TownPictureTest, TheLakeMoves) {
  LookAt({-6, 0, -32}, 28);
  engine::Image before = TakePicture("Harbour");
  engine::Clock::Turn(0.3);
  engine::Scenes::Run();
  engine::Image after = engine::Display::Picture();
  int changed = 0;
  for (float x = -16; x < -6; x += 0.05f)
    changed += Seen(before, {x, -0.5f, -40}).red != Seen(after, {x, -0.5f, -40}).red;
  EXPECT_GT(changed, 5);
}

}  // namespace
