#include "game/world/animals/CreatureController.h"

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/world/animals/CreatureObject.h"

void CreatureController::Spawn(int, const std::string&, const std::string&, bool, engine::Vector2) {
  engine::Pending("CreatureController.Spawn");
}

void CreatureController::Despawn() {
  if (Object) Object->object->Destroy();
  Object = nullptr;
}

void CreatureController::SetAnimIdle(const std::string&, bool) { engine::Pending("CreatureController.SetAnimIdle"); }

void CreatureController::SetAnimExtraIdle(const std::string&) {
  engine::Pending("CreatureController.SetAnimExtraIdle");
}

float CreatureController::PlayAnimation(const std::string&) {
  engine::Pending("CreatureController.PlayAnimation");
  return 0.1f;
}

void CreatureController::ChangeState(engine::Routine, int) { engine::Pending("CreatureController.ChangeState"); }
