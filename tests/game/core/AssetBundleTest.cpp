/*
 * Follows asset archives from their file names to their opened content. A name gives a type and a
 * number, these give an integer key, and a JSON manifest becomes a list of references under such
 * keys. ProcessMetaData fills the meta list, SwitchToDownloadMode brings it into use and
 * DownloadAssetBundles loads it, so the tests call them in this order. The last test skips the
 * loader and loads single references from a temporary folder.
 */
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/assets/AssetBundleUrl.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"
#include "tests/support/EngineTest.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

#include <string>

namespace {

class AssetBundleTest : public engine::EngineTest {
 protected:
  // The crc goes in without quotes, so a caller who wants a wrong type passes the quotes along, as
  // in "\"x\"".
  static std::string Entry(const std::string& name, const std::string& crc = "1") {
    return "\"" + name + R"(":{"hash":"00112233445566778899aabbccddeeff","size":"10","crc":)" + crc + "}";
  }
  static std::string Manifest(const std::string& entries) { return "{\"AssetBundles\":{" + entries + "}}"; }
};

}  // namespace

TEST_F(AssetBundleTest, RecognizesArchivesByTheirFileNames) {
  using enum E_BUNDLE_TYPE;
  // The number -1 means that the name has none, and Max with -1 is the answer for names that are
  // not recognized.
  struct {
    std::string name;
    E_BUNDLE_TYPE type;
    int number;
  } const kCases[] = {
      {"gamedata.ttrs", GameData, -1},
      {"guitexfullscreen.ttrs", GUITexFullscreen, -1},
      {"guitexitem_2.ttrs", GUITexItem, 2},
      {"prop_0.ttrs", Prop, 0},
      {"prop_1000.ttrs", Max, -1},  // too large: this number would be that of the first FX archive
      {"prop_99999999999.ttrs", Max, -1},
      {"prop_x.ttrs", Max, -1},
      {"prop_.ttrs", Max, -1},
      {"prop", Max, -1},
      {"", Max, -1},
  };
  for (auto& [name, type, number] : kCases) {
    EXPECT_EQ(RecognizeAssetBundleTypeAndNumber(name), std::pair(type, number)) << name;
  }
  // The key is a base for the type plus the number plus one, so GUITexItem 2 ends in 003. A
  // missing number counts like 0, and both end in 001.
  EXPECT_EQ(AssetBundleLoader::GetAssetBundleIndex(Prop, -1), 21001);
  EXPECT_EQ(AssetBundleLoader::GetAssetBundleIndex(GUITexItem, 2), 27003);
}

TEST_F(AssetBundleTest, TurnsToTheNextMirror) {
  AssetBundleUrl url;
  // Turning to another mirror must also work while the list is still empty.
  url.SelectAlternativeUrl();
  EXPECT_EQ(url.GetUrl(true), "") << "there is none";
  url.SetAssetBundleUrls({"a", "b"});
  url.SelectAlternativeUrl();
  EXPECT_EQ(url.GetUrl(true), "b/Android_ETC1/1005201/");
  // The second mirror is selected at this point, a position that the new list of one no longer
  // has, so GetUrl has to come back to an existing entry.
  url.SetAssetBundleUrls({"c"});
  EXPECT_EQ(url.GetUrl(true), "c/Android_ETC1/1005201/") << "the list is shorter now";
  // The count matches the two calls of SelectAlternativeUrl, the one on the empty list included.
  EXPECT_EQ(url.GetUrlAlterCount(), 2);
}

TEST_F(AssetBundleTest, TakesOnlyWholeManifests) {
  auto& loader = AssetBundleLoader::Instance();
  auto url = std::make_shared<AssetBundleUrl>();
  // An archive with an unknown name does not spoil the manifest. It is left out, so one reference
  // remains of the two entries.
  ASSERT_TRUE(loader.ProcessMetaData(url, Manifest(Entry("prop.ttrs") + "," + Entry("what.ttrs")), true, false));
  EXPECT_EQ(loader.MetaAssetBundleRefs().Count(), 1);
  // The fourth text begins with a good entry and fails at the second, which shows that a manifest
  // is refused as a whole. After each refusal the prop archive of the earlier manifest must still
  // be listed.
  for (const std::string& broken : {std::string("[]"), std::string("{}"), std::string("{\"AssetBundles\":"),
                                    Manifest(Entry("fx.ttrs") + "," + Entry("world.ttrs", "\"x\"")),
                                    Manifest(R"("fx.ttrs":{"crc":1,"size":1})"), Manifest(R"("fx.ttrs":null)")}) {
    EXPECT_FALSE(loader.ProcessMetaData(url, broken, true, false)) << broken;
    EXPECT_TRUE(loader.MetaAssetBundleRefs().Find(21001)) << broken;
  }
  // Moves the prop archive from the meta list into the list in use, which the empty manifest below
  // must not clear.
  loader.SwitchToDownloadMode();
  ASSERT_TRUE(loader.ProcessMetaData(url, Manifest(""), true, false));
  loader.SwitchToDownloadMode();
  EXPECT_EQ(loader.AssetBundleRefs().Count(), 1) << "an empty manifest changes nothing";
}

TEST_F(AssetBundleTest, KeepsTheOrderOfTheManifest) {
  auto& loader = AssetBundleLoader::Instance();
  std::string manifest = Manifest(Entry("world.ttrs") + "," + Entry("prop_0.ttrs") + "," + Entry("animal.ttrs") + "," +
                                  Entry("prop.ttrs"));
  ASSERT_TRUE(loader.ProcessMetaData(std::make_shared<AssetBundleUrl>(), manifest, true, false));
  std::vector<int> keys;
  for (auto& [key, ref] : loader.MetaAssetBundleRefs()) keys.push_back(key);
  // The keys come in manifest order, not sorted. Both prop_0 and prop have the key 21001, so four
  // entries give three keys, and the shared one keeps its earlier place.
  EXPECT_EQ(keys, (std::vector{20001, 21001, 1001}));
}

TEST_F(AssetBundleTest, FailsWhenAnArchiveOfTheApplicationIsMissing) {
  TemporaryFolder folder;
  auto url = std::make_shared<AssetBundleUrl>();
  // The folder stays empty, so the archive that the manifest names cannot be found there.
  url->AddAssetBundleUrl(folder.Path());
  auto& loader = AssetBundleLoader::Instance();
  ASSERT_TRUE(loader.ProcessMetaData(url, Manifest(Entry("prop.ttrs")), true, false));
  loader.SwitchToDownloadMode();
  loader.StartRoutine(loader.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
  engine::Scenes::Run(1);
  EXPECT_EQ(loader.GetState(), LoaderStates::AssetBundle_Failed);
  EXPECT_EQ(loader.GetResult()->ResultCode, SystemResultCode::AssetBundle_Exception);
  EXPECT_FALSE(loader.IsFullAssetsLoaded());
  loader.StartRoutine(loader.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
  // The list is cleared after the second loading was started and before the scenes run again.
  loader.ClearAll();
  engine::Scenes::Run(1);
  EXPECT_EQ(loader.GetState(), LoaderStates::AssetBundle_Loading) << "the loading goes on, although the list is gone";
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(AssetBundleTest, OpensWhatLiesOnThisDevice) {
  GameConfig::Build::AssetBundleSrcForAndroid = AssetBundleSource::StreamingAssets;
  TemporaryFolder folder;
  std::string bytes = engine::PackArchive({{"Bell", "text", "ding"}});
  // The version is taken from the very bytes that are written below, so that it fits the file.
  auto version = engine::ArchiveVersion::Of(bytes);
  auto url = std::make_shared<AssetBundleUrl>();
  url->AddAssetBundleUrl(folder.Path());
  // GetUrl adds subfolders for the platform and the version to the folder's path, and they must
  // exist before the file is written.
  engine::Files::MakeFolder(url->GetUrl(true));
  engine::Files::Write(url->GetUrl(true) + "prop.ttrs", bytes);
  // Steps the loading routine by hand until it has ended. IsDone is asked first, so the archive is
  // not touched after a failed loading.
  auto open = [&](std::shared_ptr<IAssetBundleRef> ref) {
    engine::Routine load = ref->Load([](auto&, float) {});
    EXPECT_TRUE(RunUntil([&] { return !load.Step(); }));
    return ref->IsDone() && ref->AssetBundle()->Contains("Bell");
  };
  EXPECT_TRUE(open(std::make_shared<AssetBundleRefSA>(url, "prop", version)));
  EXPECT_TRUE(open(std::make_shared<AssetBundleRefObb>(url, "prop", version)));
  EXPECT_TRUE(open(std::make_shared<AssetBundleRefSAWWW>(url, "prop", version)));
  // The hash is in the local data after these loads, and a new reference that has loaded nothing
  // itself already reports the archive as cached.
  EXPECT_EQ(DataManager::Instance().Local->GetAssetBundleHash("prop"), version.Hash);
  EXPECT_TRUE(AssetBundleRefSAWWW(url, "prop", version).IsCaching());

  // No world archive was written, so this loading has to end with a result instead of an open
  // archive.
  auto broken = std::make_shared<AssetBundleRefObb>(url, "world", version);
  EXPECT_FALSE(open(broken));
  EXPECT_EQ(broken->Result()->ResultCode, SystemResultCode::AssetBundle_Exception);
  // The setting is global and outlives the test. The checks above are EXPECTs, so a failed one
  // does not skip this line.
  GameConfig::Build::AssetBundleSrcForAndroid = AssetBundleSource::Mixed_Full;
}
