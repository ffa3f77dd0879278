/*
 * Checks the readers that look up data tables by path, and the file names and message log of the
 * map tool. The reader test puts small text assets into a store for the application and one for
 * the download, then opens them through the readers. Stores, clock and logger are reached through
 * static calls, so what a test sets there outlasts it unless it is put back.
 */
#include "engine/platform/time/Clock.h"
#include "engine/scene/TextAsset.h"
#include "game/console/MapToolConfig.h"
#include "game/console/MapToolLogger.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/assets/Resources.h"
#include "tests/support/Assets.h"

#include <gtest/gtest.h>

namespace {

using engine::TextAsset;

TEST(ResourceReaders, FindTablesInTheApplicationAndInTheDownload) {
  auto app = EmptyAssets();
  app->Put("AppBlueprints/ko/AppUIString.l10n", std::make_shared<TextAsset>("안녕"));
  engine::Resources::SetLocal(app);
  auto archive = EmptyAssets();
  archive->Put("Blueprints/Item.bytes", std::make_shared<TextAsset>("items"));
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, archive);

  BinaryResourceInApp inApp;
  // The asset is stored with forward slashes and without ".bytes", so the reader must turn the
  // backslashes and drop the last ending. In the download below, the ending is part of the name.
  auto bytes = inApp.Open("AppBlueprints\\ko\\AppUIString.l10n.bytes");
  ASSERT_TRUE(bytes);
  EXPECT_EQ(*bytes, "안녕");
  EXPECT_EQ(inApp.OpenText("AppBlueprints/ko/AppUIString.l10n.bytes"), "");
  inApp.Close();
  EXPECT_FALSE(inApp.stream);
  EXPECT_EQ(*bytes, "안녕") << "who has read it keeps it";
  EXPECT_FALSE(inApp.Open("AppBlueprints/ko/Nothing.bytes"));

  BinaryResourceInBundle inBundle;
  ASSERT_TRUE(inBundle.Open("Blueprints\\Item.bytes"));
  EXPECT_EQ(*inBundle.stream, "items");
  EXPECT_FALSE(inBundle.Open("Blueprints/Nothing.bytes"));

  TextResource text;
  ASSERT_TRUE(text.Open("AppBlueprints/ko/AppUIString.l10n.txt"));
  EXPECT_EQ(*text.stream, "안녕");
  EXPECT_EQ(text.OpenText("AppBlueprints/ko/AppUIString.l10n.txt"), "안녕");
  EXPECT_EQ(text.OpenText("Nothing.txt"), "");
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, nullptr);
}

TEST(MapTool, NamesItsFiles) {
  // Map numbers are padded to two digits, so 3 becomes 03, while 112 keeps its three.
  EXPECT_TRUE(
      MapToolConfig::GetFilePath(MapToolConfig::FilenameMaterial, 3).ends_with("/ABs/GameData/Maps/Map03.Mat.bytes"));
  EXPECT_TRUE(MapToolConfig::GetOutputFilePath(MapToolConfig::FilenameRegions[4], 112)
                  .ends_with("/../../../GameData/LandElement/Map112.Estate3.bytes"));
}

TEST(MapTool, KeepsItsLastThreeMessages) {
  engine::Clock::TurnByHand(engine::DateTime(2026, 5, 6));
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(9));
  auto& logger = MapToolLogger::Instance();
  logger.Log("a");
  logger.Log("b");
  logger.LogWarning("c");
  logger.LogError("d");
  std::string texts;
  // Peek(0) is the newest message. The fourth message pushed out "a", so Peek(3) has an empty text
  // and the string ends in two bars.
  for (int i = 0; i < 4; i++) texts += logger.Buffer.Peek(i).text + "|";
  EXPECT_EQ(texts, "[FF0000]d[-]|[FFCC33]c[-]|b||");
  // The clock stands at midnight, and the time zone adds nine hours.
  EXPECT_EQ(logger.Buffer.Peek().when, engine::DateTime(2026, 5, 6, 9));
}

}  // namespace
