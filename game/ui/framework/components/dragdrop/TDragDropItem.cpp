#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

using engine::Vector3;

static const engine::Declares<TDragDropItem, engine::DragDropItem> declaredTDragDropItem(
    "TDragDropItem", [](auto& type) { type.Field("cameraMoveAtEdge", &TDragDropItem::cameraMoveAtEdge); });

// Returns -1 below `low`, 1 above `high`, and otherwise 0. `part` is 0 in the middle of the screen, and -1 and 1 at its
// edges.
static int EdgeAt(float part, float low, float high) { return part < low ? -1 : part > high ? 1 : 0; }

void TDragDropItem::OnClone(engine::SceneObject* original) {
  DragDropItem::OnClone(original);
  object->SetLocalPosition({});
  MoveToFinger();
}

void TDragDropItem::MoveToFinger() {
  const engine::Camera* camera = WidgetManager::Instance().GetCamera();
  if (!camera) return;
  // Keeps the object's depth, because it would not be visible in the camera's plane.
  Vector3 finger = camera->ScreenToWorld(Vector3(engine::InterfaceInput::LastPosition()));
  object->SetPosition({finger.x, finger.y, object->Position().z});
}

void TDragDropItem::OnDragDropMove(engine::Vector2 step) {
  DragDropItem::OnDragDropMove(step);
  if (cloneOnDrag) MoveToFinger();
}

void TDragDropItem::Update() {
  DragDropItem::Update();
  if (IsDragging() && cameraMoveAtEdge && !UIManager::Instance().IsTutorialMode()) MoveCameraAtEdge();
}

// Moves the town by half a screen per second, as if a finger dragged it in the opposite direction.
void TDragDropItem::MoveCameraAtEdge() const {
  engine::Vector2 half(GUIUtil::GetUIScreenHalfWidth(), GUIUtil::GetUIScreenHalfHeight());
  Vector3 place = object->LocalPosition();
  int sideways = EdgeAt(place.x / half.x, -0.9f, 0.9f), upwards = EdgeAt(place.y / half.y, -0.9f, 0.85f);
  auto& scene = *GameManager::Scene;
  auto* camera = scene.TownCamera ? scene.TownCamera->GetComponent<PlayerCamera>() : nullptr;
  if ((sideways == 0 && upwards == 0) || !camera) return;
  if (scene.CameraController) scene.CameraController->ReleaseLookAtTarget();
  Vector3 way(static_cast<float>(sideways) * half.x, static_cast<float>(upwards) * half.y);
  way *= engine::InterfaceRoot::PixelsPerPoint(*object);
  Vector3 finger = InputManager::Instance().lastTouchDragPos;
  camera->TouchMoveDelta(finger, finger - way * engine::Clock::DeltaTime());
}

void TDragDropItem::OnDragEnd() {
  DragDropItem::OnDragEnd();
  if (auto& controller = GameManager::Scene->CameraController) controller->UnboostSpeed();
}
