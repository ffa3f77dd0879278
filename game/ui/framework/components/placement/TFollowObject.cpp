#include "game/ui/framework/components/placement/TFollowObject.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/objects/PhysicalObject.h"

#include <algorithm>
#include <cmath>
#include <vector>

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

static const engine::Declares<TFollowObject> declaredTFollowObject("TFollowObject", [](auto& type) {
  type.Field("selfTarget", &TFollowObject::selfTarget);
  type.Field("pos", &TFollowObject::pos);
  type.Field("height", &TFollowObject::height);
  type.Field("side", &TFollowObject::side);
  type.Field("isPositionFixed", &TFollowObject::isPositionFixed);
  type.Field("frame", &TFollowObject::frame);
  type.Field("sign", &TFollowObject::sign);
});

// The enabled components that have a sign, in the order in which they were enabled.
static std::vector<TFollowObject*>& Signs() {
  static auto& signs = *new std::vector<TFollowObject*>;
  return signs;
}

static Vector2 Clamp(Vector2 point, const engine::Rect& room) {
  return {engine::Clamp(point.x, room.x, room.Max().x), engine::Clamp(point.y, room.y, room.Max().y)};
}

// Returns a point in the safe area. A point below the area moves towards the middle of the screen, any other one
// straight in.
static Vector2 KeepInSafeArea(Vector2 point) {
  engine::Rect safe = WidgetManager::Instance().GetSafeRect({});
  if (safe.Contains(point)) return point;
  if (point.y < safe.y) point.x *= safe.y / point.y;
  return Clamp(point, safe);
}

// Returns where the object has to be so that `part` is completely on the screen and clear of the HUD.
static Vector2 KeepClear(const engine::Widget& part, Vector2 place) {
  Vector2 size = part.Size(), offset = part.object->LocalPosition().XY();
  Vector2 middle = Clamp(place + offset, WidgetManager::Instance().GetSafeRect({0, 0, size.x, size.y}));
  return ClearOfHud(middle, size) - offset;
}

void TFollowObject::SetTarget(engine::SceneObject* target) {
  targetT = target;
  targetPO = target ? target->GetComponent<PhysicalObject>() : nullptr;
  wasSeen_ = false;
  restsUntil_ = 0;
}

void TFollowObject::OnEnable() {
  if (sign) Signs().push_back(this);
  grown_ = 0;
}

void TFollowObject::OnDisable() {
  std::erase(Signs(), this);
  room_.Leave();
}

void TFollowObject::Start() {
  if (!selfTarget) selfTarget = object;
  UpdatePosition();
}

void TFollowObject::Update() { UpdatePosition(); }

void TFollowObject::Show() { selfTarget->SetActive(true); }
void TFollowObject::Hide() {
  selfTarget->SetActive(false);
  room_.Leave();
}

std::optional<Vector2> TFollowObject::FindRoom(Vector2 place) {
  constexpr float kFarthest = 130;  // a wide sign would otherwise hang over the next house
  constexpr float kReturn = 12;     // a hidden sign returns only this far inside the edges, so that it does not flicker
  // If there is no room above the target, the sign covers it. The sign's middle may then be this part of the sign's
  // height below the target's foot. The next object begins further down.
  constexpr float kBelow = 2 / 3.0f;
  // If the target is at the upper edge of the screen, the sign also hangs lower. At the other edges the sign disappears
  // with its target, because it would otherwise stay behind among the buttons.
  Vector2 size = sign->Size(), middle = place + sign->object->LocalPosition().XY();
  const WidgetManager& widgets = WidgetManager::Instance();
  engine::Rect safe = widgets.GetSafeRect({});
  float margin = grown_ > 0 ? 0 : kReturn, foot = GUIUtil::TownWorldToUIScreenPoint(targetT->Position()).y;
  bool isOut = std::abs(place.x) > safe.Max().x - size.y / 2 - margin || place.y < safe.y + margin ||
               foot > safe.Max().y - size.y / 2 - margin;
  Vector2 inside = Clamp(middle, widgets.GetSafeRect({0, 0, size.x, size.y}));
  float farthest = std::min(size.x, kFarthest);
  HangingPlace::Reach reach{farthest - std::abs(inside.x - middle.x), farthest, inside.y - foot + size.y * kBelow};
  std::optional<Vector2> found;
  if (!isOut && reach.aside > 0 && sign->object->IsActive()) found = room_.Find(inside, size, reach);
  if (!found) room_.Leave();
  if (isOut) staysUntil_ = 0;
  return found ? std::optional(*found - middle) : std::nullopt;
}

Vector2 TFollowObject::PlaceSign(Vector2 place) {
  constexpr Vector2 kOutOfSight(0, 5000);
  constexpr float kGrowSeconds = 0.15f;
  constexpr double kRest = 1, kLooksAgain = 0.2, kStays = 0.5;
  if (!targetT) return place;
  // A sign that has lost its place waits before it returns, and a new sign stays for a moment, so that signs do not
  // flicker. A hidden sign only looks for room now and then.
  double now = engine::Clock::UnscaledTime();
  auto shift = now >= restsUntil_ ? FindRoom(place) : std::nullopt;
  if (shift) {
    if (grown_ <= 0) staysUntil_ = now + kStays;
    shift_ = *shift;
  } else if (now >= restsUntil_) {
    restsUntil_ = now + (grown_ > 0 ? kRest : kLooksAgain);
  }
  if (auto* tail = sign->object->Find("Tail"); tail && shift) tail->SetActive(!room_.IsAside());
  // The sign grows and shrinks, so that it does not distract the player.
  float seconds = engine::Clock::UnscaledDeltaTime(), step = seconds > 0 ? seconds / kGrowSeconds : 1;
  bool stays = shift || (grown_ > 0 && now < staysUntil_);
  grown_ = engine::Clamp(grown_ + (stays ? step : -step), 0.0f, 1.0f);
  if (object->LocalScale().x != grown_) object->SetLocalScale(Vector3::One() * grown_);
  return grown_ > 0 ? place + shift_ : kOutOfSight;
}

void TFollowObject::DeselectLostTarget() {
  UIManager& ui = UIManager::Instance();
  // Checked first: at most one of about fifty signs belongs to the selected target.
  if (targetT != ui.GetSelectedTarget()) {
    wasSeen_ = false;
    return;
  }
  // The target is deselected when it is this part of the screen's size outside, but only after it was on the screen:
  // the camera first moves to a touched object.
  constexpr float kSlip = 0.25f;
  const WidgetManager& widgets = WidgetManager::Instance();
  Vector2 point = GUIUtil::TownWorldToUIScreenPoint(targetT->Position());
  float aside = std::abs(point.x) / static_cast<float>(widgets.GetWidth());
  float upright = std::abs(point.y) / static_cast<float>(widgets.GetHeight());
  if (std::max(aside, upright) <= 0.5f) wasSeen_ = true;
  if (!wasSeen_ || std::max(aside, upright) <= 0.5f + kSlip) return;
  wasSeen_ = false;
  if (ui.IsBasicState() && !ui.IsTutorialMode()) ui.DeselectObject();
}

SceneObject* TFollowObject::FindTargetOfSign(Vector2 screen) {
  Vector2 point = GUIUtil::ScreenPointToUIScreen(WidgetManager::Instance().GetWidth(), screen);
  for (const TFollowObject* one : Signs()) {
    // Ignores signs that are shrinking.
    bool isSeen = one->sign && one->sign->object->IsActive() && one->sign->object->WorldScale().x > 0.5f;
    if (isSeen && one->targetT && one->room_.Area().Contains(point)) return one->targetT.Get();
  }
  return nullptr;
}

void TFollowObject::UpdatePosition() {
  if (!selfTarget) selfTarget = object;
  bool isPlace = pos.SquareLength() >= 9.9999994e-11f;
  if (!isPlace && targetPO && !targetPO->object->IsActiveSelf()) return Hide();
  Show();
  if ((!isPlace && !targetT) || !GameManager::Scene->MainCamera()) return;
  if (targetT) DeselectLostTarget();
  Vector3 point = isPlace ? pos : targetPO ? targetPO->GetTargetLookAtPosition() : targetT->Position();
  Vector2 place = GUIUtil::TownWorldToUIScreenPoint(point + Vector3(side, height));
  if (!isPositionFixed) place = KeepInSafeArea(place);
  if (frame) place = KeepClear(*frame, place);
  if (sign) place = PlaceSign(place);
  object->SetLocalPosition(Vector3(place));
}
