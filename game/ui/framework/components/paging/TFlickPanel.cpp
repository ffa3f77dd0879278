/*
 * Brings a scrolled row to rest at a whole page. A drag stops the timer and the tweens; when it
 * ends, ResetPosition() picks the nearest page, glides to it and starts the timer again.
 * AutoScroll() goes on to the next page after each wait. Both use ScrollToNextItem() for the
 * movement and UpdateBar() for arrows and marks, with currentIndex as their shared page number.
 */
#include "game/ui/framework/components/paging/TFlickPanel.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

static const engine::Declares<TFlickPanel> declaredTFlickPanel("TFlickPanel", [](auto& type) {
  type.Field("scrollView", &TFlickPanel::scrollView);
  type.Field("leftArrow", &TFlickPanel::leftArrow);
  type.Field("rightArrow", &TFlickPanel::rightArrow);
  type.Field("pageBarGrid", &TFlickPanel::pageBarGrid);
  type.Field("autoScrollSec", &TFlickPanel::autoScrollSec);
  type.Field("tweenType", &TFlickPanel::tweenType);
  type.Operation("OnDragStarted", &TFlickPanel::OnDragStarted);
  type.Operation("OnDragFinished", &TFlickPanel::OnDragFinished);
  type.Operation("OnMomentumMove", &TFlickPanel::OnMomentumMove);
});

constexpr float kSnapSeconds = 0.4f, kStepSeconds = 1;

void TFlickPanel::Awake() {
  if (!scrollView) scrollView = GetComponent<engine::ScrollView>();
  scrollView->scrollWheelFactor = 0;  // otherwise the mouse wheel would leave the view between two pages
  std::pair<engine::Event*, std::string_view> notices[] = {{&scrollView->onDragStarted, "OnDragStarted"},
                                                           {&scrollView->onDragFinished, "OnDragFinished"},
                                                           {&scrollView->onMomentumMove, "OnMomentumMove"}};
  // Handlers from elsewhere are dropped, and the names must be those of the operations declared
  // above.
  for (auto& [notice, operation] : notices) {
    *notice = {};
    notice->Add(this, operation);
  }
}

void TFlickPanel::Start() { StartAutoScroll(); }

void TFlickPanel::Update() {
  // The flag is cleared as it is read, so several calls of SetUpdate() in one frame lead to one
  // new position.
  if (std::exchange(updateGrid, false)) ResetPosition();
}

engine::Grid* TFlickPanel::FindContent() const { return scrollView->GetComponentInChildren<engine::Grid>(); }

void TFlickPanel::OnDragStarted() {
  StopRoutine(autoScrollTimer);
  StopMove();
}

void TFlickPanel::StopMove() {
  engine::Tweens::Cancel(std::exchange(tweenPosID, 0));
  engine::Tweens::Cancel(std::exchange(tweenClipID, 0));
}

void TFlickPanel::ResetPosition() {
  engine::Grid* content = FindContent();
  if (!content) return;
  int last = static_cast<int>(content->ChildList().size()) - 1;
  // With -1 for both numbers, UpdateBar() hides both arrows and marks no page as current.
  if (last < 0) return UpdateBar(*content, currentIndex = -1, last);
  // Rounds to the nearest page, with an exact half going down: for cells of 200, an offset of 480
  // or 500 gives page 2, and 520 gives page 3.
  int nearest = static_cast<int>(std::ceil(scrollView->GetPanel()->ClipOffset().x / content->cellWidth - 0.5f));
  // The visible page, or the one to which the view is scrolling, may have been removed.
  bool isBeyond = std::max(currentIndex, nearest) > last, scrollsByItself = autoScrollTimer.IsRunning();
  // isBeyond needs the old currentIndex, so it has to be worked out before this line.
  currentIndex = std::clamp(nearest, 0, last);
  // After a drag the timer is stopped, so the view glides to the page. If the timer is running and
  // the page still exists, only the index and the marks are brought up to date.
  if (isBeyond || !scrollsByItself) {
    ScrollToNextItem(content->cellWidth * static_cast<float>(currentIndex), kSnapSeconds);
  }
  if (!scrollsByItself) StartAutoScroll();
  UpdateBar(*content, currentIndex, last);
}

void TFlickPanel::ScrollToNextItem(float targetX, float seconds) {
  StopMove();
  // Otherwise the scroll view would go on moving.
  scrollView->currentMomentum = {};
  scrollView->DisableSpring();
  // The object moves to the left while the clip area moves to the right by the same way. Both
  // tweens share duration and easing, or the window would drift over the pages during the
  // movement.
  tweenPosID = engine::Tweens::MoveLocalX(scrollView->object, -targetX, seconds)
                   .Ease(tweenType)
                   .OnComplete([this] { StopMove(); })
                   .Id();
  engine::Panel* panel = scrollView->GetPanel();
  auto step = [panel](float x) { panel->SetClipOffset({x, 0}); };
  tweenClipID =
      engine::Tweens::Value(panel->object, panel->ClipOffset().x, targetX, seconds, step).Ease(tweenType).Id();
}

void TFlickPanel::StartAutoScroll() { autoScrollTimer = StartRoutine(AutoScroll()); }

engine::Routine TFlickPanel::AutoScroll() {
  while (true) {
    // The wait comes first, so each new start of the timer gives the visible page its full time.
    co_yield engine::WaitForSeconds(autoScrollSec);
    // The content is looked up after the wait, because pages may have come or gone in the
    // meantime.
    engine::Grid* content = FindContent();
    int count = content ? static_cast<int>(content->ChildList().size()) : 0;
    // The routine ends here, and ResetPosition() starts a new one when it next finds pages and no
    // running timer.
    if (count < 2) co_return;
    // After the last page the view goes back to page 0. The initial -1 also leads to page 0.
    currentIndex = (currentIndex + 1) % count;
    ScrollToNextItem(content->cellWidth * static_cast<float>(currentIndex), kStepSeconds);
    UpdateBar(*content, currentIndex, count - 1);
  }
}

void TFlickPanel::UpdateBar(const engine::Grid& content, int index, int last) {
  if (leftArrow) leftArrow->SetActive(index > 0);
  if (rightArrow) rightArrow->SetActive(index < last);
  if (!pageBarGrid) return;
  for (engine::SceneObject* mark : pageBarGrid->object->Children()) {
    engine::SceneObject* page = content.object->Find(mark->Name());
    // A mark is shown only if a page of the same name exists and is active.
    mark->SetActive(page && page->IsActiveSelf());
    bool isCurrent = mark->Name() == std::to_string(index);
    if (auto* on = mark->Find("On")) on->SetActive(isCurrent);
    if (auto* off = mark->Find("Off")) off->SetActive(!isCurrent);
  }
  // The marks are laid out again only when the number of pages has changed.
  if (std::exchange(lastChildCount, last + 1) != last + 1) pageBarGrid->Reposition();
}
