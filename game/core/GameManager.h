#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"
#include "game/foundation/SceneType.h"

#include <any>
#include <memory>
#include <string_view>

struct AccountInfo;
struct ConnectionInfo;
struct InstanceID;
class CachedSceneObjects;
class EntryMetaInfo;
class IManager;
class InGameTools;
class ScreenInfo;
enum class E_WORLD_EVENT : std::int32_t;

namespace engine {
class Component;
}

// Whether the other players in the town are seen.
enum class NetSyncMode : std::int32_t { Single, Multi };

// The state of the whole game, and the managers, who hear from here how the scenes come and go. Each scene has an entry
// object, which passes its own life on to Awake, Start and Update.
namespace GameManager {

// How far the start-up has come.
enum class LoginTipType : std::int32_t {
  NONE = -1,
  Start = 1,
  LoginWallet = 2,
  DownloadingNewAssets = 3,
  ConnectEntryServer = 4,
  SaveStartUserID = 5,
  GameDataReady = 6,
  ConnectToGameServer = 7,
  LoginEnd = 8
};

inline SceneType CurrentScene = SceneType::None;
// By this device's clock.
inline engine::DateTime applicationFocusedAt;
inline engine::DateTime EntryMetaUpdatedAt;
inline bool applicationQuitting = false;
// The start-up has asked the player about a download; the archives are loaded anew.
inline bool IsReload = false, IsReloadAsset = false;
// Hair and clothes of the characters swing.
inline bool IsEnableSprinAll = true;
inline LoginTipType StartState = LoginTipType::Start;

// These two outlive the scenes; the entry object is that of the current one.
extern engine::Ref<engine::Component> GameMain;
inline engine::Ref<InGameTools> Tools;
extern engine::Ref<engine::Component> SceneMain;

// Never absent.
extern std::shared_ptr<AccountInfo> Account;
extern std::shared_ptr<ConnectionInfo> Connection;
extern std::shared_ptr<CachedSceneObjects> Scene;
extern std::shared_ptr<EntryMetaInfo> EntryMeta;
extern std::shared_ptr<const ScreenInfo> Screen;

extern engine::ReactiveValue<::TownScenePhase> TownScenePhase;
extern engine::ReactiveValue<NetSyncMode> NetSync;

// The window has opened, or has another size.
void MeasureScreen();

// A scene begins. In the first one the objects that outlive all scenes are made, and with them the managers.
void Awake(engine::Component* main);
void Start();
void Update();
// Lets a manager take part in the scenes of the mask. In a town all of them hear of what comes and goes, but only those
// of the place where the player is have their frames.
void RegisterManager(SceneType scope, IManager& mgr);

bool IsTownScene();
bool IsMapToolMode();
// A town is loaded and runs.
bool IsTownActive();
// The town goes, or has gone.
bool IsTownUnloaded();
// The data of a town are there, so that jobs can change them.
bool IsTownJobReady();
// Of the town whose world was built last; -1 when no town is shown.
std::int32_t GetMapType();

void SetCurrentSceneType(SceneType sceneType);
void SetCurrentTownScenePhase(::TownScenePhase phase);
// The player is now in this town, and in this room unless that is no room at all.
void SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                     std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                     std::int64_t interiorOwnerID);
// All of the town is there: it comes to life.
void SetTownConfigured();
// Tells everybody at once of a change of place.
void OnSceneEvent(E_WORLD_EVENT ev, std::string_view log, std::any args);
void SetSingleMode(bool sendEvent);
void SetMultiMode(bool sendEvent);

void InitWorldScene();
void RebuildWorldScene(std::int32_t mapType);
void UnloadWorldScene();
void SetIndoorMode(bool indoor);

// The managers let go in the reverse of their order.
void UnloadIndoor();
void UnloadOutdoor();
void UnloadTown(bool switchTown);
void UnloadGame();
// Frees what nothing shows any more, when the game's jobs have come so far. Forced, it does so in any case; otherwise
// when it is worth it.
void UnloadUnusedAssets(bool forced, bool emptyPool);
void UnloadUnusedAssetsAfterUnloadWorld();

void OnApplicationFocus(bool focus);
void OnApplicationPause(bool pause);
void OnApplicationQuit();
void Quit();
// Forgets what this device remembers of the player.
void Logout();
void LoadLevel(std::string_view sceneName);

}  // namespace GameManager
