/*
 * Checks which language, country and hub language follow from the saved setting. A language that
 * is unknown or not published falls back to English and "us".
 */
#include "game/text/Locale.h"

#include "game/core/config/GameConfig.h"
#include "game/data/local/PlayerLocalData.h"
#include "tests/support/EngineTest.h"

#include <gtest/gtest.h>

using LocaleTest = engine::EngineTest;

TEST_F(LocaleTest, ThePlayersChoiceHolds) {
  struct {
    const char *saved, *language, *country, *hub;
  } cases[] = {
      {"ja", "ja", "jp", "ja"}, {"zh_t", "zh_t", "cn", "zh-HK"},
      {"th", "th", "id", "th"}, {"ko", "en", "us", "en"},  // Korean is not published
      {"", "en", "us", "en"},   {"Klingon", "en", "us", "en"},
  };
  PlayerLocalData device;
  for (auto& c : cases) {
    device.Set(PlayerLocalData::Key::Setting_Locale, c.saved);
    Locale::Detect();
    EXPECT_EQ(Locale::Current().Lang(), c.language) << c.saved;
    EXPECT_EQ(Locale::Current().Country(), c.country) << c.saved;
    EXPECT_EQ(Locale::Current().GetLudrinHubLanguage(), c.hub) << c.saved;
    // Puts back the value for no fixed choice, so that the next case depends on its saved setting
    // alone.
    GameConfig::Build::Locale = Language::System;
  }
  // Otherwise "Klingon" would stay saved for later tests.
  device.Delete(PlayerLocalData::Key::Setting_Locale);
}

TEST_F(LocaleTest, TheDevicesCountryMayBeAnother) {
  Locale locale(Language::zh_t, "HK");
  EXPECT_EQ(locale.Country(), "hk");
  locale.SetLanguage(Language::ko);
  EXPECT_EQ(locale.Lang(), "en");
}
