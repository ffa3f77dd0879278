#pragma once

#include "game/world/play/TraitPropFX.h"

#include <memory>

class CreatureController;

// A creature comes to the prop, stays for a while and goes again: a bird at a bird bath.
class TraitPropFXCreature final : public TraitPropFX {
 public:
  void Play() override;
  void Stop() override;
  void OnFreePool() override;
  // While the player is in a room it is out of sight with the prop.
  void OnEnablePool() override { ShowOutdoors(); }
  void OnDisable() override { ShowOutdoors(); }

  std::string modelName, animSetName;
  std::string clipStart, clipEnd;
  std::vector<std::string> clipIdles;  // the usual one first

 private:
  // The creature's own state.
  static engine::Routine Stay(engine::Ref<TraitPropFXCreature> effect, std::shared_ptr<CreatureController> creature,
                              std::string clipEnd);
  void ShowOutdoors();
  void RemoveCreature();

  std::shared_ptr<CreatureController> ctrl;
};
