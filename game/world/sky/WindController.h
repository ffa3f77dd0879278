#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/EnumTable.h"
#include "game/foundation/states/StateManager.h"

#include <vector>

enum class WindPresets : std::int32_t { None, Calm, Mild, Wild, Turbulence };
ENUM_NAMES(WindPresets, None, Calm, Mild, Wild, Turbulence)

// How hard the wind blows: steadily, in slow pulses, and trembling on top of each pulse.
struct WindStrength {
  float windPower = 0.1f;
  float windPulseMagnitude = 0.1f, windPulseFrequency = 0.1f;
  float windPulseTremblingMagnitude = 0.05f, windPulseTremblingFrequency = 2;
  float tremblingAmplitude = 0.5f, tremblingFrequency = 1;  // of leaves
};

struct WindSetting : WindStrength {
  // Clockwise from the first by as much as the two are apart.
  struct DirectionRange {
    engine::Vector2 from, to;
  };

  WindPresets state = WindPresets::None;
  DirectionRange windDirectionRange;
  bool noWindDir = false;  // leaves the direction alone
};

// One of the winds that a sky can bring.
struct WindStyle {
  WindPresets preset = WindPresets::None;
  float weight = 0;               // its chance, against those of the others
  engine::Vector2 durationRange;  // seconds, at least and at most
};

// The town's wind: calm for a while, then one of the gusts of the present sky, and calm again. Leaves, flags and
// hanging signs follow it.
class WindController final : public engine::Component, public WindStrength {
 public:
  // The scene's, if it has one.
  static WindController* Find();

  const WindSetting* GetWindSetting(WindPresets preset) const;
  void ApplySetting(const WindSetting& setting);
  void ApplyBlendSetting(const WindSetting& setting);
  void BlendSetting();
  void StopBlending();
  // Begins with a calm.
  void ApplyWindStyles(std::vector<WindStyle> styles);

  // Direction times strength, in this frame.
  engine::Vector2 GetFinalWind() const { return finalWind; }
  void SetShaderParams() const;

  void Awake() override { blendNow = updateNow = false; }
  void Update() override;

  engine::Vector2 windDirection;              // x and z
  engine::Ref<engine::SceneObject> windZone;  // when there is one, the wind blows where that looks
  std::vector<WindSetting> presets;
  WindPresets currentPreset = WindPresets::None;
  float blendSpeed = 0;
  // In the next frame it turns to the current preset: slowly, or at once.
  bool blendNow = false, updateNow = false;
  bool ignoreState = false;  // no gusts come by themselves
  engine::Vector2 finalWind;

 private:
  const WindSetting* CurrentSetting() const;
  float StrengthNow() const;

  float blendTime_ = 0;  // from 0 to 1; above 0 while it blends
  WindStrength blendSource_, blendTarget_;
  engine::Vector2 blendSourceDir_, blendTargetDir_;
  StateManager stateManager_;
};
