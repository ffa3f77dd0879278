#pragma once

#include "game/data/SystemResult.h"
#include "game/ui/framework/UIManager.h"
#include "tests/support/EngineTest.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

// A test with an empty scene, in which the managers that work in every scene live and the game's frames pass.
class GameTest : public engine::EngineTest {
 protected:
  GameTest();
  ~GameTest() override;

  // Frames with the clock in hand, until so much game time has passed, or one frame in which none does. Before each,
  // the other threads bring all they can: an answer that a socket has on the way takes no game time.
  void RunGame(double seconds = 0);
  // Until the condition holds, without letting game time pass. False when it does not within some real seconds.
  bool RunGameUntil(const std::function<bool()>& condition, double seconds = 30);

  // A town is there, or not.
  void LoadTown(bool loaded = true);

  // What went wrong, as the player was told, since the last call: the codes and what followed.
  using Shown = std::vector<std::pair<int, UIManager::ResultAction>>;
  Shown TakeResults() { return std::exchange(results_, {}); }

 private:
  void RunFrame(double seconds);

  Shown results_;
};
