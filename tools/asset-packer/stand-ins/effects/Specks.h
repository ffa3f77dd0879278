#pragma once

#include <string>

namespace standins {
class Filler;
}

namespace standins::effects {

// What a single particle looks like. All are white, to be dyed, and lie on one sheet, so that any number of effects is
// drawn at one go.
enum class Speck {
  Dot,
  Puff,
  Sparkle,
  Star,
  Heart,
  Ring,
  Streak,
  Leaf,
  Petal,
  Scrap,
  Chip,
  Flake,
  Bubble,
  Rays,
  Bang,
  Drop
};

// The name of the material that shows it: in the town, or on a screen, where there is no fog.
std::string MaterialOf(Speck speck, bool isOnScreen = false);

// The sheet and its materials.
void AddSpecks(Filler& filler);

}  // namespace standins::effects
