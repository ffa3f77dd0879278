/*
 * Derives the due weather and time of day from the town's age and turns them into one sky state,
 * which is shown at once or faded in. Update asks in each active frame, but WeatherCheck goes on
 * only when the next change is due or the caller forces it. GetWeatherKey must run before
 * GetDaynNightKey: the first sets the minutes until the next check, and the second lowers them if
 * day or night ends sooner. IsNight and GetWeather read the controller's current preset and not
 * the clock.
 */
#include "game/world/sky/SkyManager.h"

#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "game/world/sky/SkyState.h"
#include "schema/design/Constant.h"
#include "schema/design/Town.h"
#include "schema/wire/TownBag.h"

#include <algorithm>
#include <cmath>
#include <utility>

using Kivra::Blueprint::ConstantType;
using Kivra::Blueprint::TownWeatherType;

namespace {

constexpr int kSkiesOfAPlace = 8;
constexpr int kLastBeginnersLevel = 4;  // up to this level, players always see a clear day

// At least one minute, because the results serve as divisors and a period of 0 would break the
// arithmetic.
int MinutesOf(ConstantType period) { return std::max(ConstantOf(period), 1); }

bool HasTimeOfDay(E_SKY_STATE state) {
  // Relies on the order of the enum: the 24 states from 1 to 24 lie in this range, while None,
  // CameraBooth and SceneAvatar lie outside.
  return state >= E_SKY_STATE::Indoor_ClearDay && state <= E_SKY_STATE::WizardHouse_SakuraNight;
}

}  // namespace

void SkyManager::Awake() {
  controller_ = GameManager::Scene->EnvironmentController;
  stateManager_ = std::make_shared<SkyStateManager>(controller_);
  // A time long past, so that the first check is due at once.
  nextSkyStateCheckTime_ = engine::DateTime::FromUnixSeconds(0);
}

void SkyManager::Update() {
  if (!controller_ || !controller_->dynamicSkyEnabled) return;
  if (GameManager::IsTownScene() && (!GameManager::IsTownActive() || GameManager::CurrentScene == SceneType::TownIdle))
    return;
  stateManager_->Update();
  WeatherCheck(DataManager::Instance().Town.get(), VARIATION_TIME, false);
}

void SkyManager::UpdateSky() {
  // A fade time of 0 also gets past the test for an unchanged state in ChangeSky, so the present
  // sky is applied again.
  if (GameManager::IsTownActive()) WeatherCheck(DataManager::Instance().Town.get(), 0, true);
}

void SkyManager::SetDayNNight() { WeatherCheck(DataManager::Instance().Town.get(), VARIATION_TIME, true); }

void SkyManager::WeatherCheck(const TownData* town, float variationTime, bool isSceneChange) {
  engine::DateTime now = engine::Clock::LocalNow();
  if (!town || (now < nextSkyStateCheckTime_ && !isSceneChange)) return;

  int weatherKey = 1, dayNightKey = DAY_TIME;
  // A town that is not older than the present moment gets weather 1 by day, and the next check
  // comes after one weather period.
  if (now > town->TownCreatedAt) {
    weatherKey = GetWeatherKey(now - town->TownCreatedAt);
    dayNightKey = GetDaynNightKey(now - town->TownCreatedAt);
  } else {
    skyStateChangeCollTime_ = MinutesOf(ConstantType::WeatherUpdateCoolTimeMinute);
  }
  // The minutes were rounded up, so the check does not come before the change. At the exact end of
  // a period they are 0, and the next frame checks again.
  nextSkyStateCheckTime_ = now.AddMinutes(std::exchange(skyStateChangeCollTime_, kNoChangeInSight));

  const auto& weathers = *Designs().Weather;
  auto weather = weathers.Item(weatherKey);
  if (!weather) weather = weathers.Item(1);
  UpdateSky(weather ? weather->WeatherEffet() : TownWeatherType::Clear, dayNightKey, variationTime);
}

int SkyManager::GetWeatherKey(engine::TimeSpan elapsed) {
  double period = MinutesOf(ConstantType::WeatherUpdateCoolTimeMinute);
  int count = static_cast<int>(Designs().Weather->Records().size());
  // The last weather lasts for two periods. Each period includes its exact end, except the last.
  double minutes = std::fmod(elapsed.TotalMinutes(), period * (count + 1));
  // With a period of 60 and three weathers, the cycle is 240 minutes. Minute 130 gives number 3
  // with 50 minutes left. Minute 200 gives number 4, which is cut to weather 3 below, with 40
  // minutes left.
  int number = std::max(static_cast<int>(std::ceil(minutes / period)), 1);
  skyStateChangeCollTime_ = static_cast<int>(std::ceil(number * period - minutes));
  // The outer limit gives 1 even when the table is empty.
  return std::max(std::min(number, count), 1);
}

int SkyManager::GetDaynNightKey(engine::TimeSpan elapsed) {
  if (const auto& town = DataManager::Instance().Town) {
    // Permanent day or night has no end, so the minutes stay as the weather set them.
    if (town->TownDayNightState == Kivra::TownDayNightState::NightAlways) return NIGHT_TIME;
    if (town->TownDayNightState == Kivra::TownDayNightState::DayAlways) return DAY_TIME;
  }
  double day = MinutesOf(ConstantType::DayCoolTimeMinute), cycle = day + MinutesOf(ConstantType::NightCoolTimeMinute);
  double minutes = std::fmod(elapsed.TotalMinutes(), cycle);
  // The exact end of a cycle still counts as night. With 30 minutes of day and 20 of night, an age
  // of 100 becomes 50 and not 0; only a town of age 0 starts at 0.
  if (minutes == 0 && elapsed.Ticks > 0) minutes = cycle;
  bool isDay = minutes <= day;
  int left = static_cast<int>(std::ceil((isDay ? day : cycle) - minutes));
  // At age 35 in that example it is night with 15 minutes left, which replaces 40 from the
  // weather.
  skyStateChangeCollTime_ = std::min(skyStateChangeCollTime_, left);
  return isDay ? DAY_TIME : NIGHT_TIME;
}

void SkyManager::UpdateSky(TownWeatherType weather, int dayNightKey, float variationTime) {
  DataManager& data = DataManager::Instance();
  E_SKY_STATE clearDay = data.IsOutdoor() ? E_SKY_STATE::Outdoor_ClearDay : E_SKY_STATE::Indoor_ClearDay;
  if (!data.MyAvatar || data.MyAvatar->Level <= kLastBeginnersLevel) return ChangeSky(clearDay, variationTime);

  if (!data.IsOutdoor() && data.GetWorldScene().InteriorID.Type() == IdentifierType::BeautyShopInterior) {
    clearDay = E_SKY_STATE::WizardHouse_ClearDay;
  }
  int state = static_cast<int>(clearDay);
  if (weather >= TownWeatherType::Clear && weather <= TownWeatherType::Sakura) {
    // Each weather takes two places, day before night. Outdoors, weather 1 at night gives 9 + 2 +
    // 1 = 12, Outdoor_RainyNight. A weather outside the range leaves the clear day, even at night.
    state += 2 * static_cast<int>(weather) + (dayNightKey == DAY_TIME ? 0 : 1);
  }
  ChangeSky(static_cast<E_SKY_STATE>(state), variationTime);
}

void SkyManager::ChangeSky(E_SKY_STATE state, float variationTime) {
  // A fade to the state that is already current is dropped, so it does not start again at each
  // check.
  if (!stateManager_ || (variationTime != 0 && state == GetCurrentSkyState())) return;
  if (!HasTimeOfDay(state) && state != E_SKY_STATE::CameraBooth && state != E_SKY_STATE::SceneAvatar) return;
  stateManager_->ChangeState(std::make_shared<SkyState>(state, variationTime), true);
}

E_SKY_STATE SkyManager::GetCurrentSkyState() const {
  auto state = stateManager_ ? stateManager_->GetCurrentState() : nullptr;
  return state ? static_cast<E_SKY_STATE>(state->ID) : E_SKY_STATE::None;
}

int SkyManager::ShownSkyOfPlace() const {
  if (!controller_ || !HasTimeOfDay(controller_->currentPreset)) return -1;
  // State 12 gives (12 - 1) % 8 = 3. Odd numbers are nights, and half the number, rounded down, is
  // the weather.
  return (static_cast<int>(controller_->currentPreset) - 1) % kSkiesOfAPlace;
}

// Without a time of day this is -1 % 2, which is -1 in C++, so the answer is false.
bool SkyManager::IsNight() const { return ShownSkyOfPlace() % 2 == 1; }

TownWeatherType SkyManager::GetWeather() const {
  return static_cast<TownWeatherType>(std::max(ShownSkyOfPlace(), 0) / 2);
}
