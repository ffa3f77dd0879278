/*
 * Switches the game between quality presets. ApplyPreset() only notes the wanted level; the next
 * Update() copies the matching preset into currentSetting, sets the engine's quality and then
 * tells the managers whose objects depend on it. Until Initialize() has run, Update() does
 * nothing.
 */
#include "game/core/QualityController.h"

#include "engine/platform/formats/Ascii.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/masters/MasterManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/npc/NPCManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/sky/EnvironmentController.h"

#include <algorithm>

ENUM_NAMES(QualityLevel, Low, Normal, High, UltraHigh)

namespace {

const engine::DeclaresRecord<QualitySetting> declaredSetting("QualitySetting", [](auto& type) {
  type.Field("qualityLevel", &QualitySetting::qualityLevel);
  type.Field("engineQualityLevel", &QualitySetting::engineQualityLevel);
  type.Field("enableFog", &QualitySetting::enableFog);
  type.Field("enableWeatherEffect", &QualitySetting::enableWeatherEffect);
  type.Field("enableGrass", &QualitySetting::enableGrass);
  type.Field("enableCharacterWalkEffect", &QualitySetting::enableCharacterWalkEffect);
  type.Field("enableCharacterShadow", &QualitySetting::enableCharacterShadow);
});

const engine::Declares<QualityController> declaredQualityController("QualityController", [](auto& type) {
  type.Field("presets", &QualityController::presets);
});

}  // namespace

void QualityController::ApplyPreset(QualityLevel level) {
  currentPreset_ = level;
  // Several changes within one frame therefore cost only one pass through the managers, with the
  // last level.
  updateNow_ = true;
}

void QualityController::ApplyPreset(std::string_view level) {
  using enum QualityLevel;
  for (QualityLevel each : {Low, Normal, High, UltraHigh}) {
    // A name that matches no level changes nothing.
    if (engine::Ascii::AreSame(ToString(each), level)) ApplyPreset(each);
  }
}

void QualityController::Start() { StartRoutine(Initialize()); }

// Sets the quality in the second frame. The town's objects are created later, and read it then.
engine::Routine QualityController::Initialize() {
  co_yield nullptr;
  // Also takes up a level that was requested before this point and clears updateNow_, so the first
  // Update() does not apply it again.
  UpdateCurrentPreset();
  isInitialized_ = true;
}

void QualityController::Update() {
  if (!isInitialized_ || !updateNow_) return;
  UpdateCurrentPreset();
  ApplySetting();
}

void QualityController::UpdateCurrentPreset() {
  // Cleared before the search, so that a level without a preset is not looked up again in each
  // frame. In that case currentSetting keeps its former values.
  updateNow_ = false;
  auto preset = std::ranges::find(presets, currentPreset_, &QualitySetting::qualityLevel);
  if (preset == presets.end()) return;
  currentSetting = *preset;
  engine::Display::SetQuality(currentSetting.engineQualityLevel);
}

void QualityController::ApplySetting() {
  // There may be no environment controller, so it is checked first. It gets only a flag, while the
  // managers below are called directly.
  if (auto environment = GameManager::Scene->EnvironmentController) environment->updateNow = true;
  AvatarManager::Instance().ApplyQualitySetting();
  NPCManager::Instance().ApplyQualitySetting();
  LivestockManager::Instance().ApplyQualitySetting();
  SiteManager::Instance().ApplyQualitySetting();
  MasterManager::Instance().ApplyQualitySetting();
}
