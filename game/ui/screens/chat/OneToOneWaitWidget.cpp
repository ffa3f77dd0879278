/*
 * Shows the outcome of the player's own proposal: either that it is blocked, or a timer that runs
 * until it expires. OnUpdateView takes the state from PrivateTalk and SetProposeResult switches
 * the labels. Both the close button and the expiry return to the basic state, the latter through a
 * queued job.
 */
#include "game/ui/screens/chat/OneToOneWaitWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/interaction/states/UIStateGUIView.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shared/Countdown.h"

static const engine::Declares<OneToOneWaitWidget, PopupBaseTooltip> declaredOneToOneWaitWidget(
    "OneToOneWaitWidget", [](auto& type) {
      type.Operation("OnClickClose", &OneToOneWaitWidget::OnClickClose);
      type.Operation("OnNavigateBack", &OneToOneWaitWidget::OnNavigateBack);
    });

// Closes the screen in a job, because the proposal may expire before the screen is open.
static void CloseSoon() {
  JobHelper::Push([] {
    // By the time the job runs the player may be on another screen, which must not be closed.
    if (UIStateGUIView::CurrentWidgetID == OneToOneWaitWidget::kID) UIManager::Instance().ChangeToBasicState();
  });
}

void OneToOneWaitWidget::Start() { SetupViewTransform(object->At("Child")); }

void OneToOneWaitWidget::OnUpdateView() {
  const auto& asking = PrivateTalk::Instance().Asking;
  SetProposeResult(asking.IsBlocked, asking.ExpireAt);
}

void OneToOneWaitWidget::SetProposeResult(bool isBlock, engine::DateTime expireAt) {
  // Stops the timer of an earlier result, so that two countdowns never write to the same label.
  whileShown.Clear();
  viewTransform->At("Close")->SetActive(true);
  viewTransform->At("Info")->SetActive(isBlock);
  viewTransform->At("InfoWithTimer")->SetActive(!isBlock);
  viewTransform->At("Timer")->SetActive(!isBlock);
  viewTransform->At<engine::Label>(isBlock ? "Info" : "InfoWithTimer")->text =
      StringUtil::GetUIString(isBlock ? "Alert_OneToOne_Block" : "Alert_OneToOne_Wait");
  // A blocked proposal has nothing to wait for: `expireAt` is ignored and the message stays until
  // the player closes it.
  if (isBlock) return;
  auto tick = [this](engine::TimeSpan left) {
    viewTransform->At<engine::Label>("Timer/Text")->text = StringUtil::GetShortTimeSpanString(left);
  };
  Countdown(expireAt, 0.2, tick, CloseSoon).EndWith(whileShown);
}

void OneToOneWaitWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Without this the countdown could still queue a job to close the screen while it is already
  // closing.
  whileShown.Clear();
  UIManager::Instance().ChangeToBasicState();
}
