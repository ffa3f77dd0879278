/*
 * Steps through a ring of numbered pictures, one per call of Next(), which does nothing until
 * Start() has found the sprite.
 */
#include "game/ui/framework/components/transition/LoadingProgressWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"

#include <fmt/format.h>

constexpr int kPictures = 12;

static const engine::Declares<LoadingProgressWidget, WidgetBase> declaredLoadingProgressWidget(
    "LoadingProgressWidget", [](auto& type) { type.Operation("Next", &LoadingProgressWidget::Next); });

void LoadingProgressWidget::Start() {
  WidgetBase::Start();
  sprite = GetComponentInChildren<engine::Sprite>();
}

void LoadingProgressWidget::Next() {
  if (!sprite) return;
  // `count` runs from 0 to 11, the names from 01 to 12. The first call shows 02, and 12 is
  // followed by 01.
  count = (count + 1) % kPictures;
  sprite->spriteName = fmt::format("loadingIcon_{:02}", count + 1);
}
