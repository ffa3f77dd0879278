/*
 * Turns a list of wind styles into a wind that changes by itself and passes it to the shaders. A
 * state machine alternates between a calm and a gust drawn by weight. The states never change the
 * wind themselves: they set `currentPreset` and `blendNow`, which Update() reads after it has run
 * them. From there a preset is either copied at once or blended in over several frames, with
 * `blendTime_` above 0 as the sign that a blend is still running. Last, Update() computes
 * `finalWind` from direction and strength, so the shaders get the values of the same frame.
 */
#include "game/world/sky/WindController.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/sky/EnvironmentController.h"

#include <algorithm>

using engine::Vector2;

namespace {

// A template, because WindSetting and WindController both inherit these fields and must declare
// them under the same names.
template <class Type>
void DeclareWindStrength(Type& type) {
  type.Field("windPower", &WindStrength::windPower);
  type.Field("windPulseMagnitude", &WindStrength::windPulseMagnitude);
  type.Field("windPulseFrequency", &WindStrength::windPulseFrequency);
  type.Field("windPulseTremblingMagnitude", &WindStrength::windPulseTremblingMagnitude);
  type.Field("windPulseTremblingFrequency", &WindStrength::windPulseTremblingFrequency);
  type.Field("tremblingAmplitude", &WindStrength::tremblingAmplitude);
  type.Field("tremblingFrequency", &WindStrength::tremblingFrequency);
}

const engine::DeclaresRecord<WindSetting::DirectionRange> declaredWindDirectionRange(
    "WindDirectionRange", [](auto& type) {
      type.Field("from", &WindSetting::DirectionRange::from);
      type.Field("to", &WindSetting::DirectionRange::to);
    });

const engine::DeclaresRecord<WindSetting> declaredWindSetting("WindSetting", [](auto& type) {
  type.Field("state", &WindSetting::state);
  type.Field("windDirectionRange", &WindSetting::windDirectionRange);
  type.Field("noWindDir", &WindSetting::noWindDir);
  DeclareWindStrength(type);
});

const engine::DeclaresRecord<WindStyle> declaredWindStyle("WindStyle", [](auto& type) {
  type.Field("preset", &WindStyle::preset);
  type.Field("weight", &WindStyle::weight);
  type.Field("durationRange", &WindStyle::durationRange);
});

const engine::Declares<WindController> declaredWindController("WindController", [](auto& type) {
  type.Field("windDirection", &WindController::windDirection);
  type.Field("windZone", &WindController::windZone);
  type.Field("presets", &WindController::presets);
  type.Field("blendSpeed", &WindController::blendSpeed);
  type.Field("ignoreState", &WindController::ignoreState);
  DeclareWindStrength(type);
});

// Returns `from`, turned clockwise by `part` of the angle between `from` and `to`.
Vector2 Veer(Vector2 from, Vector2 to, float part) {
  // Dividing by kDegrees gives the radians that std::cos and std::sin need. From (0, 1) to (1, 0)
  // with `part` 0.5, the turn is 45 degrees and the result about (0.71, 0.71).
  float turn = part * engine::Angle(engine::Vector3(from), engine::Vector3(to)) / engine::kDegrees;
  float cos = std::cos(turn), sin = std::sin(turn);
  return Vector2{from.x * cos + from.y * sin, from.y * cos - from.x * sin}.Normalized();
}

Vector2 DrawDirection(const WindSetting& setting) {
  return Veer(setting.windDirectionRange.from, setting.windDirectionRange.to, engine::RandomRange(0.0f, 1.0f));
}

// A state in which the same wind blows for a random time.
class WindState : public StateBaseEx {
 protected:
  WindState(int id, WindController& controller, std::vector<WindStyle> styles)
      : StateBaseEx(id), controller_(controller), styles_(std::move(styles)) {}

  // Only asks for the wind. The controller looks up the preset and starts the blend in its own
  // Update().
  void Blow(WindPresets preset, Vector2 durationRange) {
    stateTimeOut_ = engine::RandomRange(durationRange.x, durationRange.y);
    controller_.currentPreset = preset;
    controller_.blendNow = true;
  }
  bool IsOver() const { return StateTime() > stateTimeOut_; }

  WindController& controller_;  // owns this state
  std::vector<WindStyle> styles_;

 private:
  float stateTimeOut_ = 0;
};

class WindStateIdle final : public WindState {
 public:
  WindStateIdle(WindController& controller, std::vector<WindStyle> styles)
      : WindState(0, controller, std::move(styles)) {}

  void Enter() override {
    // Without a style for Calm, the calm lasts between 60 and 120 seconds.
    auto calm = std::ranges::find(styles_, WindPresets::Calm, &WindStyle::preset);
    Blow(WindPresets::Calm, calm == styles_.end() ? Vector2{60, 120} : calm->durationRange);
  }
  void Update() override;

 private:
  const WindStyle* PickGust() const;
};

// Keeps its own copy of the chosen style, since the pointer from PickGust() leads into the list of
// the idle state, which this state replaces. The whole list is carried along for the next calm.
class WindStateBlow final : public WindState {
 public:
  WindStateBlow(WindController& controller, std::vector<WindStyle> styles, WindStyle style)
      : WindState(1, controller, std::move(styles)), style_(style) {}

  void Enter() override { Blow(style_.preset, style_.durationRange); }
  void Update() override {
    if (IsOver()) manager->ChangeState(std::make_shared<WindStateIdle>(controller_, styles_), false);
  }

 private:
  WindStyle style_;
};

void WindStateIdle::Update() {
  if (!IsOver()) return;
  if (const WindStyle* gust = PickGust()) {
    manager->ChangeState(std::make_shared<WindStateBlow>(controller_, styles_, *gust), false);
  } else {
    // Enter() is called directly here, without a change of state, so the time must be reset by
    // hand. Otherwise, after a calm of 90 seconds, a newly drawn duration of 70 would be over at
    // once.
    ResetTime();
    Enter();
  }
}

// Draws a style by weight, with Calm counted as 0. With Calm 5, Mild 3 and Wild 1 the total is 4;
// a draw of 3.5 passes Mild, leaves 0.5 and hits Wild. If no gust has a weight, 0 < 0 fails for
// each style and the result is nullptr, which prolongs the calm.
const WindStyle* WindStateIdle::PickGust() const {
  auto chanceOf = [](const WindStyle& style) { return style.preset == WindPresets::Calm ? 0 : style.weight; };
  float total = 0;
  for (const WindStyle& style : styles_) total += chanceOf(style);
  float drawn = engine::RandomRange(0.0f, total);
  for (const WindStyle& style : styles_) {
    if (drawn < chanceOf(style)) return &style;
    drawn -= chanceOf(style);
  }
  return nullptr;
}

}  // namespace

WindController* WindController::Find() {
  const auto& environment = GameManager::Scene->EnvironmentController;
  return environment ? environment->GetComponent<WindController>() : nullptr;
}

// The pointer leads into `presets` and is valid only until that vector changes. If two settings
// have the same state, the first one counts.
const WindSetting* WindController::GetWindSetting(WindPresets preset) const {
  auto found = std::ranges::find(presets, preset, &WindSetting::state);
  return found == presets.end() ? nullptr : &*found;
}

// None is tested first, because a setting whose state was left at its default would match it.
const WindSetting* WindController::CurrentSetting() const {
  return currentPreset == WindPresets::None ? nullptr : GetWindSetting(currentPreset);
}

void WindController::ApplyWindStyles(std::vector<WindStyle> styles) {
  stateManager_.ChangeState(std::make_shared<WindStateIdle>(*this, std::move(styles)), true);
}

void WindController::ApplySetting(const WindSetting& setting) {
  // A blend still in progress would overwrite the new values at the next update.
  StopBlending();
  if (!setting.noWindDir) windDirection = DrawDirection(setting);
  // Copies the strength fields alone; the controller's presets, flags and direction stay as they
  // are.
  static_cast<WindStrength&>(*this) = setting;
}

void WindController::ApplyBlendSetting(const WindSetting& setting) {
  // Starts from the present values, even in the middle of another blend, so the strength does not
  // leap when one blend replaces another.
  blendSource_ = *this;
  blendTarget_ = setting;
  blendSourceDir_ = windDirection;
  if (!setting.noWindDir) blendTargetDir_ = DrawDirection(setting);
  blendTime_ = 0;
  // This first step lifts `blendTime_` above 0, which makes Update() go on with the blend. It
  // needs a `blendSpeed` greater than 0.
  BlendSetting();
}

void WindController::StopBlending() {
  blendTime_ = 0;
  blendNow = false;
}

void WindController::BlendSetting() {
  // `blendSpeed` is the part of the blend done per second: at 0.5 a blend takes two seconds.
  blendTime_ = std::min(blendTime_ + engine::Clock::DeltaTime() * blendSpeed, 1.0f);
  float part = engine::Clamp01(blendTime_);
  windDirection = Veer(blendSourceDir_, blendTargetDir_, part);

  for (auto value :
       {&WindStrength::windPower, &WindStrength::windPulseMagnitude, &WindStrength::windPulseTremblingMagnitude,
        &WindStrength::tremblingAmplitude, &WindStrength::tremblingFrequency}) {
    // Eases in and out: a `part` of 0.25 gives 0.0625 * 2.5, about 0.16. The direction above turns
    // evenly instead.
    this->*value = engine::Lerp(blendSource_.*value, blendTarget_.*value, part * part * (3 - 2 * part));
  }
  // A frequency cannot change slowly. It jumps at the start or at the end of the blend, whichever has the smaller
  // magnitude.
  auto jump = [&](float WindStrength::* frequency, float WindStrength::* magnitude) {
    // StrengthNow() takes the sine of time * frequency, so after 1000 seconds a change of just
    // 0.01 shifts the wave by 10 radians. If the magnitude rises from 0.1 to 0.4, the frequency
    // jumps at the first step; if it falls from 0.4 to 0.1, at the last.
    bool hasJumped = part >= 1 || blendTarget_.*magnitude > blendSource_.*magnitude;
    this->*frequency = (hasJumped ? blendTarget_ : blendSource_).*frequency;
  };
  jump(&WindStrength::windPulseFrequency, &WindStrength::windPulseMagnitude);
  jump(&WindStrength::windPulseTremblingFrequency, &WindStrength::windPulseTremblingMagnitude);
  // 0 means that no blend is running, so Update() stops calling this.
  if (part >= 1) blendTime_ = 0;
}

// With the default strength and both waves at 1, this is 0.1 + 0.1 + 0.005 = 0.205. In the
// negative half of a pulse there is no trembling. The lower limit of 0.001 keeps the wind from
// dropping to zero or turning round.
float WindController::StrengthNow() const {
  auto wave = [](float frequency) { return static_cast<float>(std::sin(engine::Clock::Time() * frequency)); };
  float pulse = windPulseMagnitude * wave(windPulseFrequency);
  float trembling =
      pulse > 0 ? std::max(pulse * windPulseTremblingMagnitude * wave(windPulseTremblingFrequency), -0.3f) : 0;
  return std::max(trembling + pulse + windPower, 0.001f);
}

void WindController::Update() {
  if (!ignoreState) stateManager_.Update();
  const WindSetting* setting = CurrentSetting();
  // Both flags are cleared even if there is no setting for the preset. If both are set,
  // `updateNow` wins, because ApplySetting() also clears `blendNow`.
  if (std::exchange(updateNow, false) && setting) ApplySetting(*setting);
  if (std::exchange(blendNow, false)) {
    if (setting) ApplyBlendSetting(*setting);
  } else if (blendTime_ > 0) {
    BlendSetting();
  }

  Vector2 direction = windZone ? MathFunctions::GetLogicPosByPhysicPos(windZone->Forward()) : windDirection;
  finalWind = direction.Normalized() * StrengthNow();
  SetShaderParams();
}

// `_WindPower` is the steady part alone, while the length of `_WindSpeed` includes pulses and
// trembling.
void WindController::SetShaderParams() const {
  engine::Material::SetGlobal("_WindPower", windPower);
  engine::Material::SetGlobal("_WindSpeed", engine::Material::Vector{finalWind.x, finalWind.y, 0, 0});
  engine::Material::SetGlobal("_TremblingAmplitude", tremblingAmplitude);
  engine::Material::SetGlobal("_TremblingFrequency", tremblingFrequency);
}
