#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

// The leaf of a building's door. It swings open for the player and shuts by itself.
class Door final : public engine::Component {
 public:
  static constexpr float OpenTime = 0.5f;   // seconds until the door begins to open
  static constexpr float CloseTime = 1.5f;  // seconds from beginning to open until beginning to shut
  static constexpr float DoorSpeed = 200;   // degrees a second

  void OnEnable() override;

  // Opens the door. `handler` is called just before the door shuts.
  void OpenTheDoor(Core::Action<> handler = {});

 private:
  engine::Routine Swing();
  // Turns the door by one frame's step and returns its new angle.
  float Turn(float angle, float speed);

  Core::Action<> openedHandler;
};
