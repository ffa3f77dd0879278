#include "game/core/TownSceneMain.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"

static const engine::Declares<TownSceneMain> declared("TownSceneMain");

void TownSceneMain::Awake() {
  GameManager::InitWorldScene();
  GameManager::Awake(this);
}

void TownSceneMain::Start() { GameManager::Start(); }
void TownSceneMain::Update() { GameManager::Update(); }
