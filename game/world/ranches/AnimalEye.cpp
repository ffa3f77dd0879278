/*
 * Sets the eye picture of an animal by shifting the texture of its eye objects, and switches those
 * objects on or off once a second. Enabling the component looks up the main camera, applies the
 * current picture and starts the check; disabling it stops the check.
 */
#include "game/world/ranches/AnimalEye.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"

static const engine::Declares<AnimalEye> declaredAnimalEye("AnimalEye", [](auto& type) {
  type.Field("eyes", &AnimalEye::eyes);
  type.Field("eyeIndex", &AnimalEye::eyeIndex);
  type.Field("lodDistance", &AnimalEye::lodDistance);
});

void AnimalEye::OnEnable() {
  engine::Camera* camera = GameManager::Scene ? GameManager::Scene->MainCamera() : nullptr;
  cameraTransform = camera ? camera->object : nullptr;
  UpdateEyes();
  StartRoutine(CheckEyes());
}

void AnimalEye::SetEye(int index) {
  eyeIndex = index;
  UpdateEyes();
}

void AnimalEye::UpdateEyes() {
  for (const auto& eye : eyes) {
    auto* renderer = eye ? eye->GetComponent<engine::Renderer>() : nullptr;
    if (auto material = renderer ? renderer->Material() : nullptr) {
      // The pictures lie a quarter of the texture apart, so index 3 gives an offset of 0.75.
      material->SetTextureOffset("_MainTex", {0, static_cast<float>(eyeIndex) * 0.25f});
    }
  }
}

engine::Routine AnimalEye::CheckEyes() {
  // Without a camera the loop ends at once, and the eyes stay as they are until the component is
  // enabled again.
  while (cameraTransform) {
    // The product is -1 when camera and animal face each other and 1 when the camera looks at its
    // back. Squared lengths avoid a square root.
    bool isSeen = engine::Dot(cameraTransform->Forward(), object->Forward()) < 0.3f &&
                  (cameraTransform->Position() - object->Position()).SquareLength() < lodDistance * lodDistance;
    for (const auto& eye : eyes) {
      if (eye) eye->SetActive(isSeen);
    }
    co_yield engine::WaitForSeconds(1);
  }
}
