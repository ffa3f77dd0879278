#pragma once

#include <string>

namespace standins {
class Filler;
}

namespace standins::effects {

// What a single particle looks like. All pictures are white, so that they can be coloured, and share one texture, so
// that any number of effects is drawn in one call.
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

// Returns the name of the speck's material, either for the town or for a screen, where there is no fog.
std::string MaterialOf(Speck speck, bool isOnScreen = false);

// Adds the texture with all specks, and their materials.
void AddSpecks(Filler& filler);

}  // namespace standins::effects
