#pragma once

#include "engine/routine/Routine.h"
#include "game/interaction/UIStateBase.h"

#include <utility>

// The player shows an emotion. (The beginning of it.)
class UIStateEmotion final : public UIStateBase {
 public:
  explicit UIStateEmotion(engine::Routine routine) : UIStateBase(UIState::Emotion), routine(std::move(routine)) {}

 private:
  engine::Routine routine;  // plays it
};
