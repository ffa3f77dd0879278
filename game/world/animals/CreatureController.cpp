/*
 * Puts one creature model into the town and passes commands on to it. Both spawn functions build
 * the model with CreateModel(), place it and then let ResetPhysics() show or hide it. The clips
 * for standing, walking and running must be set after each spawn, because a new model starts
 * without them.
 */
#include "game/world/animals/CreatureController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/MathFunctions.h"

bool CreatureController::CreateModel(int bundleNumber, const std::string& resName, const std::string& animSetName,
                                     bool isOutdoor) {
  engine::SceneObject* model = ResourceHelper::CreateCreature(bundleNumber, resName);
  if (!model) return false;
  // The old creature goes only after the new model exists, so a failed call leaves the old one in
  // place.
  Despawn();
  model->SetParent(GameManager::Scene->AnimalGroup.Get());
  Object = GOHelper::GetOrAddComponent<CreatureObject>(model);
  Object->InitAnimation(bundleNumber, animSetName);
  Object->isOutdoor = isOutdoor;
  return true;
}

void CreatureController::Spawn(int bundleNumber, const std::string& resName, const std::string& animSetName,
                               bool isOutdoor, engine::Vector2 logicPos) {
  if (!CreateModel(bundleNumber, resName, animSetName, isOutdoor)) return;
  Object->SetPosition(logicPos);
  Object->SetHeight(MathFunctions::GetRaycastHeightByLogicPos(logicPos, LayerDef::maskForGroundHeight));
  ResetPhysics();
}

void CreatureController::SpawnNonPhysics(int bundleNumber, const std::string& resName, const std::string& animSetName,
                                         bool isOutdoor, engine::SceneObject* attachPoint, bool attachAsChild) {
  // Without an attach point nothing changes, and a creature that is already shown stays.
  if (!attachPoint || !CreateModel(bundleNumber, resName, animSetName, isOutdoor)) return;
  Object->SetPosition(MathFunctions::GetLogicPosByPhysicPos(attachPoint->Position()));
  // The creature keeps the height of the attach point instead of falling to the ground.
  Object->useGravity = false;
  Object->SetHeight(attachPoint->Position().y);
  // With this type Update() also turns a creature that has no way to go; with MoveType::None it
  // would only update the clips.
  Object->SetMoveType(CreatureObject::MoveType::Ground_OnePoint);
  if (attachAsChild) {
    Object->object->SetParent(attachPoint);
    Object->object->SetLocalScale(engine::Vector3::One());
  }
  Object->SetAngle(attachAsChild ? 0 : attachPoint->Angles().y);
  ResetPhysics();
}

void CreatureController::Despawn() {
  // `Object` is emptied before the model is destroyed, so a second call does nothing.
  if (auto creature = std::exchange(Object, nullptr)) creature->object->Destroy();
}

// Shows the creature only while the player's place matches its own: an indoor creature is inactive
// outdoors, and an outdoor one indoors. Physics is updated only for an active object.
void CreatureController::ResetPhysics() {
  if (!Object) return;
  bool isHere = Object->isOutdoor == DataManager::Instance().IsOutdoor();
  Object->object->SetActive(isHere);
  if (isHere) Object->ForceUpdatePhysics();
}

void CreatureController::SetAnimIdle(const std::string& clip, bool autoIdle) {
  if (Object) Object->SetAnimIdle(clip, autoIdle);
}

void CreatureController::SetAnimExtraIdle(const std::string& clip) {
  if (Object) Object->SetAnimExtraIdle(clip);
}

void CreatureController::SetAnimWalk(const std::string& clip, float walkSpeed) {
  if (Object) Object->SetAnimWalk(clip, walkSpeed);
}

void CreatureController::SetAnimRun(const std::string& clip, float runSpeed, float runThreshold, float walkThreshold) {
  if (Object) Object->SetAnimRun(clip, runSpeed, runThreshold, walkThreshold);
}

void CreatureController::MoveTo(float x, float y, GOAction<>::Pointer stopHandler) {
  // Without a creature the handler is dropped and not called, so a caller must not wait for it.
  if (Object) Object->MoveTo(x, y, std::move(stopHandler));
}

void CreatureController::SetHeight(float height) {
  if (Object) Object->SetHeight(height);
}

float CreatureController::PlayAnimation(const std::string& clip) {
  // Without a creature the result is 0.1 and not 0, so a routine that waits for this time in a
  // loop still pauses.
  return Object ? Object->PlayAnimation(clip, 0) : 0.1f;
}

void CreatureController::ChangeState(std::shared_ptr<CreatureState> state) {
  if (Object) Object->ChangeState(std::move(state));
}

void CreatureController::ChangeState(engine::Routine routine, int tag) {
  if (Object) Object->ChangeState(std::move(routine), tag);
}
