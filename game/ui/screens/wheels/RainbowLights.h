#pragma once

#include "engine/math/Color.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/Ref.h"

#include <memory>
#include <vector>

namespace engine {
class AudioClip;
class SceneObject;
class Sprite;
class Template;
}  // namespace engine
class TargetSegmentController;

// The show of a wheel of fortune: it turns and stops at the prize that was won, while a light runs around it in step.
// At the end the whole ring blinks. It plays once, for one spin or for ten; the next one has a wheel of its own.
class RainbowLights final : public engine::Component {
 public:
  // To the segments that the controller names.
  void OnRotateOneTimeClicked();
  void OnRotateTenTimesClicked();
  // The wheel is at its last prize at once, and the ring blinks.
  void OnSkipButtonClicked();
  void SetRouletteRewardKinds(int kinds) { _rouletteRewardKinds = kinds; }

  void Start() override;
  void Update() override;

  engine::Event FinishPostRotationBlinkEvent;
  engine::Ref<::TargetSegmentController> TargetSegmentController;

  std::shared_ptr<engine::Template> _lightPointTemplate;
  engine::Ref<engine::SceneObject> _rouletteRoundel;
  std::vector<engine::Color> _rainbowLightColors;  // in turn around the ring
  int _lightNum = 34;
  float _lightRadius = 270, _lightSize = 30;
  bool _reverseRotation = false;
  // Seconds from one step of the running light to the next: at first, at full speed, and before the wheel creeps.
  float _startBlinkInterval = 0.8f, _blinkInterval = 0.02f, _endBlinkInterval = 0.3f;
  float _accelerationTime = 2;
  float _decelerationTime = 3;  // full turns before the wheel slows down
  float _fadeOutTime = 0.5f;
  int _simultaneousBlinkCount = 2;
  float _simultaneousBlinkInterval = 0.5f;
  float _postRotationBlinkInterval = 0.3f, _postRotationBlinkDuration = 3;
  std::shared_ptr<engine::AudioClip> _audioClipA, _audioClipB, _audioClipC;  // see RouletteSoundManager

 private:
  // One fade at a time: it stays bright for a while, then goes out.
  struct Light {
    engine::Ref<engine::Sprite> sprite;
    engine::Color color;
    float stay = 0, fade = 0;

    void Show(float alpha) const;
  };
  void InitializeLights();
  void EnableAllLights();
  void DisableAllLights();

  void Begin(std::vector<int> segments);
  engine::Routine Play(std::vector<int> segments);
  engine::Routine RotateLights();
  engine::Routine DecelerateToEnd();
  engine::Routine BlinkLights();
  engine::Routine SimultaneousBlink();
  engine::Routine PostRotationBlink();

  float AngleOf(int segment) const;
  // How far the wheel has to turn until the target is under the pointer, from 0 to 360.
  float WayToTarget() const;
  // In step with the running light.
  float Speed() const;
  void Turn(float degrees);
  void Rest();

  std::vector<Light> _lightObjects;
  int _rouletteRewardKinds = 0;
  int lastSegment_ = 0;
  float angle_ = 0, _targetAngle = 0;
  float _currentBlinkInterval = 0;
  bool _canStart = true, _isRotating = false;
  engine::RoutineHandle show_, runningLight_;
};
