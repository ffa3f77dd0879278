#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/render/materials/Shaders.h"

namespace engine {

class Material;
class Texture;
struct Tint;
struct Vertex;

// What of a material the card must be told before it draws. The colour, the opacity and the place of the texture are
// not in it: they go into the vertices, so that a town in a hundred colours is drawn at one go.
struct Look {
  const Shader* shader = nullptr;
  Shader::Blend blend = Shader::Blend::Opaque;
  int queue = 0;
  // They belong to the material, and may be used only while it is what it was.
  const Texture *main = nullptr, *secondary = nullptr, *occlusion = nullptr, *occupants = nullptr, *elements = nullptr;
  bool repeats = false;
  Vector2 scale{1, 1}, offset;  // of the main texture, when there are others that must do without them
  Color rim = Color::Black(), illumination = Color::Black();
  float rimPower = 3, rimEverywhere = 0, cutoff = 0.5f;
  Vector2 speed;
  bool receivesShadows = true;

  bool operator==(const Look&) const = default;
  bool IsSolid() const { return blend == Shader::Blend::Opaque || blend == Shader::Blend::Cutout; }
  // Nobody sees the inside of its shape.
  bool IsClosed() const;
  bool CastsShadow(const Tint& tint) const;

  static Look Of(const Material& material);
};

// The part that goes into the vertices.
struct Tint {
  Color color, skin;  // of vertices with a mark, and of those without
  Vector2 scale{1, 1}, offset;
  Vector2 eyes, mouth;

  static Tint Of(const Material& material, Shader::Blend blend);
  void Paint(Vertex& vertex) const;
};

}  // namespace engine
