#include "game/tutorial/CutsceneManager.h"

#include "engine/platform/Log.h"

void CutsceneManager::CreateTutorialScenes() { engine::Pending("CutsceneManager.CreateTutorialScenes"); }

bool CutsceneManager::HasTutorial() const {
  engine::Pending("CutsceneManager.HasTutorial");
  return false;
}

void CutsceneManager::StartNextTutorial() { engine::Pending("CutsceneManager.StartNextTutorial"); }

std::shared_ptr<TutorialBase> CutsceneManager::GetHasTutorialScene() const {
  engine::Pending("CutsceneManager.GetHasTutorialScene");
  return nullptr;
}

std::shared_ptr<Kivra::Blueprint::Tutorial> CutsceneManager::GetTutorialRef(const TutorialBase&) const {
  engine::Pending("CutsceneManager.GetTutorialRef");
  return nullptr;
}
