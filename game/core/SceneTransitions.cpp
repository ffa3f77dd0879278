#include "game/core/SceneTransitions.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/core/start/DownloadSceneMain.h"

void SceneHelper::BackToFrontendMenu() { engine::Pending("SceneHelper.BackToFrontendMenu"); }
void SceneHelper::LoadDownloadScene() {
  DownloadSceneMain::ComeFrom = GameManager::CurrentScene;
  GameManager::UnloadGame();
  GameManager::LoadLevel("Download");
}
void SceneHelper::LoadAvatarScene() { GameManager::LoadLevel("AvatarScene"); }
