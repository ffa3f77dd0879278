/*
 * Downloads the game's archives while a story plays, then carries the player on into the town.
 * Start() launches the Download() routine, which shows progress on whichever screen is set and
 * waits for the loader. If the loader has failed, the routine reports the result and stops there;
 * otherwise it calls Finish(). Finish() builds one chain of steps that loads the game data,
 * connects to the servers and visits the town, and that chain no longer depends on this scene.
 */
#include "game/scenes/DownloadSceneMain.h"

#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/start/GameFlow.h"
#include "game/core/start/GameObservable.h"
#include "game/core/start/GameObserver.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/Sequence.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/services/SoundManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/download/DownloadScreen.h"
#include "game/ui/screens/download/DownloadScreenplay.h"

using GameObservable::Step;

static const engine::Declares<DownloadSceneMain> declaredDownloadSceneMain("DownloadSceneMain", [](auto& type) {
  type.Field("downloadScreen", &DownloadSceneMain::downloadScreen);
  type.Field("downloadScreenHQ", &DownloadSceneMain::downloadScreenHQ);
  type.Field("screenplay", &DownloadSceneMain::screenplay);
  type.Operation("FinishDownload", &DownloadSceneMain::FinishDownload);
  type.Operation("FinishDownloadWallet", &DownloadSceneMain::FinishDownloadWallet);
});

void DownloadSceneMain::Awake() {
  GameManager::Awake(this);
  AssetBundleLoader::Instance().SwitchToDownloadMode();
}

void DownloadSceneMain::Start() {
  GameManager::Start();
  EventLogManager::Instance().FirstTimeExperience("data_dl_start");
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::SCENE_CHANGED,
                                          {std::make_shared<SceneChangedEventArgs>(SceneType::Download)});
  SoundManager::Instance().PlayBgmAndAmbienceSound();
  if (screenplay) PlayStory();
  StartRoutine(Download());
}

// Plays the story's parts in random order, because few downloads last long enough to show all of them.
void DownloadSceneMain::PlayStory() {
  using Story = DownloadScreenplay;
  // Turns a member function of the screenplay into a callable without arguments. The routine is
  // created when that callable is called, not while the list is built.
  auto scene = [story = screenplay](engine::Routine (Story::*play)()) {
    return [story, play] { return (story.Get()->*play)(); };
  };
  DownloadScreen::Scenes groups = {{scene(&Story::Scene1), scene(&Story::Scene2)},
                                   {scene(&Story::Scene3), scene(&Story::Scene4)},
                                   {scene(&Story::Scene5)},
                                   {scene(&Story::Scene6)},
                                   {scene(&Story::Scene7)}};
  // Moves whole groups, not single scenes. An order such as 5, 1-2, 7, 3-4, 6 can come out, but
  // Scene2 still directly follows Scene1 in the list.
  Shuffle(groups);
  // The screen is looked up on the screenplay's own object, so that object must carry a
  // DownloadScreen.
  screenplay->GetComponent<DownloadScreen>()->Play(std::move(groups));
}

void DownloadSceneMain::Update() { GameManager::Update(); }

engine::Routine DownloadSceneMain::Download() {
  AssetBundleLoader& loader = AssetBundleLoader::Instance();
  engine::Ref<DownloadProgress> screen = downloadScreen.Get();
  if (!screen) screen = downloadScreenHQ.Get();
  if (screen) {
    auto progress = GOAction<std::string, AssetProgress>::New(screen->object);
    progress->OnLive(
        [screen](const std::string& archive, const AssetProgress& of) { screen->DisplayProgress(archive, of); });
    // The loader runs this routine itself, and the scene just waits for the handle.
    engine::RoutineHandle loading =
        loader.StartRoutine(loader.DownloadAssetBundles(AssetBundleBuildType::Full, progress));
    co_yield loading;
  }
  // A failed download must not reach Finish(), which would load game data from incomplete archives
  // and go on with the sign-in.
  if (loader.GetState() == LoaderStates::AssetBundle_Failed) {
    UIManager::Instance().ProcessSystemResult(loader.GetResult(), UIManager::ResultAction::Default);
    co_return;
  }
  // Wallet and address sign-ins both take the road with the authentication step. A guest connects
  // directly.
  Finish(FrontendSceneMain::walletLogin || FrontendSceneMain::addressLogin);
}

void DownloadSceneMain::Finish(bool withWallet) {
  EventLogManager::Instance().FirstTimeExperience("data_dl_end");
  BlueprintStorage::Instance().Reset();
  Step chain = GameObservable::GetObservable_LoadGameData().Concat(
      withWallet ? GameObservable::GetObservable_AuthAndConnectEntryServer(0)
                 : GameObservable::GetObservable_ConnectEntryServer(0));
  // Added before the visit to the town, so the ID is saved once the connection step is done. A
  // player who came from another scene skips this step.
  if (ComeFrom == SceneType::FrontendMenu) chain = chain.Concat(GameObservable::GetObservable_SaveStartUserID());
  // These steps do not need this scene. They go on until the player is in the town.
  chain.Concat(GameObservable::GetObservable_VisitTownInTown(std::make_shared<AuthCtxStart>()))
      .Subscribe(GameObserver::GetGameObserver("FinishDownload"))
      .EndWith(GameFlow::GetDisposable());
}
