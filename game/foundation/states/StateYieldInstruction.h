#pragma once

#include "engine/routine/Routine.h"

// A state's routine yields this to pause for longer than a frame.
class StateYieldInstruction : public engine::Wait {};

// Waits for some seconds of game time. Time in which the state's owner is disabled does not count.
class StateWaitForSeconds final : public StateYieldInstruction {
 public:
  StateWaitForSeconds() = default;  // does not wait
  explicit StateWaitForSeconds(double seconds);

  bool IsCompleted() const;
  void OnDisable();
  void OnEnable();

 private:
  double startedAt_ = 0, waitSec_ = 0, disabledAt_ = 0, disabledSec_ = 0;
};

// Waits for some seconds of real time. StateManager does not support this: a routine that yields it goes on in the next
// frame.
class StateWaitForRealTimeSeconds final : public StateYieldInstruction {
 public:
  StateWaitForRealTimeSeconds() = default;  // does not wait
  explicit StateWaitForRealTimeSeconds(double seconds);

  bool IsCompleted() const;
  void OnDisable();
  void OnEnable();

 private:
  double startedAt_ = 0, waitSec_ = 0, disabledAt_ = 0, disabledSec_ = 0;
};
