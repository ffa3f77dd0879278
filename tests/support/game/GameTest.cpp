/*
 * Gives a test the game's managers in working order and lets it play the game frame by frame. The
 * constructor wakes the managers and the destructor unloads them, because they are singletons that
 * outlive the test. RunGame() and RunGameUntil() both end in RunFrame(), which first lets the
 * other threads finish and then updates managers before the scene. Errors come in through a
 * listener on the UIManager and wait in results_.
 */
#include "tests/support/game/GameTest.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/net/NetworkManager.h"
#include "schema/wire/TownBag.h"
#include "tests/support/OtherThreads.h"
#include "tests/support/game/DesignTables.h"

#include <chrono>

static constexpr double kFrame = 1.0 / 60;

static std::vector<IManager*> Managers() {
  return {&WorldEventManager::Instance(), &NetworkManager::Instance(), &SysJobManager::Instance(),
          &JobManager::Instance(),        &TimerManager::Instance(),   &UIJobManager::Instance()};
}

GameTest::GameTest() {
  UIManager::Instance().ResultListener = [this](const SystemResult& result, UIManager::ResultAction action) {
    results_.emplace_back(static_cast<int>(result.ResultCode), action);
  };
  for (IManager* manager : Managers()) manager->Awake();
}

// Undoes what a test may have left in the singletons. The listener holds `this`, so it has to be
// gone before the object is.
GameTest::~GameTest() {
  LoadTown(false);
  NetworkManager::Instance().EndAuthSessions();
  for (IManager* manager : Managers()) manager->UnloadGame();
  GameManager::CurrentScene = SceneType::None;
  JobManager::Instance().Unlock();
  JobManager::Instance().Resume();
  UIManager::Instance().ResultListener = nullptr;
}

void GameTest::LoadTown(bool loaded) {
  // The timers are unloaded while DataManager still holds the old town.
  if (!loaded) TimerManager::Instance().UnloadTown(false);
  DesignTables tables;  // a new town reads its constants at once
  DataManager::Instance().Town = loaded ? std::make_shared<TownData>(1, Kivra::TownBag(), 1) : nullptr;
  GameManager::SetCurrentTownScenePhase(loaded ? TownScenePhase::Loaded : TownScenePhase::None);
}

void GameTest::RunFrame(double seconds) {
  FinishWithOtherThreads();
  WorldEventManager::Instance().Update();
  NetworkManager::Instance().Update();
  if (GameManager::IsTownActive()) TimerManager::Instance().Update();
  engine::Scenes::Run(seconds);
}

void GameTest::RunGame(double seconds) {
  if (seconds == 0) return RunFrame(0);
  // Stops half a frame early, so that rounding in the sum cannot add a frame: 0.1 seconds give 6
  // frames.
  for (double passed = 0; passed < seconds - kFrame / 2; passed += kFrame) RunFrame(kFrame);
}

bool GameTest::RunGameUntil(const std::function<bool()>& condition, double seconds) {
  auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    RunFrame(0);
  }
  return true;
}
