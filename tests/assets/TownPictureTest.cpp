#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "tests/assets/AssetsTest.h"

namespace {

using engine::SceneObject;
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
};

// The invented world's town with the models that its archives hold, as far as a model's name is all that it takes.
class TownPictureTest : public AssetsTest {
 protected:
  void SetUp() override { engine::Screen::SetSize(1440, 800); }

  SceneObject* Show(const std::string& archive, const std::string& name, const engine::Vector3& place, float yaw) {
    return showroom.Show(archive + ":" + name, place, yaw);
  }
  // Where its middle is: its place is the cell right above the middle when its size is even.
  static engine::Vector3 Middle(const json& place, const json& row) {
    json area = row.value("Area", json::object());
    auto shift = [&](const char* side, const char* other) {
      return static_cast<int>(area.value(side, area.value(other, 2.0f))) % 2 ? 0.0f : -0.5f;
    };
    return {place.at("X").get<float>() + shift("Width", "X"), 0, place.at("Y").get<float>() + shift("Height", "Y")};
  }
};

TEST_F(TownPictureTest, EverythingInTheTownHasAModel) {
  Show("world", "ground01", {}, 0);
  Show("world", "ground_deco_nft", {}, 0);
  json town = ReadJson("sandbox/world/Town.json");
  int count = 0;
  for (const Kind& kind : kKinds) {
    json rows = ReadJson(std::string("assets/data/") + kind.table + ".json");
    const json& list = town.at(kind.list);
    for (const json& thing : list.is_array() ? list : json::array({list})) {
      if (!thing.contains(kind.number)) continue;  // a field where nothing grows
      const json& row = rows.at(std::to_string(thing.at(kind.number).get<int>()));
      std::string direction = thing.value("Direction", "South");
      float yaw = direction == "South" ? 180 : direction == "West" ? 270 : direction == "East" ? 90 : 0;
      count += Show(kind.archive, row.at(kind.name), Middle(thing.at("Pos"), row), yaw) != nullptr;
    }
  }
  json skins = ReadJson("assets/data/FactorySkin.json");
  for (const json& factory : town.at("FactoryList")) {
    for (auto& [id, skin] : skins.items()) {
      if (skin.at("Factory") != factory.at("FactoryRef") || !skin.value("Default", false)) continue;
      count += Show("factory", skin.at("Name"), Middle(factory.at("Pos"), skin), 0) != nullptr;
    }
  }
  EXPECT_GE(count, 50);

  SceneObject* eye = SceneObject::New("Camera");
  eye->SetPosition({0, 27, -31});
  eye->SetRotation(engine::Quaternion::FromAngles({42, 0, 0}));
  auto* camera = eye->AddComponent<engine::Camera>();
  camera->fieldOfView = 42;
  camera->background = {0.74f, 0.88f, 0.95f, 1};
  camera->clear = engine::Camera::Clear::Color;
  SceneObject* sun = SceneObject::New("Sun");
  sun->SetRotation(engine::Quaternion::FromAngles({52, 35, 0}));
  sun->AddComponent<engine::Light>();
  engine::Image picture = TakePicture("Town");
  // The meadow in the foreground is green, the lake in the distance blue.
  auto pixel = [&](int x, int y) { return &picture.Pixels[(static_cast<std::size_t>(y) * picture.Width + x) * 4]; };
  EXPECT_GT(pixel(700, 780)[1], pixel(700, 780)[2]);
  EXPECT_LT(engine::Display::LatestCosts().calls, 60);
}

}  // namespace
