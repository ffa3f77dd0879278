/*
 * Splits a material into a RenderState, set before drawing, and a Tint, worked into the vertices.
 * RenderState::Of begins with the shader's properties, lets a fade replace blend and queue, and
 * then reads textures and rim, which need state.shader to be set. Tint::Of takes the blend as an
 * argument, because opacity counts only in some modes.
 */
#include "engine/render/materials/RenderState.h"

#include "engine/render/materials/Material.h"
#include "engine/render/shapes/Vertex.h"

namespace engine {
namespace {

// Stands in for a shader that is not found, so that state.shader is never null after Of.
constexpr Shader kUnknown{.name = ""};
constexpr int kFadingQueue = 3000;
// Low enough that a fading thing loses only pixels that are nearly clear. With the usual 0.5 it
// would vanish as soon as its opacity fell below half.
constexpr float kFadingCutoff = 0.02f;
// Strength of the light around the edges of skin. That light is nearly white and would bleach a face at full strength.
constexpr float kSkinRim = 0.15f;
// Selected things are brighter all over, because flat sides that face the camera have no light around their edges.
constexpr float kSelectedEverywhere = 0.3f;

// GetFloat gives 0 for a missing value, which would make every material without "_Alpha"
// invisible.
float AlphaOf(const Material& material) { return material.Has("_Alpha") ? material.GetFloat("_Alpha") : 1; }

void ReadTextures(RenderState& state, const Material& material) {
  state.main = material.GetTexture("_MainTex").get();
  state.secondary = material.GetTexture("_SecondaryTex").get();
  state.occlusion = material.GetTexture("_OcclusionTex").get();
  state.occupants = material.GetTexture("_OccupantTex").get();
  state.elements = material.GetTexture("_ElementTex").get();
  if (state.shader->runs) state.speed = {material.GetFloat("_SpeedX"), material.GetFloat("_SpeedY")};
  // Without these textures the state keeps its default scale and offset, so materials that differ
  // only in them still compare equal. The Tint carries both in any case.
  if (!state.secondary && !state.occlusion) return;
  state.scale = material.TextureScale("_MainTex");
  state.offset = material.TextureOffset("_MainTex");
}

void ReadRim(RenderState& state, const Material& material) {
  bool isSelected = state.shader->isSelected || material.IsKeywordEnabled("SELECTVFX_ON");
  bool hasColor = material.Has("_RimColor");
  if (!isSelected && !hasColor && !state.shader->hasRim && !material.IsKeywordEnabled("RIMLIGHT_ON")) return;
  Color color = hasColor ? material.GetColor("_RimColor") : Color{0.5f, 0.5f, 0.5f, 1};
  // Selected skin keeps the full strength. Otherwise the default grey of 0.5 becomes 0.5 * 0.15 =
  // 0.075.
  float strength = material.Has("_SkinTint") && !isSelected ? kSkinRim : 1;
  state.rim = {color.r * strength, color.g * strength, color.b * strength, 1};
  if (material.Has("_RimPower")) state.rimPower = material.GetFloat("_RimPower");
  if (isSelected) state.rimEverywhere = kSelectedEverywhere;
}

}  // namespace

bool RenderState::IsClosed() const {
  using enum Shader::Blend;
  // Flat pictures are seen from both sides, and so are shapes that a texture cuts out, such as leaves.
  bool isCutOut = main && blend != Opaque && (shader->blend == Cutout || shader->sways);
  // The shader's own blend is tested above because a fade replaces the state's: a fading
  // "Custom/Window Frame" with a texture still has holes. "Custom/Prop - Transparent" counts as
  // closed, "Custom/Tree - Transparent" with a texture does not.
  return blend != Alpha && blend != Add && !isCutOut;
}

bool RenderState::CastsShadow(const Tint& tint) const {
  // A fading thing loses its shadow at an opacity of 0.5 or less.
  bool isDense = IsSolid() || (blend == Shader::Blend::Fade && tint.color.a > 0.5f);
  return isDense && shader->light == Shader::Light::Sun;
}

RenderState RenderState::Of(const Material& material) {
  RenderState state;
  const Shader* shader = Shader::Find(material.Shader());
  state.shader = shader ? shader : &kUnknown;
  state.blend = state.shader->blend;
  state.queue = material.RenderQueue();
  if (state.shader->fades && AlphaOf(material) < 1) {
    state.blend = Shader::Blend::Fade;
    // A queue set on the material itself wins even during a fade.
    if (!material.HasOwnRenderQueue()) state.queue = kFadingQueue;
  }
  if (material.Has("_Cutoff")) state.cutoff = material.GetFloat("_Cutoff");
  // Has to follow the line that reads "_Cutoff", since it overrides that value while fading.
  if (state.blend == Shader::Blend::Fade) state.cutoff = kFadingCutoff;
  if (material.Has("_IllumColor")) state.illumination = material.GetColor("_IllumColor");
  ReadTextures(state, material);
  ReadRim(state, material);
  return state;
}

Tint Tint::Of(const Material& material, Shader::Blend blend) {
  Tint tint;
  // A colour that is not set reads as white and leaves the product unchanged.
  for (const char* name : {"_Color", "_BaseColor", "_TintColor"}) tint.color = tint.color * material.GetColor(name);
  // Solid materials ignore "_Alpha", which may still have its last value from a fade.
  if (blend != Shader::Blend::Opaque && blend != Shader::Blend::Cutout) tint.color.a *= AlphaOf(material);
  // The alpha of the skin colour is ignored; the opacity comes from tint.color, which must be
  // complete by now.
  tint.skin = tint.color * material.GetColor("_SkinTint").WithAlpha(1);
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

// Changes the vertex in place, so a second call would tint and shift it again. Scale comes before
// offset: 0.5 with scale 2 and offset 0.25 gives 1.25. Marks above 0.75 move to the eyes, those
// above 0.25 up to 0.75 to the mouth, and lower ones stay.
void Tint::Paint(Vertex& vertex) const {
  float mark = vertex.Mark();
  vertex.color = Multiply(vertex.color, mark > 0 ? color : skin);
  vertex.uv = vertex.uv * scale + offset + (mark > 0.75f ? eyes : mark > 0.25f ? mouth : Vector2());
}

}  // namespace engine
