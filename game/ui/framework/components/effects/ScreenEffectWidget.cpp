/*
 * Copies the environment's current effect colour to a layer that covers the screen. The layer is
 * found and sized once at the start, and later updates touch it only when the colour has changed.
 */
#include "game/ui/framework/components/effects/ScreenEffectWidget.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"

static const engine::Declares<ScreenEffectWidget, WidgetBase> declaredScreenEffectWidget("ScreenEffectWidget");

void ScreenEffectWidget::Start() {
  layer = object->At("Layer")->GetComponent<engine::Widget>();
  currentColor = layer->color;
  int width = WidgetManager::Instance().GetWidth();
  // Adding 1 makes up for the dropped fraction: width 1000 on a 1920 x 1080 screen gives 562.5, so
  // 563.
  int height = width * engine::Screen::Height() / engine::Screen::Width() + 1;
  layer->SetSize({static_cast<float>(width), static_cast<float>(height)});
}

void ScreenEffectWidget::Update() {
  WidgetBase::Update();
  auto& environment = GameManager::Scene->EnvironmentController;
  if (!environment || environment->currentSetting.screenEffectColor == currentColor) return;
  currentColor = environment->currentSetting.screenEffectColor;
  layer->color = currentColor;
  // A fully transparent layer is switched off.
  layer->SetEnabled(currentColor.a != 0);
}
