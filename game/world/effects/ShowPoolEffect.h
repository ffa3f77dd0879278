#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <string>

// Shows an effect now and then at a random place around its object, such as rings on a pool.
class ShowPoolEffect final : public engine::Component {
 public:
  void Play() {}

  void OnEnable() override { StartRoutine(ShowAgainAndAgain()); }
  void OnDisable() override;

  // Ranges from x to y: the place in metres, and the seconds between two effects.
  engine::Vector2 ScopeX, ScopeZ;
  engine::Vector2 IntervalTime{3, 9};
  float UpdataTime = 0.03f;  // seconds until the next effect
  std::string Effect;

 private:
  engine::Routine ShowAgainAndAgain();

  engine::Ref<engine::SceneObject> shown_;
};
