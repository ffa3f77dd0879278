#pragma once

#include "engine/render/camera/Display.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string_view>
#include <vector>

enum class QualityLevel : std::int32_t;

// What a town shows on a device of some strength.
struct QualitySetting {
  QualityLevel qualityLevel{};
  engine::Display::Quality engineQualityLevel{};
  bool enableFog = true;
  bool enableWeatherEffect = true;
  bool enableGrass = true;
  bool enableCharacterWalkEffect = true;  // the dust at their feet
  bool enableCharacterShadow = true;      // of animals, too
};

// Keeps the town at the quality that the player has chosen. Whoever is in the town reads the current setting, and hears
// when it changes.
class QualityController final : public engine::Component {
 public:
  void ApplyPreset(QualityLevel level);
  // By name, in any letter case. Nothing for an unknown one.
  void ApplyPreset(std::string_view level);

  void Start() override;
  void Update() override;

  QualitySetting currentSetting;
  std::vector<QualitySetting> presets;

 private:
  engine::Routine Initialize();
  void UpdateCurrentPreset();
  static void ApplySetting();

  QualityLevel currentPreset_{2};  // high
  bool updateNow_ = false, isInitialized_ = false;
};
