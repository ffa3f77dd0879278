#include "game/ui/framework/components/placement/TFollowObject.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/objects/PhysicalObject.h"

using engine::Vector2;
using engine::Vector3;

static const engine::Declares<TFollowObject> declaredTFollowObject("TFollowObject", [](auto& type) {
  type.Field("selfTarget", &TFollowObject::selfTarget);
  type.Field("pos", &TFollowObject::pos);
  type.Field("height", &TFollowObject::height);
  type.Field("side", &TFollowObject::side);
  type.Field("isPositionFixed", &TFollowObject::isPositionFixed);
  type.Field("sign", &TFollowObject::sign);
});

static Vector2 Clamp(Vector2 point, const engine::Rect& room) {
  return {engine::Clamp(point.x, room.x, room.Max().x), engine::Clamp(point.y, room.y, room.Max().y)};
}

// From the middle of the screen down to its lower edge, then in from the sides.
static Vector2 KeepInSafeArea(Vector2 point) {
  engine::Rect safe = WidgetManager::Instance().GetSafeRect({});
  if (safe.Contains(point)) return point;
  if (point.y < safe.y) point.x *= safe.y / point.y;
  return Clamp(point, safe);
}

void TFollowObject::SetTarget(engine::SceneObject* target) {
  targetT = target;
  targetPO = target ? target->GetComponent<PhysicalObject>() : nullptr;
}

void TFollowObject::Start() {
  if (!selfTarget) selfTarget = object;
  UpdatePosition();
}

void TFollowObject::Update() { UpdatePosition(); }

void TFollowObject::Show() { selfTarget->SetActive(true); }
void TFollowObject::Hide() { selfTarget->SetActive(false); }

Vector2 TFollowObject::KeepSignClear(Vector2 place) const {
  const WidgetManager& widgets = WidgetManager::Instance();
  if (!targetT || !widgets.GetSafeRect({}).Contains(GUIUtil::TownWorldToUIScreenPoint(targetT->Position()))) {
    return place;
  }
  Vector2 size = sign->Size(), offset = sign->object->LocalPosition().XY();
  Vector2 middle = Clamp(place + offset, widgets.GetSafeRect({0, 0, size.x, size.y}));
  return ClearOfHud(middle, size) - offset;
}

void TFollowObject::UpdatePosition() {
  if (!selfTarget) selfTarget = object;
  bool isPlace = pos.SquareLength() >= 9.9999994e-11f;
  if (!isPlace && targetPO && !targetPO->object->IsActiveSelf()) return Hide();
  Show();
  if ((!isPlace && !targetT) || !GameManager::Scene->MainCamera()) return;
  Vector3 point = isPlace ? pos : targetPO ? targetPO->GetTargetLookAtPosition() : targetT->Position();
  Vector2 place = GUIUtil::TownWorldToUIScreenPoint(point + Vector3(side, height));
  if (!isPositionFixed) place = KeepInSafeArea(place);
  if (sign) place = KeepSignClear(place);
  object->SetLocalPosition(Vector3(place));
}
