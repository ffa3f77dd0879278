#include "game/core/GameManager.h"

#include "engine/platform/Log.h"
#include "game/core/DataManager.h"
#include "game/core/EntryMetaInfo.h"
#include "game/data/AccountInfo.h"
#include "game/data/ConnectionInfo.h"
#include "game/foundation/ProtocolLogger.h"
#include "game/world/CachedSceneObjects.h"

namespace GameManager {
namespace {

TownScenePhase phase = TownScenePhase::None;

// From here on the game's messages are heard.
[[maybe_unused]] const bool hasLogger = (Core::Debug::AddLogger(std::make_shared<ProtocolLogger>()), true);

}  // namespace

std::shared_ptr<AccountInfo> Account = std::make_shared<AccountInfo>();
std::shared_ptr<ConnectionInfo> Connection = std::make_shared<ConnectionInfo>();
std::shared_ptr<CachedSceneObjects> Scene = std::make_shared<CachedSceneObjects>();
std::shared_ptr<EntryMetaInfo> EntryMeta;

bool IsTownScene() { return (CurrentScene & SceneType::Town) != SceneType::None; }
bool IsMapToolMode() { return CurrentScene == SceneType::MapTool; }
bool IsTownActive() { return phase == TownScenePhase::Loaded; }
bool IsTownJobReady() { return DataManager::Instance().Town != nullptr; }
void SetCurrentTownScenePhase(TownScenePhase newPhase) { phase = newPhase; }

void UnloadTown(bool /*switchTown*/) { engine::Pending("GameManager.UnloadTown"); }
void UnloadUnusedAssets(bool /*forced*/, bool /*emptyPool*/) { engine::Pending("GameManager.UnloadUnusedAssets"); }

}  // namespace GameManager
