/*
 * Fills the bound framebuffer with one large triangle, coloured as a sky or as a filtered copy of
 * a texture. One shader source holds all the effects, and a #define picks the one to compile. Find
 * keeps a program for each choice and puts it in use; the drawing functions then send uniforms,
 * bind textures and end with DrawTriangle. The caller binds the framebuffer and sets the viewport
 * first.
 */
#include "engine/render/gl/FullScreenPass.h"

#include "engine/render/gl/Context.h"
#include "engine/render/gl/TextureOnCard.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine::gl {
namespace {

constexpr std::string_view kSource = R"(
link vec2 place;

#ifdef VERTEX

void main() {
  place = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(place * 2.0 - 1.0, 1.0, 1.0);
}

#else

out vec4 result;
uniform sampler2D source, first, second;
uniform vec4 tint, other;
uniform vec2 texel;
uniform float strength;
uniform mat4 fromClip;
uniform vec3 eye;

vec4 Soft(sampler2D picture, vec2 at, vec2 step) {
  return (texture(picture, at) * 2.0 + texture(picture, at + step) + texture(picture, at - step) +
          texture(picture, at + vec2(step.x, -step.y)) + texture(picture, at - vec2(step.x, -step.y))) / 6.0;
}

void main() {
#if defined(SKY)
  vec4 far = fromClip * vec4(place * 2.0 - 1.0, 1.0, 1.0);
  vec3 way = normalize(far.xyz / far.w - eye);
  result = mix(other, tint, smoothstep(0.0, 0.6, way.y));
#ifdef TEXTURED
  result *= texture(source, vec2(atan(way.x, way.z) / 6.2831853 + 0.5, asin(way.y) / 3.1415927 + 0.5));
#endif
#elif defined(BLUR)
  result = Soft(source, place, texel * strength);
#elif defined(COMPOSITE)
  vec4 mark = texture(first, place), halo = texture(second, place);
  result = texture(source, place);
  // Around the marked shape only.
  result.rgb = mix(result.rgb, halo.rgb / max(halo.a, 0.001), clamp((halo.a - mark.a) * strength, 0.0, 1.0));
#elif defined(GLOW)
  result = texture(source, place);
  result.rgb += Soft(first, place, texel * 2.0).rgb * tint.rgb * strength;
#else
  result = texture(source, place);
#endif
}

#endif
)";

// Leaves the program in use, which the callers' glUniform calls rely on. A new context empties the
// map, because the old programs are gone. If compiling throws, the entry stays empty and the next
// call tries again.
const Program& Find(const char* define) {
  static auto& programs = *new std::map<std::string, std::unique_ptr<Program>>;
  static int latestContext = 0;
  if (latestContext != ContextId()) programs.clear();
  latestContext = ContextId();
  auto& program = programs[define];
  if (!program) {
    program = std::make_unique<Program>(kSource, define, std::initializer_list<const char*>{});
    program->Use();
    glUniform1i((*program)["source"], 0);
    glUniform1i((*program)["first"], 1);
    glUniform1i((*program)["second"], 2);
  }
  program->Use();
  return *program;
}

void Set(const Program& program, const char* name, const Color& color) {
  glUniform4f(program[name], color.r, color.g, color.b, color.a);
}

// Binds an empty vertex array, so attributes enabled elsewhere play no part. Leaves culling and
// blending off and depth writing on, whatever they were before.
void DrawTriangle() {
  static Object& nothing = *new Object(VertexArray());
  glBindVertexArray(nothing.Get());
  glDisable(GL_CULL_FACE);
  glDisable(GL_BLEND);
  glDepthMask(false);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  glDepthMask(true);
}

void BindValue(const Material& material, const char* name, int unit) {
  if (auto texture = material.GetTexture(name)) TextureOnCard::Bind(*texture, unit);
}

}  // namespace

// The triangle lies at the farthest depth, 1. Over a buffer cleared to 1, the caller's depth
// function must therefore accept equal values.
void DrawSky(const Material* sky, const Color& background, const Matrix& fromClip, const Vector3& eye) {
  auto texture = sky ? sky->GetTexture("_MainTex") : nullptr;
  const Program& program = Find(texture ? "#define SKY\n#define TEXTURED\n" : "#define SKY\n");
  Color above = sky && sky->Has("_Color") ? sky->GetColor("_Color") : sky ? Color() : background;
  Set(program, "tint", above);
  // Without a horizon colour both ends of the gradient are equal, so the sky has no gradient.
  Set(program, "other", sky && sky->Has("_HorizonColor") ? sky->GetColor("_HorizonColor") : above);
  glUniformMatrix4fv(program["fromClip"], 1, false, fromClip.m[0]);
  glUniform3f(program["eye"], eye.x, eye.y, eye.z);
  if (texture) TextureOnCard::Bind(*texture, 0);
  DrawTriangle();
}

// `source` must not be attached to the bound framebuffer, because the result of reading and
// writing one texture at once is undefined. Ends with the depth test on, even if it was off
// before.
void DrawCopy(const Texture& source, const Material* material) {
  std::string_view shader = material ? std::string_view(material->Shader()) : std::string_view();
  glDisable(GL_DEPTH_TEST);
  const char* define = shader == "Custom/Blur"        ? "#define BLUR\n"
                       : shader == "Custom/Composite" ? "#define COMPOSITE\n"
                       : shader == "Custom/Glow"      ? "#define GLOW\n"
                                                      : "";
  const Program& program = Find(define);
  glUniform2f(program["texel"], 1 / static_cast<float>(source.Width), 1 / static_cast<float>(source.Height));
  if (shader == "Custom/Blur") {
    glUniform1f(program["strength"], material->GetFloat("_OffsetScale"));
  } else if (shader == "Custom/Composite") {
    glUniform1f(program["strength"], material->GetFloat("_OutlineStrength"));
    BindValue(*material, "_StencilTex", 1);
    BindValue(*material, "_BlurTex", 2);
  } else if (shader == "Custom/Glow") {
    glUniform1f(program["strength"], material->GetFloat("_GlowIntensity"));
    Set(program, "tint", material->GetColor("_GlowTint"));
    BindValue(*material, "_ScreenTex", 1);
  }
  TextureOnCard::Bind(source, 0);
  DrawTriangle();
  glEnable(GL_DEPTH_TEST);
}

}  // namespace engine::gl
