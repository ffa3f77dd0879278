#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <map>
#include <string>
#include <vector>

class TraitPropFX;

// Keeps the props that come to life by themselves from all doing so at once. Those that share a key take turns: every
// ten seconds one of each group is drawn, unless another is still at it.
class PropFXManager final : public ManagerBase<PropFXManager>, public IUpdatable {
 public:
  void Start() override { Resume(); }
  void Update() override;
  void UnloadTown(bool switchTown) override;

  // While the player moves things about.
  void Pause();
  void Resume() { paused = false; }

  void JoinCoordination(TraitPropFX* effect);
  void UnjoinCoordination(TraitPropFX* effect);
  void SetActive(TraitPropFX* effect);
  // Its turn is over.
  void SetInactive(TraitPropFX* effect);
  void CoordinateCandidates();

 private:
  using Groups = std::map<std::string, std::vector<engine::Ref<TraitPropFX>>>;

  Groups candidates, actives;
  bool paused = false;
  double checkAt = 0;
};
