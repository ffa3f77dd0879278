/*
 * Fades a panel with a picture and a text in and out by changing its opacity in a routine.
 * FadeOut() goes from clear to opaque and leaves the screen up; FadeIn() goes back and then hides
 * it. Both use Fade(), which calls Show() first, so a fade also works if nobody has shown the
 * screen before. Awake() has to run earlier, because it finds the camera and the panel that the
 * other methods use.
 */
#include "game/ui/framework/components/transition/SceneTransitionTipScreen.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/StringUtil.h"

#include <fmt/format.h>

static const engine::Declares<SceneTransitionTipScreen> declaredSceneTransitionTipScreen("SceneTransitionTipScreen");

void SceneTransitionTipScreen::Awake() {
  uiCamera = GetComponentInChildren<engine::Camera>(true);
  uiPanel = GetComponentInChildren<engine::Panel>(true);
}

void SceneTransitionTipScreen::Show() {
  // FadeIn() gets here too, while the screen is still up from FadeOut(). The return keeps the same
  // tip until the screen is hidden.
  if (uiCamera->object->IsActiveSelf()) return;
  uiCamera->object->SetActive(true);
  ShowTip();
}

void SceneTransitionTipScreen::ShowTip() {
  int tip = 0;
  auto picture = ResourceHelper::GetLoadingTipTexture(tip);
  engine::SceneObject* panel = uiPanel->object;
  panel->At<engine::TextureWidget>("screenshot")->texture = picture;
  // Before the first download there is only tip 0, which ships inside the application.
  panel->At<engine::Label>("title")->text = tip > 0
                                                ? StringUtil::GetUIString(fmt::format("Loading_Tip_Tips_{:02}", tip))
                                                : StringUtil::GetAppUIString("tip_title_0");
  // Has to use the same number as the title: tip 3 takes Loading_Tip_Tips_03 and
  // Loading_Tip_Desc_03.
  panel->At<engine::Label>("message")->text = tip > 0
                                                  ? StringUtil::GetUIString(fmt::format("Loading_Tip_Desc_{:02}", tip))
                                                  : StringUtil::GetAppUIString("tip_msg_0");
}

void SceneTransitionTipScreen::Hide() { uiCamera->object->SetActive(false); }

void SceneTransitionTipScreen::FadeOut(GOAction<>::Pointer onFinish) {
  // Two opposite fades would pull the opacity back and forth. The onFinish of a stopped fade is
  // not reached.
  StopAllRoutines();
  StartRoutine(Fade(0, 1, std::move(onFinish)));
}

void SceneTransitionTipScreen::FadeIn(GOAction<>::Pointer onFinish) {
  StopAllRoutines();
  StartRoutine(Fade(1, 0, std::move(onFinish)));
}

engine::Routine SceneTransitionTipScreen::Fade(float from, float to, GOAction<>::Pointer onFinish) {
  Show();
  uiPanel->alpha = from;
  co_yield nullptr;
  while (uiPanel->alpha != to) {
    float step = FadeSpeed * engine::Clock::DeltaTime();
    // The clamp makes the opacity end at exactly 0 or 1, which the loop's comparison relies on:
    // 0.99 plus a step of 0.03 becomes 1, not 1.02.
    uiPanel->alpha = engine::Clamp(uiPanel->alpha + (to > from ? step : -step), 0.0f, 1.0f);
    co_yield nullptr;
  }
  if (onFinish) onFinish->Do();
  if (to == 0) Hide();
}
