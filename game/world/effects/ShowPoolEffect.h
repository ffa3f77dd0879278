#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <string>

// Now and then shows an effect somewhere around its object: rings on a pool.
class ShowPoolEffect final : public engine::Component {
 public:
  void Play() {}

  void OnEnable() override { StartRoutine(ShowAgainAndAgain()); }
  void OnDisable() override;

  // Ranges: from at least to at most.
  engine::Vector2 ScopeX, ScopeZ;
  engine::Vector2 IntervalTime{3, 9};
  float UpdataTime = 0.03f;  // seconds until the next one
  std::string Effect;

 private:
  engine::Routine ShowAgainAndAgain();

  engine::Ref<engine::SceneObject> shown_;
};
