/*
 * Chooses, compiles and feeds the shader program for each surface. PartsOf turns a render state
 * and the camera's values into a set of bits, which is both the key of the program and the source
 * of its #define lines. Begin stores the camera's values and advances a counter; Use then fetches
 * the program, sends those values if the counter shows that it lacks them, and sends the surface's
 * own values and textures each time. Begin must therefore come before Use, while UseFlat works
 * without it.
 */
#include "engine/render/gl/ScenePrograms.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/gl/ShadowMap.h"
#include "engine/render/gl/SurfaceShader.h"
#include "engine/render/gl/TextureOnCard.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/RenderState.h"
#include "engine/render/materials/Texture.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <string_view>
#include <utility>

namespace engine::gl {
namespace {

// The parts of the surface shader. kParts has the names by which the shader's source knows them.
enum Part : std::uint32_t {
  Textured = 1,
  Second = 2,
  Occluded = 4,
  Cutout = 8,
  Lit = 16,
  Shadowed = 32,
  Fog = 64,
  Adds = 128,
  Sways = 256,
  Glows = 512,
  Lamps = 1024,
  Solid = 2048,
  Cells = 4096,
  Rim = 8192,
  // Preview and Land do not change the shader's source, only the light that the program gets.
  Preview = 16384,
  // Being part of the key, these two bits give such surfaces programs of their own. Each keeps its
  // own light, so switching between land and other surfaces does not require sending the light
  // again.
  Land = 32768,
};
constexpr std::pair<Part, std::string_view> kParts[] = {
    {Textured, "TEXTURED"}, {Second, "SECOND"}, {Occluded, "OCCLUDED"}, {Cutout, "CUTOUT"}, {Lit, "LIT"},
    {Shadowed, "SHADOWED"}, {Fog, "FOG"},       {Adds, "ADDS"},         {Sways, "SWAYS"},   {Glows, "GLOWS"},
    {Lamps, "LAMPS"},       {Solid, "SOLID"},   {Cells, "CELLS"},       {Rim, "RIM"},
};

// The shader's textures, in the order of their texture units.
constexpr const char* kTextures[] = {"main_", "secondary", "occlusion", "shadow", "occupants", "elements", "lamps"};

// How far a wind of strength 1 bends vertices with a mark of 1 (see MeshData::marks).
constexpr float kBend = 0.1f;

void SceneProgramsSet(const Program& program, const char* name, const Vector3& value) {
  glUniform3f(program[name], value.x, value.y, value.z);
}
// Leaves out the alpha. Like the other overloads, it needs `program` to be in use.
void SceneProgramsSet(const Program& program, const char* name, const Color& value) {
  glUniform3f(program[name], value.r, value.g, value.b);
}
void SceneProgramsSet(const Program& program, const char* name, const Matrix& value) {
  glUniformMatrix4fv(program[name], 1, false, value.m[0]);
}

// Returns `otherwise` if the name is missing and also if the global holds a value of another type.
template <class T>
T Global(std::string_view name, T otherwise = {}) {
  auto found = Material::Globals().find(name);
  const T* value = found == Material::Globals().end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

// Leaves out parts that would have no effect, so that simpler programs can be used. A preview
// returns before the town's lamps, shadows, land tint and fog are looked at.
std::uint32_t PartsOf(const RenderState& state, const ViewUniforms& uniforms, bool isPreview) {
  const Shader& shader = *state.shader;
  std::uint32_t parts = isPreview ? +Preview : 0;
  if (state.main) parts |= Textured;
  if (state.secondary) parts |= Second;
  if (state.occlusion) parts |= Occluded;
  if (state.occupants || state.elements) parts |= Cells;
  if (state.IsSolid()) parts |= Solid;
  // Fade needs no main texture for this part, but Cutout does.
  if (state.blend == Shader::Blend::Fade || (state.blend == Shader::Blend::Cutout && state.main)) parts |= Cutout;
  if (state.blend == Shader::Blend::Add) parts |= Glows;
  if (shader.light == Shader::Light::Sun) parts |= Lit;
  if (state.rim != Color::Black()) parts |= Adds | Rim;
  if (shader.sways) parts |= Sways;
  if (isPreview) return parts;

  if (parts & Lit && !uniforms.lamps.empty()) parts |= Lamps;
  if (parts & Lit && uniforms.shadow && state.receivesShadows) parts |= Shadowed;
  if (shader.isLand && uniforms.town.around.landTint != Color::White()) parts |= Land;
  if (uniforms.town.around.hasFog) parts |= Fog;
  // Illumination is multiplied by this luminance in Use, so at 0 it would add nothing.
  if (state.illumination != Color::Black() && Global<float>("_LampLuminance") > 0) parts |= Adds;
  return parts;
}

// For example, 17 is Textured and Lit and gives "#define TEXTURED" and "#define LIT", in the order
// of kParts.
std::string DefinesOf(std::uint32_t parts) {
  std::string defines;
  for (auto& [part, name] : kParts) {
    if (parts & part) defines.append("#define ").append(name).append("\n");
  }
  return defines;
}

const Texture& White() {
  static auto& white = *new Texture(Image{1, 1, {255, 255, 255, 255}});
  return white;
}

}  // namespace

std::string ScenePrograms::Defines(const RenderState& state, const ViewUniforms& uniforms) {
  return DefinesOf(PartsOf(state, uniforms, state.shader->isPreview || uniforms.isPreview));
}

// The counter starts at 0, as does One::served, so after the first Begin every program, even one
// created later, still counts as unserved.
void ScenePrograms::Begin(const ViewUniforms& uniforms) {
  uniforms_ = uniforms;
  lamps_.Show(uniforms.lamps);
  cameras_++;
  // Adds up small steps, because the leaves would jump if the whole time were multiplied by a changed frequency.
  double passed = std::max(Clock::Time() - std::exchange(time_, Clock::Time()), 0.0);
  // A clock that was set back counts as no time passed, and a second camera at the same time adds
  // nothing. The wrap at 20 pi is ten full turns, so a sine of the phase, or of the phase times a
  // multiple of 0.1, goes on without a jump.
  trembling_ = std::fmod(trembling_ + passed * Global<float>("_TremblingFrequency", 1.5f), 20 * kPi);
}

// The texture units are stored in the program, so they are set only once. If compiling throws, the
// entry stays without a program and the next call tries again.
ScenePrograms::One& ScenePrograms::Get(std::uint32_t parts) {
  One& one = programs_[parts];
  if (!one.program) {
    one.program = std::make_unique<Program>(kSurfaceSource, DefinesOf(parts),
                                            std::initializer_list<const char*>{"position", "normal", "uv", "color"});
    one.program->Use();
    int unit = 0;
    for (const char* texture : kTextures) glUniform1i((*one.program)[texture], unit++);
  }
  return one;
}

// Sends everything, whatever parts the program has: a uniform that it does not use has location
// -1, which OpenGL ignores. The tint colours the sun and the surrounding light, but not the fog.
void ScenePrograms::SetViewUniforms(const Program& program, const ViewUniforms::Daylight& light, const Color& tint) {
  const Surroundings& around = light.around;
  SceneProgramsSet(program, "toClip", uniforms_.toClip);
  SceneProgramsSet(program, "toShadow", uniforms_.toShadow);
  SceneProgramsSet(program, "eye", uniforms_.eye);
  SceneProgramsSet(program, "forward", uniforms_.forward);
  SceneProgramsSet(program, "sunDirection", light.sunDirection);
  SceneProgramsSet(program, "sun", light.sun * tint);
  SceneProgramsSet(program, "skyLight", around.skyLight * tint);
  SceneProgramsSet(program, "equatorLight", around.equatorLight * tint);
  SceneProgramsSet(program, "groundLight", around.groundLight * tint);
  glUniform4f(program["fog"], around.fogColor.r, around.fogColor.g, around.fogColor.b, around.fogDensity);
  // The third value is the length of the fog's range, kept above zero even if start and end
  // coincide.
  glUniform3f(program["fogRange"], static_cast<float>(around.fog), around.fogStart,
              std::max(around.fogEnd - around.fogStart, 0.01f));
  TellLamps(program);
  // Restarts every hour, because large numbers would make the motion jerky.
  glUniform1f(program["time"], static_cast<float>(std::fmod(time_, 3600)));
  Material::Vector wind = Global<Material::Vector>("_WindSpeed");  // already multiplied by the wind's power
  glUniform4f(program["wind"], wind.x * kBend, wind.y * kBend, Global<float>("_TremblingAmplitude", 0.03f),
              static_cast<float>(trembling_));
  constexpr float kShadowTexel = 1.0f / ShadowMap::kSide;
  glUniform1f(program["shadowTexel"], kShadowTexel);
  // Keeps surfaces from shading themselves: two and a half pixels of the shadow map, in world units.
  auto& place = uniforms_.toShadow.m;
  float scale = Vector3(place[0][0], place[1][0], place[2][0]).Length();
  // A pixel of the map is 2 * kShadowTexel wide in clip space, and `scale` is the size of a world
  // unit there, so 2.5 pixels are 5 * kShadowTexel / scale. At a scale of 1/40 the map covers 80
  // units and the gap is 200 / kSide.
  glUniform1f(program["shadowGap"], 5 * kShadowTexel / std::max(scale, 0.001f));
}

void ScenePrograms::TellLamps(const Program& program) {
  glUniform4f(program["lampMap"], lamps_.Corner().x, lamps_.Corner().y, lamps_.Width(), lamps_.Height());
  glUniform1f(program["lampReach"], lamps_.Reach());
  glUniform1f(program["lampStrength"], LampMap::kBrightest);
}

void ScenePrograms::Use(const RenderState& state) {
  bool isPreview = state.shader->isPreview || uniforms_.isPreview;
  std::uint32_t parts = PartsOf(state, uniforms_, isPreview);
  One& one = Get(parts);
  const Program& program = *one.program;
  program.Use();
  if (one.served != cameras_) {
    const ViewUniforms::Daylight& light = isPreview ? uniforms_.previews : uniforms_.town;
    SetViewUniforms(program, light, parts & Land ? light.around.landTint : Color::White());
  }
  one.served = cameras_;
  glUniform1f(program["cutoff"], state.cutoff);
  SceneProgramsSet(program, "rim", state.rim);
  glUniform2f(program["rimShape"], std::max(state.rimPower, 0.01f), state.rimEverywhere);
  // Previews ignore the town's lamps, so nothing shown there is illuminated by night.
  float night = isPreview ? 0 : Global<float>("_LampLuminance");
  const Color& lamps = state.illumination;
  SceneProgramsSet(program, "illumination", Color{lamps.r * night, lamps.g * night, lamps.b * night, 1});
  glUniform2f(program["speed"], state.speed.x, state.speed.y);
  glUniform4f(program["tiling"], state.scale.x, state.scale.y, state.offset.x, state.offset.y);
  BindTextures(state);
}

// The unit numbers must match the order of kTextures. A unit without a texture keeps its former
// one; PartsOf leaves out the part that belongs to it.
void ScenePrograms::BindTextures(const RenderState& state) {
  if (state.main) TextureOnCard::Bind(*state.main, 0, state.repeats);
  if (state.secondary) TextureOnCard::Bind(*state.secondary, 1);
  if (state.occlusion) TextureOnCard::Bind(*state.occlusion, 2);
  if (uniforms_.shadow) {
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, uniforms_.shadow);
  }
  if (!uniforms_.lamps.empty()) TextureOnCard::Bind(lamps_.Picture(), 6);
  if (!state.occupants && !state.elements) return;
  // One part, Cells, stands for both textures, so white fills in for whichever is missing.
  TextureOnCard::Bind(state.occupants ? *state.occupants : White(), 4);
  TextureOnCard::Bind(state.elements ? *state.elements : White(), 5);
}

// Sends its matrix and colour on each call and does not touch the values stored by Begin.
void ScenePrograms::UseFlat(const Matrix& toClip, const Color& color) {
  if (!flat_) flat_ = std::make_unique<Program>(kFlatSource, "", std::initializer_list<const char*>{"position"});
  flat_->Use();
  SceneProgramsSet(*flat_, "toClip", toClip);
  glUniform4f((*flat_)["color"], color.r, color.g, color.b, color.a);
}

}  // namespace engine::gl
