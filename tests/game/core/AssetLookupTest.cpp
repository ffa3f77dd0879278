/*
 * Packs three small archives into a temporary folder, lets the loader load them through a
 * manifest, and then looks assets up by type, number and name. Each test gets its archives from
 * the fixture's constructor, which goes through the same steps as a real start: manifest, switch
 * to download mode, download. The second test checks the exact complaints for a missing asset and
 * for a missing archive.
 */
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TextAsset.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/ResourceHelper.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

using engine::TextAsset;

namespace {

// The application comes with three archives: one without a number, number 1 and number 3.
class AssetLookupTest : public engine::EngineTest {
 protected:
  AssetLookupTest() {
    std::string manifest;
    const std::pair<std::string, std::string> kArchives[] = {
        {"guitex", "GUITex"}, {"guitex_1", "GUITex_001"}, {"guitex_3", "GUITex_003"}};
    for (auto& [name, folder] : kArchives) {
      std::string path = "Assets/Abs/" + folder + "/";
      // Each archive has the same Tip/Same.txt with its own name as the text, so the text read
      // tells which archive answered. The second file exists in one archive alone and serves the
      // search for a number.
      std::string bytes =
          engine::PackArchive({{path + "Tip/Same.txt", "text", name}, {path + name + ".txt", "text", ""}});
      engine::Files::Write(folder_.Path() + "/Android_ETC1/1005201/" + name + ".ttrs", bytes);
      manifest += std::string(manifest.empty() ? "\"" : ",\"") + name +
                  R"(.ttrs":{"hash":"00112233445566778899aabbccddeeff","crc":1,"size":1})";
    }
    auto url = std::make_shared<AssetBundleUrl>();
    url->AddAssetBundleUrl(folder_.Path());
    EXPECT_TRUE(loader_.ProcessMetaData(url, "{\"AssetBundles\":{" + manifest + "}}", true, false));
    loader_.SwitchToDownloadMode();
    loader_.StartRoutine(loader_.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
    // The download is a routine and advances while the scenes run, so the lookups have to wait for
    // it.
    engine::Scenes::Run(2);
    EXPECT_TRUE(loader_.IsFullAssetsLoaded());
  }

  TemporaryFolder folder_;
  AssetBundleLoader& loader_ = AssetBundleLoader::Instance();
};

}  // namespace

TEST_F(AssetLookupTest, FindsAssetsByTypeNumberAndName) {
  using enum E_BUNDLE_TYPE;
  // Both -1 and 0 lead to the archive without a number. The path is asked for in lower case
  // although it was packed as Tip/Same.txt, so case must not matter.
  const std::pair<int, std::string> kCases[] = {{-1, "guitex"}, {0, "guitex"}, {1, "guitex_1"}, {3, "guitex_3"}};
  for (auto& [number, text] : kCases) {
    auto asset = ResourceHelper::Load<TextAsset>(GUITex, number, "tip/same.txt");
    ASSERT_TRUE(asset) << number;
    EXPECT_EQ(*asset->Bytes, text);
  }
  EXPECT_EQ(loader_.GetBundleNumber(GUITex, "Tip/Same"), -1);
  EXPECT_EQ(loader_.GetBundleNumber(GUITex, "guitex_1"), 1);
  // There is no number 2, and the search by name does not get past it, although number 3 can be
  // loaded when it is given.
  EXPECT_EQ(loader_.GetBundleNumber(GUITex, "guitex_3"), AssetBundleLoader::InvalidBundleNumber) << "behind a gap";
  // All three archives have a matching file, yet a single asset comes back.
  EXPECT_EQ(loader_.LoadAll(GUITex, "TIP", typeid(TextAsset)).size(), 1u);
}

TEST_F(AssetLookupTest, TellsWhatIsMissing) {
  using enum E_BUNDLE_TYPE;
  EXPECT_FALSE(ResourceHelper::Load<TextAsset>(GUITex, 0, "Tip/Other.txt"));
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"couldn't find asset : Tip/Other.txt bundle#=0"});
  // Here the whole archive is gone, not just one asset in it, and the complaint has to tell the
  // two cases apart.
  loader_.UnloadAll(GUITex, 1, true);
  EXPECT_FALSE(loader_.LoadAssetAsync(GUITex, 1, "Tip/Same.txt", typeid(TextAsset)));
  EXPECT_EQ(TakeComplaints(),
            std::vector<std::string>{"No AssetBundle, BundleType:GUITex BundleNo:1 Name:Tip/Same.txt"});
}
