/*
 * Checks that a script of touches, waits and drags can steer a game that talks to sandbox servers.
 * Each test starts the servers first, because the game needs their entry address, and then plays
 * steps together with a function that runs one frame.
 */
#include "client/Script.h"

#include "engine/platform/time/Clock.h"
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
  // The servers outlive both games, so the second game meets what the first one left there, and
  // the same steps must still lead to the avatar scene.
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

// Pictures that are taken by the same script have to show the same part of the town each time.
TEST_F(ScriptTest, ADragEndsAtTheSamePlaceOnASlowMachine) {
  std::vector<engine::Vector3> ends;
  for (int framesInASecond : {60, 13}) {
    auto servers = Sandbox::Start({});
    StartedGame game(servers->EntryMetaUrl());
    Play(comeIn_);
    Play({{.kind = Wait, .seconds = 1}});
    auto place = [] { return GameManager::Scene->MainCamera()->object->Position(); };
    engine::Vector3 before = place();
    // This function replaces the usual frame, so that the test sets its length: about 17 ms at 60
    // frames a second, 77 ms at 13.
    PlayScript({{.kind = Drag, .from = {500, 400}, .to = {800, 300}}}, [=] {
      engine::Clock::Turn(1.0 / framesInASecond);
      engine::Scenes::RunFrame();
    });
    // Without this check, a camera that never moved would pass the comparison below.
    EXPECT_GT(engine::Distance(before, place()), 1);
    Play({{.kind = Wait, .seconds = 2}});
    ends.push_back(place());
  }
  EXPECT_LT(engine::Distance(ends[0], ends[1]), 0.05f);
}

}  // namespace
