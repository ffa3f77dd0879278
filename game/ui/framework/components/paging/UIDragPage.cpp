/*
 * Makes a scroll view stop at whole pages. A finished drag, a call from outside and the timer in
 * Update all end in Page, which checks the range, stores the new target and number, raises
 * onPageChanged and starts the glide. While the glide lasts, isSpringMove stops the timer and
 * boxMask is enabled. Positions run from 0 downwards in a horizontal view and from 0 upwards in a
 * vertical one.
 */
#include "game/ui/framework/components/paging/UIDragPage.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/scroll/SpringPanel.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<UIDragPage> declaredUIDragPage("UIDragPage", [](auto& type) {
  type.Field("pageWidth", &UIDragPage::pageWidth);
  type.Field("EffortsFlip", &UIDragPage::EffortsFlip);
  type.Field("pageNums", &UIDragPage::pageNums);
  type.Field("autoSwitch", &UIDragPage::autoSwitch);
  type.Field("switchInterval", &UIDragPage::switchInterval);
  type.Field("onPageChanged", &UIDragPage::onPageChanged);
  type.Field("boxMask", &UIDragPage::boxMask);
  type.Operation("PreviousPage", &UIDragPage::PreviousPage);
  type.Operation("NextPage", &UIDragPage::NextPage);
});

void UIDragPage::Awake() {
  if (!boxMask) boxMask = GOHelper::GetOrAddComponent<engine::BoxCollider2D>(object);
  boxMask->SetEnabled(false);
  mScrollView = GOHelper::GetOrAddComponent<engine::ScrollView>(object);
  mScrollView->scrollWheelFactor = 0;  // otherwise the mouse wheel would leave the view between two pages
  isHorizontal = mScrollView->movement == engine::ScrollView::Movement::Horizontal;
  mScrollView->onDragStarted.Add([this] { OnDragStarted(); });
  mScrollView->onDragFinished.Add([this] { OnDragFinished(); });
  // The view can report both the end of the drag and the end of its movement. OnDragFinished
  // clears isDrag, so only the first of them decides about the page.
  mScrollView->onStoppedMoving.Add([this] { OnDragFinished(); });
  target = nowLocation = Location();
}

float UIDragPage::Location() const {
  engine::Vector3 place = mScrollView->object->LocalPosition();
  return isHorizontal ? place.x : place.y;
}

void UIDragPage::OnDragStarted() {
  isDrag = true;
  nowLocation = Location();
}

void UIDragPage::OnDragFinished() {
  // Decide compares with the position at the start of the drag, so nowLocation may only be
  // overwritten afterwards.
  if (isDrag) Decide();
  isDrag = false;
  nowLocation = Location();
}

void UIDragPage::Decide() {
  float drag = nowLocation - Location();
  // An offset of 0 glides back to the current target. This also raises onPageChanged, with the
  // unchanged number.
  if (std::abs(drag) < static_cast<float>(EffortsFlip)) return Page(0);
  // The next page lies to the right or below, and the scroll view's position changes in opposite directions for these.
  bool isNext = isHorizontal == (drag > 0);
  bool isThere = isNext ? mPageIndex < pageNums : mPageIndex > 1;
  // For example, a horizontal view dragged from 0 to -80 gives a drag of 80: the next page is
  // meant, and the view glides on by -pageWidth.
  Page(!isThere ? 0 : drag > 0 ? -pageWidth : pageWidth);
}

void UIDragPage::Page(float offset) {
  constexpr float kStrength = 8;
  float length = pageWidth * static_cast<float>(pageNums - 1), next = target + offset;
  // With three pages of 600, a horizontal view may stand from -1200 to 0, and a vertical one from
  // 0 to 1200.
  if (next < (isHorizontal ? -length : 0) || next > (isHorizontal ? 0 : length)) return;
  target = next;
  // At -1200 with a width of 600, this gives 1200 / 600 + 1 = page 3.
  mPageIndex = static_cast<int>(std::abs(next) / pageWidth) + 1;
  lastSwitch = 0;
  onPageChanged.Raise(mPageIndex);
  isSpringMove = true;
  boxMask->SetEnabled(true);
  engine::Vector3 place = mScrollView->object->LocalPosition();
  (isHorizontal ? place.x : place.y) = next;
  engine::SpringPanel::Begin(mScrollView->object, place, kStrength)->onFinished = [this] {
    isSpringMove = false;
    boxMask->SetEnabled(false);
  };
  DCon::Log("page index={}", mPageIndex);
}

void UIDragPage::SetPageIndex(int page) {
  if (page == mPageIndex) return;
  // A number out of range leads to the nearest page: from page 1 of 3, page 9 gives an offset of
  // two widths.
  float offset = static_cast<float>(std::clamp(page, 1, pageNums) - mPageIndex) * pageWidth;
  Page(isHorizontal ? -offset : offset);
}

void UIDragPage::PreviousPage() {
  // A higher position means a lower page number in a horizontal view, but a higher one in a
  // vertical view, so the limit to check differs.
  if (isHorizontal ? mPageIndex > 1 : mPageIndex < pageNums) Page(pageWidth);
}

void UIDragPage::NextPage() {
  if (isHorizontal ? mPageIndex < pageNums : mPageIndex > 1) Page(-pageWidth);
}

void UIDragPage::Update() {
  if (!autoSwitch || isDrag || isSpringMove) return;
  if (lastSwitch >= static_cast<float>(switchInterval)) {
    // Turns round at either end: with three pages the order is 1, 2, 3, 2, 1. With a single page,
    // SetPageIndex clamps the number and Page(0) just restarts the timer.
    if (mPageIndex == (isForward ? pageNums : 1)) isForward = !isForward;
    SetPageIndex(mPageIndex + (isForward ? 1 : -1));
  }
  lastSwitch += engine::Clock::DeltaTime();
}
