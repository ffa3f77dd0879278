/*
 * Switches to the overhead camera and clears the screen down to the camera buttons. Enter() and
 * each touch call ShowButtonsForAWhile(), which fades the buttons in and starts the timer that
 * fades them out. One tween and one timer are kept at a time, and Leave() stops both.
 */
#include "game/interaction/states/UIStateBirdsEyeView.h"

#include "engine/reactive/Scheduler.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/input/CameraModeWidget.h"

namespace {

constexpr std::string_view kCameraButtons = CameraModeWidget::kID;
constexpr float kButtonsFadeSeconds = 0.5f;
constexpr double kButtonsStaySeconds = 3;

}  // namespace

void UIStateBirdsEyeView::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().DeselectObject();
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.Hide("Dialog Widget");
  ClearScreen();
  if (WidgetBase* bar = widgets.Show(kCameraButtons)) buttons = bar->GetComponent<engine::Panel>();
  // The fade starts from the current alpha, so without this the buttons would pop up instead of
  // fading in.
  if (buttons) buttons->alpha = 0;
  DialogManager::Instance().ResetRangeEvents();
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateBirdsEye>());
  ShowButtonsForAWhile();
}

void UIStateBirdsEyeView::Leave() {
  UIStateBase::Leave();
  // The timer's callback holds `this`, so it must not outlive the state.
  hideTimer_.Clear();
  engine::Tweens::Cancel(tweenID);
  WidgetManager::Instance().Hide(kCameraButtons);
}

InputResult UIStateBirdsEyeView::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  ShowButtonsForAWhile();
  return InputResult::Fallback;
}

std::uint32_t UIStateBirdsEyeView::GetTouchLayerMask() const { return LayerDef::maskForTouchMove; }

// Restarts the wait: a touch 2 seconds after entering moves the fade-out from second 3 to second
// 5.
void UIStateBirdsEyeView::ShowButtonsForAWhile() {
  hideTimer_.Clear();
  FadeButtons(1);
  engine::Scheduler::MainThread().Schedule(kButtonsStaySeconds, [this] { FadeButtons(0); }).EndWith(hideTimer_);
}

// Starts from the present alpha, so a fade interrupted at 0.4 goes on from 0.4 without a jump.
void UIStateBirdsEyeView::FadeButtons(float alpha) {
  engine::Tweens::Cancel(tweenID);
  engine::Panel* panel = buttons.Get();
  if (!panel) return;
  auto step = [panel](float value) { panel->alpha = value; };
  tweenID = engine::Tweens::Value(panel->object, panel->alpha, alpha, kButtonsFadeSeconds, step).Id();
}
