// The title scene's chains of steps, and the steps that only this scene uses.

#include "engine/platform/device/Device.h"
#include "engine/platform/log/Log.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/config/EntryMetaDownload.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/SystemResult.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/AccountRequests.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/scenes/PlayersAnswer.h"
#include "game/text/StringUtil.h"

using engine::Routine;
using GameManager::LoginTipType;
using GameObservable::Fail;
using GameObservable::Succeed;
using Step = FrontendSceneMain::Step;

// Makes a step from a short piece of work. The work runs when the step gets its observer, not when
// the chain is built. If the scene is gone by then, there is no Succeed either, and the chain
// stops there.
template <class Work>
Step FrontendSceneMain::Do(Work work) {
  return Step::Create([scene = Scene(this), work](const StepObserver& observer) {
    if (!scene) return;
    work(*scene);
    Succeed(observer);
  });
}

// Makes a step from a routine. The routines are static and get the scene as a checked reference,
// because a routine may be resumed after the scene has been destroyed. Each of them has to report
// to the observer itself.
Step FrontendSceneMain::Run(Routine (*routine)(Scene, StepObserver)) {
  return Step::FromRoutine(
      [scene = Scene(this), routine](StepObserver observer) { return routine(scene, std::move(observer)); });
}

// ---- The chains

Step FrontendSceneMain::GetFrontendFlowPhase1() {
  // The entry meta has to be downloaded first, because SetGateVersion reads the bundle version
  // from it.
  return GameObservable::GetObservable_WaitForNetworkAvailable().Concat(
      GameObservable::GetObservable_DownloadEntryMeta(), GetObservable_SetGateVersion(),
      GameObservable::GetObservable_SetAssetUrl(), GetObservable_ShowGameTitle());
}

Step FrontendSceneMain::GetFrontendFlowPhase2() {
  // Counted while the chain is being built, so the bar's total has grown before the first of these
  // steps runs. Building a chain without running it would therefore leave the bar short.
  totalStartUpPhase += 2;
  return GetObservable_HideLoginButton().Concat(
      GetObservable_ShowProgressBar(), GetObservable_UpdateStartUpProgress(), GetObservable_CheckClientVersion(),
      GetObservable_UpdateStartUpProgress(), GameObservable::GetObservable_PrepareAssetBundleMeta(),
      GetObservable_UpdateStartUpProgress());
}

Step FrontendSceneMain::GetFrontendFlowEnterGame() { return GetFrontendFlowPhase1().Concat(GetFrontendFlowPhase2()); }

Step FrontendSceneMain::GetFrontendFlowGuestLoginMenu() {
  // Both parts are built before a step of either runs. What the second part reads while it is
  // built, such as the entry meta, must therefore exist already.
  Step phase2 = GetFrontendFlowPhase2();
  return phase2.Concat(GetFrontendFlowAuthAndLoadAssetBundle());
}

// Builds the sign-in and the loading of assets as two chains that run side by side.
// GameManager::EntryMeta must be set before the call, because it is read here and not in a step.
Step FrontendSceneMain::GetFrontendFlowAuthAndLoadAssetBundle() {
  const EntryMetaInfo& meta = *GameManager::EntryMeta;
  if (meta.IsApl() && meta.IsStoreReviewGuestLogin) {
    engine::Log("------ Apl GuestLogin Start ------");
    // Clearing both flags makes the choice below fall on the guest's chain, whatever was selected
    // before.
    addressLogin = walletLogin = false;
    MakeAndSetGuestId();
  } else {
    engine::Log("------ Not Apl GuestLogin -------");
    engine::Log("IsApl:{} IsStoreReviewGuestzLogin:{}", meta.IsApl(), meta.IsStoreReviewGuestLogin);
  }
  totalStartUpPhase += 3;
  // The way to sign in is fixed here. Changing the flags after the chain has been built has no
  // effect on which steps it contains.
  Step connect = addressLogin || walletLogin
                     ? GetObservable_LoginWallet().Concat(GetObservable_ConfirmDownloadingNewAssets(),
                                                          GetObservable_UpdateStartUpProgress(),
                                                          GameObservable::GetObservable_AuthAndConnectEntryServer(0))
                     : GetObservable_LoginGuest().Concat(GetObservable_ConfirmDownloadingNewAssets(),
                                                         GameObservable::GetObservable_ConnectEntryServer(0));
  connect = connect.Concat(GetObservable_UpdateStartUpProgress(), GameObservable::GetObservable_SaveStartUserID(),
                           GetObservable_UpdateStartUpProgress(), GetObservable_WaitForGameDataReady(),
                           GetObservable_ConnectToGameServer(), GetObservable_UpdateStartUpProgress());
  // The chains are merged and not joined end to end, because they depend on each other:
  // WaitForGameDataReady in the first one waits until BlueprintStorage is loaded, and the second
  // one may reset that storage and then loads the game data.
  return connect.Merge(
      GetObservable_LoadAssetBundlesIfNoUpdates().Concat(GameObservable::GetObservable_LoadGameData()));
}

// ---- The steps

Step FrontendSceneMain::GetObservable_SetGateVersion() {
  return Do([](FrontendSceneMain& scene) { scene.ShowBundleVersion(GameManager::EntryMeta->BundleVersion); })
      .NextFrame();
}

Step FrontendSceneMain::GetObservable_ShowGameTitle() {
  return Do([](FrontendSceneMain& scene) {
    scene.progressView->SetValue(0);
    scene.ShowGameTitle();
  });
}

Step FrontendSceneMain::GetObservable_HideLoginButton() {
  return Do([](FrontendSceneMain& scene) { scene.loginButtonObj->SetActive(false); });
}

Step FrontendSceneMain::GetObservable_ShowProgressBar() {
  return Do([](FrontendSceneMain& scene) { scene.progressView->object->SetActive(true); });
}

Step FrontendSceneMain::GetObservable_UpdateStartUpProgress() {
  // The next step starts a frame later, so the new value can be drawn before it.
  return Do([](FrontendSceneMain& scene) { scene.AdvanceStartUpProgress(); }).NextFrame();
}

Step FrontendSceneMain::GetObservable_CheckClientVersion() { return Step::Of(SystemResult::Success).NextFrame(); }

Step FrontendSceneMain::GetObservable_ConfirmDownloadingNewAssets() { return Run(ConfirmDownloadingNewAssets); }
Step FrontendSceneMain::GetObservable_LoadAssetBundlesIfNoUpdates() { return Run(LoadAssetBundlesIfNoUpdates); }
Step FrontendSceneMain::GetObservable_WaitForGameDataReady() { return Run(WaitForGameDataReady); }
Step FrontendSceneMain::GetObservable_ConnectToGameServer() { return Run(ConnectToGameServer); }

// Lets the sign-in go on if there is nothing to download. In the other cases it doesn't report
// success, so this chain stops here and the download scene takes over.
Routine FrontendSceneMain::ConfirmDownloadingNewAssets(Scene, StepObserver observer) {
  GameManager::StartState = LoginTipType::DownloadingNewAssets;
  if (!AssetBundleLoader::Instance().HasToDownloadNewAssetBundle() && !GameManager::IsReload) {
    Succeed(observer);
    co_return;
  }
  // Cleared at once, so that a reload leads to the download scene a single time and the next
  // sign-in can pass.
  GameManager::IsReload = false;
  using GameConfig::AssetBundle::DownloadSizeInMBWithoutUserConfirmationOnWifi;
  bool isOnWifi = engine::Device::NetworkState() == engine::Device::Network::Wifi;
  // The limit is ten times the setting: with a setting of 5, a size of 49 is small and one of 50
  // is not.
  bool isSmall = GameObservable::GetDownloadSize() < DownloadSizeInMBWithoutUserConfirmationOnWifi * 10;
  // The player is asked unless the download is small and the device is on Wi-Fi.
  if (!isOnWifi || !isSmall) {
    std::string question = StringUtil::GetAppUIString("ABProgress_Confirm", GameObservable::GetDownloadSizeText());
    auto answer = std::make_shared<PlayersAnswer>(question);
    co_yield answer;
    if (observer.HasEnded()) co_return;
    if (answer->IsNo()) GameManager::Quit();
    // This also covers a question that disappeared without an answer, for which IsNo() is false as
    // well.
    if (!answer->IsYes()) co_return;
  }
  // The download scene continues the sign-in.
  SceneHelper::LoadDownloadScene();
}

Routine FrontendSceneMain::LoadAssetBundlesIfNoUpdates(Scene scene, StepObserver observer) {
  if (!scene) co_return;
  // Without archives there is nothing to load, so the assets' part of the bar is full from the
  // start.
  scene->SetAssetProgress(GameConfig::Build::UseAssetBundle() ? 0 : 1);
  AssetBundleLoader& loader = AssetBundleLoader::Instance();
  bool isFromServers = GameConfig::Build::UseAssetBundleFromWWW() ||
                       GameConfig::Build::AssetBundleSrc() == AssetBundleSource::Mixed_Full;
  bool isKnown = isFromServers || GameConfig::Build::UseAssetBundleFromStreamingAssets();
  // New archives are downloaded in the download scene instead.
  bool isWanted = GameConfig::Build::UseAssetBundle() && !loader.HasToDownloadNewAssetBundle() && isKnown;
  if (isWanted && !loader.IsAssetBundleLoaded()) {
    loader.SwitchToDownloadMode();
    // The size of all archives together, so that the bar moves by bytes and not by the number of
    // archives.
    std::int64_t total = 0;
    for (auto& [key, archive] : loader.AssetBundleRefs()) total += archive->Size();
    auto progress = GOAction<std::string, AssetProgress>::New(scene->object);
    progress->OnLive([scene, total](const std::string&, const AssetProgress& of) {
      // Adds the finished part of the current archive to the bytes of those before it. With a
      // total of 200, 50 bytes done before and an archive of 100 at 0.5, done is 100 and the bar's
      // part is half full.
      double done = of.progress * static_cast<double>(of.size) + static_cast<double>(of.totalDownloadedSize);
      if (total > 0) scene->SetAssetProgress(static_cast<float>(done / static_cast<double>(total)));
    });
    // The loader runs the download and this routine merely waits for it. The loading is thus not
    // part of this routine, which may end earlier.
    engine::RoutineHandle loading =
        loader.StartRoutine(loader.DownloadAssetBundles(AssetBundleBuildType::Full, progress));
    co_yield loading;
    // The design tables have to be loaded again, from these archives.
    BlueprintStorage::Instance().Reset();
    // Checked after the reset, so that the old tables are dropped even if nobody waits for this
    // step any longer.
    if (observer.HasEnded()) co_return;
  }
  // Stands outside the block above, so that a failed state is reported even if no loading was
  // started in this call.
  if (isWanted && loader.GetState() == LoaderStates::AssetBundle_Failed) {
    Fail(observer, loader.GetResult());
    co_return;
  }
  // Checked again, because the scene may have been destroyed during the wait.
  if (scene) scene->SetAssetProgress(1);
  Succeed(observer);
}

Routine FrontendSceneMain::WaitForGameDataReady(Scene, StepObserver observer) {
  GameManager::StartState = LoginTipType::GameDataReady;
  // The loading itself happens in the chain that runs beside this one. Here the state is just
  // looked at once per frame.
  while (!BlueprintStorage::Instance().IsLoaded()) {
    co_yield nullptr;
    if (observer.HasEnded()) co_return;
  }
  Succeed(observer);
}

Routine FrontendSceneMain::ConnectToGameServer(Scene, StepObserver observer) {
  GameManager::StartState = LoginTipType::ConnectToGameServer;
  GameManager::SetSingleMode(false);
  // Has to come before the session begins. Later, it could throw away jobs that belong to the new
  // session.
  JobHelper::Clear();
  GameManager::Account->LoginCount++;
  // Shared with NetworkManager, which gets it below. This routine reads from it when the town is
  // ready.
  auto context = std::make_shared<AuthCtxStart>();
  NetworkManager::Instance().BeginDSAuthSession(context);
  while (!context->IsTownReady()) {
    co_yield nullptr;
    if (observer.HasEnded()) co_return;
  }
  GameManager::StartState = LoginTipType::LoginEnd;
  NetworkHelper::SendFireBaseToken();
  Succeed(observer);
}

// ---- The progress bar

void FrontendSceneMain::AdvanceStartUpProgress() {
  // The start-up part of the bar grows with the share of phases done: in phase 2 of 8, it is a
  // quarter of ProgressRatioForStartUp. Both counts are converted first, because dividing integers
  // would give 0 until the last phase.
  currentStartUpPhase++;
  startUpProgress =
      ProgressRatioForStartUp * static_cast<float>(currentStartUpPhase) / static_cast<float>(totalStartUpPhase);
  ShowProgress();
}

// The bar may step back, because a new chain adds its steps to the total.
void FrontendSceneMain::ShowProgress() { progressView->SetValue(startUpProgress + assetProgress); }

// Expects a part from 0 to 1, which is scaled to the assets' share of the bar. The start-up share
// is kept apart, so the two chains can move the bar without overwriting each other's progress.
void FrontendSceneMain::SetAssetProgress(float part) {
  assetProgress = ProgressRatioForAssets * part;
  ShowProgress();
}
