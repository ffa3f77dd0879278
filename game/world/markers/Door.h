#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

// The leaf of a building's door. It swings open for the player, and shuts by itself.
class Door final : public engine::Component {
 public:
  static constexpr float OpenTime = 0.5f;   // seconds until it moves
  static constexpr float CloseTime = 1.5f;  // and from then until it shuts
  static constexpr float DoorSpeed = 200;   // degrees a second

  void OnEnable() override;

  // The handler runs just before it shuts.
  void OpenTheDoor(Core::Action<> handler = {});

 private:
  engine::Routine Swing();
  // Gives the angle that it has come to.
  float Turn(float angle, float speed);

  Core::Action<> openedHandler;
};
