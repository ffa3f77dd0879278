#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class SceneObject;
struct RoutinesByTime;

// A routine that was started on a component.
struct RunningRoutine {
  // The routine and those that it waits for: the last one runs, and each of the others waits for the next one to end.
  std::vector<std::shared_ptr<Routine>> Stack;
  Component* Host = nullptr;
  SceneObject* Object = nullptr;
  std::uint64_t Order = 0;  // number in the order of starting; routines run in this order
  std::int64_t PausedInFrame = 0;
  bool Ended = false;
  bool IsStepping = false;
  RoutinesByTime* WaitsIn = nullptr;
  RunningRoutine *Older = nullptr, *Newer = nullptr;  // the neighbours in the list of routines on the same object
  // The routines that continue when this one ends.
  std::vector<std::shared_ptr<RunningRoutine>> Waiting;
};

// Runs the routines of components: continues each one when its wait is over. Only the engine uses this class.
class RoutineScheduler {
 public:
  static RoutineHandle Start(Component& host, std::shared_ptr<Routine> routine);
  static void Stop(RunningRoutine& running);
  static void StopAll(const Component& host);
  static void StopAll(const SceneObject& object);
  // A wait can call this from within IsOver(). It is then not asked again before `realTime`.
  static void NotOverBefore(const Wait& wait, double realTime);

  // Called in each frame: RunDue() once, RunFixedStep() after each fixed step of physics, RunEndOfFrame() after
  // drawing.
  static void RunDue();
  static void RunFixedStep();
  static void RunEndOfFrame();
  // Drops all routines. Called after their objects were destroyed.
  static void Reset();

 private:
  using Running = std::shared_ptr<RunningRoutine>;
  static void End(RunningRoutine& running);
  static void Pause(const Running& running);
  static void Advance(const Running& running);
  static bool IsDue(const Running& running);
  static void GoOn(const Running& running);
  static void Run(std::vector<Running>& list);
};

}  // namespace engine
