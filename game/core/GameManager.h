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

// Whether there are other players in the town.
enum class NetSyncMode : std::int32_t { Single, Multi };

// The state of the whole game, and the list of the managers, which are told when scenes begin and end. Each scene has
// an entry object, whose Awake(), Start() and Update() call the functions here.
namespace GameManager {

// The step that the start-up has reached.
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
// Times of this device's clock: applicationFocusedAt in UTC, EntryMetaUpdatedAt in local time.
inline engine::DateTime applicationFocusedAt;
inline engine::DateTime EntryMetaUpdatedAt;
inline bool applicationQuitting = false;
// IsReload makes the start-up open the download scene even if there are no new archives. IsReloadAsset makes it open
// all archives again.
inline bool IsReload = false, IsReloadAsset = false;
// Whether the characters' hair and clothes swing.
inline bool IsEnableSprinAll = true;
inline LoginTipType StartState = LoginTipType::Start;

// GameMain and Tools outlive the scenes. SceneMain is the entry object of the current scene.
extern engine::Ref<engine::Component> GameMain;
inline engine::Ref<InGameTools> Tools;
extern engine::Ref<engine::Component> SceneMain;

// None of these is ever nullptr.
extern std::shared_ptr<AccountInfo> Account;
extern std::shared_ptr<ConnectionInfo> Connection;
extern std::shared_ptr<CachedSceneObjects> Scene;
extern std::shared_ptr<EntryMetaInfo> EntryMeta;
extern std::shared_ptr<const ScreenInfo> Screen;

extern engine::ReactiveValue<::TownScenePhase> TownScenePhase;
extern engine::ReactiveValue<NetSyncMode> NetSync;

// Called when the window has opened or its size has changed.
void MeasureScreen();

// Awake() is called when a scene begins. In the first scene, it creates the objects that outlive all scenes, and with
// them the managers.
void Awake(engine::Component* main);
void Start();
void Update();
// Adds a manager for the scenes of the mask `scope`. In a town, it is told when any part of the town is loaded or
// unloaded, but it is only updated while the player is in a place of the mask.
void RegisterManager(SceneType scope, IManager& mgr);

bool IsTownScene();
bool IsMapToolMode();
// Returns whether a town is loaded and running.
bool IsTownActive();
// Returns whether the town is being unloaded or has been unloaded.
bool IsTownUnloaded();
// Returns whether the data of a town are loaded, so that jobs can change them.
bool IsTownJobReady();
// Returns the map type of the town that was loaded last, or -1 if no town is shown.
std::int32_t GetMapType();

void SetCurrentSceneType(SceneType sceneType);
void SetCurrentTownScenePhase(::TownScenePhase phase);
// Sets the town, the building and the room in which the player is now. Out of doors, `interiorID` is
// InstanceID::InvalidID.
void SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                     std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                     std::int64_t interiorOwnerID);
// Called when the whole town is loaded. Tells the rest of the game that the town can be used.
void SetTownConfigured();
// Sends all listeners an event about a change of place, without waiting for the next frame.
void OnSceneEvent(E_WORLD_EVENT ev, std::string_view log, std::any args);
void SetSingleMode(bool sendEvent);
void SetMultiMode(bool sendEvent);

void InitWorldScene();
void RebuildWorldScene(std::int32_t mapType);
void UnloadWorldScene();
void SetIndoorMode(bool indoor);

// These call the managers in reverse order.
void UnloadIndoor();
void UnloadOutdoor();
void UnloadTown(bool switchTown);
void UnloadGame();
// Adds a job that frees unused assets and pooled objects. With `forced` it always does so, otherwise only when there is
// enough to free.
void UnloadUnusedAssets(bool forced, bool emptyPool);
void UnloadUnusedAssetsAfterUnloadWorld();

void OnApplicationFocus(bool focus);
void OnApplicationPause(bool pause);
void OnApplicationQuit();
void Quit();
// Deletes the data about the player from this device.
void Logout();
void LoadLevel(std::string_view sceneName);

}  // namespace GameManager
