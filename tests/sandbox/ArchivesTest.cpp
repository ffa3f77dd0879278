/*
 * Drives the asset bundle loader against a local sandbox server and checks its states, result
 * codes and the number of archive requests. The fixture sets a bundle version, clears the archive
 * cache and points the loader at the sandbox. Each test then loads a manifest before asking for
 * archives, stepping the scenes until the routine ends. Faults are queued on the sandbox just
 * before the request that should meet them. The loader is a singleton, so state carries over
 * between steps of a test.
 */
#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/files/Files.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/SystemResult.h"
#include "sandbox/Sandbox.h"
#include "tests/support/EngineTest.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TemporaryFolder.h"

namespace {

constexpr const char* kManifest = "Meta.json";
constexpr const char* kGameData = "gamedata.ttrs";

// A client that gets its archives from the sandbox.
class ArchivesTest : public engine::EngineTest {
 protected:
  ArchivesTest() {
    GameManager::EntryMeta->BundleVersion = "1005201";
    // The cache is shared by the whole process; an archive left in it by an earlier test would
    // spoil the download counts.
    engine::ArchiveCache::Instance().Clear();
    loader_.SetAssetBundleUrls({sandbox_->AssetUrl()});
  }
  // EntryMeta outlives the fixture, so the version is reset here to keep it from reaching other
  // tests.
  ~ArchivesTest() override { *GameManager::EntryMeta = {}; }

  void Run(engine::Routine routine) {
    engine::RoutineHandle running = loader_.StartRoutine(std::move(routine));
    // The comma runs a scene step first and then yields the handle's state, so the routine
    // advances on every poll.
    EXPECT_TRUE(RunUntil([&] { return engine::Scenes::Run(0.1), !running.IsRunning(); }));
  }
  void Open() {
    loader_.SwitchToDownloadMode();
    Run(loader_.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
  }
  SystemResultCode Result() const { return loader_.GetResult()->ResultCode; }

  // Declared before loader_ and initialised before the constructor body, which needs its address.
  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  AssetBundleLoader& loader_ = AssetBundleLoader::Instance();
};

}  // namespace

TEST_F(ArchivesTest, AreDownloadedOnce) {
  Run(loader_.DownloadMetaFile(kManifest));
  ASSERT_EQ(loader_.GetState(), LoaderStates::Meta_Ready);
  EXPECT_TRUE(loader_.HasToDownloadNewAssetBundle());
  EXPECT_GT(loader_.GetTotalDownloadableSize(), 0);
  Open();
  ASSERT_EQ(loader_.GetState(), LoaderStates::AssetBundle_Ready);
  EXPECT_TRUE(loader_.IsFullAssetsLoaded());
  EXPECT_TRUE(loader_.AssetBundleRefs().Find(1)->AssetBundle());

  Run(loader_.DownloadMetaFile(kManifest));
  EXPECT_FALSE(loader_.HasToDownloadNewAssetBundle());
  Open();
  EXPECT_TRUE(loader_.IsFullAssetsLoaded());
  // Still one request after two calls to Open: the second was served without the server.
  EXPECT_EQ(sandbox_->CountOf(kGameData), 1);

  loader_.ClearAll();
  EXPECT_FALSE(loader_.IsAssetBundleLoaded()) << "the next start opens them again";
}

TEST_F(ArchivesTest, FailWithTheReason) {
  sandbox_->Misbehave(kManifest, {.Status = 503});
  Run(loader_.DownloadMetaFile(kManifest));
  EXPECT_EQ(loader_.GetState(), LoaderStates::Meta_Ready) << "the second attempt";
  sandbox_->Misbehave(kGameData, {.Status = 404});
  Open();
  EXPECT_EQ(loader_.GetState(), LoaderStates::AssetBundle_Failed);
  EXPECT_EQ(Result(), SystemResultCode::AssetBundle_FileNotFound);
  // A 404 ends the download after one request, whereas the 500 below is tried again.
  EXPECT_EQ(sandbox_->CountOf(kGameData), 1);

  sandbox_->Misbehave(kGameData, {.Status = 500}, 3);
  Run(loader_.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
  EXPECT_EQ(Result(), SystemResultCode::AssetBundle_Exception);
  // The count is cumulative: one request from the 404 plus three failed attempts makes 4.
  EXPECT_EQ(sandbox_->CountOf(kGameData), 4);
  TakeComplaints();

  sandbox_->Misbehave(kManifest, {.Status = 404}, 3);
  Run(loader_.DownloadMetaFile(kManifest));
  EXPECT_EQ(loader_.GetState(), LoaderStates::Meta_Failed);
  EXPECT_EQ(Result(), SystemResultCode::Meta_FileNotFound);
}

TEST_F(ArchivesTest, ComeFromTheApplicationWhenTheServersHaveNone) {
  TemporaryFolder folder;
  engine::Files::SetFolders("", "", folder.Path());
  Run(loader_.DownloadMetaFileForMixedOtaMode(kManifest, false));
  EXPECT_EQ(loader_.GetState(), LoaderStates::Meta_Failed) << "the application has no manifest";

  // The folder name must match the BundleVersion set by the fixture, 1005201.
  engine::Files::Write(
      folder.Path() + "/Android_ETC1/1005201/Meta.json",
      R"({"AssetBundles":{"prop.ttrs":{"hash":"00112233445566778899aabbccddeeff","crc":1,"size":1}}})");
  sandbox_->Misbehave(kManifest, {.Status = 404});
  Run(loader_.DownloadMetaFileForMixedOtaMode(kManifest, false));
  EXPECT_EQ(loader_.GetState(), LoaderStates::Meta_Ready);
  EXPECT_TRUE(loader_.MetaAssetBundleRefs().Find(21001));
  EXPECT_FALSE(loader_.HasToDownloadNewAssetBundle());

  // The single queued 404 was used up by the previous run, so the server's manifest is compared
  // with the built-in one this time.
  Run(loader_.DownloadMetaFileForMixedOtaMode(kManifest, false));
  EXPECT_TRUE(loader_.HasToDownloadNewAssetBundle()) << "the servers' own archive is not built in";
}
