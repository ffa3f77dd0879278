/*
 * Adds outlines to the picture that a camera has rendered. Subscribers to one shared stream draw
 * their shapes into a stencil texture, which is blurred and then combined with the picture by the
 * composite material. Awake has to make both materials before the first picture that has
 * subscribers.
 */
#include "game/characters/camera/ElementOutline.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"

namespace Graphics = engine::Graphics;

static const engine::Declares<ElementOutline> declaredElementOutline("ElementOutline", [](auto& d) {
  d.Field("offsetScale", &ElementOutline::offsetScale);
  d.Field("iterate", &ElementOutline::iterate);
  d.Field("outlineStrength", &ElementOutline::outlineStrength);
});

// Shared by all instances and never deleted, so that it stays valid for subscribers that are
// destroyed while the program exits.
static engine::Stream<engine::DrawCommands*>& OutlinedThings() {
  static auto& things = *new engine::Stream<engine::DrawCommands*>;
  return things;
}

engine::Observable<engine::DrawCommands*> ElementOutline::RenderEvent() { return OutlinedThings(); }

void ElementOutline::Awake() {
  blurMaterial = std::make_shared<engine::Material>("Custom/Blur");
  compositeMaterial = std::make_shared<engine::Material>("Custom/Composite");
}

// The outlines are what is left of the blurred shapes without the sharp ones.
void ElementOutline::OnRenderImage(const std::shared_ptr<engine::RenderTexture>& source,
                                   const std::shared_ptr<engine::RenderTexture>& destination) {
  // Even with nothing to outline, the picture must still reach the destination.
  if (!OutlinedThings().HasSubscribers()) return Graphics::Copy(source, destination);

  auto stencil = Graphics::Temporary(engine::Screen::Width(), engine::Screen::Height());
  commandBuffer.SetTarget(stencil);
  commandBuffer.ClearTarget({0, 0, 0, 0});
  OutlinedThings().Send(&commandBuffer);
  commandBuffer.Run();
  // Without this, the next picture would draw the shapes of this one again.
  commandBuffer.Clear();

  auto blurred = Graphics::Temporary(source->Width, source->Height);
  auto spare = Graphics::Temporary(source->Width, source->Height);
  blurMaterial->Set("_OffsetScale", offsetScale);
  Graphics::Copy(stencil, blurred, blurMaterial);
  // Each round ends in `blurred`, the texture used below. With `iterate` at 3, the shapes are
  // blurred 1 + 2 * 3 = 7 times.
  for (int i = 0; i < iterate; ++i) {
    Graphics::Copy(blurred, spare, blurMaterial);
    Graphics::Copy(spare, blurred, blurMaterial);
  }

  compositeMaterial->Set("_StencilTex", stencil);
  compositeMaterial->Set("_BlurTex", blurred);
  compositeMaterial->Set("_OutlineStrength", outlineStrength);
  Graphics::Copy(source, destination, compositeMaterial);
  // Releases the temporary textures, so that they can be used again.
  for (const char* name : {"_StencilTex", "_BlurTex"}) compositeMaterial->Set(name, std::shared_ptr<engine::Texture>());
}
