#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

// Draws over a whole picture at once, into the framebuffer that is bound.
namespace engine::gl {

// Draws the sky wherever nothing else was drawn. `fromClip` leads from clip space to world space.
void DrawSky(const Material* sky, const Color& background, const Matrix& fromClip, const Vector3& eye);
// Draws `source` with the material's shader: "Custom/Blur" blurs by "_OffsetScale" pixels, "Custom/Composite" draws the
// soft edge of "_BlurTex" around "_StencilTex", "Custom/Glow" adds "_ScreenTex" in the colour "_GlowTint". Other
// shaders only copy.
void DrawCopy(const Texture& source, const Material* material);

}  // namespace engine::gl
