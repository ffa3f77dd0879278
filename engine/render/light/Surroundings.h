#pragma once

#include "engine/math/Color.h"

#include <memory>

namespace engine {

class Material;

// What surrounds all objects of the scene: the light from everywhere, fog, and the sky behind them.
struct Surroundings {
  enum class Fog { Linear = 1, Exponential = 2, ExponentialSquared = 3 };

  // A bright, warm day: with a sun as it comes, what it shines on shows about its own colour.
  Color skyLight{0.69f, 0.715f, 0.75f, 1};     // from above
  Color equatorLight{0.75f, 0.72f, 0.69f, 1};  // from the side
  Color groundLight{0.66f, 0.61f, 0.55f, 1};   // from below

  Color landTint = Color::White();  // of all light that falls on the land itself, and on nothing that stands there

  bool hasFog = false;
  Fog fog = Fog::Exponential;
  Color fogColor{0.75f, 0.85f, 0.95f, 1};
  float fogDensity = 0.01f;
  float fogStart = 0, fogEnd = 300;  // of linear fog

  // Its "_Color" above and "_HorizonColor", or its "_MainTex" around everything. Without it the sky is the camera's
  // background colour.
  std::shared_ptr<Material> sky;

  // Those that hold now. The scene sets them.
  static Surroundings& Current();
};

}  // namespace engine
