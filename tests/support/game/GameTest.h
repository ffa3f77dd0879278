#pragma once

#include "game/data/SystemResult.h"
#include "game/ui/framework/UIManager.h"
#include "tests/support/EngineTest.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

// A test with an empty scene and the managers that run in every scene.
class GameTest : public engine::EngineTest {
 protected:
  GameTest();
  ~GameTest() override;

  // Plays frames until this much game time has passed. With 0 seconds, it plays a single frame in which no time passes.
  // Before each frame it waits for the other threads, so an answer that is on its way through a socket takes no game
  // time.
  void RunGame(double seconds = 0);
  // Plays frames in which no game time passes, until the condition holds. Returns false if it does not hold within this
  // many real seconds.
  bool RunGameUntil(const std::function<bool()>& condition, double seconds = 30);

  // Makes the game believe that a town is loaded, or that none is.
  void LoadTown(bool loaded = true);

  // Returns the errors that the player was shown since the last call: each result code with the action that followed.
  using Shown = std::vector<std::pair<int, UIManager::ResultAction>>;
  Shown TakeResults() { return std::exchange(results_, {}); }

 private:
  void RunFrame(double seconds);

  Shown results_;
};
