#include "game/world/objects/OutdoorGridObjectController.h"

#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/Discard.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"

void OutdoorGridObjectController::Spawn() {
  if (Loaded || !IsInCurrentWorld()) return;
  OnLoad();
  OnPlace();
}

void OutdoorGridObjectController::Despawn() {
  TakeDown();
  EndGuards();
}

void OutdoorGridObjectController::TakeDown() {
  // A thing that was freed while the player was elsewhere still has its cells.
  if (Loaded || Placed) OnUnplace();
  if (Loaded) OnFree();
}

void OutdoorGridObjectController::Relocate(GridPos pos, Kivra::Blueprint::Direction direction) {
  // The answer to a move may come when the player has picked the thing up again. It then stays in their hand.
  if (_isGrabbing) return;
  OnUnplace();
  Placement.SetGridPos(pos);
  Placement.SetDirection(direction);
  IsInCurrentWorld() ? OnPlace() : OnFree();
}

void OutdoorGridObjectController::ResetPhysics() { IsInCurrentWorld() ? Spawn() : OnFree(); }

void OutdoorGridObjectController::OnFree() { MovingPropSign(false); }

void OutdoorGridObjectController::SetTargetObject(engine::SceneObject* target) { targetObj = target; }

void OutdoorGridObjectController::MovingPropSign(bool active) {
  Discard(movingSign);
  if (!active || !targetObj) return;

  movingSign = WidgetManager::Instance().Spawn("Moving Sign");
  if (auto* follow = movingSign ? movingSign->GetComponent<TFollowObject>() : nullptr) {
    follow->SetTarget(targetObj.Get());
    follow->height = 2.5f;
  }
}
