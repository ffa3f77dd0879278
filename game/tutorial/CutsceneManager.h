#pragma once

#include "game/core/ManagerBase.h"

// Plays the cutscenes and the tutorial's scenes. (The beginning of it.)
class CutsceneManager final : public ManagerBase<CutsceneManager> {
 public:
  // From the design tables, anew.
  void CreateTutorialScenes();
  // A tutorial is due.
  bool HasTutorial() const;
  void StartNextTutorial();
  // A cutscene has the player in hand.
  bool IsPlaying() const;
};
