/*
 * Checks how the town's sky, lamps, rain and music follow its age and the player's choice of day
 * or night, and how fog and wind blend. The town tests place TownCreatedAt relative to the
 * present, let seconds go by with Skip and Pass, and read the result from the
 * EnvironmentController. Its preset already names the new sky while the lamps and the rain are
 * still moving towards it.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/light/Light.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/town/TownData.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/EnvironmentController.h"
#include "game/world/sky/SkyManager.h"
#include "schema/wire/TownBag.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

class TownSky : public PlayedRooms {
 protected:
  // Neither this accessor nor Rain() checks what it dereferences, so a test must have entered the
  // town before it calls one.
  static EnvironmentController& Environment() { return *GameManager::Scene->EnvironmentController; }
  static engine::ParticleSystem& Rain() {
    return *Find("FX_EnvironRain")->GetComponentInChildren<engine::ParticleSystem>();
  }
};

// A day lasts 40 minutes and a night 20. Of the twelve weathers, the last one lasts 40 minutes and the others 20 each.
TEST_F(TownSky, FollowsTheTownsAge) {
  Enter();
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(-5.5));  // the device's clock counts, not the servers'
  using enum E_SKY_STATE;
  // Two cycles run side by side: 60 minutes for day and night, and 11 * 20 + 40 = 260 for the
  // weathers. Age 310 is 10 minutes into a day and 50 into the weathers, thus a rainy day. At
  // exactly 40 and 60 the earlier sky is still expected. The huge last age is a whole number of
  // both cycles plus 50 minutes.
  struct {
    double minutes;
    E_SKY_STATE sky;
  } cases[] = {{-5, Outdoor_ClearDay},     {40, Outdoor_ClearDay},
               {40.5, Outdoor_RainyNight}, {60, Outdoor_RainyNight},
               {60.5, Outdoor_ClearDay},   {130, Outdoor_SakuraDay},
               {210, Outdoor_SnowyDay},    {250, Outdoor_ClearDay},
               {310, Outdoor_RainyDay},    {260 * 6e4 + 50, Outdoor_RainyNight}};
  for (auto& c : cases) {
    Town().TownCreatedAt = engine::Clock::LocalNow().AddMinutes(-c.minutes);
    SkyManager::Instance().UpdateSky();
    EXPECT_EQ(ToString(Environment().currentPreset), ToString(c.sky)) << c.minutes;
  }

  // The last case left the town in a rainy night. Forcing the day changes the time of day alone,
  // so the rain stays.
  Town().TownDayNightState = Kivra::TownDayNightState::DayAlways;
  SkyManager::Instance().UpdateSky();
  EXPECT_EQ(Environment().currentPreset, Outdoor_RainyDay);
  EXPECT_FALSE(SkyManager::Instance().IsNight());
  for (int state = 1; state <= 24; state++)
    EXPECT_TRUE(Environment().GetEnvironmentSetting(E_SKY_STATE(state))) << state;
}

TEST_F(TownSky, ARainyNightFallsSlowlyAndTheLampsComeOn) {
  Enter(R"({"Town": {"TownCreatedAt": "now-00:30:00"}})");
  Pass(8);
  auto* music = engine::Scenes::Find("Background Music")->GetComponent<engine::AudioSource>();
  EXPECT_NE(music->clip->Name().find("Day"), std::string::npos);
  Picture("day");
  EXPECT_TRUE(engine::Light::Lamps().empty());
  EXPECT_FALSE(Rain().IsEmitting());

  // 30 + 11 minutes is past the 40 of the day, so the night and the third weather, rain, begin
  // together.
  Skip(11 * 60);
  Pass(9);
  EXPECT_TRUE(SkyManager::Instance().IsNight());
  // Nine seconds in, the lamps are near half of 1 and the rain near half of its 1000 particles.
  EXPECT_NEAR(Environment().currentSetting.lampLuminance, 0.5, 0.1);
  EXPECT_NEAR(Rain().maxParticles, 500, 100);
  Pass(14);
  Picture("rainy night");
  EXPECT_EQ(Environment().currentSetting.lampLuminance, 1);
  EXPECT_TRUE(Rain().IsEmitting());
  EXPECT_FALSE(engine::Light::Lamps().empty());
  EXPECT_EQ(music->clip->Name().find("Day"), std::string::npos);

  // A minigame keeps its own music, whatever the time of day.
  SoundManager::Instance().PlayBackground(0, "BGM-LadderGame", 1);
  // One whole round of weathers keeps the rain but turns night into day: age 41 becomes 301, one
  // minute into a day.
  Skip(260 * 60);
  Pass(21);
  Picture("rainy day");
  EXPECT_FALSE(SkyManager::Instance().IsNight());
  EXPECT_NE(music->clip->Name().find("LadderGame"), std::string::npos) << music->clip->Name();
  SoundManager::Instance().PlayBgmAndAmbienceSound();
  Pass(2);
  EXPECT_NE(music->clip->Name().find("Day"), std::string::npos);
  Skip(20 * 60);
  Pass(8);
  Town().TownDayNightState = Kivra::TownDayNightState::NightAlways;  // while the rain is still fading out
  SkyManager::Instance().SetDayNNight();
  GameConfig::CurrentSetting::FXSound = false;
  Pass(23);
  Picture("night");
  EXPECT_FALSE(Rain().IsEmitting());
  EXPECT_NE(music->clip->Name().find("Night"), std::string::npos) << "without effects, too";
  // The setting is static and would outlive this test.
  GameConfig::CurrentSetting::FXSound = true;
}

TEST_F(TownSky, ANightThatFallsWhileThePlayerIsIndoorsIsThereOnComingOut) {
  Arrive(R"({"Town": {"TownCreatedAt": "now-00:30:00"}})");
  GoInto(IdentifierType::House);
  EXPECT_EQ(Environment().currentPreset, E_SKY_STATE::Indoor_ClearDay);
  Skip(11 * 60);
  Pass(21);
  EXPECT_EQ(Environment().currentPreset, E_SKY_STATE::Indoor_RainyNight);
  EXPECT_FALSE(Rain().IsEmitting());

  GoOut();
  Picture("night after the room");
  EXPECT_EQ(Environment().currentPreset, E_SKY_STATE::Outdoor_RainyNight);
  // The test passes no time after GoOut, so the lamps must be fully on without a slow blend.
  EXPECT_EQ(Environment().currentSetting.lampLuminance, 1);
  EXPECT_FALSE(engine::Light::Lamps().empty());
  engine::Vector2 wind = WindController::Find()->windDirection;
  EXPECT_GT(Dot(WaitFor("Pennant")->Right(), engine::Vector3(wind.x, 0, wind.y)), 0.99);

  Skip(19 * 60);
  Pass(5);  // the sky is clearing up
  EXPECT_EQ(Environment().currentPreset, E_SKY_STATE::Outdoor_ClearDay);
  EXPECT_FALSE(Rain().IsEmitting());
}

TEST_F(TownSky, WhoeverChoosesDayOrNightSeesTheSkyTurnFromWhereItIs) {
  Enter(R"({"Town": {"TownCreatedAt": "now-00:30:00"}})");
  Pass(8);
  Skip(11 * 60);
  Pass(9);  // night and rain have come halfway
  // The reference follows the live value, whereas lampsBefore is a copy.
  const float& lamps = Environment().currentSetting.lampLuminance;
  for (auto choice : {Kivra::TownDayNightState::DayAlways, Kivra::TownDayNightState::NightAlways}) {
    float lampsBefore = lamps;
    int rainBefore = Rain().maxParticles;
    Town().TownDayNightState = choice;
    SkyManager::Instance().SetDayNNight();
    // A new choice blends on from the present values. A jump to either end would show here.
    EXPECT_NEAR(lamps, lampsBefore, 0.01);
    EXPECT_NEAR(Rain().maxParticles, rainBefore, 10);
    Pass(5);
    EXPECT_NE(lamps, lampsBefore);
  }
  Pass(16);
  EXPECT_EQ(lamps, 1);
  EXPECT_EQ(Rain().maxParticles, 1000);
}

TEST_F(TownSky, BeginnersSeeNoNight) {
  Enter(
      R"({"Player": {"AvatarLevel": {"Level": 4, "Exp": 0, "RewardLevel": 4}}, "Town": {"TownCreatedAt": "now-00:50:00"}})");
  // At 50 minutes others have a rainy night, so level 4 is spared the rain as well.
  EXPECT_EQ(Environment().currentPreset, E_SKY_STATE::Outdoor_ClearDay);
}

TEST(SkyBlend, FogGrowsOutOfNothingAndThinsIntoIt) {
  EnvironmentSetting clear, foggy;
  clear.fogDensity = 9;  // the density does not count, because this setting has no fog
  foggy.fogEnable = true;
  foggy.fogDensity = 0.4f;
  foggy.fogColor = {0, 0, 1, 1};
  // A quarter of the way into the fog gives 0.25 * 0.4 = 0.1, and a quarter out of it 0.75 * 0.4 =
  // 0.3. If the 9 counted, the first would be 6.85.
  struct {
    EnvironmentSetting *from, *to;
    float weight, density;
    bool hasFog;
  } cases[] = {{&clear, &foggy, 0, 0, true},
               {&clear, &foggy, 0.25f, 0.1f, true},
               {&foggy, &clear, 0.25f, 0.3f, true},
               {&foggy, &clear, 1, 0, false}};
  for (auto& c : cases) {
    auto blend = EnvironmentSetting::Blend(*c.from, *c.to, c.weight);
    EXPECT_EQ(blend.fogEnable, c.hasFog);
    EXPECT_FLOAT_EQ(blend.fogDensity, c.density);
    EXPECT_EQ(blend.fogColor, foggy.fogColor);
  }
}

using TownWind = engine::EngineTest;

TEST_F(TownWind, AGustComesAfterTheCalmAndDiesDown) {
  auto* wind = engine::SceneObject::New()->AddComponent<WindController>();
  wind->windDirection = {0, 1};
  wind->blendSpeed = 1;
  wind->presets = {{{.windPower = 0.1f, .windPulseMagnitude = 0}, WindPresets::Calm, {}, true},
                   {{.windPower = 0.8f, .windPulseMagnitude = 0}, WindPresets::Wild, {{1, 0}, {1, 0}}}};
  wind->ApplyWindStyles(
      {{WindPresets::Calm, 100, {10, 10}}, {WindPresets::Mild, 0, {1, 1}}, {WindPresets::Wild, 1, {5, 5}}});
  // Ranges with equal ends leave nothing to chance: the gust blows from second 10 to 15, and the
  // moments add up to 9, 12 and 17. Calm names no direction, so the wind keeps the gust's {1, 0}
  // at the end.
  struct {
    double after;
    engine::Vector2 wind;
  } moments[] = {{9, {0, 0.1f}}, {3, {0.8f, 0}}, {5, {0.1f, 0}}};
  for (auto& moment : moments) {
    engine::Scenes::Run(moment.after);
    EXPECT_NEAR(engine::Distance(wind->GetFinalWind(), moment.wind), 0, 0.01) << moment.after;
  }
}

}  // namespace
