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

// Chooses the town's sky. Since the town was founded, day and night have taken turns, and so have the weathers of the
// design table.
class SkyManager final : public ManagerBase<SkyManager>, public IUpdatable {
 public:
  static constexpr float VARIATION_TIME = 20;  // seconds in which one sky fades into the next
  static constexpr int DAY_TIME = 1, NIGHT_TIME = 0;

  void Awake() override;
  void Update() override;
  void OnApplicationFocus(bool /*focus*/) {}
  void OnApplicationPause(bool /*pause*/) {}

  // Shows the sky for the present time and weather at once.
  void UpdateSky();
  // Called when the town's owner has chosen permanent day, permanent night, or the change between them.
  void SetDayNNight();
  // Does nothing before the next change is due, unless `isSceneChange` is true.
  void WeatherCheck(const TownData* town, float variationTime, bool isSceneChange);
  void UpdateSky(Kivra::Blueprint::TownWeatherType weather, int dayNightKey, float variationTime);
  void ChangeSky(E_SKY_STATE state, float variationTime);

  // These return the weather's number, and DAY_TIME or NIGHT_TIME, for a town of this age. The first also sets
  // skyStateChangeCollTime_, and the second may lower it.
  int GetWeatherKey(engine::TimeSpan elapsed);
  int GetDaynNightKey(engine::TimeSpan elapsed);

  E_SKY_STATE GetCurrentSkyState() const;
  // These refer to the sky that is shown, or that is fading in.
  bool IsNight() const;
  Kivra::Blueprint::TownWeatherType GetWeather() const;

 private:
  static constexpr int kNoChangeInSight = std::numeric_limits<int>::max();

  // Returns the weather and the time of day of the shown sky as a number from 0 (ClearDay) to 7 (SakuraNight), or -1 if
  // it has none.
  int ShownSkyOfPlace() const;

  engine::Ref<EnvironmentController> controller_;
  std::shared_ptr<SkyStateManager> stateManager_;
  engine::DateTime nextSkyStateCheckTime_;
  int skyStateChangeCollTime_ = kNoChangeInSight;  // minutes until the sky may change
};
