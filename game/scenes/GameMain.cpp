/*
 * Sets up what lasts as long as the process, and then does a little work per frame. Awake
 * registers the managers and the handlers for scenes, focus, pausing, low memory and missing
 * browsers, once for the whole process. Losing the focus or being paused leads to SaveAll, which
 * sends unsent choices and stores the preferences. Update passes the Escape key to
 * TBackNavigation. OnNavigateBack is where a back step ends up if no screen takes it: it first
 * tries to close something in the town, and asks about quitting if nothing was open.
 */
#include "game/scenes/GameMain.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Url.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/masters/MasterManager.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/console/ConsoleManager.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/core/jobs/UIJobManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/net/NetworkManager.h"
#include "game/net/notices/PayloadJobDispatcher.h"
#include "game/net/signin/LoginManager.h"
#include "game/npc/NPCManager.h"
#include "game/npc/PerceptionManager.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/ImageMemoryCache.h"
#include "game/services/PackingManager.h"
#include "game/services/SoundManager.h"
#include "game/services/TipIconManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/services/native/TNativeCalls.h"
#include "game/services/quests/QuestManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/TBackNavigation.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/finds/DailyGiftManager.h"
#include "game/world/finds/LetterManager.h"
#include "game/world/finds/PackageManager.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "game/world/fish/AquaFishManager.h"
#include "game/world/fish/FishManager.h"
#include "game/world/fish/WildFishManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/play/PropFXManager.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/sky/SkyManager.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/SpecialtyMakerManager.h"

// Makes the method callable by its name. The text has to stay as it is if the method is renamed,
// or whatever refers to it by name would not find it.
static const engine::Declares<GameMain> declaredGameMain("GameMain", [](auto& type) {
  type.Operation("OnNavigateBack", &GameMain::OnNavigateBack);
});

// The fold over the comma registers from left to right, so the order of the template arguments is
// the order of the managers.
template <class... Managers>
static void Register(SceneType scope) {
  (GameManager::RegisterManager(scope, Managers::Instance()), ...);
}

// The managers are called in this order, and unloaded in the reverse order.
void GameMain::RegisterManagers() {
  // The map tool runs without these managers. The handlers that Awake installs are set up there
  // all the same.
  if (GameManager::IsMapToolMode()) return;
  // Managers of the same scope are spread over several calls, because the order counts across
  // scopes: in a town, TimerManager comes after JobManager and before DataManager. Merging the
  // calls by scope would change it.
  Register<InputManager, WorldEventManager, NetworkManager, SysJobManager, JobManager>(SceneType::All);
  Register<TimerManager>(SceneType::Town);
  Register<DataManager, AsyncLoaderManager, DelayLoaderManager, EventLogManager>(SceneType::All);
  Register<GridSystem, SkyManager>(SceneType::Town);
  Register<UIJobManager, WidgetManager, UIManager, SoundManager>(SceneType::All);
  Register<AssetChangesetManager, TriggerManager, DialogManager, PerceptionManager, QuestManager, CutsceneManager,
           PropFXManager>(SceneType::Town);
  Register<SiteManager, ShellfishManager, BuildingManager, FarmManager, RanchManager, FactoryManager, FieldDecoManager,
           FloorTileManager, AnimalManager, LivestockManager, FishManager, WildFishManager, TreeManager, LetterManager,
           PackageManager, SpecialtyMakerManager, NamePlateManager, FacilityManager, PetHouseManager>(
      SceneType::Outdoor);
  Register<InteriorManager, FurnitureManager, AquaFishManager>(SceneType::Indoor);
  Register<DailyGiftManager, AvatarManager, NPCManager, AgentManager, CreatureManager, TipIconManager, PetManager>(
      SceneType::Town);
  Register<TreasureBoxManager, LemurGameManager, MasterManager>(SceneType::Outdoor);
  // Registered last, so it is the first to be unloaded.
  Register<PackingManager>(SceneType::Town);
}

// Called when the game goes into the background, because it may be ended there.
static void SaveAll() {
  // Outside a town there is no player's location to save.
  if (GameManager::IsTownActive()) AvatarManager::Instance().SavePlayersLocation();
  // These screens send the player's changes only when they close, so they have to be told to send them now.
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.TryWith<SettingWidget>([](SettingWidget* settings) { settings->SendChoices(); });
  widgets.TryWith<MySocialInfoWidget>([](MySocialInfoWidget* profile) { profile->SubmitGreeting(); });
  widgets.TryWith<SpecialtyWidget>([](SpecialtyWidget* maker) { maker->SendChosenTarget(); });
  // Comes last, so that preferences changed by the calls above are written too.
  engine::Preferences::Instance().Save();
}

// Called when no browser could be started. Copies the address, and shows it so that the player can open the page by
// hand. The part after "?" is not shown, because it may be too long to read.
static void TellOfNoBrowser(const std::string& address) {
  // The whole address is copied, because the page may need the part that isn't shown: of
  // "x/login?id=7", the player sees "x/login".
  TNativeCalls::CopyToClipboard(address);
  std::string shown(engine::Url::WithoutQuery(address));
  LoginManager& login = LoginManager::Instance();
  if (login.IsSigningIn()) return login.TellOfNoBrowser(shown);  // the sign-in page covers all other messages
  WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, StringUtil::GetAppUIString("No_Browser", shown), 0,
                                            0, nullptr, nullptr);
}

void GameMain::Awake() {
  // The managers and these handlers stay until the process ends, even if this object is destroyed.
  [[maybe_unused]] static const bool isFirst = [] {
    // This runs at the first Awake of the process. A GameMain that is created later skips all of
    // it, so nothing is registered twice.
    RegisterManagers();
    PayloadJobDispatcher::Initialize();
    // Jobs go on once a scene has finished loading, whichever scene it is.
    engine::Scenes::WhenLoaded([](const std::string&) { JobHelper::Resume(); });
    engine::Window::WhenMemoryIsLow(OnLowMemory);
    engine::Window::WhenNoBrowserStarts(TellOfNoBrowser);
    // Tells the main object of the current scene, if there is one.
    engine::Window::WhenFocusChanges([](bool focus) {
      if (GameManager::SceneMain) GameManager::OnApplicationFocus(focus);
      // Doesn't depend on SceneMain, so the changes are also saved while no scene has a main
      // object. Going into the background can bring both a loss of focus and a pause, so SaveAll
      // must be able to run twice in a row.
      if (!focus) SaveAll();
    });
    engine::Window::WhenPaused([](bool pause) {
      if (GameManager::SceneMain) GameManager::OnApplicationPause(pause);
      if (pause) SaveAll();
    });
    return true;
  }();
}

void GameMain::Update() {
  engine::Preferences::Instance().SaveInTime();
  ConsoleManager& console = ConsoleManager::Instance();
  // Ends the frame's work here, so an Escape pressed in the same frame isn't also taken as a step
  // back.
  if (console.HasToExit()) return console.Close();
  // While the player types, the key is left to the input field.
  if (!engine::Input::IsTyping() && engine::Input::IsPressed(engine::Input::Key::Escape)) {
    TBackNavigation::OnPressBackKey();
  }
}

// Closes at most one thing per call, and returns true as soon as it has done so. The order of the
// checks decides what goes first if several things are open: dialogs, then tips, menus and panels,
// and the bird's-eye view at the end.
bool GameMain::NavigateBackInTown() {
  UIManager& ui = UIManager::Instance();
  WidgetManager& widgets = WidgetManager::Instance();
  // In the tutorial, the back key can't skip a dialog. The checks after this block still apply
  // there.
  if (!ui.IsTutorialMode()) {
    DialogManager& dialogs = DialogManager::Instance();
    // Talk in bubbles doesn't count as an open dialog, so the key goes on to the next check.
    if (dialogs.DialogNow() && !dialogs.IsBubbleTalkNow()) {
      return dialogs.Close(), true;
    }
    // The interface can be in its dialog state with no dialog to close, or with bubble talk. Then
    // the state alone is reset.
    if (ui.GetCurrentState() == UIState::Dialog) return ui.ChangeToBasicState(), true;
  }
  if (ui.IsActiveHudTips()) return ui.HideHudTips(), true;
  // This widget and the two below may not exist, so each is checked before it is asked for its
  // state.
  auto* hud = widgets.Get<MainHUDWidget>();
  if (hud && hud->IsSubMenuActive()) return hud->HideSocialMenu(), true;
  auto* emotions = widgets.Get<EmotionWidget>();
  if (emotions && emotions->IsExpanded()) return emotions->OnNavigateBack(), true;
  auto* chat = widgets.Get<ChatWidget>();
  if (chat && chat->IsExpanded()) return chat->OnNavigateBack(), true;
  if (ui.GetCurrentState() == UIState::BirdsEyeView) return ui.ChangeToBasicState(), true;
  return false;
}

void GameMain::OnNavigateBack() {
  WidgetManager& widgets = WidgetManager::Instance();
  // Until the widgets are ready, the key is ignored, since no question could be shown. In a town,
  // a step back that closed something ends here too.
  if (!widgets.widgetReady || (GameManager::IsTownActive() && NavigateBackInTown())) return;
  auto* question = widgets.Show<QuestionWidget>();
  if (!question) return;
  question->questionText = StringUtil::GetAppUIString("Question_ApplicationQuit");
  question->applicationQuit = true;
  // The callback is bound to this object, which outlives the scenes, so the answer still counts if
  // the scene changes while the question is open.
  question->resultCallback = QuestionResultCallback::New(object)->OnLive([](QuestionResult result) {
    // Any other result leaves the game running.
    if (result == QuestionResult::Yes) GameManager::Quit();
  });
}

// Gives up memory that can be filled again later: first the cached pictures, then the unused
// objects in the pool.
void GameMain::OnLowMemory() {
  // The tools may not exist yet when the warning comes.
  if (GameManager::Tools) {
    for (auto* cache : GameManager::Tools->object->GetComponentsInChildren<ImageMemoryCache>()) cache->TrashAll();
  }
  ResourceHelper::CompactObjectPool(true);
  // Logged after the clearing, so the number shows what is still in use. 1'572'864 bytes are
  // logged as 1.50M.
  engine::LogWarning("LowMemory ({:.2f}M)", static_cast<float>(engine::Device::AllocatedMemory() / 1024) / 1024);
}
