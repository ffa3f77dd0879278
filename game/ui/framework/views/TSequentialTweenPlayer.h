#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class TweenComponent;
}

// Plays several tweens one after the other, such as the stars of a result or the lines of a list.
class TSequentialTweenPlayer final : public engine::Component {
 public:
  std::vector<engine::Ref<engine::TweenComponent>> tweeners;
  bool startInactive = false;  // whether each tween's object stays hidden until its turn
  // Starts a tween every forceDelaySec seconds, without waiting for the one before to finish.
  bool forceDelay = false;
  float forceDelaySec = 0;

  // Plays the tweens from the first. Skips those whose objects are switched off.
  void Play();
  void OnFinished();

 private:
  bool HasNext() const;
  engine::Routine PlayInTurn();

  std::vector<engine::Ref<engine::TweenComponent>> activeTweeners;
  int curTweenIndex = -1;
  engine::RoutineHandle playing_;
};
