#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

// A small scene like the game's own: a template, components that call each other by messages and events, and routines
// that take time.
namespace engine {
namespace {

using testing::ElementsAre;

// Grows in stages. Sends a message after each stage, and raises an event when it is ripe.
class Crop : public Component {
 public:
  void Start() override { StartRoutine(Grow(this)); }

  float growthSeconds = 1;
  int stages = 1;
  int stage = 0;
  Event onRipe;

 private:
  static Routine Grow(Ref<Crop> crop) {
    while (crop->stage < crop->stages) {
      co_yield WaitForSeconds(crop->growthSeconds);
      crop->stage++;
      crop->object->SendMessage("OnGrown", crop->stage);
    }
    crop->onRipe.Raise();
  }
};

// The sign above a crop. It gets one leaf for each stage, which grows to full size in a second.
class Sign : public Component {
 public:
  void OnGrown(int stage) {
    SceneObject* next = SceneObject::Instantiate(*leaf, object);
    next->SetLocalScale({});
    Tweens::Scale(next, Vector3::One(), 1);
    next->SetLocalPosition({0, static_cast<float>(stage)});
  }

  Ref<SceneObject> leaf;
};

class Farmer : public Component {
 public:
  void Harvest(SceneObject* field) {
    harvested.push_back(field->Name());
    field->Destroy();
  }
  std::vector<std::string> harvested;
};

const Declares<Crop> crop("Crop", [](auto& type) {
  type.Field("growthSeconds", &Crop::growthSeconds);
  type.Field("stages", &Crop::stages);
  type.Field("onRipe", &Crop::onRipe);
});
const Declares<Sign> sign("Sign", [](auto& type) {
  type.Field("leaf", &Sign::leaf);
  type.Operation("OnGrown", &Sign::OnGrown);
});
const Declares<Farmer> farmer("Farmer", [](auto& type) { type.Operation("Harvest", &Farmer::Harvest); });

constexpr const char* kFarm = R"xml(
<object name="Farm">
  <Farmer/>
  <object name="Leaf" active="false"/>
  <object name="Wheat">
    <Crop growthSeconds="2" stages="3" onRipe="/:Farmer.Harvest(.)"/>
    <Sign leaf="/Leaf"/>
  </object>
  <object name="Corn">
    <Crop growthSeconds="10" onRipe="/:Farmer.Harvest(.)"/>
  </object>
</object>)xml";

class FirstScene : public EngineTest {};

TEST_F(FirstScene, CropsGrowAndAreHarvested) {
  SceneObject* farm = SceneObject::Instantiate(Template::Read(kFarm)->Root());
  auto* farmer = farm->GetComponent<Farmer>();
  Ref<SceneObject> wheat = farm->Find("Wheat");
  Scenes::Run(4.5);
  EXPECT_EQ(wheat->GetComponent<Crop>()->stage, 2);
  EXPECT_EQ(wheat->ChildCount(), 2);
  EXPECT_EQ(wheat->Child(1)->Position(), Vector3(0, 2, 0));
  EXPECT_EQ(wheat->Child(0)->LocalScale(), Vector3::One());
  EXPECT_NEAR(wheat->Child(1)->LocalScale().x, 0.5f, 0.05f);
  Scenes::Run(2);
  EXPECT_THAT(farmer->harvested, ElementsAre("Wheat"));
  EXPECT_FALSE(wheat);
  // A field that is inactive does not grow.
  farm->Find("Corn")->SetActive(false);
  Scenes::Run(10);
  EXPECT_THAT(farmer->harvested, ElementsAre("Wheat"));
}

}  // namespace
}  // namespace engine
