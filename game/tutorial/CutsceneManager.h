#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class TutorialBase;

// Plays the cutscenes and the tutorial's scenes. (The beginning of it.)
class CutsceneManager final : public ManagerBase<CutsceneManager> {
 public:
  // From the design tables, anew.
  void CreateTutorialScenes();
  // A tutorial is due, and which.
  bool HasTutorial() const;
  std::shared_ptr<TutorialBase> GetHasTutorialScene() const;
  std::shared_ptr<Kivra::Blueprint::Tutorial> GetTutorialRef(const TutorialBase& scene) const;
  void StartNextTutorial();
  // The server has saved how far it has come.
  void OnTutorialChanged(std::int32_t /*tutorialRef*/, Kivra::TutorialState) {
    engine::Pending("CutsceneManager.OnTutorialChanged");
  }
  // The player is free again.
  void Stop() { engine::Pending("CutsceneManager.Stop"); }
  // The one that is playing, if any.
  std::shared_ptr<TutorialBase> GetCurrentTutorial() const { return IsPlaying() ? _sceneQueue.front() : nullptr; }
  // Plays it when those before it are over.
  void Next(std::shared_ptr<TutorialBase> cutscene) { _sceneQueue.push_back(std::move(cutscene)); }
  // A cutscene has the player in hand, or is about to.
  bool IsPlaying() const { return !_sceneQueue.empty(); }
  void UnloadGame() override { _sceneQueue.clear(); }

 private:
  std::vector<std::shared_ptr<TutorialBase>> _sceneQueue;
};
