/*
 * Implements the steps of the start-up and of town visits, the longer ones as coroutines and the
 * immediate ones through Do(). The steps pass no data along the chain: they share it through the
 * entry metadata, the AssetBundleLoader and GameManager. Their order therefore matters: the asset
 * address has to be set before the manifest is downloaded, and the manifest read before other
 * steps ask whether there are new archives. After a wait, a routine checks HasEnded(), because its
 * flow may have been ended in the meantime.
 */
#include "game/core/start/GameObservable.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameManager.h"
#include "game/core/OperatorReports.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/SystemResult.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/DeviceCapOptOut.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/NetworkManager.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/net/transport/EntryPointClient.h"
#include "game/npc/dialog/DialogStorage.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/scenes/PlayersAnswer.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/StringUtil.h"

#include <stdexcept>

using engine::Routine;
using engine::RoutineHandle;
using engine::Device::Network;
using GameManager::LoginTipType;

namespace GameObservable {
namespace {

constexpr double kSecondsBetweenNetworkChecks = 0.25;
constexpr std::int64_t kBytesInMegabyte = 1024 * 1024;

void Mark(std::string_view step) { EventLogManager::Instance().FirstTimeExperience(step); }

// Starts a routine that continues even if its flow is ended, so that requests and file accesses are completed.
RoutineHandle StartForTheGame(Routine routine) { return GameManager::GameMain->StartRoutine(std::move(routine)); }

Routine WaitForNetworkAvailable(StepObserver observer) {
  // The first check comes before any wait, so the step succeeds at once if there is a network.
  // Otherwise it looks again four times a second, without a time limit.
  while (engine::Device::NetworkState() == Network::None) {
    co_yield engine::WaitForSeconds(kSecondsBetweenNetworkChecks);
    if (observer.HasEnded()) co_return;
  }
  engine::Log("Network: {}", engine::Device::NetworkState() == Network::Wifi ? "Wifi" : "WAN");
  Succeed(observer);
}

// Returns an empty routine if the source of the archives needs no manifest.
Routine ReadManifest() {
  if (!GameConfig::Build::UseAssetBundle()) return {};
  AssetBundleLoader& loader = AssetBundleLoader::Instance();
  std::string file = GameConfig::GetAssetBundleMetaFilename();
  if (GameConfig::Build::UseAssetBundleFromStreamingAssets()) {
    return loader.LoadMetaFileFromStreammingAssets(file, false);
  }
  if (GameConfig::Build::AssetBundleSrc() == AssetBundleSource::Mixed_Full) {
    return loader.DownloadMetaFileForMixedOtaMode(file, false);
  }
  return GameConfig::Build::UseAssetBundleFromWWW() ? loader.DownloadMetaFile(file) : Routine();
}

Routine PrepareAssetBundleMeta(StepObserver observer) {
  // An empty routine tests false, so the step then succeeds without reading anything.
  if (Routine manifest = ReadManifest()) {
    RoutineHandle reading = StartForTheGame(std::move(manifest));
    co_yield reading;
    if (observer.HasEnded()) co_return;
    AssetBundleLoader& loader = AssetBundleLoader::Instance();
    // The handle tells only that the reading is over. Whether it worked is in the state of the
    // loader.
    if (loader.GetState() == LoaderStates::Meta_Failed) {
      Fail(observer, loader.GetResult());
      co_return;
    }
  }
  AdjustUtilities::BundleMetaSuccess();
  Succeed(observer);
}

Routine NotifyDownloadingNewAssets(StepObserver observer) {
  if (!AssetBundleLoader::Instance().HasToDownloadNewAssetBundle()) {
    Succeed(observer);
    co_return;
  }
  auto answer =
      std::make_shared<PlayersAnswer>(StringUtil::GetUIString("alert_new_asset_updates", GetDownloadSizeText()), true);
  co_yield answer;
  // Loads the scene whatever the answer was, and reports nothing to the observer, so the steps
  // after this one do not run.
  if (!observer.HasEnded()) SceneHelper::LoadDownloadScene();
}

// Keep() holds the client until the exchange has ended.
using Client = std::shared_ptr<EntryPointClient>;
// The client is a parameter and so lives in the coroutine's frame. The exchange is a routine of
// the client and may outlast the flow, whose own pointer is gone once the flow has ended.
Routine Keep(Client client, Routine exchange) {
  co_yield std::move(exchange);
  client = nullptr;
}

RoutineHandle RequestEntryServer(const Client& client, std::int64_t townID) {
  return StartForTheGame(Keep(client, client->RequestEntryServer(GameManager::EntryMeta->GetEntryUrl(), townID)));
}

// Call this after the exchange has ended. Every code except Success counts as a failure, including
// a refusal by the server.
bool HasFailed(const Client& client) { return client->GetResult()->ResultCode != SystemResultCode::Success; }

Routine ConnectEntryServer(std::int64_t townID, StepObserver observer) {
  Mark("entry_point_start");
  GameManager::StartState = LoginTipType::ConnectEntryServer;
  auto client = std::make_shared<EntryPointClient>();
  RoutineHandle request = RequestEntryServer(client, townID);
  co_yield request;
  // If the flow was ended during the request, the request still finishes, but its result is
  // neither recorded nor reported.
  if (observer.HasEnded()) co_return;
  if (HasFailed(client)) {
    Mark("entry_point_failed");
    if (!client->GetResult()->LogMessage.empty()) engine::LogError("{}", client->GetResult()->LogMessage);
    Fail(observer, client->GetResult());
    co_return;
  }
  Mark("entry_point_end");
  Succeed(observer);
}

// Records the failure and reports it to the operators.
void ReportFailure(const Client& client, std::string step) {
  Mark(step);
  SendToLark(step + " " + client->GetResult()->LogMessage);
}

void AskWhetherToGoOn(std::string_view question) {
  FrontendSceneMain::ShowLoginErrMSg(StringUtil::GetAppUIString(question));
}

// Sends three requests with one client: for the nonce, for the check of the wallet and for the
// town's servers. Each starts only after the one before has succeeded, and HasFailed() is asked
// before the next request begins.
Routine AuthAndConnectEntryServer(std::int64_t townID, StepObserver observer) {
  Mark("entry_point_start");
  GameManager::StartState = LoginTipType::ConnectEntryServer;
  auto client = std::make_shared<EntryPointClient>();
  std::string url = GameManager::EntryMeta->GetEntryUrl();

  RoutineHandle request = StartForTheGame(Keep(client, client->RequestNonce(url)));
  co_yield request;
  if (observer.HasEnded()) co_return;
  if (HasFailed(client)) {
    // The observer is not told of this failure. The question to the player takes over, and the
    // chain neither completes nor fails.
    ReportFailure(client, "nonce_failed");
    AskWhetherToGoOn("Login_Failed_01");
    co_return;
  }
  request = StartForTheGame(Keep(client, client->RequestWalletAuth(url)));
  co_yield request;
  if (observer.HasEnded()) co_return;
  if (HasFailed(client)) {
    Fail(observer, client->GetResult());
    ReportFailure(client, "WalletAuth failed");
    AskWhetherToGoOn("Login_Failed_02");
    co_return;
  }
  request = RequestEntryServer(client, townID);
  co_yield request;
  if (observer.HasEnded()) co_return;
  if (HasFailed(client)) {
    if (!client->GetResult()->LogMessage.empty()) engine::LogError("{}", client->GetResult()->LogMessage);
    Fail(observer, client->GetResult());
    ReportFailure(client, "entry_point_failed");
    // Asks only after network errors. For a refusal, such as maintenance or a required update, the player reads the
    // reason, which the question would cover.
    using enum SystemResultCode;
    SystemResultCode code = client->GetResult()->ResultCode;
    if (code == EntryPoint_NetworkFailed || code == EntryPoint_HttpFailed) AskWhetherToGoOn("Login_Failed_03");
    co_return;
  }
  Mark("entry_point_end");
  Succeed(observer);
}

// Runs again with each LoadGameData step, so the tables and dialogs are skipped if they are
// already loaded. The adverts' cache is refreshed each time.
void LoadTables() {
  BlueprintStorage& tables = BlueprintStorage::Instance();
  if (!tables.IsLoaded()) {
    double start = engine::Clock::RealTime();
    tables.Load();
    engine::Log("Loading blueprints ({:.0f}ms)", (engine::Clock::RealTime() - start) * 1000);
    // Belongs inside the condition, after Load(): it runs only when the tables have just been
    // loaded.
    DeviceCapOptOut::Initialize();
  }
  DialogStorage& dialogs = DialogStorage::Instance();
  if (GameConfig::Dialog::PreloadVerbosaResource && !dialogs.IsLoaded()) dialogs.LoadAll();
  if (RewardAds::Find()) RewardAds::Find()->CacheBlueprint();
}

Routine LoadGameData(StepObserver observer) {
  if (GameConfig::Build::UseAssetBundle()) {
    AssetBundleLoader& loader = AssetBundleLoader::Instance();
    // Ends here, because the download scene runs this step again.
    if (loader.HasToDownloadNewAssetBundle()) co_return;
    while (!loader.IsAssetBundleLoaded() && !observer.HasEnded()) co_yield nullptr;
  }
  // The loop above ends either when the archives are open or when the flow has ended. This check
  // tells the two apart.
  if (observer.HasEnded()) co_return;
  // Keeps the exception beyond the catch block, so that it can be attached to the result for the
  // observer.
  std::exception_ptr failure;
  try {
    LoadTables();
  } catch (const std::exception&) {
    failure = std::current_exception();
  }
  if (!failure) {
    Succeed(observer);
    co_return;
  }
  // Gives up the sessions before the observer learns of the failure, since the town cannot be
  // loaded without the tables.
  NetworkManager::Instance().ReleaseAuthSessions();
  Fail(observer, SystemResult::New(SystemResultCode::Data_PreloadException)->SetException(failure));
}

// Returns a step that does its work at once.
template <class Work>
Step Do(Work work) {
  // The work is copied into the step, which may be subscribed long after Do() has returned, and
  // more than once. If the work throws, Succeed() is not reached.
  return Step::Create([work](const StepObserver& observer) {
    work();
    Succeed(observer);
  });
}

}  // namespace

void Succeed(const StepObserver& observer) {
  observer.Send(SystemResult::Success);
  observer.Complete();
}

void Fail(const StepObserver& observer, std::shared_ptr<SystemResult> result) {
  // The result travels inside an exception, because the observer's error channel takes an
  // exception_ptr.
  observer.Fail(std::make_exception_ptr(SystemResultException(std::move(result))));
}

Step GetObservable_WaitForNetworkAvailable() { return Step::FromRoutine(WaitForNetworkAvailable); }
Step GetObservable_SetAssetUrl() {
  // The address is read when the step runs, so the chain can be built before the entry metadata
  // has arrived.
  return Do([] { AssetBundleLoader::Instance().SetAssetBundleUrls({GameManager::EntryMeta->GetAssetUrl()}); });
}
Step GetObservable_PrepareAssetBundleMeta() { return Step::FromRoutine(PrepareAssetBundleMeta); }
Step GetObservable_NotifyDownloadingNewAssets() { return Step::FromRoutine(NotifyDownloadingNewAssets); }
Step GetObservable_ConnectEntryServer(std::int64_t townID) {
  // The lambda is not itself a coroutine. It passes the ID by value to one, whose frame keeps a
  // copy, so nothing refers to the lambda's capture after the first wait.
  return Step::FromRoutine([townID](StepObserver observer) { return ConnectEntryServer(townID, std::move(observer)); });
}
Step GetObservable_AuthAndConnectEntryServer(std::int64_t townID) {
  return Step::FromRoutine(
      [townID](StepObserver observer) { return AuthAndConnectEntryServer(townID, std::move(observer)); });
}

Step GetObservable_SaveStartUserID() {
  // Set when the step is created, so that the player sees it while the steps before are still running.
  GameManager::StartState = LoginTipType::SaveStartUserID;
  return Do([] { FrontendSceneMain::SetStartUserID(GameManager::Account->UserID()); });
}

Step GetObservable_LoadGameData() { return Step::FromRoutine(LoadGameData); }
Step GetObservable_LoadAvatarScene() { return Do(SceneHelper::LoadAvatarScene); }
Step GetObservable_LoadTown(std::shared_ptr<AuthCtxStart> authCtx) {
  return Do([authCtx] {
    // Without a context, or if the town is not ready, no job is pushed, yet the step still
    // succeeds.
    if (authCtx && authCtx->IsTownReady()) JobHelper::Push(Jobs::PrepareTownScene(authCtx));
  });
}
Step GetObservable_VisitTownInTown(std::shared_ptr<IAuthContext> authCtx) {
  // Succeeds as soon as the session has been begun, not when the player has arrived.
  return Do([authCtx] { NetworkManager::Instance().BeginDSAuthSession(authCtx); });
}

std::int64_t GetDownloadSize() {
  // Multiplies before dividing to keep one decimal, and rounds down: 1,200,000 bytes give
  // 12,000,000 / 1,048,576 = 11, which means 1.1 MB. Less than 104,858 bytes gives 0.
  return AssetBundleLoader::Instance().GetTotalDownloadableSize() * 10 / kBytesInMegabyte;
}

std::string GetDownloadSizeText() {
  std::int64_t size = GetDownloadSize();
  // Leaves out a zero after the point: 20 becomes "2MB", and 11 becomes "1.1MB".
  return size % 10 == 0 ? fmt::format("{}MB", size / 10) : fmt::format("{}.{}MB", size / 10, size % 10);
}

}  // namespace GameObservable
