#pragma once

// Components that react when a character or a train enters a place of the town.

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}
class CharacterBase;

// Stops characters that walk onto a broken bridge.
class BridgeCharacterEnter final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);

 private:
  static engine::Routine StopAfterThisFrame(engine::Ref<CharacterBase> character);
};

// When the player comes to the pond and takes part in the fishing contest, tells them how to begin.
class PondCharacterEnter final : public engine::Component {
 public:
  void OnDisable() override { HidePondAlert(); }

  // OnTriggerStay() is also called when a collider comes to the pond.
  void OnTriggerStay(engine::Collider* other);
  void OnTriggerExit(engine::Collider* other);
  void OpenPondFishingGuide();
  void HidePondAlert();

 private:
  static engine::Routine ShowPondAlert();

  bool isOpenGuide = false;
};

// Starts a train's smoke when the train arrives through the tunnel, and stops it when the train departs.
class TunnelTrainEnter final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};
