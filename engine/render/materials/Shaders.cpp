/*
 * Looks up how a shader is drawn in a fixed table. Names match as prefixes and the longest match
 * wins, so the order of the rows does not matter, and a variant needs a row only if it differs
 * from its shorter name. Preview names are translated to those of the town, looked up in the same
 * way, and answered with a marked copy. Results live as long as the program, and the same row
 * gives the same pointer, so callers can keep and compare them.
 */
#include "engine/render/materials/Shaders.h"

#include <string>

namespace engine {
namespace {

using enum Shader::Blend;
constexpr auto kUnlit = Shader::Light::None;

constexpr std::string_view kPreviews = "Custom/GUI/";

// A shader gets its properties from the longest name in this list with which its own name begins.
constexpr Shader kShaders[] = {
    {.name = "Custom/Prop"},
    {.name = "Custom/Prop - Transparent", .blend = Fade, .queue = 3000},
    {.name = "Custom/Prop - (2Tex) Transparent", .blend = Fade, .queue = 3000},
    {.name = "Custom/Prop - Selected", .isSelected = true},
    {.name = "Custom/Prop - (2Tex) Illum Selected", .isSelected = true},
    {.name = "Custom/Prop - Normal Rim", .hasRim = true},
    {.name = "Custom/Prop - UVAnim", .runs = true},
    {.name = "Custom/Window Frame", .blend = Cutout, .queue = 2450, .fades = true},
    {.name = "Custom/Window Frame - Selected", .blend = Cutout, .queue = 2450, .isSelected = true},
    {.name = "Custom/Tree", .blend = Cutout, .queue = 2450, .sways = true},
    {.name = "Custom/Tree - Transparent", .blend = Fade, .queue = 3000, .sways = true},
    {.name = "Custom/Crop", .blend = Cutout, .queue = 2450, .sways = true},
    {.name = "Custom/Crop - Transparent", .blend = Fade, .queue = 3000, .sways = true},
    {.name = "Custom/Indoor"},
    {.name = "Custom/Indoor - Transparent", .blend = Fade, .queue = 3000},
    {.name = "Custom/Indoor (3 Masks) - Transparent", .blend = Fade, .queue = 3000},
    {.name = "Custom/Character", .fades = true},
    {.name = "Custom/Character Face", .blend = Cutout, .queue = 2450, .fades = true, .isFace = true},
    {.name = "Custom/Character Part - Transparent", .blend = Alpha, .queue = 3000},
    {.name = "Toon/", .fades = true},
    {.name = "Toon/Mobile/Double Shade - Clipping", .blend = Cutout, .queue = 2450},
    {.name = "Toon/Double Shade - Clipping Alpha", .blend = Fade, .queue = 3000},
    {.name = "Custom/Ground", .isLand = true},
    {.name = "Custom/Water", .blend = Alpha, .queue = 2500, .runs = true, .isLand = true},
    {.name = "Custom/Grid", .blend = Alpha, .light = kUnlit, .queue = 3000, .isMark = true},
    {.name = "Custom/Glow", .blend = Add, .light = kUnlit, .queue = 3000},
    {.name = "Custom/Shadow", .blend = Alpha, .light = kUnlit, .queue = 2460},
    {.name = "Custom/Particles/", .blend = Alpha, .light = kUnlit, .queue = 3000},
    {.name = "Custom/Particles/Additive", .blend = Add, .light = kUnlit, .queue = 3000},
    {.name = "Custom/Particles/Lit", .blend = Alpha, .queue = 3000},
    {.name = "Custom/Stencil", .blend = Alpha, .light = kUnlit, .queue = 3000},
    {.name = "Custom/Blur", .light = kUnlit},
    {.name = "Custom/Composite", .light = kUnlit},
    {.name = "Custom/Sky", .light = kUnlit, .queue = 1000},
    {.name = "Sprites/Default", .blend = Alpha, .light = kUnlit, .queue = 3000},
    {.name = "Unlit/Color", .light = kUnlit},
    {.name = "Unlit/Texture", .light = kUnlit},
    {.name = "Unlit/Transparent", .blend = Alpha, .light = kUnlit, .queue = 3000},
};

// "Custom/Prop - Transparent Blue" begins with both "Custom/Prop" (11 characters) and "Custom/Prop
// - Transparent" (25), and gets the second. The match does not stop at word ends, so
// "Custom/Property" would count as "Custom/Prop". Returns nullptr if no row fits.
const Shader* FindLongest(std::string_view name) {
  const Shader* best = nullptr;
  for (const Shader& shader : kShaders) {
    if (name.starts_with(shader.name) && (!best || best->name.size() < shader.name.size())) best = &shader;
  }
  return best;
}

}  // namespace

// "Custom/GUI/Prop" is looked up as "Custom/Prop". The joined string lives only for that
// statement, which is enough, because the result points into kShaders and not into the string.
const Shader* Shader::Find(std::string_view name) {
  if (!name.starts_with(kPreviews)) return FindLongest(name);
  // Each shader of the town has a counterpart for previews, whose name begins with kPreviews.
  const Shader* original = FindLongest("Custom/" + std::string(name.substr(kPreviews.size())));
  // Must come before the subtraction below, which needs a pointer into kShaders.
  if (!original) return nullptr;
  // One slot for each row, at the same index, so previews of different shaders never overwrite
  // each other and earlier pointers stay valid.
  static Shader previews[std::size(kShaders)];
  Shader& preview = previews[original - kShaders];
  // Each call writes the same contents again. The copy keeps the name of the town's shader, so
  // only isPreview tells the two apart.
  preview = *original;
  preview.isPreview = true;
  return &preview;
}

// Covers the rows of the table only; the preview copies are not among them.
std::span<const Shader> Shader::All() { return kShaders; }

}  // namespace engine
