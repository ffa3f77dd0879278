#pragma once

#include "engine/math/Color.h"

#include <memory>

namespace engine {

class Material;

// What surrounds all objects of the scene: the light from everywhere, fog, and the sky behind them.
struct Surroundings {
  enum class Fog { Linear = 1, Exponential = 2, ExponentialSquared = 3 };

  Color skyLight{0.5f, 0.56f, 0.64f, 1};     // from above
  Color equatorLight{0.5f, 0.5f, 0.54f, 1};  // from the side
  Color groundLight{0.42f, 0.4f, 0.38f, 1};  // from below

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
