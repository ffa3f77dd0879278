/*
 * Keeps one list of managers and passes the life of the scenes on to them: forwards when a scene
 * begins, backwards when something is unloaded. CurrentScene decides which managers a call
 * reaches, so it must be set before the managers are called on entry and may only be changed after
 * they have been called on unloading. Awake() derives it from the scene's name, SetCurrentScene()
 * switches it between indoors and outdoors, and the unload functions reset it. TownScenePhase is
 * the second shared state: managers that belong to towns alone are updated only while it is
 * Loaded.
 */
#include "game/core/GameManager.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "game/core/InGameTools.h"
#include "game/core/ScreenInfo.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/AccountInfo.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/IManager.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/LevelRequests.h"
#include "game/scenes/GameMain.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/sky/SkyManager.h"

#include <ranges>
#include <vector>

namespace GameManager {
namespace {

struct ManagerSlot {
  SceneType scope;
  IManager* mgr;
  IUpdatable* updatable;  // nullptr if the manager has no work in each frame
};
// The order of registration is the order of the calls. Entries are never removed and the managers
// are not owned, so each of them must live as long as calls can be made.
std::vector<ManagerSlot> mgrs;
std::int32_t currentMapType = 0;

// Used in both directions: the text is a prefix of a scene's name for TypeOfScene(), and a name
// for the log in NameOf(). The first matching prefix wins, so a longer prefix would have to stand
// before a shorter one that it begins with.
constexpr std::pair<std::string_view, SceneType> kSceneNames[] = {
    {"Frontend", SceneType::FrontendMenu}, {"Download", SceneType::Download}, {"Avatar", SceneType::Avatar},
    {"Prologue", SceneType::Prologue},     {"Town", SceneType::TownIdle},     {"MapTool", SceneType::MapTool},
};

// Indexed with the numeric value of a TownScenePhase, so the names must stay in the order of that
// enum, starting at zero.
constexpr std::string_view kPhaseNames[] = {"None", "Unactivated", "Prepare", "Loaded", "Unactivating"};

// A scene called "Town_2", for example, gives TownIdle. A name without a known prefix gives None,
// and then the calls in Awake() and Start() reach no manager.
SceneType TypeOfScene(std::string_view name) {
  for (auto& [prefix, type] : kSceneNames) {
    if (name.starts_with(prefix)) return type;
  }
  return SceneType::None;
}

// The switch comes first because the table has only the prefixes "Frontend" and "Town" for two of
// these types, and has no entry at all for Indoor and Outdoor.
std::string_view NameOf(SceneType scene) {
  switch (scene) {
    case SceneType::FrontendMenu:
      return "FrontendMenu";
    case SceneType::TownIdle:
      return "TownIdle";
    case SceneType::Indoor:
      return "Indoor";
    case SceneType::Outdoor:
      return "Outdoor";
    default:
      break;
  }
  for (auto& [name, type] : kSceneNames) {
    if (type == scene) return name;
  }
  return "None";
}

// Returns whether a manager takes part in a scene. In a town, this includes the managers of every part of the town.
bool Concerns(const ManagerSlot& slot, SceneType scene) { return (slot.scope & scene) != SceneType::None; }
// Widens the scene to the whole town for the calls about beginning and unloading. A manager
// registered for Outdoor alone is therefore also told when the player leaves a room. Update() does
// not use this, but compares with CurrentScene itself.
SceneType EffectiveScene() { return IsTownScene() ? SceneType::Town : CurrentScene; }

template <class... Parameters, class... Arguments>
void CallInOrder(void (IManager::*operation)(Parameters...), Arguments... arguments) {
  // Taken once before the loop, so that a manager that changes CurrentScene during its call does
  // not change who is called after it. The loop uses an index and asks for the size each time,
  // because a call may register another manager, which can move the vector's contents.
  SceneType scene = EffectiveScene();
  for (std::size_t i = 0; i < mgrs.size(); i++) {
    if (Concerns(mgrs[i], scene)) (mgrs[i].mgr->*operation)(arguments...);
  }
}

template <class... Parameters, class... Arguments>
void CallInReverse(void (IManager::*operation)(Parameters...), Arguments... arguments) {
  SceneType scene = EffectiveScene();
  // The index is compared before it is decreased, so that the unsigned value works down to zero:
  // three managers are called as 2, 1, 0, and an empty list calls none.
  for (std::size_t i = mgrs.size(); i-- > 0;) {
    if (Concerns(mgrs[i], scene)) (mgrs[i].mgr->*operation)(arguments...);
  }
}

void Record(EventKeys key, std::string_view value) { EventLogManager::Instance().SetSceneData(key, value); }
// Writes the name of CurrentScene, so it has to run before that changes. Leaving a town from a
// room gives "UnloadTown @Indoor SwitchTown=True" when another town follows.
void RecordUnload(std::string_view what, std::string_view more = {}) {
  Record(EventKeys::SceneEvent, fmt::format("{} @{}{}", what, NameOf(CurrentScene), more));
}

// Creates one of the objects that outlive the scenes, unless it exists already.
template <class T, class Kept>
void MakeOnce(engine::Ref<Kept>& kept, const char* name, const char* log) {
  // Makes the later Awake() calls harmless: they find the object of the first scene and create no
  // second one. T is the component looked up on the new object, while Kept is the type under which
  // it is stored, which may be a base class, as for GameMain.
  if (kept) return;
  auto original = engine::Resources::Load<engine::Template>(fmt::format("Prefabs/{}", name));
  if (!original) throw std::runtime_error(fmt::format("The application lacks \"Prefabs/{}\".", name));
  engine::SceneObject* object = engine::SceneObject::Instantiate(original->Root());
  object->SetName(name);
  object->KeepAcrossScenes();
  kept = object->GetComponent<T>();
  engine::Log("{}", log);
}

void SetNetSync(NetSyncMode mode, bool sendEvent) {
  // The mode changes before the event is sent, so that listeners who read NetSync see the new one.
  NetSync = mode;
  if (sendEvent) WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::GAME_MODE_CHANGED);
}

void CollectLevelReward() {
  auto me = DataManager::Instance().MyAvatar;
  // Equal levels mean that there is nothing to collect. With a RewardLevel of 3 and a Level of 5,
  // the request carries 3 and 5, and so covers both level-ups at once.
  if (!me || !DataManager::Instance().IsInMyTown() || me->Level == me->RewardLevel) return;
  NetworkHelper::SendLevelRewardCollect(me->RewardLevel, me->Level);
}

}  // namespace

engine::Ref<engine::Component> GameMain;
engine::Ref<engine::Component> SceneMain;
std::shared_ptr<AccountInfo> Account = std::make_shared<AccountInfo>();
std::shared_ptr<ConnectionInfo> Connection = std::make_shared<ConnectionInfo>();
std::shared_ptr<CachedSceneObjects> Scene = std::make_shared<CachedSceneObjects>();
std::shared_ptr<EntryMetaInfo> EntryMeta = std::make_shared<EntryMetaInfo>();
std::shared_ptr<const ScreenInfo> Screen = std::make_shared<ScreenInfo>();
engine::ReactiveValue<::TownScenePhase> TownScenePhase;
engine::ReactiveValue<NetSyncMode> NetSync;

void MeasureScreen() {
  // Replaces the object instead of changing it, so whoever still holds the old pointer keeps the
  // old measurements. A ScreenWidth of 0 counts as not yet set; once it has a value, later changes
  // of the window leave it alone.
  Screen = std::make_shared<ScreenInfo>();
  if (GameConfig::CurrentSetting::ScreenWidth == 0) GameConfig::CurrentSetting::ScreenWidth = Screen->DeviceWidth;
}

void Awake(engine::Component* main) {
  SceneMain = main;
  // Must come before CallInOrder(), which selects the managers by it. The two MakeOnce() calls
  // also come before, because in the first scene they bring the managers into being that are then
  // awakened.
  CurrentScene = TypeOfScene(engine::Scenes::Active().Name());
  engine::Log("----- GameManager.Awake @{} -----", NameOf(CurrentScene));
  ResourceHelper::Initialize();
  AsyncLoaderManager::Instance().Activate();
  DelayLoaderManager::Instance().Activate();
  MakeOnce<::GameMain>(GameMain, "Game Main", "\"Game Main\" Tools created");
  MakeOnce<InGameTools>(Tools, "In-Game Tools", "In-Game Tools created");
  CallInOrder(&IManager::Awake);
}

void Start() {
  engine::Log("----- GameManager.Start @{} -----", NameOf(CurrentScene));
  CallInOrder(&IManager::Start);
}

void Update() {
  for (std::size_t i = 0; i < mgrs.size(); i++) {
    // A copy, because Update() may register a manager and so move the vector's contents.
    ManagerSlot slot = mgrs[i];
    // All bits of CurrentScene must be in the mask. While the player is indoors, a manager for
    // Outdoor alone is skipped, although it is told about loading and unloading.
    if (!slot.updatable || (slot.scope & CurrentScene) != CurrentScene) continue;
    // True if the mask has no bit outside of Town. Such managers wait until the town is loaded;
    // one that also serves another scene is updated in a town during every phase.
    bool isOnlyForTowns = (slot.scope & SceneType::Town) == slot.scope;
    if (!isOnlyForTowns || IsTownActive()) slot.updatable->Update();
  }
}

// The cast is made once here instead of in each frame. It gives nullptr for a manager that does
// not implement IUpdatable, and Update() then passes over it.
void RegisterManager(SceneType scope, IManager& mgr) { mgrs.push_back({scope, &mgr, dynamic_cast<IUpdatable*>(&mgr)}); }

bool IsTownScene() { return (CurrentScene & SceneType::Town) != SceneType::None; }
bool IsMapToolMode() { return CurrentScene == SceneType::MapTool; }
bool IsTownActive() { return TownScenePhase.Value() == ::TownScenePhase::Loaded; }
// Not the opposite of IsTownActive(): during None and Prepare both return false.
bool IsTownUnloaded() {
  ::TownScenePhase phase = TownScenePhase.Value();
  return phase == ::TownScenePhase::Unactivated || phase == ::TownScenePhase::Unactivating;
}
bool IsTownJobReady() { return DataManager::Instance().Town != nullptr; }
std::int32_t GetMapType() { return IsTownScene() ? currentMapType : -1; }

void SetCurrentSceneType(SceneType sceneType) {
  CurrentScene = sceneType;
  Record(EventKeys::SceneType, NameOf(sceneType));
}

void SetCurrentTownScenePhase(::TownScenePhase phase) {
  TownScenePhase = phase;
  Record(EventKeys::TownScenePhase, kPhaseNames[static_cast<std::size_t>(phase)]);
}

void SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                     std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                     std::int64_t interiorOwnerID) {
  DataManager::Instance().SetCurrentScene(townID, townRefID, buildingID, buildingRefID, interiorID, interiorRefID,
                                          interiorOwnerID);
  // The map tool keeps its own scene type, so only the data about the place change there.
  if (IsMapToolMode()) return;
  bool indoor = interiorID != InstanceID::InvalidID;
  SetIndoorMode(indoor);
  CurrentScene = indoor ? SceneType::Indoor : SceneType::Outdoor;
  Scene->SetCameraOutdoor(!indoor);
}

void SetTownConfigured() {
  // The phase comes first, so that listeners to the event already find IsTownActive() true.
  // Flushing delivers the event before the widget is shown and the reward is requested.
  SetCurrentTownScenePhase(::TownScenePhase::Loaded);
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::TOWN_CONFIGURED);
  WorldEventManager::Instance().FlushEvents();
  WidgetManager::Instance().Show<engine::Component>("Screen Effect Widget");
  CollectLevelReward();
}

void OnSceneEvent(E_WORLD_EVENT ev, std::string_view log, std::any args) {
  // Done before the event is sent, so that its listeners find the data of the new place.
  if (ev == E_WORLD_EVENT::SCENE_CHANGED) DataManager::Instance().SetSceneDataToBlackboard();
  Record(EventKeys::SceneEvent, log);
  std::vector<std::any> parameters;
  // Listeners get a list with exactly one element, even if `args` holds nothing.
  parameters.push_back(std::move(args));
  WorldEventManager::Instance().SendEvent(ev, std::move(parameters));
  WorldEventManager::Instance().FlushEvents();
}

void SetSingleMode(bool sendEvent) { SetNetSync(NetSyncMode::Single, sendEvent); }
void SetMultiMode(bool sendEvent) { SetNetSync(NetSyncMode::Multi, sendEvent); }

void InitWorldScene() {
  ResourceHelper::Initialize();
  Scene->InitWorldScene();
}

void RebuildWorldScene(std::int32_t mapType) {
  currentMapType = mapType;
  Scene->RebuildWorldScene(mapType);
}

void UnloadWorldScene() { Scene->UnloadWorldScene(); }
void SetIndoorMode(bool indoor) { Scene->SetIndoorMode(indoor); }

void UnloadIndoor() {
  RecordUnload("UnloadIndoor");
  CallInReverse(&IManager::UnloadIndoor);
  ResourceHelper::CompactObjectPool(false);
}

void UnloadOutdoor() {
  RecordUnload("UnloadOutdoor");
  CallInReverse(&IManager::UnloadOutdoor);
  ResourceHelper::CompactObjectPool(false);
}

void UnloadTown(bool switchTown) {
  // Set before any manager is called, so that IsTownActive() is false during the whole unloading.
  // The part of the town where the player is goes first, then the town, then its world scene.
  SetCurrentTownScenePhase(::TownScenePhase::Unactivated);
  DataManager::Instance().IsOutdoor() ? UnloadOutdoor() : UnloadIndoor();
  RecordUnload("UnloadTown", switchTown ? " SwitchTown=True" : " SwitchTown=False");
  CallInReverse(&IManager::UnloadTown, switchTown);
  UnloadWorldScene();
  // Changed last, because the calls above choose their managers, and the log its scene name, by
  // the old value.
  CurrentScene = SceneType::TownIdle;
}

void UnloadGame() {
  UIManager::Instance().ChangeState(std::make_shared<UIStateIdle>());
  // A town is unloaded completely before the managers hear of the end of the game.
  if (IsTownScene()) {
    UnloadTown(false);
    Scene->DisableCamera();
  }
  RecordUnload("UnloadGame");
  CallInReverse(&IManager::UnloadGame);
  engine::Tweens::CancelAll();
  ResourceHelper::Uninitialize();
  // With None, no mask matches any more, so a second UnloadGame() calls no manager.
  CurrentScene = SceneType::None;
}

void UnloadUnusedAssets(bool forced, bool emptyPool) {
  JobHelper::Push([forced, emptyPool] {
    // `emptyPool` only matters together with `forced`; the scheduled variant does not receive it.
    forced ? ResourceHelper::CompactObjectPool(emptyPool) : ResourceHelper::ScheduledCompactObjectPool();
    ResourceHelper::UnloadUnusedAssets(forced);
  });
}

void UnloadUnusedAssetsAfterUnloadWorld() {
  // Runs at once and not as a job, unlike UnloadUnusedAssets().
  ResourceHelper::CompactObjectPool(false);
  ResourceHelper::UnloadUnusedAssets(true);
}

void OnApplicationFocus(bool focus) {
  if (focus) {
    applicationFocusedAt = engine::Clock::UtcNow();
    Record(EventKeys::AppFocusTime, "");
  }
  NetworkManager& network = NetworkManager::Instance();
  if (IsTownActive()) SkyManager::Instance().OnApplicationFocus(focus);
  // Takes the player back to the title screen, unless the player now plays on another device.
  if (focus && network.HasLostTownServer()) {
    UIManager::Instance().ProcessSystemResult(SystemResult::New(SystemResultCode::Network_Disconnected),
                                              UIManager::ResultAction::Default);
  }
  // Comes after the check for a lost town server, which thus sees the connection as it was before
  // the network manager reacts to the focus.
  network.OnApplicationFocus(focus);
  // Destroys the widgets that the player was dragging when the game lost the focus.
  engine::SceneObject* dragged = WidgetManager::Instance().GetUIDragRoot();
  if (focus || !IsTownActive() || !dragged) return;
  for (engine::SceneObject* item : dragged->Children()) item->Destroy();
}

void OnApplicationPause(bool pause) {
  if (IsTownActive()) SkyManager::Instance().OnApplicationPause(pause);
}

void OnApplicationQuit() {
  // Stays set while the network and the game are shut down, so that code called from there can
  // tell quitting from an ordinary unload. It is cleared again at the end.
  applicationQuitting = true;
  ResourceHelper::StopObjectPooling();
  NetworkManager::Instance().OnApplicationQuit();
  UnloadGame();
  applicationQuitting = false;
}

void Quit() { engine::Window::End(); }
void Logout() { DataManager::Instance().Local->DeleteUserData(true); }

void LoadLevel(std::string_view sceneName) {
  engine::Log("LoadLevel {}", sceneName);
  engine::Scenes::Load(std::string(sceneName));
}

}  // namespace GameManager
