/*
 * Draws interface panels from their batches with few draw calls. Begin collects and sorts the
 * panels that a camera sees, and DrawUpTo draws them up to a queue, so that other things can be
 * drawn in between. Draw has Send rebuild a panel's corners only when VersionOf gives a new
 * number, while place, alpha and clips go to the shader each time through Use. Several textures
 * fit in a call, as each corner carries the number of its own.
 */
#include "engine/render/interface/InterfacePainter.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/gl/TextureOnCard.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/RenderState.h"
#include "engine/render/materials/Shaders.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/painter/Versions.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstddef>
#include <string_view>

namespace engine {
namespace {

// How the shader paints a quad. One shader program can paint all kinds, so that they share a draw call.
enum class Kind : std::uint8_t { Colored, Gray, Outline, Drawn, Glowing };

// The last four bytes reach the shader as one attribute, `wish`, so they have to stay together in
// this order.
struct Corner {
  Vector3 position;
  Vector2 uv;
  std::uint32_t color;
  std::uint8_t texture;
  Kind kind;
  std::uint8_t amount;  // how gray or how soft the quad is
  std::uint8_t unused = 0;
};

// `wish` arrives as fractions, so times 255 gives back the texture's number and the kind, which is
// compared in the order of Kind. The result is already multiplied by its alpha, for the blending
// in Draw; a glowing quad gives an alpha of 0 and so adds light without dimming what lies behind.
// Clips work in the panel's space: 5 units inside an edge with a softness of 20, a pixel keeps a
// quarter of its alpha.
constexpr std::string_view kSource = R"(
link vec2 place, panel;
link vec4 paint;
flat link vec3 wanted;

#ifdef VERTEX

in vec3 position;
in vec2 uv;
in vec4 color;
in vec4 wish;
uniform mat4 toClip;
uniform float alpha;

void main() {
  place = uv;
  panel = position.xy;
  paint = vec4(color.rgb, color.a * alpha);
  wanted = vec3(wish.xy * 255.0, wish.z);
  gl_Position = toClip * vec4(position, 1.0);
}

#else

out vec4 result;
uniform sampler2D textures[4];
#if CLIPS > 0
uniform vec4 areas[CLIPS];  // the lower left corner and the upper right one
uniform vec2 softness[CLIPS];
#endif

void main() {
  vec4 c = texture(textures[0], place);
#if TEXTURES > 1
  if (wanted.x > 0.5) c = texture(textures[1], place);
#endif
#if TEXTURES > 2
  if (wanted.x > 1.5) c = texture(textures[2], place);
  if (wanted.x > 2.5) c = texture(textures[3], place);
#endif
  float covers = 1.0;
  if (wanted.y < 0.5) {
    c *= paint;
  } else if (wanted.y < 1.5) {
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), wanted.z);
    c *= paint;
  } else if (wanted.y < 2.5) {
    c = vec4(paint.rgb, paint.a * c.a * (1.0 - 0.6 * wanted.z));
  } else if (wanted.y < 3.5) {
    c.a = max(c.a, 0.001);  // sparks shine where nothing is
    c.rgb /= c.a;           // its edges are mixed with nothing
    c *= paint;
  } else {
    c *= paint;
    covers = 0.0;
  }
#if CLIPS > 0
  for (int i = 0; i < CLIPS; i++) {
    vec2 inside = min(panel - areas[i].xy, areas[i].zw - panel) / softness[i];
    c.a *= clamp(inside.x, 0.0, 1.0) * clamp(inside.y, 0.0, 1.0);
  }
#endif
  result = vec4(c.rgb * c.a, c.a * covers);
}

#endif
)";

const void* At(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

// The places 0 to 3 match the order of the names that Use gives to the program.
void DescribeCorners() {
  for (GLuint place = 0; place < 4; place++) glEnableVertexAttribArray(place);
  constexpr GLsizei kSize = sizeof(Corner);
  glVertexAttribPointer(0, 3, GL_FLOAT, false, kSize, At(offsetof(Corner, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, kSize, At(offsetof(Corner, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, kSize, At(offsetof(Corner, color)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, kSize, At(offsetof(Corner, texture)));
}

// Shrinks fully transparent quads to a point: they only catch touches, but may be as large as the screen and would cost
// as much as a picture.
void ShrinkClearQuads(std::vector<Corner>& corners) {
  // A shrunk quad stays in the list, so that the quads after it keep their numbers, on which the
  // indices and firstQuad rely.
  for (auto quad = corners.begin(); quad != corners.end(); quad += 4) {
    if (std::all_of(quad, quad + 4, [](const Corner& corner) { return corner.color >> 24 == 0; }))
      std::fill(quad + 1, quad + 4, *quad);
  }
}

// For quads without a texture: white times the corner's colour leaves that colour.
const std::shared_ptr<Texture>& White() {
  static auto& white = *new auto(std::make_shared<Texture>(Image{1, 1, {255, 255, 255, 255}}));
  return white;
}

// The shader decides before the texture: Drawn is only for a RenderTexture whose material asks for
// none of the other kinds.
std::pair<Kind, float> KindOf(const Texture* texture, const Material* material) {
  std::string_view shader = material ? std::string_view(material->Shader()) : std::string_view();
  if (shader == "Unlit/Transparent Grayscaled") return {Kind::Gray, material->GetFloat("_Ratio")};
  if (shader == "Unlit/Transparent Colored Light") return {Kind::Outline, 0};
  const Shader* known = Shader::Find(shader);
  if (known && known->blend == Shader::Blend::Add) return {Kind::Glowing, 0};
  return {dynamic_cast<const RenderTexture*>(texture) ? Kind::Drawn : Kind::Colored, 0};
}

}  // namespace

// Never destroyed, so that batches that live until the program ends can still call Remove in their
// destructors.
InterfacePainter& InterfacePainter::The() {
  static auto& painter = *new InterfacePainter;
  return painter;
}

// Another batch may later get the same address and must not find this one's panel.
void InterfacePainter::Remove(InterfaceBatch& batch) {
  std::erase(batches_, &batch);
  panels_.erase(&batch);
}

bool InterfacePainter::HasAny(const Camera& camera) const {
  return std::ranges::any_of(batches_, [&](auto* batch) {
    return batch->isShown && !batch->IsEmpty() && (camera.layerMask >> batch->layer & 1);
  });
}

// waiting_ holds plain pointers, so the batches must live until the last DrawUpTo.
void InterfacePainter::Begin(const Camera& camera, const Matrix& toClip) {
  toClip_ = toClip;
  next_ = 0;
  waiting_.clear();
  for (const InterfaceBatch* batch : batches_) {
    if (batch->isShown && batch->alpha > 0 && !batch->IsEmpty() && (camera.layerMask >> batch->layer & 1)) {
      waiting_.push_back(batch);
    }
  }
  // Stable, so that panels with equal queue and order keep their order in batches_.
  std::ranges::stable_sort(waiting_, {}, [](auto* batch) { return std::pair(batch->queue, batch->order); });
}

bool InterfacePainter::HasAnyUpTo(int queue) const {
  return next_ < waiting_.size() && waiting_[next_]->queue <= queue;
}

// next_ only moves forward, so calls with rising queues draw each waiting panel once.
int InterfacePainter::DrawUpTo(int queue) {
  int calls = 0;
  while (HasAnyUpTo(queue)) calls += Draw(*waiting_[next_++]);
  return calls;
}

// Covers what Send works into the corners: the content, the places in the atlas, and the
// materials' values. Place, alpha and clips are left out, as they never reach the corners.
std::uint64_t InterfacePainter::VersionOf(const InterfaceBatch& batch) const {
  std::uint64_t version = MixVersions(batch.version_, icons_.Version());
  for (auto& run : batch.runs_) {
    if (run.material) version = MixVersions(version, run.material->Version());
    // Leaves out the letters' atlas: it changes all the time, but letters that are already drawn keep their places.
    if (run.texture && run.texture->PixelFormat() == Texture::Format::Color) {
      version = MixVersions(version, run.texture->Version());
    }
  }
  return version;
}

// Only the last call is searched, which keeps the order of the quads. With room for four textures,
// the runs A, B, A, C, D get 0, 1, 0, 2, 3, and E then opens a new call as 0.
std::uint8_t InterfacePainter::Number(const Texture& texture, Panel& panel, std::size_t quad) {
  if (!panel.calls.empty()) {
    auto& textures = panel.calls.back().textures;
    auto place = std::ranges::find(textures, &texture);
    if (place == textures.end()) place = std::ranges::find(textures, nullptr);
    if (place != textures.end()) {
      *place = &texture;
      return static_cast<std::uint8_t>(place - textures.begin());
    }
  }
  panel.calls.push_back({.textures = {&texture}, .firstQuad = quad});
  return 0;
}

void InterfacePainter::Send(const InterfaceBatch& batch, Panel& panel) {
  std::vector<Corner> corners;
  corners.reserve(batch.vertices_.size());
  panel.calls.clear();
  for (const InterfaceBatch::Run& run : batch.runs_) {
    // Each run adds as many corners as it has vertices, so the number of corners so far is also
    // where this run begins.
    std::span<const InterfaceVertex> vertices(&batch.vertices_[corners.size()], run.quads * 4);
    auto [kind, amount] = KindOf(run.texture.get(), run.material.get());
    Tint tint;
    // Worked into the corners, so that runs with different materials can share a call.
    if (run.material) tint = Tint::Of(*run.material, Shader::Blend::Alpha);
    auto place = [&](const InterfaceVertex& vertex) { return vertex.uv * tint.scale + tint.offset; };
    // A picture that repeats cannot come from the atlas.
    bool isWithin = std::ranges::all_of(vertices, [&](auto& vertex) {
      Vector2 uv = place(vertex);
      return uv.x >= 0 && uv.x <= 1 && uv.y >= 0 && uv.y <= 1;
    });
    const std::shared_ptr<Texture>& texture = run.texture ? run.texture : White();
    const Rect* icon = isWithin ? icons_.Find(texture) : nullptr;
    // All copies in the atlas count as one texture, so many icons take up a single slot.
    std::uint8_t number = Number(icon ? *icons_.Picture() : *texture, panel, corners.size() / 4);
    for (const InterfaceVertex& vertex : vertices) {
      // An outline and what it surrounds may come in one run, so each corner says which of them it
      // belongs to.
      Kind own = kind == Kind::Outline && vertex.effect.x < 0.5f ? Kind::Colored : kind;
      float strength = own == Kind::Outline ? vertex.effect.y : amount;
      Vector2 uv = place(vertex);
      if (icon) uv = icon->Min() + uv * icon->Size();
      corners.push_back({vertex.position, uv, Multiply(vertex.color, tint.color), number, own,
                         static_cast<std::uint8_t>(Clamp01(strength) * 255)});
    }
    panel.calls.back().quads += run.quads;
  }
  ShrinkClearQuads(corners);
  // Has to be asked before Get, after which the array exists.
  bool isNew = !panel.array.Exists();
  glBindVertexArray(panel.array.Get());
  glBindBuffer(GL_ARRAY_BUFFER, panel.buffer.Get());
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Corner)), corners.data(),
               GL_DYNAMIC_DRAW);
  if (isNew) DescribeCorners();
  sentBytes_ += static_cast<int>(corners.size() * sizeof(Corner));
}

// Binds the indices, six for each quad, which all panels share.
void InterfacePainter::BindQuadIndices(std::size_t quads) {
  if (!quadIndices_.Exists()) indexedQuads_ = 0;
  // This binding belongs to the vertex array, so that has to be bound before.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, quadIndices_.Get());
  if (quads <= indexedQuads_) return;
  // Twice the need and at least 2048 quads, so that growing stays rare.
  indexedQuads_ = std::max(quads, std::size_t{1024}) * 2;
  std::vector<std::uint32_t> indices;
  indices.reserve(indexedQuads_ * 6);
  for (std::uint32_t corner = 0; corner < indexedQuads_ * 4; corner += 4) {
    // Two triangles that share a diagonal: the second quad gives 4, 5, 6 and 4, 6, 7.
    indices.insert(indices.end(), {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3});
  }
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(std::uint32_t)), indices.data(),
               GL_STATIC_DRAW);
}

void InterfacePainter::Use(const InterfaceBatch& batch, const Panel& panel) {
  // Programs belong to the context they were made in.
  if (context_ != gl::ContextId()) programs_.clear();
  context_ = gl::ContextId();
  // One program serves the whole panel, so it needs as many textures as the fullest of its calls.
  // Clips after the fourth are left out.
  std::size_t clips = std::min<std::size_t>(batch.clips.size(), InterfaceBatch::kMaxClips), textures = 1;
  for (const Call& call : panel.calls) {
    textures = std::max<std::size_t>(textures, kTextures - std::ranges::count(call.textures, nullptr));
  }
  auto found = programs_.find({clips, textures});
  if (found == programs_.end()) {
    std::string defines = fmt::format("#define CLIPS {}\n#define TEXTURES {}\n", clips, textures);
    found = programs_
                .try_emplace({clips, textures}, kSource, defines,
                             std::initializer_list<const char*>{"position", "uv", "color", "wish"})
                .first;
    found->second.Use();
    // Texture number i is read from unit i, where Draw binds it. The program keeps this, so once
    // is enough.
    const GLint units[] = {0, 1, 2, 3};
    glUniform1iv(found->second["textures"], kTextures, units);
  }
  const gl::Program& program = found->second;
  program.Use();
  Matrix toClip = toClip_ * batch.place;
  glUniformMatrix4fv(program["toClip"], 1, false, toClip.m[0]);
  glUniform1f(program["alpha"], batch.alpha);
  if (clips > 0) {
    float areas[InterfaceBatch::kMaxClips * 4], softness[InterfaceBatch::kMaxClips * 2];
    for (std::size_t i = 0; i < clips; i++) {
      auto& [area, soft] = batch.clips[i];
      // The shader wants two corners: an area at 10, 20 with a size of 100 by 50 becomes 10, 20,
      // 110, 70.
      const float corners[] = {area.x, area.y, area.x + area.width, area.y + area.height};
      std::ranges::copy(corners, areas + i * 4);
      // The shader divides by this, so it must not be 0; such a narrow edge looks hard.
      softness[i * 2] = std::max(soft.x, 0.001f);
      softness[i * 2 + 1] = std::max(soft.y, 0.001f);
    }
    glUniform4fv(program["areas"], static_cast<GLsizei>(clips), areas);
    glUniform2fv(program["softness"], static_cast<GLsizei>(clips), softness);
  }
}

int InterfacePainter::Draw(const InterfaceBatch& batch) {
  Panel& panel = panels_[&batch];
  // Sends the panel a second time if its icons got new places during the first.
  for (int i = 0; i < 2 && (!panel.buffer.Exists() || panel.version != VersionOf(batch)); i++) {
    // Taken before Send, so that it no longer matches if Send makes the atlas start anew. The
    // limit of two rounds keeps a panel from being sent forever.
    panel.version = VersionOf(batch);
    Send(batch, panel);
  }

  Use(batch, panel);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDisable(GL_CULL_FACE);
  // The order of drawing alone decides what covers what.
  glDisable(GL_DEPTH_TEST);
  glDepthMask(false);
  for (const Call& call : panel.calls) {
    for (int unit = 0; unit < kTextures; unit++) {
      if (call.textures[unit]) TextureOnCard::Bind(*call.textures[unit], unit);
    }
    glBindVertexArray(panel.array.Get());
    BindQuadIndices(batch.QuadCount());
    // A call that starts at quad 10 skips 60 indices, which are 240 bytes.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.quads * 6), GL_UNSIGNED_INT,
                   At(call.firstQuad * 6 * sizeof(std::uint32_t)));
  }
  // Only the depth test is set back; blending, culling and the depth mask stay as they were set
  // above.
  glEnable(GL_DEPTH_TEST);
  return static_cast<int>(panel.calls.size());
}

}  // namespace engine
