#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

// What covers a whole picture at once. Draws to wherever is bound.
namespace engine::gl {

// Wherever nothing has left a depth. The matrix leads from clip space into the world.
void DrawSky(const Material* sky, const Color& background, const Matrix& fromClip, const Vector3& eye);
// Through the material's shader: "Custom/Blur" spreads by "_OffsetScale" pixels, "Custom/Composite" lays the soft edge
// of "_BlurTex" around "_StencilTex", "Custom/Glow" adds "_ScreenTex" in the colour "_GlowTint". Others only copy.
void DrawCopy(const Texture& source, const Material* material);

}  // namespace engine::gl
