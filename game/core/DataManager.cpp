/*
 * Creates Local and SceneInfo at once, because GetWorldScene() dereferences SceneInfo untested.
 */
#include "game/core/DataManager.h"

#include "game/data/PlayerLocalData.h"
#include "game/data/WorldSceneData.h"

DataManager::DataManager()
    : Local(std::make_shared<PlayerLocalData>()), SceneInfo(std::make_shared<WorldSceneData>()) {}
