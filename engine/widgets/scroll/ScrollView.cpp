/*
 * Scrolls the content of a panel by moving the panel's object and shifting its clip area the
 * opposite way. Press() and Drag() take the finger's movement and build up currentMomentum,
 * Scroll() adds the wheel's push to it, and LateUpdate() lets the content glide until Rest() ends
 * the movement. RestrictWithinBounds() brings content back that was moved beyond its ends, at once
 * or by a spring. The scroll bars work both ways: movement updates them, and their onChange moves
 * the content, with isSettingScrollBars_ keeping the two from triggering each other.
 */
#include "engine/widgets/scroll/ScrollView.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/scroll/SpringPanel.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {
namespace {

constexpr float kSlowest = 10;        // points per second; a slower glide ends
constexpr float kUsualMomentum = 35;  // the momentumAmount at which the content glides on as fast as the finger was
constexpr float kSpringStrength = 13;
constexpr float kWheelStep = 1600;     // points per second for one step of the wheel, times scrollWheelFactor
constexpr float kBeyondTheEnd = 0.5f;  // the part of the finger's movement that the content follows beyond its ends

}  // namespace

ENUM_NAMES(ScrollView::Movement, Horizontal, Vertical, Unrestricted, Custom)
ENUM_NAMES(ScrollView::DragEffect, None, Momentum, MomentumAndSpring)
ENUM_NAMES(ScrollView::ShowCondition, Always, OnlyIfNeeded, WhenDragging)

template <class Declaration>
void ScrollView::Declare(Declaration& type) {
  type.Field("movement", &ScrollView::movement);
  type.Field("customMovement", &ScrollView::customMovement);
  type.Field("dragEffect", &ScrollView::dragEffect);
  type.Field("restrictWithinPanel", &ScrollView::restrictWithinPanel);
  type.Field("disableDragIfFits", &ScrollView::disableDragIfFits);
  type.Field("smoothDragStart", &ScrollView::smoothDragStart);
  type.Field("iOSDragEmulation", &ScrollView::iOSDragEmulation);
  type.Field("scrollWheelFactor", &ScrollView::scrollWheelFactor);
  type.Field("momentumAmount", &ScrollView::momentumAmount);
  type.Field("dampenStrength", &ScrollView::dampenStrength);
  type.Field("horizontalScrollBar", &ScrollView::horizontalScrollBar);
  type.Field("verticalScrollBar", &ScrollView::verticalScrollBar);
  type.Field("showScrollBars", &ScrollView::showScrollBars);
  type.Field("contentPivot", &ScrollView::contentPivot);
  type.Field("onDragStarted", &ScrollView::onDragStarted);
  type.Field("onDragFinished", &ScrollView::onDragFinished);
  type.Field("onMomentumMove", &ScrollView::onMomentumMove);
  type.Field("onStoppedMoving", &ScrollView::onStoppedMoving);
}

static const Declares<ScrollView> declaredScrollView("ScrollView", [](auto& type) { ScrollView::Declare(type); });

Panel* ScrollView::GetPanel() const {
  if (!panel_) panel_ = GetComponent<Panel>();
  return panel_.Get();
}

void ScrollView::Start() {
  for (const Ref<ProgressBar>& bar : {horizontalScrollBar, verticalScrollBar}) {
    if (!bar) continue;
    Ref<ScrollView> self = this;
    // The bar may outlive this view, so its listener holds a reference that it checks.
    bar->onChange.Add([self] {
      if (self) self->OnScrollBar();
    });
  }
  UpdateScrollBars(true);
}

void ScrollView::OnDisable() {
  isPressed_ = isDragging_ = isGliding_ = false;
  currentMomentum = {};
}

bool ScrollView::CanMoveHorizontally() const {
  return movement == Movement::Horizontal || movement == Movement::Unrestricted ||
         (movement == Movement::Custom && customMovement.x != 0);
}
bool ScrollView::CanMoveVertically() const {
  return movement == Movement::Vertical || movement == Movement::Unrestricted ||
         (movement == Movement::Custom && customMovement.y != 0);
}

// -- The content.

Bounds ScrollView::ContentBounds() {
  Panel* panel = GetPanel();
  std::uint32_t content = panel ? panel->ContentVersion() : 0;
  // Measures again only if the panel's content has changed or the bounds were invalidated.
  // MoveRelative() does not invalidate them, so scrolling alone costs no new measurement.
  if (!isMeasured_ || measuredContent_ != content) bounds_ = WidgetBounds(*object);
  isMeasured_ = true;
  measuredContent_ = content;
  return bounds_;
}

bool ScrollView::IsContentLonger() {
  Panel* panel = GetPanel();
  if (!panel) return false;
  constexpr float kSlack = 0.5f;
  // The soft edges on both sides do not count as room. A clip height of 400 with a softness of 10
  // leaves 380, so content of 380.4 still fits and content of 381 is longer.
  Vector2 room = panel->ClipArea().Size() - *panel->clipSoftness * 2, content = ContentBounds().Size().XY();
  return (CanMoveHorizontally() && content.x > room.x + kSlack) || (CanMoveVertically() && content.y > room.y + kSlack);
}

// -- Moving.

void ScrollView::MoveRelative(Vector2 points) {
  if (points == Vector2()) return;
  object->SetLocalPosition(object->LocalPosition() + Vector3(points));
  // The opposite shift keeps the visible window in its place while the content slides beneath it.
  if (Panel* panel = GetPanel()) panel->SetClipOffset(panel->ClipOffset() - points);
  UpdateScrollBars();
}

// If this is true, there is a panel, which Drag() relies on.
bool ScrollView::RestrictsNow() const {
  const Panel* panel = GetPanel();
  return restrictWithinPanel && panel && panel->clips;
}

bool ScrollView::RestrictWithinBounds(bool instant, bool horizontal, bool vertical) {
  Panel* panel = GetPanel();
  if (!panel) return false;
  Bounds content = ContentBounds();
  // The movement that would bring the content back within its ends; zero if it is there already.
  Vector2 back = panel->ConstrainOffset(content.Min().XY(), content.Max().XY()).XY();
  if (!horizontal) back.x = 0;
  if (!vertical) back.y = 0;
  constexpr float kSlack = 0.1f;
  if (back.Length() < kSlack) return false;
  if (!instant && dragEffect == DragEffect::MomentumAndSpring) {
    Vector3 target = object->LocalPosition() + Vector3(back);
    // The spring ends on whole points. Until it arrives, Glide() does not call Rest().
    SpringPanel::Begin(object, {std::round(target.x), std::round(target.y), target.z}, kSpringStrength);
  } else {
    DisableSpring();
    MoveRelative(back);
  }
  // Only the direction that was corrected loses its speed, so the content can glide on in the
  // other one.
  if (back.x != 0) currentMomentum.x = 0;
  if (back.y != 0) currentMomentum.y = 0;
  return true;
}

void ScrollView::DisableSpring() {
  if (auto* spring = GetComponent<SpringPanel>()) spring->SetEnabled(false);
}

// Scrolls to a part of the hidden length: x runs from 0 at the left to 1 at the right, y from 0 at
// the top to 1 at the bottom.
void ScrollView::SetDragAmount(float x, float y, bool updateScrollBars) {
  Panel* panel = GetPanel();
  if (!panel) return;
  // A spring that is still running would pull the content away from the new position.
  DisableSpring();
  Bounds content = ContentBounds();
  if (content.extents == Vector3()) return;  // there is no content to scroll
  Vector2 low = content.Min().XY() - panel->clipSoftness, high = content.Max().XY() + panel->clipSoftness;
  Rect view = panel->ClipArea();
  // The new position of the view's lower left corner.
  Vector2 to{low.x + (high.x - view.width - low.x) * x, high.y - view.height - (high.y - view.height - low.y) * y};
  // The content moves against the view. For content from -1000 to 0 without soft edges, a view 400
  // high and y = 0.5, the view's lower edge has to be at -700. If it is at -400 now, the content
  // moves up by 300.
  Vector2 way = view.Min() - to;
  if (!CanMoveHorizontally()) way.x = 0;
  if (!CanMoveVertically()) way.y = 0;
  // While the flag is set, MoveRelative() leaves the bars alone. If a caller has already set it,
  // it stays set, and the earlier state is restored afterwards.
  bool wasSetting = std::exchange(isSettingScrollBars_, isSettingScrollBars_ || !updateScrollBars);
  MoveRelative(way);
  isSettingScrollBars_ = wasSetting;
}

void ScrollView::ResetPosition() {
  currentMomentum = {};
  InvalidateBounds();
  Vector2 start = PivotOffset(contentPivot);
  // The pivot counts y from the bottom but SetDragAmount() from the top, so a pivot at y = 1
  // becomes 0.
  SetDragAmount(start.x, 1 - start.y, true);
  // Needed even if nothing moved, because MoveRelative() then returns before it updates the bars,
  // while the content may have a new length.
  UpdateScrollBars();
}

void ScrollView::UpdatePosition() {
  InvalidateBounds();
  RestrictWithinBounds(true, CanMoveHorizontally(), CanMoveVertically());
  UpdateScrollBars();
}

// -- The finger and the mouse wheel.

void ScrollView::Press(bool isPressed) {
  // A press or release that changes nothing is ignored. OnDisable() has already ended the press of
  // a disabled view.
  if (!IsActiveAndEnabled() || isPressed == isPressed_) return;
  isPressed_ = isPressed;
  if (isPressed) {
    if (isGliding_) Rest();  // the finger stops the content
    isDragging_ = false;
    currentMomentum = {};
    DisableSpring();
    // Decided once for the whole press; Drag() only reads it.
    shouldMove_ = !disableDragIfFits || IsContentLonger();
    return;
  }
  bool wasDragging = std::exchange(isDragging_, false);
  if (wasDragging && dragEffect == DragEffect::None) currentMomentum = {};
  // Even a finger that did not drag the content may have stopped it beyond its end.
  if (RestrictsNow()) RestrictWithinBounds(false, CanMoveHorizontally(), CanMoveVertically());
  if (!wasDragging) return;
  onDragFinished.Raise(Ref<Component>(this));
  // Set even if no speed is left: Glide() then calls Rest(), so that onStoppedMoving follows a
  // finished drag.
  isGliding_ = true;
}

void ScrollView::Drag() {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (!IsActiveAndEnabled() || !isPressed_ || !shouldMove_ || !touch) return;
  Vector2 pixels = touch->step;
  if (!std::exchange(isDragging_, true)) {
    // The first step catches up with the way that the finger went before the drag began. With
    // smoothDragStart that way is left out, so the content does not jump.
    if (!smoothDragStart) pixels = touch->total;
    onDragStarted.Raise(Ref<Component>(this));
  }
  Vector2 way = pixels / InterfaceRoot::PixelsPerPoint(*object);
  if (!CanMoveHorizontally()) way.x = 0;
  if (!CanMoveVertically()) way.y = 0;
  if (movement == Movement::Custom) way = way * customMovement;

  Panel* panel = GetPanel();
  if (RestrictsNow() && iOSDragEmulation) {
    Bounds content = ContentBounds();
    Vector3 beyond = panel->ConstrainOffset(content.Min().XY(), content.Max().XY());
    // More than one point beyond an end, a finger's step of 10 points moves the content by only 5.
    if (std::fabs(beyond.x) > 1) way.x *= kBeyondTheEnd;
    if (std::fabs(beyond.y) > 1) way.y *= kBeyondTheEnd;
  }
  constexpr float kNewShare = 0.6f;
  // The lower limit avoids a division by zero.
  float seconds = std::max(Clock::UnscaledDeltaTime(), 1e-3f);
  // Mixes the newest speed with the earlier ones, so that a single uneven frame counts less. At a
  // momentumAmount of 35, a step of 10 points in 0.02 seconds is 500 points per second. From rest
  // the momentum becomes 300, and after a second such step 0.4 * 300 + 0.6 * 500 = 420.
  currentMomentum = Lerp(currentMomentum, way / seconds * (momentumAmount / kUsualMomentum), kNewShare);
  MoveRelative(way);
  // Without the spring, the content cannot be dragged beyond its ends.
  if (RestrictsNow() && dragEffect != DragEffect::MomentumAndSpring) {
    RestrictWithinBounds(true, CanMoveHorizontally(), CanMoveVertically());
  }
}

void ScrollView::Scroll(float steps) {
  if (!IsActiveAndEnabled() || scrollWheelFactor == 0 || (disableDragIfFits && !IsContentLonger())) return;
  DisableSpring();
  // The wheel only adds speed, and Glide() does the moving, so quick turns add up. With a factor
  // of 0.25, one step adds 400 points per second.
  float push = steps * scrollWheelFactor * kWheelStep;
  if (CanMoveVertically()) {
    currentMomentum.y -= push;
  } else {
    currentMomentum.x += push;  // turning the wheel up scrolls to the left
  }
  // An earlier press may have left shouldMove_ false, which would end the glide at once.
  shouldMove_ = isGliding_ = true;
}

// -- Movement without a finger.

void ScrollView::LateUpdate() {
  if (horizontalScrollBar || verticalScrollBar) FollowContent();
  if (isPressed_) {
    // The speed fades while the finger rests, so that the content does not glide on when the finger is then lifted.
    if (currentMomentum != Vector2()) currentMomentum *= SpringRest(dampenStrength, Clock::UnscaledDeltaTime());
  } else if (isGliding_) {
    Glide();
  }
}

void ScrollView::Glide() {
  if (!shouldMove_ || currentMomentum.Length() < kSlowest) {
    auto* spring = GetComponent<SpringPanel>();
    // While a spring still pulls the content back, the view waits, so that onStoppedMoving is
    // raised after the spring has ended.
    if (!spring || !spring->IsEnabled()) Rest();
    return;
  }
  float seconds = Clock::UnscaledDeltaTime();
  MoveRelative(currentMomentum * seconds);
  // Damped less than a spring, so that a list glides further.
  currentMomentum *= SpringRest(dampenStrength / 3, seconds);
  // If the content has passed an end, this stops it there or starts the spring, and takes away its
  // speed in that direction.
  if (RestrictsNow()) RestrictWithinBounds(false, CanMoveHorizontally(), CanMoveVertically());
  onMomentumMove.Raise(Ref<Component>(this));
}

void ScrollView::Rest() {
  // Cleared before the event, so that a listener can start a new movement.
  isGliding_ = false;
  currentMomentum = {};
  // Moves to whole points, so that letters are sharp again.
  const Vector3& place = object->LocalPosition();
  MoveRelative({std::round(place.x) - place.x, std::round(place.y) - place.y});
  onStoppedMoving.Raise(Ref<Component>(this));
}

// -- The scroll bars.

void ScrollView::UpdateScrollBars(bool recalculateBounds) {
  if (recalculateBounds) InvalidateBounds();
  // Setting a bar raises its onChange, which leads to OnScrollBar(). The flag stops that from
  // moving the content in turn.
  if (isSettingScrollBars_) return;
  isSettingScrollBars_ = true;
  if (horizontalScrollBar) UpdateScrollBar(*horizontalScrollBar, true);
  if (verticalScrollBar) UpdateScrollBar(*verticalScrollBar, false);
  isSettingScrollBars_ = false;
}

void ScrollView::UpdateScrollBar(ProgressBar& bar, bool isHorizontal) {
  Panel* panel = GetPanel();
  if (!panel) return;
  Bounds content = ContentBounds();
  Rect view = panel->ClipArea();
  Vector2 low = content.Min().XY() - panel->clipSoftness, high = content.Max().XY() + panel->clipSoftness;
  // The lengths of the hidden content on both sides of the view: left and right, or above and below.
  float before = isHorizontal ? view.x - low.x : high.y - (view.y + view.height);
  float after = isHorizontal ? high.x - (view.x + view.width) : view.y - low.y;
  // Content pulled beyond an end has a negative length on that side, which counts as nothing
  // hidden.
  before = std::max(before, 0.0f);
  after = std::max(after, 0.0f);
  float hidden = before + after, whole = isHorizontal ? high.x - low.x : high.y - low.y;
  // With 1000 points of content, a view of 400, 150 hidden above and 450 below, the value is 150 /
  // 600 = 0.25 and the bar's size 1 - 600 / 1000 = 0.4.
  bar.SetValue(hidden > 0.5f ? before / hidden : 0);
  if (auto* scrollBar = dynamic_cast<ScrollBar*>(&bar)) scrollBar->SetBarSize(whole > 0 ? 1 - hidden / whole : 1);
}

// Updates the scroll bars if the content has changed, and fades them in or out as showScrollBars demands.
void ScrollView::FollowContent() {
  Panel* panel = GetPanel();
  // Updating measures the content again and stores its version, so this runs once for each change.
  if (panel && measuredContent_ != panel->ContentVersion()) UpdateScrollBars();
  bool isSeen = showScrollBars == ShowCondition::Always ||
                (showScrollBars == ShowCondition::OnlyIfNeeded ? IsContentLonger() : isPressed_ || isGliding_);
  // Fading in takes a sixth of a second, fading out a third.
  float step = Clock::UnscaledDeltaTime() * (isSeen ? 6 : 3);
  for (const Ref<ProgressBar>& bar : {horizontalScrollBar, verticalScrollBar}) {
    if (!bar) continue;
    float alpha = bar->Alpha(), wanted = isSeen ? 1 : 0;
    if (alpha != wanted)
      bar->SetAlpha(alpha < wanted ? std::min(alpha + step, wanted) : std::max(alpha - step, wanted));
  }
}

void ScrollView::OnScrollBar() {
  if (isSettingScrollBars_) return;
  // Keeps MoveRelative() from writing a new value into the bar that is just being changed.
  isSettingScrollBars_ = true;
  // A glide that went on would carry the content away from the place that the bar shows.
  currentMomentum = {};
  SetDragAmount(horizontalScrollBar ? horizontalScrollBar->Value() : 0,
                verticalScrollBar ? verticalScrollBar->Value() : 0);
  isSettingScrollBars_ = false;
}

}  // namespace engine
