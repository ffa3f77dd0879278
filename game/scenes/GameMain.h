#pragma once

#include "engine/scene/Component.h"

#include <string>

// Outlives all scenes. With it the managers come, and it hears the back key when no screen does.
class GameMain final : public engine::Component {
 public:
  void Awake() override;
  void Update() override;
  // One step back at a time; at the end the player is asked whether to leave the game.
  void OnNavigateBack();

 private:
  static void RegisterManagers();
  static void OnLowMemory();
  // True when there was something in the town to go back from.
  static bool NavigateBackInTown();
};
