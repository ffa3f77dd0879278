#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/core/events/InputListener.h"

namespace engine {
class Camera;
class Light;
}  // namespace engine

class AvatarMaker;

// The main object of the scene in which a new player makes an avatar. The avatar stands beside the choices of the
// interface, and the player can turn it with a finger.
class AvatarSceneMain final : public engine::Component, public InputListener {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray&, const Vector3&) override { return InputResult::Override; }
  InputResult OnZoom(float) override { return InputResult::Override; }
  InputResult OnRotate(float) override { return InputResult::Override; }
  InputResult OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) override {
    return InputResult::Override;
  }

  // Moves the player's model to where the interface has room for it.
  void AdjustPlayerPosForUi();
  void BackToFrontmenu();

  engine::Ref<AvatarMaker> makeoverHandler;
  engine::Ref<engine::Camera> camera;
  engine::Ref<engine::Light> light;
  // The model's place in the interface, and the model itself; then the cameras that show the two.
  engine::Ref<engine::SceneObject> _uiTransform, _playerTransform;
  engine::Ref<engine::Camera> _uiCamera, _sceneCamera;

 private:
  engine::Routine Open();

  engine::Vector3 lastTouchPos;
};
