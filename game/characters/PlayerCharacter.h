#pragma once

#include "game/characters/CharacterBase.h"
#include "game/core/events/InputListener.h"

namespace engine {
struct RayHit;
}
class AvatarData;
class CameraController;
class Lantern;
class WidgetEvent;
class WorldEvent;
struct SceneChangedEventArgs;

// The player's own character, the one that listens to fingers: a tap on the ground sends it there, one on water has it
// fish, one while it sits gets it up, and a drag moves the camera.
class PlayerCharacter : public CharacterBase, public InputListener {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  bool IsPlayer() const override { return true; }

  // Writes into the avatar's position where it is to stand in the scene that begins; unless it is not to be seen there,
  // or comes by train.
  void UpdatePositionDataAtBeginningScene(AvatarData& avatarData, const SceneChangedEventArgs& args, bool& active,
                                          bool& onTrain, bool& onBalloon);

  void ResetMove() override;
  void CheckForFollow(PhysicalObject* target);
  // Goes straight for the point, and stops so far before it.
  virtual void UpdateRangePosition(const engine::Vector3& target, float range);
  // False when the ray meets nothing.
  bool MoveToTouch(const Ray& ray, const Vector3& screenPos, float distance, std::uint32_t layerMask);
  void OnUserRequestMove(const Vector3& screenPos, const engine::RayHit& hit);
  void DoFishing(CameraController* cameraController, const Vector3& spot);

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  // A second finger ends the touch of the first, and nothing more is told of that one.
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) override {
    return InputResult::Fallback;
  }
  // A tap on oneself means nothing.
  void OnTouch() {}
  // The player has dragged the camera within the last seconds.
  bool IsCameraDragging() const;

  void ApplyLuminance(float pointLightValue, float glowValue) override;
  void ResetLanternPosition();

  engine::Ref<engine::SceneObject> emotionTarget;  // at whom its gesture is aimed
  bool canRun = true;
  float playerMoveSpeed = 1.5f;
  engine::Ref<Lantern> flashLight;

 protected:
  void OnPathNotFound(engine::Vector2 requestedTarget) override;
  void OnTargetReached() override;
  void OnStopPathMove() override;

 private:
  // Whether there was one.
  bool EndDrag();
  void OnTap(const Ray& ray, const Vector3& screenPos);
  void OnWidgetEvent(const WidgetEvent& event);
  bool OnWorldEvent(const WorldEvent& event);
  // The camera follows it again when it is sent out of the middle of the picture.
  void RecallCamera(const Vector3& destination, float reach);

  bool dragging = false;
  engine::DateTime lastCameraDragTime;
};
