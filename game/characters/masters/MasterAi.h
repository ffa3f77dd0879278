#pragma once

#include "engine/scene/Component.h"

class Master;

// A master who works the fields strolls from plot to plot while there is nothing to do. That goes by frames and is no
// routine, which would end at every door.
class MasterAi final : public engine::Component {
 public:
  static constexpr float _staticDuration = 5;  // seconds of standing still between two strolls

  void StartRandomWalk();
  void Update() override;

 private:
  void Stroll();

  engine::Ref<Master> _master;  // nobody unless it works the fields
  float stoodFor_ = 0;
};
