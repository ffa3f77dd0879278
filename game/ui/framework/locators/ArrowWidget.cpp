#include "game/ui/framework/locators/ArrowWidget.h"

#include "engine/math/Bounds.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/reactive/Observable.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/BasicSprite.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetBounds.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace {

// If `button` is in the HUD, adds the areas of the buttons on the HUD's other screens. A pop-up lies above the HUD, so
// its buttons do not need them.
void AddRestOfHud(std::vector<engine::Rect>& contents, const engine::SceneObject& button,
                  const engine::SceneObject& screen, const engine::SceneObject& space) {
  constexpr float kEverywhere = 1e6f;
  auto* touched = button.GetComponentInChildren<engine::Collider2D>();
  if (!touched || touched->object->Layer() != LayerDef::guiHud) return;
  for (auto* part : engine::Physics2D::OverlapCircle({}, kEverywhere, LayerDef::maskForHUD)) {
    if (part->object->IsChildOf(&screen)) continue;
    engine::Bounds bounds = part->WorldBounds();
    engine::Vector2 low = space.PointToLocal(bounds.Min()).XY(), size = space.PointToLocal(bounds.Max()).XY() - low;
    contents.push_back({low.x, low.y, size.x, size.y});
  }
}

// Returns the areas that the arrow should leave free: texts and pictures around the button and, for a button of the
// HUD, the HUD's other buttons. Large pictures are left out because they are backgrounds.
std::vector<engine::Rect> ContentsAround(const engine::SceneObject& button, const engine::SceneObject& space) {
  constexpr float kLargestPicture = 140;
  std::vector<engine::Rect> contents;
  auto* screen = button.GetComponentInParent<WidgetBase>(true);
  if (!screen) return contents;
  for (auto* widget : screen->object->GetComponentsInChildren<engine::Widget>()) {
    bool isText = dynamic_cast<engine::Label*>(widget), isPicture = dynamic_cast<engine::BasicSprite*>(widget);
    if (!(isText || isPicture) || widget->object->IsChildOf(&button) || widget->FinalAlpha() <= 0) continue;
    engine::Bounds place = widget->BoundsIn(space);
    engine::Vector2 size = place.Size().XY(), low = place.Min().XY();
    if (isText || std::max(size.x, size.y) <= kLargestPicture) contents.push_back({low.x, low.y, size.x, size.y});
  }
  AddRestOfHud(contents, button, *screen->object, space);
  return contents;
}

}  // namespace

static const engine::Declares<ArrowWidget, WidgetBaseEx> declaredArrowWidget("ArrowWidget", [](auto& type) {
  type.Operation("onArrowFinished", &ArrowWidget::onArrowFinished);
  type.Operation("onEffectEnd", &ArrowWidget::onEffectEnd);
});

ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject* target) {
  place_ = {};
  pause_ = 0;
  if (auto* follow = GetComponent<TFollowObject>()) {
    follow->SetTarget(target);
  } else if (auto* beside = GetComponent<TFollowTransform>()) {
    beside->SetTarget(target);
  }
  return this;
}

ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject* target, float offsetY) {
  return SetTarget(target)->SetOffsetY(offsetY);
}

ArrowWidget* ArrowWidget::SetOffsetY(float offsetY) {
  if (auto* follow = GetComponent<TFollowObject>()) follow->height = offsetY;
  return this;
}

ArrowWidget* ArrowWidget::SetDestroyAfter(float secs) {
  timer = secs;
  RestartTimer();
  return this;
}

void ArrowWidget::RestartTimer() {
  disposables.Clear();
  if (timer > 0) engine::Timer(timer).Subscribe([this] { Hide(); }).EndWith(disposables);
}

void ArrowWidget::RotateTo(int newDegree) {
  object->Rotate({0, 0, static_cast<float>(newDegree - degree)});
  degree = newDegree;
  place_ = {};
}

void ArrowWidget::ApplyNormalMode() {
  object->At("Child/Anim/Arrow")->SetActive(true);
  if (degree != 0) RotateTo(0);
  if (auto* follow = GetComponent<TFollowObject>()) follow->isPositionFixed = true;
}

void ArrowWidget::Start() { SetupViewTransform(object->Find("Child")); }

void ArrowWidget::Update() {
  PopupBaseType0::Update();
  auto* follow = GetComponent<TFollowTransform>();
  if (follow && follow->target && viewTransform) StandBeside(*follow);
}

// Puts the rings on the button, and the arrow above it or on another side where there is room.
void ArrowWidget::StandBeside(TFollowTransform& follow) {
  // Measures only the button's own widget if it has one, because other buttons may be attached to it.
  const engine::SceneObject& screen = *object->Parent();
  auto* own = follow.target->GetComponent<engine::Widget>();
  const engine::Bounds button = own ? own->BoundsIn(screen) : engine::WidgetBounds(*follow.target, &screen);
  engine::Camera* camera = WidgetManager::Instance().GetCamera();
  if (!camera || button.extents == engine::Vector3()) return;
  engine::Vector3 middle = camera->WorldToScreen(screen.PointToWorld(button.center));
  follow.offset = (middle - camera->WorldToScreen(follow.target->Position())).XY();

  button_ = button;
  ChooseSide(*follow.target);
  engine::SceneObject& arrow = *viewTransform->At("Anim/Arrow");
  arrow.SetActive(place_.has_value());
  if (!place_) return;
  auto [way, turned] = place_->side ? *place_->side : Side{{}, degree};
  viewTransform->SetLocalAngles({0, 0, static_cast<float>(turned - degree)});
  arrow.SetLocalPosition({0, ToEdge(way), 0});
}

// Chooses a side shortly after the arrow has opened, and again after the button has moved. Small or short movements, as
// when the button pulses or its screen closes, do not make the arrow change sides.
void ArrowWidget::ChooseSide(const engine::SceneObject& button) {
  constexpr float kElsewhere = 40, kPause = 0.5f;
  engine::Vector2 middle = button_.center.XY();
  if (!IsExpanded() || (place_ && engine::Distance(place_->button, middle) < kElsewhere)) return;
  if (pause_ += engine::Clock::DeltaTime(); pause_ < kPause) return;
  pause_ = 0;
  place_ = {middle, FindSide(button)};
}

float ArrowWidget::ToEdge(engine::Vector2 way) const {
  return std::abs(way.x) * button_.extents.x + std::abs(way.y) * button_.extents.y;
}

// Returns the side that RotateTo() has asked for, or else the side on which the arrow covers the least of the texts and
// pictures around the button.
const ArrowWidget::Side* ArrowWidget::FindSide(const engine::SceneObject& button) const {
  static constexpr Side kSides[] = {{{0, 1}, 0}, {{0, -1}, 180}, {{-1, 0}, 90}, {{1, 0}, 270}};
  constexpr float kGap = 8, kLength = 108, kBreadth = 76;  // includes the distance that the arrow bounces
  const WidgetManager& widgets = WidgetManager::Instance();
  const auto right = static_cast<float>(widgets.GetWidth()) / 2, top = static_cast<float>(widgets.GetHeight()) / 2;
  const std::vector<engine::Rect> contents = ContentsAround(button, *object->Parent());

  const Side* best = nullptr;
  float least = 0;
  for (const Side& side : kSides) {
    engine::Vector2 middle = button_.center.XY() + side.way * (ToEdge(side.way) + kGap + kLength / 2);
    engine::Vector2 size = side.way.x == 0 ? engine::Vector2(kBreadth, kLength) : engine::Vector2(kLength, kBreadth);
    engine::Vector2 low = middle - size / 2, high = middle + size / 2;
    if (low.x < -right || low.y < -top || high.x > right || high.y > top) continue;
    if (degree != 0 && side.degree == degree) return &side;
    float covered = side.degree == degree ? 0 : 1;  // prefers the usual side if it is as good as another
    for (const engine::Rect& part : contents) {
      float width = std::min(high.x, part.Max().x) - std::max(low.x, part.x);
      float height = std::min(high.y, part.Max().y) - std::max(low.y, part.y);
      if (width > 0 && height > 0) covered += width * height;
    }
    if (best && covered >= least) continue;
    best = &side;
    least = covered;
  }
  return best;
}

void ArrowWidget::OnUpdateView() {
  for (auto* effect : {"Touch", "Touch2"}) viewTransform->At(effect)->SetActive(false);
  RestartTimer();
}

// ---- The bouncing, and the rings that appear when the arrow lands

void ArrowWidget::onArrowFinished(engine::Component* anim) {
  auto* bounce = dynamic_cast<engine::TweenComponent*>(anim);
  if (!bounce) return;
  if (bounce->IsForward()) StartRoutine(ShowTouchEffect());
  bounce->Toggle();
}

engine::Routine ArrowWidget::ShowTouchEffect() {
  co_yield engine::WaitForSeconds(0.3);
  ShowTouch("Touch");
  co_yield engine::WaitForSeconds(0.13);
  ShowTouch("Touch2");
}

void ArrowWidget::ShowTouch(const char* name) {
  engine::SceneObject* effect = viewTransform->Find(name);
  effect->SetActive(true);
  for (auto* tween : effect->GetComponents<engine::TweenComponent>()) {
    tween->ResetToBeginning();
    tween->PlayForward();
  }
}

void ArrowWidget::onEffectEnd(engine::Component* tween) {
  if (tween) tween->object->SetActive(false);
}
