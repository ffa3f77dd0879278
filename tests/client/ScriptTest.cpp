#include "client/Script.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/StartedGame.h"

#include <gmock/gmock.h>

namespace {

using enum ScriptStep::Kind;

class ScriptTest : public engine::EngineTest {
 protected:
  ScriptTest() { StartedGame::ForgetPlayer(); }
  static void Play(const std::vector<ScriptStep>& steps) { PlayScript(steps, StartedGame::Frame); }
  const std::vector<ScriptStep> comeIn_ = {{.kind = Touch, .button = "Guest"}, {.kind = Touch, .button = "Agree"}};
};

TEST_F(ScriptTest, ComesInAlsoWhereTheMakingOfAnAvatarIsOpenAlready) {
  auto servers = Sandbox::Start({.Situation = "Newcomer"});
  for (const char* start : {"first", "second"}) {
    StartedGame game(servers->EntryMetaUrl());
    Play(comeIn_);
    EXPECT_TRUE(game.RunUntil([] { return engine::Scenes::Active().Name() == "AvatarScene"; })) << start;
  }
}

TEST_F(ScriptTest, SaysWhatIsThereInsteadOfAWrongName) {
  auto servers = Sandbox::Start({});
  StartedGame game(servers->EntryMetaUrl());
  EXPECT_THAT([] { Play({{.kind = Touch, .button = "Gest"}}); },
              testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Guest")));
}

TEST_F(ScriptTest, TheCameraStaysWhereItWasDragged) {
  auto servers = Sandbox::Start({});
  StartedGame game(servers->EntryMetaUrl());
  Play(comeIn_);
  auto place = [] { return GameManager::Scene->MainCamera()->object->Position(); };
  RunToRest(3, StartedGame::Frame);
  engine::Vector3 before = place();
  Play({{.kind = Drag, .from = {500, 400}, .to = {800, 300}}});
  engine::Vector3 after = place();
  EXPECT_GT(engine::Distance(before, after), 1);
  Play({{.kind = Wait, .seconds = 2}});
  EXPECT_LT(engine::Distance(after, place()), 0.1f);
}

}  // namespace
