#pragma once

#include "engine/routine/Routine.h"

// What a state's routine yields to pause for longer than a frame.
class StateYieldInstruction : public engine::Wait {};

// So many seconds of game time, not counting those in which the state's owner was disabled.
class StateWaitForSeconds final : public StateYieldInstruction {
 public:
  StateWaitForSeconds() = default;  // over at once
  explicit StateWaitForSeconds(double seconds);

  bool IsCompleted() const;
  void OnDisable();
  void OnEnable();

 private:
  double startedAt_ = 0, waitSec_ = 0, disabledAt_ = 0, disabledSec_ = 0;
};

// The same in real time. State managers do not wait for it: a routine that yields one goes on in the next frame.
class StateWaitForRealTimeSeconds final : public StateYieldInstruction {
 public:
  StateWaitForRealTimeSeconds() = default;  // over at once
  explicit StateWaitForRealTimeSeconds(double seconds);

  bool IsCompleted() const;
  void OnDisable();
  void OnEnable();

 private:
  double startedAt_ = 0, waitSec_ = 0, disabledAt_ = 0, disabledSec_ = 0;
};
