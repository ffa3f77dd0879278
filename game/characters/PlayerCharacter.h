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

// The player's own character. It handles touches of the town: a tap on the ground sends it there, a tap on water makes
// it fish, a tap while it sits makes it get up, and a drag moves the camera.
class PlayerCharacter : public CharacterBase, public InputListener {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  bool IsPlayer() const override { return true; }

  // Called when a scene begins. Writes the place where the character stands in this scene into the avatar's position,
  // unless the character is not visible there or arrives by train.
  void UpdatePositionDataAtBeginningScene(AvatarData& avatarData, const SceneChangedEventArgs& args, bool& active,
                                          bool& onTrain, bool& onBalloon);

  void ResetMove() override;
  void CheckForFollow(PhysicalObject* target);
  // Heads straight for the target and stops at the distance `range` from it.
  virtual void UpdateRangePosition(const engine::Vector3& target, float range);
  // Returns false if the ray meets nothing.
  bool MoveToTouch(const Ray& ray, const Vector3& screenPos, float distance, std::uint32_t layerMask);
  void OnUserRequestMove(const Vector3& screenPos, const engine::RayHit& hit);
  void DoFishing(CameraController* cameraController, const Vector3& spot);

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  // Called when the player zooms or turns the camera. OnTouchEnd is not called after that, so the drag ends here.
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) override {
    return InputResult::Fallback;
  }
  // A tap on the player's own character does nothing.
  void OnTouch() {}
  // Whether the player is dragging the camera, or did so within the last 7 seconds.
  bool IsCameraDragging() const;

  void ApplyLuminance(float pointLightValue, float glowValue) override;
  void ResetLanternPosition();

  engine::Ref<engine::SceneObject> emotionTarget;  // the object at which the character's gesture is aimed
  bool canRun = true;
  float playerMoveSpeed = 1.5f;
  engine::Ref<Lantern> flashLight;

 protected:
  void OnPathNotFound(engine::Vector2 requestedTarget) override;
  void OnTargetReached() override;
  void OnStopPathMove() override;

 private:
  // EndDrag() returns whether the player was dragging the camera.
  bool EndDrag();
  void OnTap(const Ray& ray, const Vector3& screenPos);
  void OnWidgetEvent(const WidgetEvent& event);
  bool OnWorldEvent(const WorldEvent& event);
  // Makes the camera follow the character again if `destination` is further from the middle of the picture than the
  // character is.
  void RecallCamera(const Vector3& destination, float reach);

  bool dragging = false;
  engine::DateTime lastCameraDragTime;
};
