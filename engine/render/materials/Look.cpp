/*
 * Turns a material into the values that drawing needs. Look::Of settles shader, blend mode, queue,
 * textures and rim light; Tint::Of takes the colours, texture placement and face offsets, which
 * Tint::Paint works into a vertex. Tint::Of needs the blend mode because `_Alpha` counts only for
 * some of them.
 */
#include "engine/render/materials/Look.h"

#include "engine/render/materials/Material.h"
#include "engine/render/shapes/Vertex.h"

namespace engine {
namespace {

constexpr Shader kUnknown{.name = ""};
constexpr int kFadingQueue = 3000;
constexpr float kFadingCutoff = 0.02f;
// Strength of the light around the edges of skin. That light is nearly white and would bleach a face at full strength.
constexpr float kSkinRim = 0.15f;
// Selected things are brighter all over, because flat sides that face the camera have no light around their edges.
constexpr float kSelectedEverywhere = 0.3f;

float AlphaOf(const Material& material) { return material.Has("_Alpha") ? material.GetFloat("_Alpha") : 1; }

void ReadTextures(Look& look, const Material& material) {
  // These are bare pointers, so a Look does not keep its textures alive.
  look.main = material.GetTexture("_MainTex").get();
  look.secondary = material.GetTexture("_SecondaryTex").get();
  look.occlusion = material.GetTexture("_OcclusionTex").get();
  look.occupants = material.GetTexture("_OccupantTex").get();
  look.elements = material.GetTexture("_ElementTex").get();
  if (look.shader->runs) look.speed = {material.GetFloat("_SpeedX"), material.GetFloat("_SpeedY")};
  if (!look.secondary && !look.occlusion) return;
  look.scale = material.TextureScale("_MainTex");
  look.offset = material.TextureOffset("_MainTex");
}

void ReadRim(Look& look, const Material& material) {
  bool isSelected = look.shader->isSelected || material.IsKeywordEnabled("SELECTVFX_ON");
  bool hasColor = material.Has("_RimColor");
  if (!isSelected && !hasColor && !look.shader->hasRim && !material.IsKeywordEnabled("RIMLIGHT_ON")) return;
  Color color = hasColor ? material.GetColor("_RimColor") : Color{0.5f, 0.5f, 0.5f, 1};
  // A rim colour of 0.8 becomes 0.12 on skin, but stays 0.8 if the thing is selected.
  float strength = material.Has("_SkinTint") && !isSelected ? kSkinRim : 1;
  look.rim = {color.r * strength, color.g * strength, color.b * strength, 1};
  if (material.Has("_RimPower")) look.rimPower = material.GetFloat("_RimPower");
  if (isSelected) look.rimEverywhere = kSelectedEverywhere;
}

}  // namespace

bool Look::IsClosed() const {
  using enum Shader::Blend;
  // Flat pictures are seen from both sides, and so are shapes that a texture cuts out, such as leaves.
  bool isCutOut = main && blend != Opaque && (shader->blend == Cutout || shader->sways);
  // Fade alone leaves a thing closed; only Alpha, Add or a texture that cuts it out opens it.
  return blend != Alpha && blend != Add && !isCutOut;
}

bool Look::CastsShadow(const Tint& tint) const {
  // A fading thing loses its shadow all at once, when its alpha reaches 0.5.
  bool isDense = IsSolid() || (blend == Shader::Blend::Fade && tint.color.a > 0.5f);
  return isDense && shader->light == Shader::Light::Sun;
}

Look Look::Of(const Material& material) {
  Look look;
  const Shader* shader = Shader::Find(material.Shader());
  look.shader = shader ? shader : &kUnknown;
  look.blend = look.shader->blend;
  look.queue = material.RenderQueue();
  // With an `_Alpha` of 0.4, a shader that fades switches to Fade and to queue 3000, unless the
  // material has its own queue. At 1 the shader's blend mode stays.
  if (look.shader->fades && AlphaOf(material) < 1) {
    look.blend = Shader::Blend::Fade;
    if (!material.HasOwnRenderQueue()) look.queue = kFadingQueue;
  }
  if (material.Has("_Cutoff")) look.cutoff = material.GetFloat("_Cutoff");
  // Replaces even the material's own `_Cutoff`, so it has to come after that is read.
  if (look.blend == Shader::Blend::Fade) look.cutoff = kFadingCutoff;
  if (material.Has("_IllumColor")) look.illumination = material.GetColor("_IllumColor");
  ReadTextures(look, material);
  ReadRim(look, material);
  return look;
}

Tint Tint::Of(const Material& material, Shader::Blend blend) {
  Tint tint;
  for (const char* name : {"_Color", "_BaseColor", "_TintColor"}) tint.color = tint.color * material.GetColor(name);
  // Solid materials ignore "_Alpha", which may still have its last value from a fade.
  if (blend != Shader::Blend::Opaque && blend != Shader::Blend::Cutout) tint.color.a *= AlphaOf(material);
  // Keeps the alpha of `color`, including any fade, because the skin tint's own alpha is set to 1
  // first.
  tint.skin = tint.color * material.GetColor("_SkinTint").WithAlpha(1);
  // With a second texture, marked and unmarked vertices get the same tint.
  if (material.GetTexture("_SecondaryTex")) tint.color = tint.skin;
  tint.scale = material.TextureScale("_MainTex");
  tint.offset = material.TextureOffset("_MainTex");
  const Shader* shader = material.Has("_UVOffset") ? Shader::Find(material.Shader()) : nullptr;
  if (shader && shader->isFace) {
    Material::Vector place = material.GetVector("_UVOffset");
    tint.eyes = {place.x, place.y};
    tint.mouth = {place.z, place.w};
  }
  return tint;
}

// Changes the vertex in place, so painting it twice applies the tint twice. A mark of 0 gives the
// `skin` tint and 0.1 gives `color`; 0.5 also shifts the texture by `mouth`, and 0.8 by `eyes`.
// Without a shift, a `uv` of 0.5 with scale 2 and offset 0.1 becomes 1.1.
void Tint::Paint(Vertex& vertex) const {
  float mark = vertex.Mark();
  vertex.color = Multiply(vertex.color, mark > 0 ? color : skin);
  vertex.uv = vertex.uv * scale + offset + (mark > 0.75f ? eyes : mark > 0.25f ? mouth : Vector2());
}

}  // namespace engine
