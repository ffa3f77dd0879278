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

// Animates a wheel of fortune: the wheel turns and stops at the prize, while a light runs around it. At the end the
// whole ring blinks. Plays only once, for one spin or for ten; the next spin needs a new object.
class RainbowLights final : public engine::Component {
 public:
  // Turn the wheel to the segments that TargetSegmentController names.
  void OnRotateOneTimeClicked();
  void OnRotateTenTimesClicked();
  // Puts the wheel at its last prize at once and lets the ring blink.
  void OnSkipButtonClicked();
  void SetRouletteRewardKinds(int kinds) { _rouletteRewardKinds = kinds; }

  void Start() override;
  void Update() override;

  engine::Event FinishPostRotationBlinkEvent;
  engine::Ref<::TargetSegmentController> TargetSegmentController;

  std::shared_ptr<engine::Template> _lightPointTemplate;
  engine::Ref<engine::SceneObject> _rouletteRoundel;
  std::vector<engine::Color> _rainbowLightColors;  // repeated around the ring
  int _lightNum = 34;
  float _lightRadius = 270, _lightSize = 30;
  bool _reverseRotation = false;
  // Seconds between two steps of the running light: at the start, at full speed, and at the end.
  float _startBlinkInterval = 0.8f, _blinkInterval = 0.02f, _endBlinkInterval = 0.3f;
  float _accelerationTime = 2;
  float _decelerationTime = 3;  // number of full turns before the wheel slows down
  float _fadeOutTime = 0.5f;
  int _simultaneousBlinkCount = 2;
  float _simultaneousBlinkInterval = 0.5f;
  float _postRotationBlinkInterval = 0.3f, _postRotationBlinkDuration = 3;
  std::shared_ptr<engine::AudioClip> _audioClipA, _audioClipB, _audioClipC;  // see RouletteSoundManager

 private:
  // A light of the ring. It stays bright for `stay` seconds and then fades out within `fade` seconds.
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
  // Returns by how many degrees the wheel has to turn until the target is under the pointer, from 0 to 360.
  float WayToTarget() const;
  // Returns the speed of the running light in degrees per second. The wheel turns as fast until it slows down.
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
