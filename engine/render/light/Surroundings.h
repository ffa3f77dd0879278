#pragma once

#include "engine/math/Color.h"
#include "engine/scene/EnumTable.h"

#include <memory>

namespace engine {

class Material;

// The surroundings of all objects in the scene: ambient light, fog and the sky.
struct Surroundings {
  enum class Fog { Linear = 1, Exponential = 2, ExponentialSquared = 3 };

  // The default is a bright, warm day: with a default sun, lit things show about their own colour.
  Color skyLight{0.69f, 0.715f, 0.75f, 1};     // from above
  Color equatorLight{0.75f, 0.72f, 0.69f, 1};  // from the side
  Color groundLight{0.66f, 0.61f, 0.55f, 1};   // from below

  Color landTint = Color::White();  // tints the light on ground and water, but not on things that stand there

  bool hasFog = false;
  Fog fog = Fog::Exponential;
  Color fogColor{0.75f, 0.85f, 0.95f, 1};
  float fogDensity = 0.01f;
  float fogStart = 0, fogEnd = 300;  // distances at which linear fog begins and is complete

  // The sky has the material's "_Color" above and its "_HorizonColor" below, or its "_MainTex" all around. If this is
  // nullptr, the sky has the camera's background colour.
  std::shared_ptr<Material> sky;

  // Returns the surroundings in use, which the game may change at any time.
  static Surroundings& Current();
};

ENUM_NAMES(Surroundings::Fog, Linear, Exponential, ExponentialSquared)

}  // namespace engine
