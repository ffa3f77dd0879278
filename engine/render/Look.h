#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/render/Shaders.h"

#include <cstdint>

namespace engine {

class Material;
class Texture;

// What of a material the card must be told before it draws. The colour, the opacity and the place of the texture are
// not in it: they go into the vertices, so that a town in a hundred colours is drawn at one go.
struct Look {
  const Shader* shader = nullptr;
  const Texture *main = nullptr, *secondary = nullptr, *occlusion = nullptr;
  Color rim = Color::Clear(), illumination = Color::Black();
  float rimPower = 3, cutoff = 0.5f;
  Vector2 speed;
  bool receivesShadows = true;
  int queue = 0;

  bool operator==(const Look&) const = default;
  // The same for what can be drawn together; others hardly ever share one.
  std::uint64_t hash = 0;

  static Look Of(const Material& material, bool receivesShadows);
  Look WithTexture(const Texture& texture) const;
};

// The part that goes into the vertices.
struct Tint {
  Color color;
  Color clothColor;  // for what is marked: without "_SkinTint"
  Vector2 scale{1, 1}, offset;
  Vector2 eyes, mouth;

  static Tint Of(const Material& material, const Shader& shader);
};

}  // namespace engine
