#pragma once

#include "engine/platform/DateTime.h"
#include "engine/scene/Ref.h"
#include "game/core/SceneType.h"

#include <memory>

struct AccountInfo;
struct ConnectionInfo;
class CachedSceneObjects;
class EntryMetaInfo;
class InGameTools;

// The state of the whole game. (The beginning of it: the managers and their frames come with the game's core.)
namespace GameManager {

inline SceneType CurrentScene = SceneType::None;
// By this device's clock.
inline engine::DateTime applicationFocusedAt;
// From the first scene on.
inline engine::Ref<InGameTools> Tools;

// Never absent, but for the entry metadata, which is downloaded.
extern std::shared_ptr<AccountInfo> Account;
extern std::shared_ptr<ConnectionInfo> Connection;
extern std::shared_ptr<CachedSceneObjects> Scene;
extern std::shared_ptr<EntryMetaInfo> EntryMeta;

bool IsTownScene();
bool IsMapToolMode();
// A town is loaded and runs.
bool IsTownActive();
// The data of a town are there, so that jobs can change them.
bool IsTownJobReady();
void SetCurrentTownScenePhase(TownScenePhase phase);

void UnloadTown(bool switchTown);
// Frees what nothing shows any more. Forced, it does so now; otherwise when it is worth it.
void UnloadUnusedAssets(bool forced, bool emptyPool);

}  // namespace GameManager
