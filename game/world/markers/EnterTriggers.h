#pragma once

// Places of the town that notice who comes.

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}
class CharacterBase;

// Nobody walks on over a bridge that is broken.
class BridgeCharacterEnter final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);

 private:
  static engine::Routine StopAfterThisFrame(engine::Ref<CharacterBase> character);
};

// Tells the player who comes to the pond during a contest how to begin.
class PondCharacterEnter final : public engine::Component {
 public:
  void OnDisable() override { HidePondAlert(); }

  // For as long as somebody is there.
  void OnTriggerStay(engine::Collider* other);
  void OnTriggerExit(engine::Collider* other);
  void OpenPondFishingGuide();
  void HidePondAlert();

 private:
  static engine::Routine ShowPondAlert();

  bool isOpenGuide = false;
};

// A train does not smoke in a tunnel.
class TunnelTrainEnter final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};
