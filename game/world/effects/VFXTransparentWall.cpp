/*
 * Hides a wall while the camera looks the way the wall faces, and shows it otherwise. Update()
 * moves alpha toward the value that hide calls for, and SetState() swaps each known indoor shader
 * for its counterpart. When CheckAutoUnhide() returns true, OnAutoUnhide() compares the directions
 * afresh and sets the collider to match.
 */
#include "game/world/effects/VFXTransparentWall.h"

#include "engine/physics/BoxCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>

static const engine::Declares<VFXTransparentWall> declaredVFXTransparentWall("VFXTransparentWall", [](auto& type) {
  type.Field("camera", &VFXTransparentWall::camera);
  type.Field("forwardEulerOffset", &VFXTransparentWall::forwardEulerOffset);
});

namespace {

constexpr struct {
  const char *opaque, *transparent;
} kWallShaders[] = {
    {"Custom/Indoor", "Custom/Indoor - Transparent"},
    {"Custom/Indoor (3 Masks)", "Custom/Indoor (3 Masks) - Transparent"},
};

}  // namespace

void VFXTransparentWall::OnEnable() {
  hide = false;
  SetState(STATE::E_OPAQUE);
  if (!camera) camera = GameManager::Scene->MainCamera();
  boxCollider_ = GetComponent<engine::BoxCollider>();
}

void VFXTransparentWall::SetState(STATE newState, bool forced) {
  // forced repeats the shader swap in an unchanged state, which SetDirty() needs for new materials
  // that don't have the state's shader yet.
  if (std::exchange(state, newState) == newState && !forced) return;
  if (newState == STATE::E_TRANSPARENT) return SetTranparentShader();
  SetOpaqueShader();
  alpha = maxAlphaValue;
}

void VFXTransparentWall::SetDirty() {
  SetState(state, true);
  UpdateAlpha();
}

void VFXTransparentWall::Restore(const VFXTransparentWall& other) {
  SetState(other.state, true);
  // Set after SetState(), which resets alpha to maxAlphaValue for the opaque state.
  alpha = other.alpha;
  UpdateAlpha();
}

void VFXTransparentWall::UpdateAlpha() {
  for (auto& material : Materials()) {
    material->Set("_Alpha", alpha);
    if (IsHidden()) material->Set("_Cutoff", Cutoff());
  }
}

void VFXTransparentWall::SetOpaqueShader() {
  for (auto& material : Materials()) {
    for (auto& shaders : kWallShaders) {
      if (material->Shader() == shaders.transparent) material->SetShader(shaders.opaque);
    }
  }
}

void VFXTransparentWall::SetTranparentShader() {
  for (auto& material : Materials()) {
    for (auto& shaders : kWallShaders) {
      if (material->Shader() == shaders.opaque) material->SetShader(shaders.transparent);
    }
  }
}

void VFXTransparentWall::Update() {
  // A selected wall that is being hidden freezes: neither its alpha nor its camera check goes on.
  if (!renderer_ || (hide && IsSelected())) return;
  if (hide) {
    SetState(STATE::E_TRANSPARENT);
    if (alpha > minAlphaValue) {
      alpha = std::max(alpha - changeSpeed * engine::Clock::DeltaTime(), minAlphaValue);
      UpdateAlpha();
    }
  } else if (alpha < maxAlphaValue) {
    alpha = std::min(alpha + engine::Clock::DeltaTime(), maxAlphaValue);
    // std::min() yields maxAlphaValue itself at the end, so the exact comparison holds.
    if (alpha == maxAlphaValue) SetState(STATE::E_OPAQUE);
    for (auto& material : Materials()) material->Set("_Alpha", alpha);
  }
  if (CheckAutoUnhide(HiddenPeriod)) OnAutoUnhide();
}

void VFXTransparentWall::OnAutoUnhide() {
  if (!camera) return;
  hide = false;
  engine::Vector3 facing = (engine::Quaternion::FromAngles(forwardEulerOffset) * object->Forward()).Normalized();
  // Camera (0, 0, 1) and facing (0, 0, 1) give 1: the wall is seen from behind and hidden again.
  // Facing (0, 0, -1) gives -1 and it stays visible; 0, seen edge-on, also hides it.
  if (engine::Dot(camera->object->Forward(), facing) >= 0) Hide();
  if (boxCollider_) boxCollider_->SetEnabled(!hide);
}
