#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

class Master;

// A master who works the fields strolls from plot to plot while there is nothing to do. It steps that routine itself:
// one that the engine ran would end at every door.
class MasterAi final : public engine::Component {
 public:
  static constexpr float _staticDuration = 5;  // seconds of standing still between two strolls

  void StartRandomWalk();
  void Update() override;

 private:
  engine::Routine RandomWalkAsync();
  void Stroll();

  engine::Ref<Master> _master;
  engine::Routine walk_;
};
