/*
 * Runs the flag in two ways at once: Update() sets its opacity and angle in each frame, while a
 * routine started by OnEnable() waits for the fall to end. Enabling the object again hides the
 * soil and starts that wait anew.
 */
#include "game/world/markers/MoveTarget.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>

static const engine::Declares<MoveTarget> declaredMoveTarget("MoveTarget", [](auto& type) {
  type.Field("rotateAtCamera", &MoveTarget::rotateAtCamera);
  type.Field("child", &MoveTarget::child);
  type.Field("soil", &MoveTarget::soil);
});

void MoveTarget::OnEnable() {
  soil->SetActive(false);
  StartRoutine(FallDown());
}

void MoveTarget::Update() {
  UpdateDistance();
  RotateAtCamera();
}

void MoveTarget::UpdateDistance() {
  const auto& me = DataManager::Instance().MyAvatar;
  if (!me || !me->Character) return;
  // Uses the squared distance, halved and capped at 1: at 1 unit the flag is half visible, and
  // from about 1.41 units on it is opaque.
  float alpha = std::min((me->Character->object->Position() - object->Position()).SquareLength() / 2, 1.f);
  for (auto* renderer : object->GetComponentsInChildren<engine::Renderer>(true))
    renderer->Material()->Set("_Alpha", alpha);
}

void MoveTarget::RotateAtCamera() {
  if (engine::Camera* camera = GameManager::Scene->MainCamera())
    rotateAtCamera->SetAngles({0, camera->object->Angles().y, 0});
}

engine::Routine MoveTarget::FallDown() {
  // Waits, because the clip has not lifted `child` yet.
  co_yield nullptr;
  do co_yield nullptr;
  while (child->LocalPosition().y > 0.1f);
  soil->SetActive(true);
}
