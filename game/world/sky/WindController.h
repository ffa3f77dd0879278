#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/EnumTable.h"
#include "game/foundation/states/StateManager.h"

#include <vector>

enum class WindPresets : std::int32_t { None, Calm, Mild, Wild, Turbulence };
ENUM_NAMES(WindPresets, None, Calm, Mild, Wild, Turbulence)

// The strength of the wind: a steady part, slow pulses, and a trembling on top of each pulse.
struct WindStrength {
  float windPower = 0.1f;
  float windPulseMagnitude = 0.1f, windPulseFrequency = 0.1f;
  float windPulseTremblingMagnitude = 0.05f, windPulseTremblingFrequency = 2;
  float tremblingAmplitude = 0.5f, tremblingFrequency = 1;  // trembling of leaves
};

struct WindSetting : WindStrength {
  // The directions that begin at `from` and reach clockwise as far as the angle between `from` and `to`.
  struct DirectionRange {
    engine::Vector2 from, to;
  };

  WindPresets state = WindPresets::None;
  DirectionRange windDirectionRange;
  bool noWindDir = false;  // keeps the present direction
};

// One of the winds that can blow under a sky.
struct WindStyle {
  WindPresets preset = WindPresets::None;
  float weight = 0;               // chance of this wind, relative to the weights of the others
  engine::Vector2 durationRange;  // seconds, at least and at most
};

// The town's wind. It is calm for a while, then a gust blows, then it is calm again. Leaves, flags and hanging signs
// move with it.
class WindController final : public engine::Component, public WindStrength {
 public:
  // Returns the wind of the scene, or nullptr.
  static WindController* Find();

  const WindSetting* GetWindSetting(WindPresets preset) const;
  void ApplySetting(const WindSetting& setting);
  void ApplyBlendSetting(const WindSetting& setting);
  void BlendSetting();
  void StopBlending();
  // Begins with a calm, and then chooses gusts from the styles.
  void ApplyWindStyles(std::vector<WindStyle> styles);

  // Returns the direction multiplied by the strength, for this frame.
  engine::Vector2 GetFinalWind() const { return finalWind; }
  void SetShaderParams() const;

  void Awake() override { blendNow = updateNow = false; }
  void Update() override;

  engine::Vector2 windDirection;              // along the world's x and z axes
  engine::Ref<engine::SceneObject> windZone;  // if set, the wind blows in the direction in which this object looks
  std::vector<WindSetting> presets;
  WindPresets currentPreset = WindPresets::None;
  float blendSpeed = 0;
  // Set one of these to change to the current preset at the next update: `blendNow` slowly, `updateNow` at once.
  bool blendNow = false, updateNow = false;
  bool ignoreState = false;  // if true, the wind does not change by itself
  engine::Vector2 finalWind;

 private:
  const WindSetting* CurrentSetting() const;
  float StrengthNow() const;

  float blendTime_ = 0;  // progress of a change from 0 to 1; 0 if there is none
  WindStrength blendSource_, blendTarget_;
  engine::Vector2 blendSourceDir_, blendTargetDir_;
  StateManager stateManager_;
};
