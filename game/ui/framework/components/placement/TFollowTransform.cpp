/*
 * Moves an object to the position of another one in each update and hides its "Child" while there
 * is nothing to follow. Separately, it calculates where a sprite fits near a slot; that
 * calculation moves nothing and leaves the result to the caller.
 */
#include "game/ui/framework/components/placement/TFollowTransform.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/framework/WidgetManager.h"

using engine::Vector3;

static const engine::Declares<TFollowTransform> declaredTFollowTransform("TFollowTransform", [](auto& type) {
  type.Field("target", &TFollowTransform::target);
  type.Field("selfTarget", &TFollowTransform::selfTarget);
  type.Field("offset", &TFollowTransform::offset);
  type.Field("sprite", &TFollowTransform::sprite);
  type.Field("padding", &TFollowTransform::padding);
});

void TFollowTransform::SetTarget(engine::SceneObject* newTarget, engine::Vector2 newOffset) {
  target = newTarget;
  offset = newOffset;
}

void TFollowTransform::Start() { UpdatePosition(); }
void TFollowTransform::Update() { UpdatePosition(); }

void TFollowTransform::UpdatePosition() {
  if (!selfTarget) selfTarget = object;
  bool isSeen = target && target->IsActive();  // the target may have gone with its screen
  if (auto* child = object->Find("Child")) child->SetActive(isSeen);
  if (!isSeen) return;
  Vector3 shift;
  // The difference of two converted points turns pixels into a distance in the world, so the
  // camera's own position cancels out.
  if (engine::Camera* camera = WidgetManager::Instance().GetCamera()) {
    shift = camera->ScreenToWorld(Vector3(offset)) - camera->ScreenToWorld({});
  }
  selfTarget->SetPosition(target->Position() + shift);
}

// Needs `sprite` to be set. With a height of 40 and a padding of 10, the sprite's middle is 30
// above the slot.
Vector3 TFollowTransform::GetAboveSlotLocalPosition(const Vector3& slot) const {
  float width = sprite->Width(), height = sprite->Height();
  float left = slot.x - width / 2, y = slot.y + padding + height / 2;
  engine::Rect safe = WidgetManager::Instance().GetSafeRect({left, y, width, height});
  if (safe.Contains({slot.x, y})) return {slot.x, y, slot.z};
  // No room above: the sprite goes to the left, or to the right if its left edge would be outside.
  // With a width of 100 and a padding of 10, its middle is 60 from the slot.
  if (y >= safe.Max().y) {
    bool goesRight = left < safe.x;
    return {goesRight ? slot.x + width / 2 + padding : left - padding, safe.Max().y, slot.z};
  }
  return {engine::Clamp(slot.x, safe.x, safe.Max().x), std::max(y, safe.y), slot.z};
}
