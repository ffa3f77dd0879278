/*
 * Once, at the start, sets the picture's width from the proportions of the screen and leaves the
 * height to the widget. A free aspect is first fixed from the size before the widening.
 */
#include "game/ui/framework/components/placement/TFitToScreen.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/TextureWidget.h"

#include <algorithm>

static const engine::Declares<TFitToScreen> declaredTFitToScreen("TFitToScreen");

void TFitToScreen::Start() {
  auto* picture = GetComponent<engine::TextureWidget>();
  auto* root = engine::InterfaceRoot::Of(*object);
  if (!picture || !root) return;
  if (picture->keptAspect == engine::Widget::Aspect::Free) picture->aspectRatio = picture->Width() / picture->Height();
  picture->keptAspect = engine::Widget::Aspect::BasedOnWidth;
  // With an active height of 720, a 2400 x 1080 screen gives 1600; a 4:3 screen gives 960, so
  // manualWidth wins.
  int width = root->ActiveHeight() * engine::Screen::Width() / engine::Screen::Height();
  picture->SetWidth(static_cast<float>(std::max(width, manualWidth)));
}
