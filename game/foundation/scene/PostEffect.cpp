/*
 * Draws a camera's picture with an optional glow. Start() decides once whether the effect can run,
 * and OnRenderImage() then either copies the picture unchanged or draws it through the material
 * together with a small copy.
 */
#include "game/foundation/scene/PostEffect.h"

#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"

static const engine::Declares<PostEffect> declaredPostEffect("PostEffect", [](auto& type) {
  type.Field("postEffectMaterial", &PostEffect::postEffectMaterial);
  type.Field("useGlowEffect", &PostEffect::useGlowEffect);
  type.Field("useBloomEffect", &PostEffect::useBloomEffect);
  type.Field("useColorCorrection", &PostEffect::useColorCorrection);
  type.Field("glowTint", &PostEffect::glowTint);
  type.Field("glowIntensity", &PostEffect::glowIntensity);
});

void PostEffect::Start() {
  // The order matters: a missing material ends the test before IsSupported() is called on it.
  isSupported_ = postEffectMaterial && postEffectMaterial->IsSupported() && engine::Graphics::SupportsImageEffects();
}

void PostEffect::OnRenderImage(const std::shared_ptr<engine::RenderTexture>& source,
                               const std::shared_ptr<engine::RenderTexture>& destination) {
  if (!isSupported_ || !useGlowEffect) return engine::Graphics::Copy(source, destination);

  // The glow is made from a copy with a quarter of the width and height, which makes it soft.
  auto small = engine::Graphics::Temporary(source->Width / 4, source->Height / 4);
  // The small copy must be filled before the last Copy() draws with it. A source of 1280 by 720
  // gives 320 by 180.
  engine::Graphics::Copy(source, small);
  postEffectMaterial->Set("_ScreenTex", small);
  postEffectMaterial->Set("_GlowTint", glowTint);
  postEffectMaterial->Set("_GlowIntensity", glowIntensity);
  engine::Graphics::Copy(source, destination, postEffectMaterial);
}
