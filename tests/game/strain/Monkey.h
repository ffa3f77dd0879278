#pragma once

#include "game/foundation/Random.h"
#include "tests/support/game/PlayedTown.h"

// A setting of a run under strain, which is short unless the environment asks for more.
int FromEnvironment(const char* name, int otherwise);

// Plays without aim. KIVRA_MONKEY_SEED and KIVRA_MONKEY_STEPS choose another run; the same seed plays the same way.
class Monkey : public PlayedTown {
 protected:
  void Arrive();
  void Act();
  // From wherever it has got to, with what a player has: the back key, and buttons.
  void FindTheWayHome();
  static bool IsWalkingAtHome();

  const int seed = FromEnvironment("KIVRA_MONKEY_SEED", 1);
  const int steps = FromEnvironment("KIVRA_MONKEY_STEPS", 150);
  Random chance{seed};

 private:
  template <class T>
  const T& OneOf(const std::vector<T>& all) {
    return all[chance.Next(static_cast<int>(all.size()))];
  }
  engine::Vector2 Anywhere();
  engine::Vector2 OverAButton();
  engine::Vector2 OverAThing();

  void DragAButtonOntoAThing();
  void Pinch();
  void GoBack();
  void LookElsewhere();
};
