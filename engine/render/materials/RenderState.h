#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/render/materials/Shaders.h"

namespace engine {

class Material;
class Texture;
struct Tint;
struct Vertex;

// The values of a material that the graphics card needs before it draws. The colour and the opacity are not among them:
// they are stored in the vertices, so that a town in a hundred colours is drawn in one call.
struct RenderState {
  const Shader* shader = nullptr;
  Shader::Blend blend = Shader::Blend::Opaque;
  int queue = 0;
  // Owned by the material, and only valid until the material changes.
  const Texture *main = nullptr, *secondary = nullptr, *occlusion = nullptr, *occupants = nullptr, *elements = nullptr;
  bool repeats = false;
  Vector2 scale{1, 1}, offset;  // of the main texture; only set if there is another texture that ignores them
  Color rim = Color::Black(), illumination = Color::Black();
  float rimPower = 3, rimEverywhere = 0, cutoff = 0.5f;
  Vector2 speed;
  bool receivesShadows = true;

  bool operator==(const RenderState&) const = default;
  bool IsSolid() const { return blend == Shader::Blend::Opaque || blend == Shader::Blend::Cutout; }
  // Whether the shape is closed, so that nobody sees its inside.
  bool IsClosed() const;
  bool CastsShadow(const Tint& tint) const;

  static RenderState Of(const Material& material);
};

// The values of a material that are stored in the vertices.
struct Tint {
  Color color, skin;  // `color` is for vertices with a mark, `skin` for all others
  Vector2 scale{1, 1}, offset;
  Vector2 eyes, mouth;

  static Tint Of(const Material& material, Shader::Blend blend);
  void Paint(Vertex& vertex) const;
};

}  // namespace engine
