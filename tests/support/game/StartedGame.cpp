#include "tests/support/game/StartedGame.h"

#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/touch/Finger.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/CatchUpLoading.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/start/GameFlow.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/AppBlueprintStorage.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/manager/RetakePortraits.h"
#include "tests/support/Browser.h"
#include "tests/support/BuildFolder.h"
#include "tests/support/OtherThreads.h"

#include <gtest/gtest.h>

#include <cstdlib>

void StartedGame::ForgetPlayer() { engine::Preferences::Instance().Clear(); }
void StartedGame::ForgetArchives() { engine::ArchiveCache::Instance().Clear(); }

StartedGame::StartedGame(const std::string& entryMetaUrl) {
  engine::Files::SetFolders("", "", InBuildFolder("application"));
  engine::Resources::SetLocal(engine::AssetSource::OpenFolder(InBuildFolder("application/resources")));
  // Resets what the last game has left behind.
  GameManager::StartState = GameManager::LoginTipType::Start;
  GameManager::applicationFocusedAt = {};
  WidgetManager::Instance().lastWarningTime = {};
  GameManager::EntryMeta = std::make_shared<EntryMetaInfo>();
  GameManager::EntryMetaUpdatedAt = {};
  GameManager::Account->Reset();
  DataManager::Instance().AssoicationData = std::make_shared<AssoicationData>();
  AsyncLoaderManager::Instance().UnloadTown(false);
  JobHelper::Unlock();  // the last game may have ended while it loaded a town, with the jobs locked
  // Other tests run at the same time, so the browser needs an address of this process to return to.
  for (WalletSetting& wallet : GameSetting::Instance().Wallet) {
    wallet.logoutUri = FreeAddress();
    wallet.redirectUri = wallet.logoutUri + "/";
  }
  // The address is set after GameSetting::Instance() above has loaded the settings, because a developer's own copy of
  // them may name other servers.
  GameConfig::Build::EntryMetaUrl = entryMetaUrl;
  engine::Scenes::Load("FrontendMenu");
}

StartedGame::~StartedGame() {
  // Clears only what would disturb the next game, not everything that ends with a process.
  NetworkManager::Instance().EndAuthSessions();
  GameManager::UnloadGame();
  GameFlow::Dispose();
  AssetBundleLoader::Instance().ClearAll();
  engine::Scenes::Reset();
  BlueprintStorage::Instance().Tables = {};
  BlueprintStorage::Instance().Reset();
  AppBlueprintStorage::Instance().Tables = {};
  AppBlueprintStorage::Instance().Reset();
  engine::Resources::SetLocal(nullptr);
}

void StartedGame::Frame() {
  FinishWithOtherThreads();
  engine::Clock::Turn(1.0 / 60);
  engine::Scenes::RunFrame();
}

void StartedGame::LoadAll() {
  CatchUpLoading([] {
    FinishWithOtherThreads();
    engine::Scenes::RunFrame();
  });
}

bool StartedGame::RunUntil(const std::function<bool()>& condition, double seconds) {
  for (double end = engine::Clock::RealTime() + seconds; !condition(); Frame()) {
    if (engine::Clock::RealTime() > end) return false;
  }
  return true;
}

bool StartedGame::Touch(const std::string& name) {
  double end = engine::Clock::RealTime() + 20;
  if (engine::Finger(Frame).Touch(name, [end] { return engine::Clock::RealTime() > end; })) return true;
  ADD_FAILURE() << "No finger reaches " << name << ": " << engine::Finger::WhyUnreachable(name);
  return false;
}

void StartedGame::Rest(const std::string& picture) {
  double end = engine::Clock::Time() + 1;
  RunUntil([end] { return engine::Clock::Time() > end; });
  TakePicture(picture);
}

void StartedGame::TakePicture(const std::string& name) {
  if (const char* folder = std::getenv("KIVRA_PICTURES")) {
    LoadAll();
    if (GameManager::IsTownActive() && engine::Display::OpenOffScreen()) RetakePortraits();
    engine::Display::SavePicture(std::string(folder) + "/" + name + ".png");
    engine::Display::Close();  // otherwise all later frames would be drawn, too
  }
}
