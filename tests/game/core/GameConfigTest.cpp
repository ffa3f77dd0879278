/*
 * Checks how versions are written, how the settings file fills GameSetting and GameConfig, which
 * server counts as production, and how the picture size follows from the screen. The fixture puts
 * an asset source in memory in front of the real files, Write places a settings text there, and
 * GameSetting::LoadAsset reads it. Much of the result lands in global configuration, so the
 * fixture's destructor and the tests themselves put values back. The picture test at the end needs
 * none of this and runs without the fixture.
 */
#include "game/core/config/GameConfig.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/services/Attribution.h"
#include "engine/scene/TextAsset.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/ScreenInfo.h"
#include "game/core/config/GameSetting.h"
#include "tests/support/Assets.h"
#include "tests/support/EngineTest.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

namespace {

using GameConfig::Build::Platform;

class GameConfigTest : public engine::EngineTest {
 protected:
  GameConfigTest() { engine::Resources::SetLocal(files_); }
  ~GameConfigTest() override {
    // The new source no longer has the developer's file, which would win over the general one.
    // Loading an empty object from it resets the settings, so this must happen before the source
    // is taken away.
    engine::Resources::SetLocal(files_ = EmptyAssets());
    Write("GameSetting", "{}");
    GameSetting::LoadAsset();
    engine::Resources::SetLocal(nullptr);
    GameConfig::Build::EntryMetaUrl.clear();
    GameConfig::Build::Target = Platform::Android;
  }

  void Write(const std::string& name, std::string_view text) {
    files_->Put(name, std::make_shared<engine::TextAsset>(std::string(text)));
  }

 private:
  std::shared_ptr<engine::AssetSource> files_ = EmptyAssets();
};

TEST_F(GameConfigTest, VersionsReadAsTheServersAndTheStoresWriteThem) {
  // The digits are split into pairs from the right: 10702 is 1, 07 and 02, hence 1.7.2. Missing
  // parts are 0, and text without a number gives 0.0.0.
  struct {
    const char *store, *version;
  } cases[] = {{"10702", "1.7.2"}, {"123456", "12.34.56"}, {"5", "0.0.5"}, {"abc", "0.0.0"}, {"", "0.0.0"}};
  for (auto& c : cases) EXPECT_EQ(GameConfig::Version::GetVersion(c.store), c.version) << c.store;

  EXPECT_EQ(GameConfig::GetVersionString(), "P1.A1005201.R1-Production");
  // An empty tag must take its dash along. The old tag is kept here because it is put back at the
  // end.
  std::string tag = std::exchange(GameConfig::Version::Tag, "");
  EXPECT_EQ(GameConfig::GetVersionString(), "P1.A1005201.R1");
  EXPECT_EQ(GameConfig::GetVersionForBugly(), "1.7.2");
  GameConfig::Version::Tag = tag;
}

TEST_F(GameConfigTest, TheSettingsFileTellsWhereTheServersAre) {
  // The text has a comment inside, which plain JSON does not allow, so the reader must accept it.
  Write("GameSetting", R"({
    // People write it.
    "servers": {"prd": "https://play/query", "apl": "https://review/query", "tstg": "https://try", "stg_qa": "https://try"},
    "ElementColor": ["#FF0000", "#000000", "#000000", "#000000", "#000000", "#000000", "#000000", "#000000"],
    "GameConfig": {"Translation.Key": "secret"}
  })");
  auto settings = GameSetting::LoadAsset();
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings.get(), &GameSetting::Instance());
  EXPECT_EQ(GameConfig::Build::EntryMetaUrl, "https://play/query");
  // Reads the key and clears it in one step, since it is global and the fixture does not reset it.
  EXPECT_EQ(std::exchange(GameConfig::Translation::Key, ""), "secret");
  EXPECT_EQ(settings->ElementColor[0], engine::Color::FromBytes(255, 0, 0));
  // Two names have this address, and the answer must be tstg.
  EXPECT_EQ(settings->GetServerNameByUrl("https://try"), "tstg");
  EXPECT_EQ(settings->GetServerNameByUrl("https://elsewhere"), "unknown");
  EXPECT_EQ(settings->GetServerByName("moon"), "");
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"bad server name: moon"});

  // The developer's own settings file replaces the general one, and may name another server.
  Write("~GameSetting", R"({"GameConfig": {"Build.EntryMetaUrl": "https://mine//"}})");
  GameSetting::LoadAsset();
  // Both slashes at the end are taken off.
  EXPECT_EQ(GameConfig::GetEntryMetaUrl(), "https://mine");
}

TEST_F(GameConfigTest, AWrongSettingsFileIsNotPassedOver) {
  // Each text has one mistake: a misspelt name, an unknown server, a text for a yes or no, an
  // unknown configuration entry, a colour that is no code, an unfinished object, and a list in
  // place of an object. Passing over them would leave a default in force without a word.
  for (const char* text : {R"({"Tutorail": true})", R"({"servers": {"moon": ""}})", R"({"Tutorial": "yes"})",
                           R"({"GameConfig": {"Build.Nothing": ""}})", R"({"ElementColor": ["red"]})", "{", "[]"}) {
    Write("GameSetting", text);
    EXPECT_THROW(GameSetting::LoadAsset(), std::runtime_error) << text;
  }
}

TEST_F(GameConfigTest, OnlyRealPlayersHaveRealWallets) {
  constexpr auto kPlay = "https://play", kReview = "https://review", kTry = "https://try";
  // The chosen address counts only with the guest login: Android with kPlay built in and kTry
  // chosen is production without it and not with it. When nothing is chosen, the built-in address
  // counts. The editor has no real wallets even on production, while iOS has them on the chosen
  // review server.
  struct {
    Platform target;
    bool guestLogin;
    const char *build, *chosen;
    bool isProduction, hasRealWallets;
  } cases[] = {
      {Platform::Android, false, kPlay, "", true, true},   {Platform::Editor, false, kPlay, "", true, false},
      {Platform::Android, false, kPlay, kTry, true, true}, {Platform::Android, true, kPlay, kTry, false, false},
      {Platform::IOS, true, kTry, kReview, false, true},   {Platform::IOS, false, kReview, "", false, false},
      {Platform::Android, true, kPlay, "", true, true},    {Platform::Android, false, "", "", false, false},
  };
  // The first address ends in a slash and the cases do not, so the comparison has to ignore it.
  Write("GameSetting", R"({"servers": {"prd": "https://play/", "apl": "https://review"}})");
  auto settings = GameSetting::LoadAsset();
  for (auto& c : cases) {
    GameConfig::Build::Target = c.target;
    GameConfig::Build::EntryMetaUrl = c.build;
    settings->GuestLogin = c.guestLogin;
    engine::Preferences::Instance().SetString("Cumstom_Server_Address", c.chosen);
    EXPECT_EQ(GameConfig::IsPRD(), c.isProduction) << c.build << " " << c.chosen;
    EXPECT_EQ(GameConfig::WalletProduction(), c.hasRealWallets) << c.build << " " << c.chosen;
  }
  engine::Preferences::Instance().Remove("Cumstom_Server_Address");
}

TEST_F(GameConfigTest, MilestonesAreToldByTheirTokens) {
  // Empties the list of events that earlier tests may have left.
  engine::Attribution::TakeTracked();
  GameConfig::Attribution::StartTutorial = "abc123";
  AdjustUtilities::StartTutorial();
  AdjustUtilities::AvatarStart();  // this event has no token, so it is not tracked
  EXPECT_EQ(engine::Attribution::TakeTracked(), std::vector<std::string>{"abc123"});
  GameConfig::Attribution::StartTutorial.clear();
}

TEST(ScreenInfo, WideScreensGetASmallerPicture) {
  // Mode 0 keeps the size, mode 1 limits the width and mode 2 takes the given width. The height
  // follows the shape of the screen: 3000 by 1500 becomes 2560 wide and 2560 * 1500 / 3000 = 1280
  // high, while 2560 by 1440 is less wide in shape and gets 1920 by 1080.
  struct {
    int width, height, mode, customWidth, pictureWidth, pictureHeight;
  } cases[] = {
      {2560, 1440, 1, 0, 1920, 1080}, {3000, 1500, 1, 0, 2560, 1280}, {1920, 1080, 1, 0, 1920, 1080},
      {2560, 1440, 0, 0, 2560, 1440}, {1280, 720, 2, 640, 640, 360},
  };
  for (auto& c : cases) {
    engine::Screen::SetSize(c.width, c.height);
    ScreenInfo screen;
    // The resolution is set again when the player comes back to the title, and must stay the same.
    for (int i = 0; i < 2; i++) screen.SetScreenResolution(c.mode, c.customWidth);
    EXPECT_EQ(ScreenInfo::Width(), c.pictureWidth) << c.width << " in mode " << c.mode;
    EXPECT_EQ(ScreenInfo::Height(), c.pictureHeight) << c.width << " in mode " << c.mode;
    // The device's width must not shrink with the picture.
    EXPECT_EQ(screen.DeviceWidth, c.width);
  }
  // The screen size is global, and no fixture resets it here.
  engine::Screen::SetSize(1280, 720);
}

}  // namespace
