#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

class Master;

// Makes a hired worker of the fields walk from plot to plot while there is nothing to do. The component steps the
// routine itself, because StartRoutine() would end it whenever the character becomes inactive, as it does when the
// player goes indoors.
class MasterAi final : public engine::Component {
 public:
  static constexpr float _staticDuration = 5;  // seconds that the character stands still between two walks

  void StartRandomWalk();
  void Update() override;

 private:
  engine::Routine RandomWalkAsync();
  void Stroll();

  engine::Ref<Master> _master;
  engine::Routine walk_;
};
