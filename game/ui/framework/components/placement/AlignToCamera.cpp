/*
 * Turns the object in each LateUpdate so that it looks against the target's forward direction,
 * with the same up direction. Start takes the main camera's object as target if there is one.
 */
#include "game/ui/framework/components/placement/AlignToCamera.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"

static const engine::Declares<AlignToCamera> declaredAlignToCamera("AlignToCamera");

void AlignToCamera::Start() {
  if (engine::Camera* camera = GameManager::Scene->MainCamera()) target = camera->object;
}

void AlignToCamera::LateUpdate() {
  if (target) object->SetRotation(engine::Quaternion::LookRotation(-target->Forward(), target->Up()));
}
