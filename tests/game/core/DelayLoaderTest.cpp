/*
 * Schedules houses at various distances and checks when DelayLoaderManager asks them to load their
 * resources. Each Update loads a limited number, depending on whether the camera is idle, and
 * prefers near houses, then visible ones, then those farther off. The fixture puts its own camera
 * into the global scene, and the tests count loadings through the houses themselves.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/traits/TraitVisibility.h"
#include "tests/support/EngineTest.h"

using engine::SceneObject;

namespace {

// Counts how often its resources were loaded.
class House final : public engine::Component, public IResourceLoadable {
 public:
  void OnLoadScheduledResource(const std::any&) override { loaded++; }
  int loaded = 0;
};

class DelayLoaderTest : public engine::EngineTest {
 protected:
  DelayLoaderTest() {
    loader_.Activate();
    camera_ = SceneObject::New("Camera")->AddComponent<CameraController>();
    camera_->isIdle = true;
    GameManager::Scene->CameraController = camera_;
  }
  // The scene is global, so it must not keep pointing to this test's camera.
  ~DelayLoaderTest() override { GameManager::Scene->CameraController = nullptr; }

  House* Build(float x, TraitVisibility* visibility = nullptr) {
    auto* house = SceneObject::New("House")->AddComponent<House>();
    house->object->SetPosition({x, 9, 0});
    loader_.AddToScheduler(*house, house->object, visibility);
    houses_.push_back(house);
    return house;
  }
  // Some tests destroy houses that are still in the list. Their Ref is then empty and counts as
  // nothing loaded.
  int Loaded() const {
    int count = 0;
    for (auto& house : houses_) count += house ? house->loaded : 0;
    return count;
  }
  void RunFrame() {
    engine::Scenes::Run(0.1);
    loader_.Update();
  }

  DelayLoaderManager loader_;
  CameraController* camera_;
  std::vector<engine::Ref<House>> houses_;
};

}  // namespace

TEST_F(DelayLoaderTest, LoadsLessWhileTheCameraMoves) {
  // An idle camera allows 30 houses in one update and a moving one 3. The pause adds none, and the
  // last update takes the remaining 12.
  for (int i = 0; i < 45; i++) Build(4);
  loader_.Update();
  EXPECT_EQ(Loaded(), 30);
  camera_->isIdle = false;
  loader_.Update();
  EXPECT_EQ(Loaded(), 33);
  camera_->isIdle = true;
  loader_.Pause();
  loader_.Update();
  EXPECT_EQ(Loaded(), 33);
  loader_.Resume();
  loader_.Update();
  EXPECT_EQ(Loaded(), 45);
}

TEST_F(DelayLoaderTest, LoadsWhatIsNearFirstThenWhatIsSeen) {
  auto* visibility = SceneObject::New()->AddComponent<TraitVisibility>();
  visibility->isVisible = true;
  House *near = Build(4), *seen = Build(500, visibility), *far = Build(25), *hidden = Build(500);
  loader_.Update();
  EXPECT_EQ(near->loaded, 1);
  EXPECT_EQ(Loaded(), 1);
  RunFrame();
  RunFrame();
  EXPECT_EQ(seen->loaded, 1);
  // Ten more frames make one second, enough for the house at 25 but not for the one at 500 that
  // nobody sees.
  for (int i = 0; i < 10; i++) RunFrame();
  EXPECT_EQ(far->loaded, 1);
  EXPECT_EQ(hidden->loaded, 0);
  loader_.LoadImmediately(*hidden);
  EXPECT_EQ(Loaded(), 4);
}

TEST_F(DelayLoaderTest, ForgetsWhatIsGone) {
  // Houses can go in three ways: with their whole object, as a component alone, or by leaving the
  // schedule while they live on.
  Build(1)->object->DestroyNow();
  SceneObject::DestroyNow(Build(1));
  loader_.RemoveFromScheduler(*Build(1));
  House* rest = Build(1000);
  loader_.Update();
  EXPECT_EQ(Loaded(), 0);
  // Flush loads what is still scheduled whatever its distance, even the house at 1000.
  loader_.Flush();
  EXPECT_EQ(rest->loaded, 1);
  loader_.UnloadGame();
  loader_.AddToScheduler(*rest, rest->object, nullptr, {}, DelayLoaderManager::SchedulePolicy::None);
  EXPECT_EQ(rest->loaded, 1) << "nobody asks for it any more";
}

TEST_F(DelayLoaderTest, LooksAnewInEachGame) {
  for (int game : {1, 2}) {
    engine::Clock::TurnByHand();
    loader_.Activate();
    Build(500);
    House* far = Build(25);
    // The same loader serves both games. If it kept its timing from the first, the far house might
    // still wait after these 1.5 seconds of the second.
    for (int i = 0; i < 15; i++) RunFrame();
    EXPECT_EQ(far->loaded, 1) << "in game " << game;
    for (int i = 0; i < 50; i++) RunFrame();
    loader_.UnloadGame();
  }
}
