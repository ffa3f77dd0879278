/*
 * Turns a sheet with two faces from one side of a book to the other, by finger or by itself. angle
 * runs from 0 to 180, counted from the side in pageSide; at 180 the side changes and angle starts
 * from 0 again. Update() takes one case per frame: follow the finger, turn automatically, use up
 * the spare distance or fall back, and then UpdateView() shows the result. BoostDepth() at the
 * start of a turn and ResetDepth() at its end make the organizer rearrange its stacks.
 */
#include "game/ui/framework/components/paging/TPageView.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/components/paging/TPageOrganizer.h"

#include <algorithm>
#include <cmath>

using engine::SceneObject;

ENUM_NAMES(TPageView::PageSides, Front, Back)

static const engine::Declares<TPageView> declaredTPageView("TPageView", [](auto& type) {
  type.Field("pages", &TPageView::pages);
  type.Field("pageSide", &TPageView::pageSide);
  type.Field("panel", &TPageView::panel);
  type.Operation("OnPressPage", &TPageView::OnPressPage);
  type.Operation("OnReleasePage", &TPageView::OnReleasePage);
  type.Operation("OnDrag", &TPageView::OnDrag);
});

namespace {

// A drag by kDragWay points turns the sheet by kDragAngle degrees.
constexpr float kDragWay = 400, kDragAngle = 95;
constexpr float kTurnSpeed = 250, kFallSpeed = 150;  // degrees per second
// The outer edge of a turning sheet rises by up to kBend points.
constexpr float kBend = 120, kSheetLength = 480;

}  // namespace

float TPageView::AngleToDeltaX(float degrees) { return degrees / kDragAngle * kDragWay; }
// The clamp keeps a drag at 95 degrees or less, so the rest of a turn has to come from autoTurn.
// Half the way, 200 points, gives 47.5 degrees.
float TPageView::DeltaXToAngle(float distance) { return engine::Clamp01(distance / kDragWay) * kDragAngle; }

void TPageView::Awake() {
  if (!panel) panel = GetComponent<engine::Panel>();
}

void TPageView::Start() {
  isPrepared_ = true;
  for (auto& face : pages) Prepare(face.Get());
  ShowFace(static_cast<int>(pageSide));
}

void TPageView::Prepare(SceneObject* face) {
  for (auto* widget : face->GetComponentsInChildren<engine::Widget>(true)) {
    widget->AddFillHook([this, widget](engine::Widget::Corners& corners) { Bend(*widget, corners); });
  }
  for (auto* trigger : face->GetComponentsInChildren<engine::EventTrigger>()) {
    trigger->onPress.Add(this, "OnPressPage");
    trigger->onRelease.Add(this, "OnReleasePage");
  }
}

void TPageView::SetSide(PageSides side) {
  pageSide = side;
  // Before Start() only the side is stored; Start() then shows the matching face.
  if (isPrepared_) UpdateView();
}

void TPageView::Tell() {
  if (organizer) organizer->OnTurningPage(this);
}

void TPageView::TurnAutomatically() {
  autoTurn = true;
  BoostDepth();
}

void TPageView::BoostDepth() {
  if (!organizer) return;
  // The depth must be set before UpdatePageActivation(), which leaves sheets at topDepth alone and
  // shows the one below.
  panel->depth = organizer->topDepth;
  Tell();
  organizer->UpdatePageActivation();
}

void TPageView::ResetDepth() {
  if (!organizer) return;
  Tell();
  organizer->UpdatePageDepth();
}

void TPageView::ResetPage() {
  DCon::Log("OnResetPage");
  dragging = autoTurn = false;
  dragDeltaX = spareDeltaX = angle = 0;
  for (auto& face : pages) face->SetLocalAngles({});
  ShowFace(0);
}

void TPageView::OnPressPage() {
  if (disablePageTurn || lockPageTurn || (organizer && organizer->GetTurningPage())) return;
  dragDeltaX = 0;
  if (autoTurn) {
    // The sheet is turning by itself without having moved yet. The finger now drags it from the other side.
    ChangeSide();
    // Together with the change of side this keeps the picture the same: the front at 0 degrees and
    // the back at 180 show the same face, lying flat.
    angle = 180 - angle;
    autoTurn = false;
    dragDeltaX = AngleToDeltaX(angle);
  }
  spareDeltaX = 0;
  dragging = true;
  auto* touch = engine::InterfaceInput::Current();
  // Starting from the touch itself keeps the first step from jumping by the distance to an earlier
  // touch.
  dragLastPos = touch ? touch->position : engine::InterfaceInput::LastPosition();
}

void TPageView::OnReleasePage() {
  if (!disablePageTurn && !lockPageTurn) dragging = false;
}

void TPageView::OnDrag() { DCon::Log("Drag"); }

void TPageView::Update() {
  if (dragging) {
    engine::Vector2 finger = engine::InterfaceInput::LastPosition();
    float way = (dragLastPos.x - finger.x) / engine::InterfaceRoot::PixelsPerPoint(*object);
    dragLastPos = finger;
    // A sheet on the right turns when the finger moves left, one on the left when it moves right.
    // Both give a positive distance here.
    FollowDrag(spareDeltaX + (pageSide == PageSides::Back ? -way : way));
  } else if (autoTurn) {
    angle += kTurnSpeed * engine::Clock::DeltaTime();
    CheckEndOfTurn();
  } else if (spareDeltaX > 0) {
    // A fast drag can leave distance over after the release, and the sheet still covers it.
    FollowDrag(spareDeltaX);
  } else if (angle > 0 && angle < AUTO_TURN_TRESHOLD) {
    FallBack();
  } else {
    return;
  }
  UpdateView();
}

void TPageView::FollowDrag(float distance) {
  // The sheet follows by at most MAX_DELTA_X per frame, and the rest waits in spareDeltaX. A
  // negative distance passes unchanged and turns the sheet back.
  dragDeltaX += std::min(distance, MAX_DELTA_X);
  spareDeltaX = std::max(distance - MAX_DELTA_X, 0.0f);
  UpdateAngle();
  CheckEndOfTurn();
}

void TPageView::UpdateAngle() {
  if (dragDeltaX <= 0) return;
  // At 0 the sheet is still lying in its stack and has to be raised before it moves.
  if (angle == 0) BoostDepth();
  angle = DeltaXToAngle(dragDeltaX);
  if (angle < AUTO_TURN_TRESHOLD) return;
  // From here the sheet finishes the turn alone, and the finger has no more effect.
  autoTurn = true;
  dragging = false;
}

void TPageView::CheckEndOfTurn() {
  if (angle >= 180) {
    autoTurn = false;
    // Side and angle must be final before ResetDepth(), because the organizer sorts by side and
    // takes a sheet with another angle than 0 for a turning one.
    spareDeltaX = angle = 0;
    ChangeSide();
    ResetDepth();
  }
  Tell();
}

void TPageView::FallBack() {
  angle -= kFallSpeed * engine::Clock::DeltaTime();
  if (angle <= 0) {
    angle = 0;
    ResetDepth();
  }
  Tell();
}

void TPageView::ChangeSide() { pageSide = pageSide == PageSides::Front ? PageSides::Back : PageSides::Front; }

void TPageView::ShowFace(int index) {
  pageIndex = index;
  for (int i = 0; i < static_cast<int>(pages.size()); i++) pages[static_cast<std::size_t>(i)]->SetActive(i == index);
}

void TPageView::UpdateView() {
  bool isOver = angle > 90;
  // A front sheet shows face 0 up to 90 degrees and face 1 beyond; for a back sheet it is the
  // other way round. At 120 degrees the new face stands at 180 - 120 = 60.
  int seen = (pageSide == PageSides::Back) != isOver ? 1 : 0;
  if (seen != pageIndex) ShowFace(seen);
  pages[static_cast<std::size_t>(seen)]->SetAngles({0, isOver ? 180 - angle : angle, 0});
  panel->Redraw();
}

// Raises the corners, the more the further they are from the spine, and most in the middle of the turn.
void TPageView::Bend(const engine::Widget& widget, engine::Widget::Corners& corners) const {
  // The height is 0 when the sheet lies flat, 0.5 at 45 degrees and 1 at 90.
  float height = angle < 0 ? 0 : 1 - std::abs((std::min(angle, 180.0f) - 90) / 90);
  if (height == 0) return;
  float start = 0;
  // Adds up the offsets of the parents, so that the corner's place is measured from the sheet's
  // own origin, the spine.
  for (SceneObject* level = widget.object; level && level != object; level = level->Parent()) {
    start += level->LocalPosition().x;
  }
  bool isLeft = (pageSide == PageSides::Back) != (angle > 90);
  for (auto& corner : corners) {
    float fromSpine = (start + corner.position.x) / kSheetLength;
    // Left of the spine x is negative, so the sign is turned and both halves rise. At 45 degrees,
    // a corner 240 points from the spine rises by 120 * 0.5 * 0.5 = 30 points.
    corner.position.y += kBend * height * (isLeft ? -fromSpine : fromSpine);
  }
}
