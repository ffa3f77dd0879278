#pragma once

#include "engine/math/Vector.h"
#include "game/world/effects/SeeThrough.h"

namespace engine {
class BoxCollider;
class Camera;
}  // namespace engine

// A room's wall, which lets looks and touches through while the camera is behind it. It begins to watch the camera with
// its first Hide.
class VFXTransparentWall final : public SeeThrough {
 public:
  void SetState(STATE newState, bool forced = false);
  // The wall has other materials.
  void SetDirty();
  // Goes on where the wall that it replaces was.
  void Restore(const VFXTransparentWall& other);
  void UpdateAlpha();
  void SetOpaqueShader();
  void SetTranparentShader();

  void OnEnable() override;
  void Update() override;

  engine::Ref<engine::Camera> camera;
  engine::Vector3 forwardEulerOffset;  // from the object's forward to where the wall faces

 private:
  void OnAutoUnhide();

  engine::Ref<engine::BoxCollider> boxCollider_;
};
