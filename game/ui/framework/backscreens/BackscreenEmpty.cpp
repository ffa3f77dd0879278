/*
 * Fades a texture of the interface's full size in and out, and turns a touch on it into a
 * deselection. Show and Hide count their callers: the first Show opens the widget, and the Hide
 * that brings the count to 0 closes it. OnHide only starts the fade-out; its end calls ForceHide.
 */
#include "game/ui/framework/backscreens/BackscreenEmpty.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

#include <algorithm>
#include <utility>

static const engine::Declares<BackscreenEmpty, WidgetBase> declaredBackscreenEmpty("BackscreenEmpty", [](auto& type) {
  type.Operation("OnClickEmpty", &BackscreenEmpty::OnClickEmpty);
  type.Operation("OnNavigateBack", &BackscreenEmpty::OnNavigateBack);
});

void BackscreenEmpty::Awake() { backscreen = GetComponent<engine::TextureWidget>(); }

void BackscreenEmpty::Start() {
  backscreen->SetAlpha(0);
  auto& widgets = WidgetManager::Instance();
  backscreen->SetSize({static_cast<float>(widgets.GetWidth()), static_cast<float>(widgets.GetHeight())});
}

void BackscreenEmpty::Show() {
  if (++showCount != 1) return;
  engine::Tweens::Cancel(std::exchange(tweenID, 0));  // otherwise the end of the fade-out would still hide the widget
  WidgetBase::Show();
}

void BackscreenEmpty::Hide() {
  // Stops at 0, so a surplus Hide does not make the next Show count from -1 and stay without
  // effect.
  showCount = std::max(showCount - 1, 0);
  if (showCount == 0) WidgetBase::Hide();
}

void BackscreenEmpty::OnShow() {
  backscreen->SetAlpha(0);
  expandProgress = true;
  Fade(1, 1);
}

bool BackscreenEmpty::OnHide() {
  expandProgress = false;
  Fade(0, 0.3f);
  return false;
}

void BackscreenEmpty::Fade(float alpha, float seconds) {
  engine::Tweens::Cancel(std::exchange(tweenID, 0));
  auto step = [this](float value) { backscreen->SetAlpha(value); };
  tweenID = engine::Tweens::Value(object, backscreen->color->a, alpha, seconds, step)
                .Ease(engine::EaseType::easeOutQuad)
                .OnComplete([this] {
                  tweenID = 0;
                  // The flag is true after a fade-in, which leaves the widget open, and false
                  // after a fade-out, which hides it.
                  if (!std::exchange(expandProgress, false)) ForceHide(false);
                })
                .Id();
}

void BackscreenEmpty::OnClickEmpty() {
  UIManager& ui = UIManager::Instance();
  // A running tween without expandProgress is the fade-out, during which touches are ignored.
  bool isFadingOut = tweenID != 0 && !expandProgress;
  if (!isFadingOut && !ui.IsCinematicMode() && !ui.IsTutorialMode()) ui.DeselectObject(false);
}
