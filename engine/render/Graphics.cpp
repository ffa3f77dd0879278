/*
 * Copies pictures and replays recorded drawing steps into render textures. A copy without a
 * destination goes to whatever the painter is drawing into; otherwise the destination's texture is
 * attached to a framebuffer that all such targets share. DrawCommands only collects closures, and
 * nothing reaches the card until Run.
 */
#include "engine/render/Graphics.h"

#include "engine/render/Material.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/FullScreen.h"
#include "engine/render/gl/TextureOnCard.h"

namespace engine {
namespace {

void BindTarget(const RenderTexture& target) {
  static gl::Name& framebuffer = *new gl::Name(gl::Framebuffer());
  GLuint texture = TextureOnCard::Of(target);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Get());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glDisable(GL_SCISSOR_TEST);
  glViewport(0, 0, target.Width, target.Height);
}

}  // namespace

bool Graphics::SupportsImageEffects() { return true; }

void Graphics::Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination,
                    const std::shared_ptr<Material>& material) {
  if (!gl::IsReady() || !source) return;
  if (!destination) return Painter::The().CopyToTarget(*source, material.get());
  BindTarget(*destination);
  gl::DrawCopy(*source, material.get());
}

void DrawCommands::SetTarget(std::shared_ptr<RenderTexture> target) { target_ = std::move(target); }

void DrawCommands::ClearTarget(const Color& color) {
  // The step captures the target that is set now, so a later SetTarget affects only steps recorded
  // after it.
  steps_.emplace_back([target = target_, color] {
    if (!target) return;
    BindTarget(*target);
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
  });
}

void DrawCommands::Draw(Renderer& renderer, std::shared_ptr<Material> material) {
  steps_.emplace_back([target = target_, who = Ref<Renderer>(&renderer), material = std::move(material)] {
    if (!target || !who || !material) return;
    const char* name = material->Has("_OutlineColor") ? "_OutlineColor" : "_Color";
    Painter::The().DrawInColor(*who, material->GetColor(name), *target);
  });
}

void DrawCommands::Run() {
  if (!gl::IsReady()) return;
  // The steps stay in the list, so a second Run repeats them in the same order.
  for (auto& step : steps_) step();
}

}  // namespace engine
