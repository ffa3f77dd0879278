#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <map>
#include <string>
#include <vector>

class TraitPropFX;

// Starts the effects that props play by themselves, so that not all play at once: every ten seconds one random effect
// for each `coordKey`, unless another one with that key is still playing.
class PropFXManager final : public ManagerBase<PropFXManager>, public IUpdatable {
 public:
  void Start() override { Resume(); }
  void Update() override;
  void UnloadTown(bool switchTown) override;

  // Called when the player begins to place or move something. Stops the effects that were started here, and starts none
  // until Resume() is called.
  void Pause();
  void Resume() { paused = false; }

  void JoinCoordination(TraitPropFX* effect);
  void UnjoinCoordination(TraitPropFX* effect);
  void SetActive(TraitPropFX* effect);
  // Call this when the effect has ended.
  void SetInactive(TraitPropFX* effect);
  void CoordinateCandidates();

 private:
  using Groups = std::map<std::string, std::vector<engine::Ref<TraitPropFX>>>;

  Groups candidates, actives;
  bool paused = false;
  double checkAt = 0;
};
