#include "game/characters/camera/CameraController.h"

#include "engine/platform/Log.h"

#include <algorithm>

float CameraController::SetZoomRate(float rate) {
  currentSetting.zoomRate = std::clamp(rate, 1.0f, 2.0f);
  return currentSetting.zoomRate.Value();
}

void CameraController::SetLookAtTarget(engine::SceneObject*) { engine::Pending("CameraController.SetLookAtTarget"); }

engine::Vector3 CameraController::GetLookAtPos() const {
  engine::Pending("CameraController.GetLookAtPos");
  return {};
}
void CameraController::ApplyPreset(E_CAMERA_STATE) { engine::Pending("CameraController.ApplyPreset"); }
void CameraController::FlushCamera() { engine::Pending("CameraController.FlushCamera"); }
void CameraController::ReleaseLookAtTarget() { engine::Pending("CameraController.ReleaseLookAtTarget"); }
void CameraController::UnboostSpeed() { engine::Pending("CameraController.UnboostSpeed"); }
void CameraController::SetLookAtTarget(const engine::Vector3&) { engine::Pending("CameraController.SetLookAtTarget"); }
