/*
 * Turns a material into the two forms that drawing needs. Look gathers what has to be set on the
 * card and hashes it, so that equal looks can be found quickly and drawn together. Tint gathers
 * what is multiplied or added into the vertices, so that materials that differ only there still
 * share a look.
 */
#include "engine/render/Look.h"

#include "engine/render/Material.h"
#include "engine/render/Texture.h"

#include <cstring>
#include <initializer_list>

namespace engine {
namespace {

constexpr Shader kUnknown{.name = ""};

std::uint64_t Mix(std::uint64_t hash, std::uint64_t value) {
  hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
  return hash ^ hash >> 32;
}

std::uint64_t Mix(std::uint64_t hash, float value) {
  std::uint32_t bits;
  std::memcpy(&bits, &value, sizeof bits);
  return Mix(hash, static_cast<std::uint64_t>(bits));
}

}  // namespace

Look Look::Of(const Material& material, bool receivesShadows) {
  Look look;
  const Shader* shader = Shader::Find(material.Shader());
  look.shader = shader ? shader : &kUnknown;
  look.main = material.GetTexture("_MainTex").get();
  look.secondary = material.GetTexture("_SecondaryTex").get();
  look.occlusion = material.GetTexture("_OcclusionTex").get();
  look.queue = material.RenderQueue();
  look.receivesShadows = receivesShadows;
  if (material.Has("_IllumColor")) look.illumination = material.GetColor("_IllumColor");
  if (material.Has("_Cutoff")) look.cutoff = material.GetFloat("_Cutoff");
  if (look.shader->hasRim || material.IsKeywordEnabled("RIMLIGHT_ON") || material.Has("_RimPower")) {
    look.rim = material.Has("_RimColor") ? material.GetColor("_RimColor") : Color{0.5f, 0.5f, 0.5f, 1};
    if (material.Has("_RimPower")) look.rimPower = material.GetFloat("_RimPower");
  }
  if (look.shader->runs) look.speed = {material.GetFloat("_SpeedX"), material.GetFloat("_SpeedY")};

  // Comes after all fields have their final values. Queue and shadow flag share one number: queue
  // 2000 gives 4001 with shadows and 4000 without. Shader and textures count by address, so looks
  // match when they use the same objects.
  std::uint64_t hash = static_cast<std::uint64_t>(look.queue) * 2 + receivesShadows;
  for (const void* pointer :
       std::initializer_list<const void*>{look.shader, look.main, look.secondary, look.occlusion}) {
    hash = Mix(hash, static_cast<std::uint64_t>(reinterpret_cast<std::uintptr_t>(pointer)));
  }
  for (const Color& color : {look.rim, look.illumination}) {
    for (float part : {color.r, color.g, color.b, color.a}) hash = Mix(hash, part);
  }
  for (float value : {look.rimPower, look.cutoff, look.speed.x, look.speed.y}) hash = Mix(hash, value);
  look.hash = hash;
  return look;
}

Look Look::WithTexture(const Texture& texture) const {
  Look other = *this;
  other.main = &texture;
  // Builds on the finished hash, so renderers with equal base looks and the same texture of their
  // own still arrive at the same value.
  other.hash = Mix(hash, static_cast<std::uint64_t>(reinterpret_cast<std::uintptr_t>(&texture)));
  return other;
}

Tint Tint::Of(const Material& material, const Shader& shader) {
  Tint tint;
  for (const char* name : {"_Color", "_BaseColor", "_TintColor"}) {
    if (material.Has(name)) tint.color = tint.color * material.GetColor(name);
  }
  if (material.Has("_Alpha")) tint.color.a *= material.GetFloat("_Alpha");
  // Taken before the skin tint is multiplied in. With a red of 0.8 and a skin tint of 0.5, marked
  // vertices keep 0.8 and the others get 0.4.
  tint.clothColor = tint.color;
  if (material.Has("_SkinTint")) tint.color = tint.color * material.GetColor("_SkinTint");
  // Eyes and mouths are marked, too. Where they are a picture over the skin, that is skin below them.
  if (shader.isFace && material.GetTexture("_SecondaryTex")) tint.clothColor = tint.color;
  tint.scale = material.TextureScale("_MainTex");
  tint.offset = material.TextureOffset("_MainTex");
  if (shader.isFace && material.Has("_UVOffset")) {
    Material::Vector place = material.GetVector("_UVOffset");
    tint.eyes = {place.x, place.y};
    tint.mouth = {place.z, place.w};
  }
  return tint;
}

}  // namespace engine
