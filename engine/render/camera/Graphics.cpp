/*
 * Lends out pictures for image effects, copies one picture to another, and records drawing steps
 * that run later. Copies without a destination go to the painter, which knows the current target.
 * DrawCommands only stores closures until Run calls them in the order of recording; Run keeps
 * them, so a second Run repeats them until Clear.
 */
#include "engine/render/camera/Graphics.h"

#include "engine/render/gl/FullScreenPass.h"
#include "engine/render/gl/RenderTarget.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/painter/Painter.h"
#include "engine/render/renderers/Renderer.h"

namespace engine {

bool Graphics::SupportsImageEffects() { return true; }

std::shared_ptr<RenderTexture> Graphics::Temporary(int width, int height) {
  constexpr std::size_t kMostKept = 8;
  static auto& kept = *new std::vector<std::shared_ptr<RenderTexture>>;
  for (auto& picture : kept) {
    // A count of 1 means that only this list still holds the picture.
    if (picture.use_count() == 1 && picture->Width == width && picture->Height == height) return picture;
  }
  // Drops the oldest entry, even if it is in use; its holders keep it alive.
  if (kept.size() == kMostKept) kept.erase(kept.begin());
  return kept.emplace_back(std::make_shared<RenderTexture>(width, height));
}

void Graphics::Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination,
                    const std::shared_ptr<Material>& material) {
  if (!gl::IsReady() || !source) return;
  if (!destination) return Painter::The().CopyToTarget(*source, material.get());
  gl::DrawInto(*destination);
  gl::DrawCopy(*source, material.get());
}

void DrawCommands::SetTarget(std::shared_ptr<RenderTexture> target) { target_ = std::move(target); }

void DrawCommands::ClearTarget(const Color& color) {
  // Captures the target of this moment, so a later SetTarget only affects steps recorded after it.
  steps_.emplace_back([target = target_, color] {
    if (!target) return;
    gl::DrawInto(*target);
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
  });
}

void DrawCommands::Draw(Renderer& renderer, std::shared_ptr<Material> material) {
  steps_.emplace_back([target = target_, who = Ref<Renderer>(&renderer), material = std::move(material)] {
    // Checked at each run, because the renderer may be gone by then.
    if (!target || !who || !material) return;
    const char* name = material->Has("_OutlineColor") ? "_OutlineColor" : "_Color";
    Painter::The().DrawInColor(*who, material->GetColor(name), *target);
  });
}

void DrawCommands::Run() {
  if (!gl::IsReady()) return;
  for (auto& step : steps_) step();
}

}  // namespace engine
