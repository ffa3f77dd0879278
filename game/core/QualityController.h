#pragma once

#include "engine/render/camera/Display.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string_view>
#include <vector>

enum class QualityLevel : std::int32_t;

// What is shown in a town at one level of quality.
struct QualitySetting {
  QualityLevel qualityLevel{};
  engine::Display::Quality engineQualityLevel{};
  bool enableFog = true;
  bool enableWeatherEffect = true;
  bool enableGrass = true;
  bool enableCharacterWalkEffect = true;  // the dust at the characters' feet
  bool enableCharacterShadow = true;      // shadows of characters and animals
};

// Keeps the town at the quality that the player has chosen. Objects in the town read `currentSetting` and are told when
// it changes.
class QualityController final : public engine::Component {
 public:
  void ApplyPreset(QualityLevel level);
  // Finds the level by its name, in upper or lower case. Does nothing if the name is unknown.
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
