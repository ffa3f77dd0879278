/*
 * Checks how GameManager passes awakening, frames and unloading on to the managers registered with
 * it. Three witnesses, registered for all scenes, for towns and for outdoors, append their name
 * and the callback to the shared list `calls`. Take() empties that list as it reads it, so an
 * expectation sees just what has happened since the one before.
 */
#include "game/core/GameManager.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/InGameTools.h"
#include "game/data/DataManager.h"
#include "game/foundation/IManager.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/scenes/GameMain.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <string>
#include <vector>

namespace {

std::vector<std::string> calls;

// Notes the callbacks that it receives. It is registered behind the game's own managers.
class Witness final : public IManager, public IUpdatable {
 public:
  explicit Witness(std::string name) : name_(std::move(name)) {}
  void Awake() override { Hear("Awake"); }
  void Update() override { Hear("Update"); }
  void UnloadIndoor() override { Hear("UnloadIndoor"); }
  void UnloadOutdoor() override { Hear("UnloadOutdoor"); }
  void UnloadTown(bool) override { Hear("UnloadTown"); }
  void UnloadGame() override { Hear("UnloadGame"); }

 private:
  void Hear(const char* what) { calls.push_back(name_ + " " + what); }
  std::string name_;
};

using Calls = std::vector<std::string>;
Calls Take() { return std::exchange(calls, {}); }

class GameManagerTest : public GameTest {
 protected:
  GameManagerTest() {
    // Tests run in the project's main folder.
    engine::Resources::SetLocal(engine::AssetSource::OpenFolder("assets/resources"));
    GameManager::Awake(nullptr);  // no manager is called, because the scene is empty
    // The witnesses are static because they are registered by reference and nothing here takes
    // them out again, while the fixture is built anew for each test.
    static Witness all("all"), town("town"), outdoor("outdoor");
    // A static initializer runs once in the process, so later fixtures do not register the
    // witnesses a second time. The comma expression ends in true just to give the variable a
    // value.
    [[maybe_unused]] static const bool areRegistered =
        (GameManager::RegisterManager(SceneType::All, all), GameManager::RegisterManager(SceneType::Town, town),
         GameManager::RegisterManager(SceneType::Outdoor, outdoor), true);
    Take();
  }
  ~GameManagerTest() override {
    GameManager::SceneMain = nullptr;
    engine::Resources::SetLocal(nullptr);
  }
};

TEST_F(GameManagerTest, ItsObjectsAreMadeOnceAndOutliveTheScene) {
  ASSERT_TRUE(GameManager::GameMain && GameManager::Tools);
  auto* first = GameManager::GameMain.Get();
  // Load("Frontend") looks for the scene under "Scenes/Frontend", so this small template is the
  // scene that opens.
  engine::Resources::Local().Put("Scenes/Frontend", engine::Template::Read("<object name=\"Title\"/>"));
  engine::Scenes::Load("Frontend");
  engine::Scenes::Run();
  GameManager::Awake(nullptr);
  EXPECT_EQ(GameManager::GameMain.Get(), first);
  EXPECT_EQ(GameManager::CurrentScene, SceneType::FrontendMenu);
  EXPECT_EQ(Take(), Calls{"all Awake"});
}

// The scene alone does not decide: outdoors, the town and outdoor managers get no frames in phase
// Prepare and do get them in phase Loaded. Indoors, the town's manager still gets them but the
// outdoor one does not.
TEST_F(GameManagerTest, FramesReachThoseWhomThePlaceConcerns) {
  struct {
    SceneType scene;
    TownScenePhase phase;
    Calls updated;
  } cases[] = {
      {SceneType::FrontendMenu, TownScenePhase::None, {"all Update"}},
      {SceneType::Outdoor, TownScenePhase::Prepare, {"all Update"}},
      {SceneType::Outdoor, TownScenePhase::Loaded, {"all Update", "town Update", "outdoor Update"}},
      {SceneType::Indoor, TownScenePhase::Loaded, {"all Update", "town Update"}},
  };
  for (auto& c : cases) {
    GameManager::SetCurrentSceneType(c.scene);
    GameManager::SetCurrentTownScenePhase(c.phase);
    GameManager::Update();
    EXPECT_EQ(Take(), c.updated) << static_cast<int>(c.scene) << " in phase " << static_cast<int>(c.phase);
  }
}

// The unloading goes from the narrowest to the widest: outdoor, town, game. Within each round the
// managers are called in the reverse order of their registration. UnloadIndoor is not called,
// because the scene that is left is an outdoor one.
TEST_F(GameManagerTest, LeavingTheGameFromATownLetsGoInReverse) {
  GameManager::SetCurrentScene(1, 1, InstanceID::InvalidID, 0, InstanceID::InvalidID, 0, 0);
  EXPECT_EQ(GameManager::CurrentScene, SceneType::Outdoor);
  GameManager::UnloadGame();
  EXPECT_EQ(Take(),
            (Calls{"outdoor UnloadOutdoor", "town UnloadOutdoor", "all UnloadOutdoor", "outdoor UnloadTown",
                   "town UnloadTown", "all UnloadTown", "outdoor UnloadGame", "town UnloadGame", "all UnloadGame"}));
  EXPECT_EQ(GameManager::CurrentScene, SceneType::None);
  EXPECT_EQ(GameManager::GetMapType(), -1);
  EXPECT_THAT(TakeComplaints(), testing::Each("Cannot find player character"));
}

}  // namespace
