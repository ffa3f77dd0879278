#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <limits>
#include <memory>

class EnvironmentController;
class SkyStateManager;
class TownData;
enum class E_SKY_STATE : std::int32_t;

// Decides on the town's sky. Days and nights, and the weathers of the table, have followed each other since the town
// was founded.
class SkyManager final : public ManagerBase<SkyManager>, public IUpdatable {
 public:
  static constexpr float VARIATION_TIME = 20;  // seconds from one sky to the next
  static constexpr int DAY_TIME = 1, NIGHT_TIME = 0;

  void Awake() override;
  void Update() override;
  void OnApplicationFocus(bool /*focus*/) {}
  void OnApplicationPause(bool /*pause*/) {}

  // Looks at the time and the weather again, and shows them at once.
  void UpdateSky();
  // The town's owner has chosen lasting day or night, or their change.
  void SetDayNNight();
  // Does nothing before the next change is due, unless the scene has changed.
  void WeatherCheck(const TownData* town, float variationTime, bool isSceneChange);
  void UpdateSky(Kivra::Blueprint::TownWeatherType weather, int dayNightKey, float variationTime);
  void ChangeSky(E_SKY_STATE state, float variationTime);

  // For the town's age. Both note how long their answer holds.
  int GetWeatherKey(engine::TimeSpan elapsed);
  int GetDaynNightKey(engine::TimeSpan elapsed);

  E_SKY_STATE GetCurrentSkyState() const;
  // Of what is shown, or being blended to.
  bool IsNight() const;
  Kivra::Blueprint::TownWeatherType GetWeather() const;

 private:
  static constexpr int kNoChangeInSight = std::numeric_limits<int>::max();

  // Within the eight skies of its place; -1 for what has no time of day.
  int ShownSkyOfPlace() const;

  engine::Ref<EnvironmentController> controller_;
  std::shared_ptr<SkyStateManager> stateManager_;
  engine::DateTime nextSkyStateCheckTime_;
  int skyStateChangeCollTime_ = kNoChangeInSight;  // minutes
  bool wasNight_ = false;
};
