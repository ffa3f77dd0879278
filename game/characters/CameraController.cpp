/*
 * Limits the zoom before storing it in the reactive setting, so a requested 2.5 is stored and
 * returned as 2.
 */
#include "game/characters/CameraController.h"

#include "engine/platform/Log.h"

#include <algorithm>

float CameraController::SetZoomRate(float rate) {
  currentSetting.zoomRate = std::clamp(rate, 1.0f, 2.0f);
  return currentSetting.zoomRate.Value();
}

void CameraController::SetLookAtTarget(engine::SceneObject*) { engine::Pending("CameraController.SetLookAtTarget"); }
