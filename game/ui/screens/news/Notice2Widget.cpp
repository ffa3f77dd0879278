/*
 * Slides a short text down into place and hides it after five seconds. The text is stored first
 * and copied to the label on the next update of the view, or at once if the notice is already
 * open.
 */
#include "game/ui/screens/news/Notice2Widget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/manager/HideAfter.h"

static const engine::Declares<Notice2Widget, PopupBaseSlideV> declaredNotice2Widget("Notice2Widget", [](auto& type) {
  type.Field("info", &Notice2Widget::info);
});

static constexpr double kSeconds = 5;
// The distance, in units of the interface, from which the notice slides down to its place.
static constexpr float kHeight = 200;

void Notice2Widget::Start() { SetupViewTransform(object->Find("Child")); }

void Notice2Widget::OnSetupViewTransform() {
  PopupBaseSlideV::OnSetupViewTransform();
  heightRange = -kHeight;
  // Where the curve starts at 0, this gives (0 - 1) * -200 = 200, above the final place. A curve
  // value of 1 gives 0, the place itself.
  viewTransform->SetLocalPosition({0, (expandCurve.At(0) - 1) * heightRange, 0});
}

void Notice2Widget::OnUpdateView() {
  ResetLayout();
  // An update while the notice is open starts the five seconds afresh.
  StopAllRoutines();
  StartRoutine(HideAfter(this, kSeconds));
}

void Notice2Widget::SetNoticeString(std::string_view text) {
  noticeInfo = text;
  if (IsExpanded() && viewTransform) ResetLayout();
}

void Notice2Widget::ResetLayout() {
  if (!noticeInfo.empty()) info->text = noticeInfo;
}
