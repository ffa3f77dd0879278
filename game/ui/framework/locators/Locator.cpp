/*
 * Shows, hides and places the marks for objects in the town. FindEdge turns an object's point on
 * the screen into a place and an angle, moving from the safe area past the HUD to a free spot
 * among the signs. Showing and hiding is a scale tween on the view, so SetView has to come before
 * the first UpdateVisibility(true).
 */
#include "game/ui/framework/locators/Locator.h"

#include "engine/math/Bounds.h"
#include "engine/physics/CircleCollider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"

#include <utility>

using engine::EaseType;
using engine::Vector2;
using engine::Vector3;

void Locator::SetView(engine::SceneObject* view) {
  view_ = view;
  view->SetLocalScale({});
  view->SetActive(false);
}

bool Locator::UpdateVisibility(bool visible) {
  // Gives the area up at once, so other signs can use it while this one still shrinks.
  if (!visible) room_.Leave();
  // Only a change starts a tween, so this may be called every frame.
  if (std::exchange(isVisible, visible) == visible) return visible;
  // Without this, the end of an old shrinking tween would deactivate a view that is growing again.
  engine::Tweens::Cancel(tweenID);
  if (visible) view_->SetActive(true);
  tweenID = engine::Tweens::Scale(view_.Get(), visible ? Vector3::One() : Vector3(), visible ? 0.5f : 0.3f)
                .Ease(visible ? EaseType::easeOutExpo : EaseType::easeInExpo)
                .OnComplete([this, visible] {
                  tweenID = 0;
                  view_->SetActive(visible);
                })
                .Id();
  return visible;
}

void Locator::MoveTo(Vector2 point) const {
  Vector3 place(point);
  if ((object->LocalPosition() - place).SquareLength() >= 1e-10f) object->SetLocalPosition(place);
}

void Locator::LookThere() const {
  const auto& camera = GameManager::Scene->CameraController;
  if (attachTo && camera) camera->SetLookAtTarget(attachTo->Position());
}

float Locator::RadiusOf(const engine::SceneObject* object) {
  constexpr float kRoom = 10;
  return object->GetComponent<engine::CircleCollider2D>()->Radius() + kRoom;
}

static Vector2 Clamp(Vector2 point, const engine::Rect& room) {
  return {engine::Clamp(point.x, room.x, room.x + room.width), engine::Clamp(point.y, room.y, room.y + room.height)};
}

Locator::Edge Locator::FindEdge(HangingPlace& room, Vector2 point, float radius, Hangs hangs) {
  constexpr float kFar = 1600;
  auto& widgets = WidgetManager::Instance();
  const Vector2 size(radius * 2, radius * 2);
  engine::Rect safe = widgets.GetSafeRect({0, 0, size.x, size.y});
  Vector2 place = Clamp(point, safe);

  const engine::SceneObject* root = widgets.GetUIRoot()->object;
  Vector2 middle = root->Position().XY(), way = root->PointToWorld(Vector3(place)).XY() - middle;
  // Above a thing, the circle is cast only as far as the wished place, so the mark stays there if
  // nothing is in the way. At the edge it is cast much further, so even an object in the middle of
  // the screen sends the mark outwards. Lengths are multiplied by the root's scale because the
  // cast works in world units.
  float scale = root->WorldScale().x, distance = hangs == Hangs::OverThing ? way.Length() : scale * kFar;
  way = way.Normalized();
  auto hit =
      engine::Physics2D::CircleCast(middle, scale * radius, way, distance, static_cast<int>(LayerDef::maskForHUD));
  if (hit) place = Clamp(GUIUtil::UIWorldToUIScreenPoint(Vector3(middle + way * hit.distance)), safe);
  place = ClearOfHud(place, size);
  // A mark that leads the player back to its object never disappears. If there is no room, it may lie over other marks.
  auto clear = room.Find(place, size, {size.x * 1.5f, size.y * 1.5f});
  // With a radius of 40, the mark is 80 wide and may lie up to 120 from its wished place.
  place = clear.value_or(place);
  return {place, MathFunctions::GetTargetAngle2D(place, point, {0, -1}), clear.has_value()};
}
