#include "engine/render/gl/ScenePrograms.h"

#include "engine/platform/Clock.h"
#include "engine/render/Look.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/ShadowMap.h"
#include "engine/render/gl/TextureOnCard.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <string_view>

namespace engine::gl {
namespace {

// Light is reckoned at the corners, which is enough for soft shading of simple shapes, and spares the pixels.
constexpr std::string_view kSurface = R"(
link vec4 paint;
#ifdef TEXTURED
link vec2 place;
#endif
#ifdef LIT
link vec3 ambient;
link vec3 sunlight;
#endif
#ifdef SHADOWED
link vec3 shadowPlace;
#endif
#ifdef FOG
link float distance;
#endif
#ifdef ADDS
link vec3 added;
#endif
#ifdef LAMPS
link vec3 spot, facing;
#endif

#ifdef VERTEX

in vec3 position;
in vec4 normal;
in vec2 uv;
in vec4 color;
uniform mat4 toClip, toShadow;
uniform vec3 eye, forward, sunDirection, sun, skyLight, equatorLight, groundLight;
uniform vec4 wind;  // direction and strength, how far leaves tremble, how fast
uniform float time, rimPower, shadowGap;
uniform vec3 rim, illumination;
uniform vec2 speed;

void main() {
  vec3 at = position;
#ifdef SWAYS
  float phase = time * wind.w + dot(position.xz, vec2(0.7, 0.9));
  at.xz += normal.w * (wind.xy * (0.6 + 0.4 * sin(phase)) + wind.z * vec2(sin(phase * 1.7), cos(phase * 1.3)));
#endif
  paint = color;
#ifdef TEXTURED
  place = uv + speed * time;
#endif
#ifdef LIT
  vec3 up = normalize(normal.xyz);
  ambient = up.y > 0.0 ? mix(equatorLight, skyLight, up.y) : mix(equatorLight, groundLight, -up.y);
  // The light reaches a little around the edges.
  sunlight = sun * clamp((-dot(up, sunDirection) + 0.25) / 1.25, 0.0, 1.0);
#endif
#ifdef SHADOWED
  // A little off the surface, so that it does not shade itself.
  vec4 seen = toShadow * vec4(at + up * shadowGap, 1.0);
  shadowPlace = seen.xyz * 0.5 + 0.5;
#endif
#ifdef FOG
  distance = dot(at - eye, forward);
#endif
#ifdef LAMPS
  spot = at;
  facing = normal.xyz;
#endif
#ifdef ADDS
  added = illumination * normal.w;
#ifdef LIT
  added += rim * pow(1.0 - clamp(dot(up, normalize(eye - at)), 0.0, 1.0), rimPower);
#endif
#endif
  gl_Position = toClip * vec4(at, 1.0);
}

#else

out vec4 result;
#ifdef TEXTURED
uniform sampler2D main_, secondary, occlusion;
#endif
#ifdef SHADOWED
uniform sampler2DShadow shadow;
uniform float shadowTexel;
#endif
#ifdef LAMPS
uniform vec4 lamps[8];  // where, and one over how far they shine
uniform vec3 lampColors[8];
uniform int lampCount;
#endif
uniform float cutoff;
uniform vec4 fog;  // the colour, and the density
uniform vec3 fogRange;  // the kind, where linear fog starts, and its length

void main() {
  vec4 c = paint;
#ifdef TEXTURED
  c *= texture(main_, place);
#ifdef SECOND
  vec4 over = texture(secondary, place);
  c.rgb = mix(c.rgb, over.rgb, over.a);
#endif
#ifdef OCCLUDED
  c.rgb *= texture(occlusion, place).rgb;
#endif
#endif
#ifdef CUTOUT
  if (c.a < cutoff) discard;
#endif
#ifdef LIT
  vec3 light = sunlight;
#ifdef SHADOWED
  vec2 off = vec2(shadowTexel, -shadowTexel) * 0.5;
  float lit = texture(shadow, shadowPlace + vec3(off.xx, 0.0)) + texture(shadow, shadowPlace + vec3(off.xy, 0.0)) +
              texture(shadow, shadowPlace + vec3(off.yx, 0.0)) + texture(shadow, shadowPlace + vec3(off.yy, 0.0));
  // Far away shadows fade out instead of ending.
  vec2 edge = abs(shadowPlace.xy - 0.5) * 2.0;
  light *= mix(lit * 0.25, 1.0, smoothstep(0.85, 1.0, max(edge.x, edge.y)));
#endif
#ifdef LAMPS
  vec3 up = normalize(facing);
  for (int i = 0; i < lampCount; i++) {
    vec3 way = lamps[i].xyz - spot;
    float far = length(way) * lamps[i].w, near = max(1.0 - far * far, 0.0);
    light += lampColors[i] * near * near * (0.4 + 0.6 * max(dot(up, normalize(way)), 0.0));
  }
#endif
  c.rgb *= ambient + light;
#endif
#ifdef ADDS
  c.rgb += added;
#endif
#ifdef FOG
  float thick = fog.w * distance;
  float clear = fogRange.x < 1.5 ? 1.0 - clamp((distance - fogRange.y) / fogRange.z, 0.0, 1.0)
                                 : exp(fogRange.x < 2.5 ? -thick : -thick * thick);
#ifdef GLOWS
  c.rgb *= clear;
#else
  c.rgb = mix(fog.rgb, c.rgb, clear);
#endif
#endif
  result = c;
}

#endif
)";

constexpr std::string_view kFlat = R"(
uniform mat4 toClip;
uniform vec4 color;
#ifdef VERTEX
in vec3 position;
void main() { gl_Position = toClip * vec4(position, 1.0); }
#else
out vec4 result;
void main() { result = color; }
#endif
)";

// What a program can do, with the names by which the source knows it.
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
  Lamps = 1024
};
constexpr std::pair<Part, std::string_view> kParts[] = {
    {Textured, "TEXTURED"}, {Second, "SECOND"},     {Occluded, "OCCLUDED"}, {Cutout, "CUTOUT"},
    {Lit, "LIT"},           {Shadowed, "SHADOWED"}, {Fog, "FOG"},           {Adds, "ADDS"},
    {Sways, "SWAYS"},       {Glows, "GLOWS"},       {Lamps, "LAMPS"},
};

std::uint32_t PartsOf(const Look& look, const Scenery& scenery) {
  const Shader& shader = *look.shader;
  std::uint32_t parts = 0;
  if (look.main || look.secondary || look.occlusion) parts |= Textured;
  if (look.secondary) parts |= Second;
  if (look.occlusion) parts |= Occluded;
  if (shader.blend == Shader::Blend::Cutout && look.main) parts |= Cutout;
  if (shader.light == Shader::Light::Sun) {
    parts |= Lit;
    if (!scenery.lamps.empty() && !shader.isPreview) parts |= Lamps;
    if (scenery.shadow && look.receivesShadows && !shader.isPreview) parts |= Shadowed;
  }
  if (scenery.around.hasFog && !shader.isPreview) parts |= Fog;
  if (look.rim.a > 0 || look.illumination != Color::Black()) parts |= Adds;
  if (shader.sways) parts |= Sways;
  if (shader.blend == Shader::Blend::Add) parts |= Glows;
  return parts;
}

void Set(const Program& program, const char* name, const Vector3& value) {
  glUniform3f(program[name], value.x, value.y, value.z);
}
void Set(const Program& program, const char* name, const Color& value) {
  glUniform3f(program[name], value.r, value.g, value.b);
}
void Set(const Program& program, const char* name, const Matrix& value) {
  glUniformMatrix4fv(program[name], 1, false, value.m[0]);
}

float GlobalNumber(std::string_view name, float otherwise) {
  auto found = Material::Globals().find(name);
  const float* value = found == Material::Globals().end() ? nullptr : std::get_if<float>(&found->second);
  return value ? *value : otherwise;
}

Material::Vector GlobalVector(std::string_view name) {
  auto found = Material::Globals().find(name);
  auto* value = found == Material::Globals().end() ? nullptr : std::get_if<Material::Vector>(&found->second);
  return value ? *value : Material::Vector{};
}

const Texture& White() {
  static auto& white = *new Texture(Image{1, 1, {255, 255, 255, 255}});
  return white;
}

}  // namespace

void ScenePrograms::Begin(const Scenery& scenery) {
  if (card_ != Number()) {
    programs_.clear();
    flat_.reset();
    card_ = Number();
  }
  scenery_ = scenery;
  cameras_++;
}

ScenePrograms::One& ScenePrograms::Get(std::uint32_t parts) {
  One& one = programs_[parts];
  if (!one.program) {
    std::string defines;
    for (auto& [part, name] : kParts) {
      if (parts & part) defines.append("#define ").append(name).append("\n");
    }
    one.program = std::make_unique<Program>(kSurface, defines,
                                            std::initializer_list<const char*>{"position", "normal", "uv", "color"});
    one.program->Use();
    int unit = 0;
    for (const char* texture : {"main_", "secondary", "occlusion", "shadow"}) {
      glUniform1i((*one.program)[texture], unit++);
    }
  }
  return one;
}

void ScenePrograms::TellScenery(const Program& program) {
  const Surroundings& around = scenery_.around;
  Set(program, "toClip", scenery_.toClip);
  Set(program, "toShadow", scenery_.toShadow);
  Set(program, "eye", scenery_.eye);
  Set(program, "forward", scenery_.forward);
  Set(program, "sunDirection", scenery_.sunDirection);
  Set(program, "sun", scenery_.sun);
  Set(program, "skyLight", around.skyLight);
  Set(program, "equatorLight", around.equatorLight);
  Set(program, "groundLight", around.groundLight);
  glUniform4f(program["fog"], around.fogColor.r, around.fogColor.g, around.fogColor.b, around.fogDensity);
  glUniform3f(program["fogRange"], static_cast<float>(around.fog), around.fogStart,
              std::max(around.fogEnd - around.fogStart, 0.01f));
  float lamps[Scenery::kMostLamps * 4] = {}, colors[Scenery::kMostLamps * 3] = {};
  std::size_t count = std::min(scenery_.lamps.size(), Scenery::kMostLamps);
  for (std::size_t i = 0; i < count; i++) {
    auto& [position, color, range] = scenery_.lamps[i];
    std::ranges::copy(std::initializer_list<float>{position.x, position.y, position.z, 1 / range}, lamps + i * 4);
    std::ranges::copy(std::initializer_list<float>{color.r, color.g, color.b}, colors + i * 3);
  }
  glUniform4fv(program["lamps"], Scenery::kMostLamps, lamps);
  glUniform3fv(program["lampColors"], Scenery::kMostLamps, colors);
  glUniform1i(program["lampCount"], static_cast<GLint>(count));
  // Hours of play must not make the motion coarse.
  glUniform1f(program["time"], static_cast<float>(std::fmod(Clock::Time(), 3600)));
  Material::Vector speed = GlobalVector("_WindSpeed");
  float power = GlobalNumber("_WindPower", 1) * 0.1f;
  glUniform4f(program["wind"], speed.x * power, speed.y * power, GlobalNumber("_TremblingAmplitude", 0.03f),
              GlobalNumber("_TremblingFrequency", 1.5f));
  constexpr float kShadowTexel = 1.0f / ShadowMap::kSide;
  glUniform1f(program["shadowTexel"], kShadowTexel);
  // As large as two pixels of the sun's picture are in the world.
  auto& place = scenery_.toShadow.m;
  float scale = Vector3(place[0][0], place[1][0], place[2][0]).Length();
  glUniform1f(program["shadowGap"], 4 * kShadowTexel / std::max(scale, 0.001f));
}

void ScenePrograms::Use(const Look& look) {
  One& one = Get(PartsOf(look, scenery_));
  const Program& program = *one.program;
  program.Use();
  if (one.served != cameras_) TellScenery(program);
  one.served = cameras_;
  glUniform1f(program["cutoff"], look.cutoff);
  Set(program, "rim", look.rim);
  glUniform1f(program["rimPower"], look.rimPower);
  float night = look.shader->isPreview ? 1 : GlobalNumber("_LampLuminance", 0);
  const Color& lamps = look.illumination;
  Set(program, "illumination", Color{lamps.r * night, lamps.g * night, lamps.b * night, 1});
  glUniform2f(program["speed"], look.speed.x, look.speed.y);
  if (look.main || look.secondary || look.occlusion) {
    TextureOnCard::Bind(look.main ? *look.main : White(), 0);
    if (look.secondary) TextureOnCard::Bind(*look.secondary, 1);
    if (look.occlusion) TextureOnCard::Bind(*look.occlusion, 2);
  }
  if (scenery_.shadow) {
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, scenery_.shadow);
  }
}

void ScenePrograms::UseFlat(const Matrix& toClip, const Color& color) {
  if (!flat_) flat_ = std::make_unique<Program>(kFlat, "", std::initializer_list<const char*>{"position"});
  flat_->Use();
  Set(*flat_, "toClip", toClip);
  glUniform4f((*flat_)["color"], color.r, color.g, color.b, color.a);
}

}  // namespace engine::gl
