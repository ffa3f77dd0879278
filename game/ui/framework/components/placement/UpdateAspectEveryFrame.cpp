/*
 * Copies the proportions of the current texture to the fitter, at the start and twice per frame,
 * so that a texture replaced between the two calls is still noticed.
 */
#include "game/ui/framework/components/placement/UpdateAspectEveryFrame.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/canvas/Canvas.h"

static const engine::Declares<UpdateAspectEveryFrame> declaredUpdateAspectEveryFrame("UpdateAspectEveryFrame");

void UpdateAspectEveryFrame::Start() { Update(); }
void UpdateAspectEveryFrame::LateUpdate() { Update(); }

void UpdateAspectEveryFrame::Update() {
  auto* fitter = GetComponent<engine::AspectRatioFitter>();
  auto* image = GetComponent<engine::TextureWidget>();
  // Without a usable texture the fitter keeps its last ratio. The height is a divisor.
  if (!fitter || !image || !image->texture || image->texture->Height == 0) return;
  fitter->aspectRatio = static_cast<float>(image->texture->Width) / static_cast<float>(image->texture->Height);
}
