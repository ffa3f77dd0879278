#pragma once

#include "engine/math/Vector.h"
#include "game/world/effects/SeeThrough.h"

namespace engine {
class BoxCollider;
class Camera;
}  // namespace engine

// A room's wall that is transparent and lets touches through while the camera is behind it. Does nothing before the
// first Hide().
class VFXTransparentWall final : public SeeThrough {
 public:
  void SetState(STATE newState, bool forced = false);
  // Call this after the wall has got other materials.
  void SetDirty();
  // Takes over the state of the wall that this one replaces.
  void Restore(const VFXTransparentWall& other);
  void UpdateAlpha();
  void SetOpaqueShader();
  void SetTranparentShader();

  void OnEnable() override;
  void Update() override;

  engine::Ref<engine::Camera> camera;
  engine::Vector3 forwardEulerOffset;  // degrees from the object's forward to the direction that the wall faces

 private:
  void OnAutoUnhide();

  engine::Ref<engine::BoxCollider> boxCollider_;
};
