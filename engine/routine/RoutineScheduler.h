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
  // The last one runs; each of the others waits for the next to end.
  std::vector<std::shared_ptr<Routine>> Stack;
  Component* Host = nullptr;
  SceneObject* Object = nullptr;
  std::uint64_t Order = 0;  // counts up with each start
  std::int64_t PausedInFrame = 0;
  bool Ended = false;
  bool IsStepping = false;
  RoutinesByTime* WaitsIn = nullptr;
  RunningRoutine *Older = nullptr, *Newer = nullptr;  // on the same object
  // Those that go on when this one ends.
  std::vector<std::shared_ptr<RunningRoutine>> Waiting;
};

// Runs the routines of components, each when what it waits for is over. Only the scene's own classes use it.
class RoutineScheduler {
 public:
  static RoutineHandle Start(Component& host, std::shared_ptr<Routine> routine);
  static void Stop(RunningRoutine& running);
  static void StopAll(const Component& host);
  static void StopAll(const SceneObject& object);
  // Said by a wait that is asked and not over yet: it will not be before this moment of the real time. So nobody asks
  // it in each frame until then.
  static void NotOverBefore(const Wait& wait, double realTime);

  // The frame's phases.
  static void RunDue();
  static void RunFixedStep();
  static void RunEndOfFrame();
  // Forgets all that wait. Their objects are gone.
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
