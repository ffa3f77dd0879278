/*
 * Runs the wheel's show as routines, while Update() fades the lights in every frame. Begin()
 * starts Play(), which for each segment runs BlinkLights() beside RotateLights() and
 * DecelerateToEnd(), stops both wheel and light in Rest(), and blinks the whole ring after the
 * last one. The turning routines write _currentBlinkInterval, and BlinkLights() and Speed() read
 * it, which ties the pace of the light to that of the wheel. SetRouletteRewardKinds() has to be
 * called before a spin, or Begin() does nothing.
 */
#include "game/ui/screens/wheels/RainbowLights.h"

#include "engine/audio/AudioClip.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Sprite.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/components/effects/TargetSegmentController.h"
#include "game/ui/screens/wheels/RouletteSoundManager.h"
#include "game/world/helpers/GOHelper.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using engine::Clock::DeltaTime;

static const engine::Declares<RainbowLights> declaredRainbowLights("RainbowLights", [](auto& type) {
  type.Field("targetSegmentController", &RainbowLights::TargetSegmentController);
  type.Field("finishPostRotationBlinkEvent", &RainbowLights::FinishPostRotationBlinkEvent);
  type.Field("lightPointTemplate", &RainbowLights::_lightPointTemplate);
  type.Field("rouletteRoundel", &RainbowLights::_rouletteRoundel);
  type.Field("rainbowLightColors", &RainbowLights::_rainbowLightColors);
  type.Field("lightNum", &RainbowLights::_lightNum);
  type.Field("lightRadius", &RainbowLights::_lightRadius);
  type.Field("lightSize", &RainbowLights::_lightSize);
  type.Field("reverseRotation", &RainbowLights::_reverseRotation);
  type.Field("startBlinkInterval", &RainbowLights::_startBlinkInterval);
  type.Field("blinkInterval", &RainbowLights::_blinkInterval);
  type.Field("endBlinkInterval", &RainbowLights::_endBlinkInterval);
  type.Field("accelerationTime", &RainbowLights::_accelerationTime);
  type.Field("decelerationTime", &RainbowLights::_decelerationTime);
  type.Field("fadeOutTime", &RainbowLights::_fadeOutTime);
  type.Field("simultaneousBlinkCount", &RainbowLights::_simultaneousBlinkCount);
  type.Field("simultaneousBlinkInterval", &RainbowLights::_simultaneousBlinkInterval);
  type.Field("postRotationBlinkInterval", &RainbowLights::_postRotationBlinkInterval);
  type.Field("postRotationBlinkDuration", &RainbowLights::_postRotationBlinkDuration);
  type.Field("audioClipA", &RainbowLights::_audioClipA);
  type.Field("audioClipB", &RainbowLights::_audioClipB);
  type.Field("audioClipC", &RainbowLights::_audioClipC);
});

static constexpr float FULL_CIRCLE_DEGREES = 360;

// ---- The ring

void RainbowLights::Start() {
  InitializeLights();
  // An existing sound manager is kept with its own clips; the clips of this object are used only
  // if there is none.
  if (RouletteSoundManager::Instance()) return;
  auto* sounds = engine::SceneObject::New("RouletteSoundManager")->AddComponent<RouletteSoundManager>();
  sounds->audioClipA = _audioClipA;
  sounds->audioClipB = _audioClipB;
  sounds->audioClipC = _audioClipC;
}

void RainbowLights::InitializeLights() {
  for (int i = 0; i < _lightNum; i++) {
    // The half step puts the top of the ring between the first two lights. With 34 lights a step
    // is about 10.6 degrees, so light 0 is at 84.7 degrees and light 1 at 95.3.
    float place = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) - 0.5f) / static_cast<float>(_lightNum) +
                  std::numbers::pi_v<float> / 2;
    auto* light = engine::SceneObject::Instantiate(_lightPointTemplate->Root(), object)->GetComponent<engine::Sprite>();
    GOHelper::SetLayerRecursively(light->object, object->Layer());
    light->object->SetLocalPosition({std::cos(place) * _lightRadius, std::sin(place) * _lightRadius, 0});
    light->object->SetLocalScale({_lightSize, _lightSize, 1});
    // The colours start again when they run out: with 7 of them, light 7 gets colour 0. The list
    // must not be empty, since its size is the divisor.
    _lightObjects.push_back({light, _rainbowLightColors[static_cast<std::size_t>(i) % _rainbowLightColors.size()]});
  }
  DisableAllLights();
}

void RainbowLights::Light::Show(float alpha) const { sprite->color = color.WithAlpha(alpha); }

void RainbowLights::EnableAllLights() {
  // A fade of 0 makes Update() leave the light alone; otherwise a fade that had begun would go on
  // and darken it.
  for (Light& light : _lightObjects) light.fade = 0, light.Show(1);
}

void RainbowLights::DisableAllLights() {
  for (Light& light : _lightObjects) light.fade = 0, light.Show(0);
}

void RainbowLights::Update() {
  for (Light& light : _lightObjects) {
    if (light.fade <= 0) continue;
    if (light.stay > 0) {
      light.stay -= DeltaTime();
      continue;
    }
    // The sprite's own alpha is the state of the fade. With a fade of 0.5 seconds, a frame of 0.1
    // seconds takes away 0.2, so a bright light is dark after about five frames.
    float alpha = std::max(light.sprite->color->a - DeltaTime() / light.fade, 0.0f);
    light.Show(alpha);
    if (alpha == 0) light.fade = 0;
  }
}

engine::Routine RainbowLights::BlinkLights() {
  // Does not end by itself while the ring has lights; Rest() has to stop it.
  for (std::size_t step = 0; !_lightObjects.empty(); step++) {
    if (step > 0) RouletteSoundManager::Instance()->PlaySoundA();
    std::size_t index = step % _lightObjects.size();
    Light& light = _lightObjects[_reverseRotation ? _lightObjects.size() - 1 - index : index];
    light.Show(1);
    // The light stays bright until about when the next one comes on, and then fades. As the fade
    // is much longer than the interval at full speed, a tail follows the running light.
    light.stay = _currentBlinkInterval;
    light.fade = _fadeOutTime;
    co_yield engine::WaitForSeconds(_currentBlinkInterval);
  }
}

engine::Routine RainbowLights::SimultaneousBlink() {
  for (int i = 0; i < _simultaneousBlinkCount; i++) {
    EnableAllLights();
    co_yield engine::WaitForSeconds(_simultaneousBlinkInterval);
    DisableAllLights();
    co_yield engine::WaitForSeconds(_simultaneousBlinkInterval);
  }
}

engine::Routine RainbowLights::PostRotationBlink() {
  RouletteSoundManager::Instance()->PlaySoundC();
  double end = engine::Clock::Time() + _postRotationBlinkDuration;
  // `first` changes between 0 and 1, so the even and the odd lights take turns, and one half fades
  // out while the time of the other approaches.
  for (std::size_t first = 0; engine::Clock::Time() < end; first = 1 - first) {
    for (std::size_t i = first; i < _lightObjects.size(); i += 2) {
      _lightObjects[i].Show(1);
      // The running light may have left some time here, which would delay the fade.
      _lightObjects[i].stay = 0;
      _lightObjects[i].fade = _postRotationBlinkInterval;
    }
    co_yield engine::WaitForSeconds(_postRotationBlinkInterval);
  }
  DisableAllLights();
}

// ---- The wheel

void RainbowLights::OnRotateOneTimeClicked() { Begin({TargetSegmentController->targetSegmentA}); }

void RainbowLights::OnRotateTenTimesClicked() {
  const auto& segments = TargetSegmentController->targetSegmentsB;
  // Returns before Begin(), so the object's only show is not used up.
  if (segments.size() < 10) return DCon::LogError("Not enough target segments provided for 10 rotations.");
  Begin(segments);
}

void RainbowLights::Begin(std::vector<int> segments) {
  // _canStart is never set again. Fewer than one reward kind would make AngleOf() divide by zero.
  if (!_canStart || _rouletteRewardKinds < 1) return;
  _canStart = false;
  _isRotating = true;
  // Read before the list is moved into Play(). The list must not be empty; the callers pass one
  // segment or at least ten.
  lastSegment_ = segments.back();
  show_ = StartRoutine(Play(std::move(segments)));
}

void RainbowLights::OnSkipButtonClicked() {
  // False before the spin and again once the final blinking starts, so a skip cannot start the
  // ending a second time.
  if (!_isRotating) return;
  StopRoutine(show_);
  _targetAngle = AngleOf(lastSegment_);
  Rest();
  // With no segments Play() goes straight to the blinking and still raises the finishing event.
  show_ = StartRoutine(Play({}));
}

engine::Routine RainbowLights::Play(std::vector<int> segments) {
  for (int segment : segments) {
    _targetAngle = AngleOf(segment);
    DisableAllLights();
    // Must be set before the light and the wheel start: Speed() divides by it, and it is 0 before
    // the first spin.
    _currentBlinkInterval = _startBlinkInterval;
    runningLight_ = StartRoutine(BlinkLights());
    co_yield RotateLights();
    co_yield DecelerateToEnd();
    Rest();
    RouletteSoundManager::Instance()->PlaySoundB();
    EnableAllLights();
    co_yield engine::WaitForSeconds(1);
  }
  _isRotating = false;
  co_yield SimultaneousBlink();
  co_yield PostRotationBlink();
  FinishPostRotationBlinkEvent.Raise();
}

engine::Routine RainbowLights::RotateLights() {
  float elapsed = 0, turned = 0;
  while (turned < FULL_CIRCLE_DEGREES * _decelerationTime) {
    elapsed += DeltaTime();
    _currentBlinkInterval = engine::Lerp(_startBlinkInterval, _blinkInterval, elapsed / _accelerationTime);
    float step = Speed() * DeltaTime();
    Turn(step);
    turned += step;
    co_yield nullptr;
  }
}

// Slows the wheel down and then lets it turn slowly to the target. If the target passed the pointer less than half a
// turn ago, the wheel first slows down once more. Ends in the frame in which the target passes the pointer; then
// Rest() puts the wheel exactly at the target.
engine::Routine RainbowLights::DecelerateToEnd() {
  // The wheel slows to 1/3.5 of its speed within this time. The loop ends early if the speed is
  // below half, after about 1.6 seconds, and the target is 180 to 270 degrees away, since the next
  // loop can then begin its own slowdown at once.
  constexpr float kSeconds = 2.3f;
  float interval = _currentBlinkInterval, startSpeed = Speed(), minSpeed = startSpeed / 3.5f, speed = startSpeed;
  for (float elapsed = 0; elapsed < kSeconds;) {
    float way = WayToTarget();
    elapsed += DeltaTime();
    _currentBlinkInterval = engine::Lerp(interval, _endBlinkInterval, elapsed / kSeconds);
    speed = engine::Lerp(startSpeed, minSpeed, elapsed / kSeconds);
    Turn(speed * DeltaTime());
    if (way > 180 && way < 270 && speed < startSpeed / 2) break;
    co_yield nullptr;
  }
  for (float slowedFor = 0;; co_yield nullptr) {
    float way = WayToTarget();
    // Once begun, the slowdown goes on even when the way falls below 180. With the default values,
    // the speed falls from about 151 to 4 degrees per second, which covers about 178 degrees in
    // 2.3 seconds. So it ends just short of a target more than half a turn away, and the rest is
    // turned at minSpeed.
    bool isSlowing = slowedFor > 0 || way > 180;
    speed = isSlowing ? engine::Lerp(minSpeed, minSpeed / 40, slowedFor / kSeconds) : minSpeed;
    slowedFor = isSlowing && slowedFor < kSeconds ? slowedFor + DeltaTime() : 0;
    // Stops if the next step would reach the target, or if the target was passed by up to one
    // degree. Rest() closes this small gap.
    if (way <= speed * DeltaTime() || way >= 359) co_return;
    Turn(speed * DeltaTime());
  }
}

float RainbowLights::AngleOf(int segment) const {
  // Segments count from 1: with 8 kinds, segment 1 is at 0 degrees and segment 3 at 90.
  return FULL_CIRCLE_DEGREES / static_cast<float>(_rouletteRewardKinds) * static_cast<float>(segment - 1);
}

float RainbowLights::WayToTarget() const {
  float way = _reverseRotation ? angle_ - _targetAngle : _targetAngle - angle_;
  // Brings a negative way into the circle too: from 300 to a target at 45 it is -255, which
  // becomes 105.
  return way - std::floor(way / FULL_CIRCLE_DEGREES) * FULL_CIRCLE_DEGREES;
}

float RainbowLights::Speed() const {
  // With 34 lights, an interval of 0.8 seconds gives about 13 degrees per second and one of 0.02
  // about 529.
  return FULL_CIRCLE_DEGREES / (_currentBlinkInterval * static_cast<float>(_lightNum));
}

void RainbowLights::Turn(float degrees) {
  angle_ = std::fmod(angle_ + (_reverseRotation ? -degrees : degrees), FULL_CIRCLE_DEGREES);
  _rouletteRoundel->SetLocalAngles({0, 0, angle_});
}

void RainbowLights::Rest() {
  // The light is stopped before its sound, as its next step would play the sound again.
  StopRoutine(runningLight_);
  RouletteSoundManager::Instance()->StopSoundA();
  angle_ = _targetAngle;
  Turn(0);
}
