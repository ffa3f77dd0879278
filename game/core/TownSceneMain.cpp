#include "game/core/TownSceneMain.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"

static const engine::Declares<TownSceneMain> declaredTownSceneMain("TownSceneMain");

void TownSceneMain::Awake() {
  GameManager::InitWorldScene();
  GameManager::Awake(this);
}

void TownSceneMain::Start() {
  GameManager::Start();
  // Creates the transition screen, which hides the town until it is built.
  SceneHelper::GetSceneTransition();
}

void TownSceneMain::Update() { GameManager::Update(); }
