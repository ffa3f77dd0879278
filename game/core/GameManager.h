#pragma once

#include "game/core/SceneType.h"

#include <memory>

struct AccountInfo;
struct ConnectionInfo;
class CachedSceneObjects;
class EntryMetaInfo;

// The state of the whole game. (The beginning of it: the managers and their frames come with the game's core.)
namespace GameManager {

inline SceneType CurrentScene = SceneType::None;

// Never absent, but for the entry metadata, which is downloaded.
extern std::shared_ptr<AccountInfo> Account;
extern std::shared_ptr<ConnectionInfo> Connection;
extern std::shared_ptr<CachedSceneObjects> Scene;
extern std::shared_ptr<EntryMetaInfo> EntryMeta;

bool IsTownScene();
bool IsMapToolMode();
// A town is loaded and runs.
bool IsTownActive();
void SetCurrentTownScenePhase(TownScenePhase phase);

}  // namespace GameManager
