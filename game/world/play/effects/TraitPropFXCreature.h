#pragma once

#include "game/world/play/TraitPropFX.h"

#include <memory>

class CreatureController;

// Brings a creature to the prop, which stays for a while and leaves again, such as a bird at a bird bath.
class TraitPropFXCreature final : public TraitPropFX {
 public:
  void Play() override;
  void Stop() override;
  void OnFreePool() override;
  // Hides the creature together with the prop while the player is in a room.
  void OnEnablePool() override { ShowOutdoors(); }
  void OnDisable() override { ShowOutdoors(); }

  std::string modelName, animSetName;
  std::string clipStart, clipEnd;
  std::vector<std::string> clipIdles;  // the first one is played most of the time

 private:
  // The creature's state: waits for at least 15 seconds, plays `clipEnd`, and ends the effect.
  static engine::Routine Stay(engine::Ref<TraitPropFXCreature> effect, std::shared_ptr<CreatureController> creature,
                              std::string clipEnd);
  void ShowOutdoors();
  void RemoveCreature();

  std::shared_ptr<CreatureController> ctrl;
};
