#include "engine/platform/Files.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Light.h"
#include "engine/render/Surroundings.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/foundation/MathFunctions.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"

#include <nlohmann/json.hpp>

#include <cstdlib>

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
class TownPictureTest : public engine::EngineTest {
 protected:
  void SetUp() override {
    engine::Screen::SetSize(1440, 800);
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
    for (const char* name : {"buildingexterior", "factory", "fielddeco", "prop", "world", "animal"}) {
      archives_[name] = engine::AssetSource::OpenArchive(Sandbox::ArchivesFolder() + "/" + name + ".ttrs");
    }
  }
  void TearDown() override { engine::Resources::SetLocal(nullptr); }
  static void TearDownTestSuite() { engine::Display::Close(); }

  static json Read(const std::string& file) {
    return json::parse(engine::Files::Read(file).value(), nullptr, true, /*ignore_comments=*/true);
  }
  SceneObject* Show(const std::string& archive, const std::string& name, const engine::Vector3& place, float yaw) {
    auto model = archives_.at(archive)->Load<engine::Template>(name);
    EXPECT_TRUE(model) << archive << ": " << name;
    if (!model) return nullptr;
    return SceneObject::Instantiate(model->Root(), place, engine::Quaternion::FromAngles({0, yaw, 0}));
  }
  // Where its middle is: its place is the cell right above the middle when its size is even.
  static engine::Vector3 Middle(const json& place, const json& row) {
    json area = row.value("Area", json::object());
    auto shift = [&](const char* side, const char* other) {
      return static_cast<int>(area.value(side, area.value(other, 2.0f))) % 2 ? 0.0f : -0.5f;
    };
    return {place.at("X").get<float>() + shift("Width", "X"), 0, place.at("Y").get<float>() + shift("Height", "Y")};
  }

  std::map<std::string, std::shared_ptr<engine::AssetSource>> archives_;
};

TEST_F(TownPictureTest, EverythingInTheTownHasAModel) {
  Show("world", "ground01", {}, 0);
  Show("world", "ground_deco_nft", {}, 0);
  json town = Read("sandbox/world/Town.json");
  int count = 0;
  for (const Kind& kind : kKinds) {
    json rows = Read(std::string("assets/data/") + kind.table + ".json");
    const json& list = town.at(kind.list);
    for (const json& thing : list.is_array() ? list : json::array({list})) {
      if (!thing.contains(kind.number)) continue;  // a field where nothing grows
      const json& row = rows.at(std::to_string(thing.at(kind.number).get<int>()));
      std::string direction = thing.value("Direction", "South");
      float yaw = direction == "South" ? 180 : direction == "West" ? 270 : direction == "East" ? 90 : 0;
      count += Show(kind.archive, row.at(kind.name), Middle(thing.at("Pos"), row), yaw) != nullptr;
    }
  }
  json skins = Read("assets/data/FactorySkin.json");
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
  engine::Image picture = engine::Display::Picture();
  if (const char* folder = std::getenv("KIVRA_PICTURES"))
    engine::Display::SavePicture(folder + std::string("/Town.png"));
  // The meadow in the foreground is green, the lake in the distance blue.
  auto pixel = [&](int x, int y) { return &picture.Pixels[(static_cast<std::size_t>(y) * picture.Width + x) * 4]; };
  EXPECT_GT(pixel(700, 780)[1], pixel(700, 780)[2]);
  EXPECT_LT(engine::Display::LatestCosts().calls, 60);
}

}  // namespace
