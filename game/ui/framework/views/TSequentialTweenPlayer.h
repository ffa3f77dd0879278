#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class TweenComponent;
}

// Plays several tweens one after the other: the stars of a result, the lines of a list.
class TSequentialTweenPlayer final : public engine::Component {
 public:
  std::vector<engine::Ref<engine::TweenComponent>> tweeners;
  bool startInactive = false;  // what they move appears when its turn comes
  // One starts every so many seconds, however long the others take.
  bool forceDelay = false;
  float forceDelaySec = 0;

  // Leaves out those whose objects are switched off.
  void Play();
  void OnFinished();

 private:
  bool HasNext() const;
  engine::Routine PlayInTurn();

  std::vector<engine::Ref<engine::TweenComponent>> activeTweeners;
  int curTweenIndex = -1;
  engine::RoutineHandle playing_;
};
