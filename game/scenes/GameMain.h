#pragma once

#include "engine/scene/Component.h"

#include <string>

// Creates the managers and outlives all scenes. It also handles the back key if no screen does.
class GameMain final : public engine::Component {
 public:
  void Awake() override;
  void Update() override;
  // Goes back one step. If there is nothing to go back from, asks the player whether to end the game.
  void OnNavigateBack();

 private:
  static void RegisterManagers();
  static void OnLowMemory();
  // Goes back one step in the town. Returns false if there is nothing to go back from.
  static bool NavigateBackInTown();
};
