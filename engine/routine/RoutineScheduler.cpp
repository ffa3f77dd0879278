#include "engine/routine/RoutineScheduler.h"

#include "engine/platform/log/Census.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

namespace engine {

// Routines that wait until a known time. They are not looked at before then.
struct RoutinesByTime {
  using Running = std::shared_ptr<RunningRoutine>;
  struct Timed {
    double Time;
    Running Who;
  };

  void Add(double time, const Running& running) {
    running->WaitsIn = this;
    Waiting.push_back({time, running});
    std::push_heap(Waiting.begin(), Waiting.end(), IsLater);
  }
  template <class Take>
  void TakeDue(double now, Take take) {
    while (!Waiting.empty() && Waiting.front().Time <= now) {
      std::pop_heap(Waiting.begin(), Waiting.end(), IsLater);
      Waiting.back().Who->WaitsIn = nullptr;
      take(Waiting.back().Who);
      Waiting.pop_back();
    }
    if (Stopped <= Waiting.size() / 2) return;
    std::erase_if(Waiting, [](const Timed& timed) { return timed.Who->Ended; });
    std::make_heap(Waiting.begin(), Waiting.end(), IsLater);
    Stopped = 0;
  }

  // Orders the heap so that the earliest time is on top.
  static bool IsLater(const Timed& a, const Timed& b) { return a.Time > b.Time; }
  std::vector<Timed> Waiting;
  std::size_t Stopped = 0;  // at most this many of the waiting routines were stopped
};

namespace {

using Running = std::shared_ptr<RunningRoutine>;

struct Queues {
  std::uint64_t Started = 0;
  std::vector<Running> EachFrame;  // routines whose waits are checked every frame
  std::vector<Running> FixedStep, EndOfFrame;
  std::vector<Running> Woken;  // routines that waited for another routine, which has ended
  RoutinesByTime ByTime, ByRealTime;
  // The wait that called NotOverBefore() last, and the time that it gave.
  const Wait* Told = nullptr;
  double ToldTime = 0;
  // Only used while one phase of the frame runs, and empty otherwise. They are swapped with the lists above, so that no
  // frame has to allocate.
  std::vector<Running> Asked, Due;
};

Queues& All() {
  static Queues& queues = *new Queues;
  return queues;
}

void LogFailure(const RunningRoutine& running) {
  LogException(fmt::format("a routine of {} on {}", running.Host->Type().Name(), running.Object->Name()));
}

}  // namespace

void RoutineScheduler::End(RunningRoutine& running) {
  if (running.Ended) return;
  running.Ended = true;
  Census::Add(Census::Kind::Routines, -1);
  (running.Newer ? running.Newer->Older : running.Object->routines_) = running.Older;
  if (running.Older) running.Older->Newer = running.Newer;
  std::move(running.Waiting.begin(), running.Waiting.end(), std::back_inserter(All().Woken));
  running.Waiting.clear();
  // A routine that stops itself still has to reach its next pause. Advance() clears the stack then.
  if (!running.IsStepping) running.Stack.clear();
  if (running.WaitsIn) running.WaitsIn->Stopped++;
}

// Puts the routine into the list that belongs to the wait of its innermost routine.
void RoutineScheduler::Pause(const Running& running) {
  Queues& all = All();
  running->PausedInFrame = Clock::FrameCount();
  const std::shared_ptr<Wait>& wait = running->Stack.back()->CurrentWait();
  if (!wait) return all.EachFrame.push_back(running);
  if (auto* handle = dynamic_cast<RoutineHandle*>(wait.get())) {
    Running other = handle->running_.lock();
    if (other && !other->Ended) return other->Waiting.push_back(running);
  }
  // A wait for real time knows its end and is not asked again before that.
  if (dynamic_cast<WaitForRealSeconds*>(wait.get()) && !wait->IsOver()) {
    return all.ByRealTime.Add(all.ToldTime, running);
  }
  switch (wait->Kind()) {
    case Wait::Until::NextFrame:
      return all.EachFrame.push_back(running);
    case Wait::Until::FixedStep:
      return all.FixedStep.push_back(running);
    case Wait::Until::EndOfFrame:
      return all.EndOfFrame.push_back(running);
    case Wait::Until::Time:
      return all.ByTime.Add(wait->Time(), running);
  }
}

// Runs the routine to its next pause.
void RoutineScheduler::Advance(const Running& running) {
  running->IsStepping = true;
  while (!running->Ended && !running->Stack.empty()) {
    // Keeps the innermost routine alive, because it may stop itself while it runs.
    std::shared_ptr<Routine> innermost = running->Stack.back();
    bool hasMore = false;
    try {
      hasMore = innermost->Step();
    } catch (...) {
      // The exception is thrown again in the routine that waits for this one. Without such a routine it is logged.
      if (running->Ended || running->Stack.size() == 1) LogFailure(*running);
    }
    if (running->Ended) break;
    if (!hasMore) {
      running->Stack.pop_back();
    } else if (innermost->CurrentRoutine()) {
      running->Stack.push_back(innermost->CurrentRoutine());
    } else {
      break;
    }
  }
  running->IsStepping = false;
  if (running->Ended) {
    running->Stack.clear();
  } else if (running->Stack.empty()) {
    End(*running);
  } else {
    Pause(running);
  }
}

// Returns whether the routine's wait is over. If not, puts the routine back into a list.
bool RoutineScheduler::IsDue(const Running& running) {
  const std::shared_ptr<Wait> wait = running->Stack.back()->CurrentWait();
  try {
    Queues& all = All();
    all.Told = nullptr;
    if (!wait || wait->Kind() != Wait::Until::NextFrame || wait->IsOver()) return true;
    all.Told == wait.get() ? all.ByRealTime.Add(all.ToldTime, running) : all.EachFrame.push_back(running);
    return false;
  } catch (...) {
    wait->Failure = std::current_exception();
    return true;
  }
}

void RoutineScheduler::GoOn(const Running& running) {
  if (!running->Ended && IsDue(running)) Advance(running);
}

// Continues the routines of the list whose wait is over. The list is emptied first: routines that pause meanwhile are
// added to it for the next time.
void RoutineScheduler::Run(std::vector<Running>& list) {
  std::vector<Running>& all = All().Asked;
  all.swap(list);
  auto byOrder = [](const Running& a, const Running& b) { return a->Order < b->Order; };
  if (!std::is_sorted(all.begin(), all.end(), byOrder)) std::sort(all.begin(), all.end(), byOrder);
  for (const Running& running : all) GoOn(running);
  all.clear();
  // Routines that waited for the end of one of these continue at once.
  while (!All().Woken.empty()) {
    for (const Running& running : std::exchange(All().Woken, {})) GoOn(running);
  }
}

RoutineHandle RoutineScheduler::Start(Component& host, std::shared_ptr<Routine> routine) {
  if (!host.object->IsActive()) {
    LogError("{} cannot start a routine: {} is not active", host.Type().Name(), host.object->Name());
    return {};
  }
  auto running = std::make_shared<RunningRoutine>();
  Census::Add(Census::Kind::Routines, 1);
  running->Host = &host;
  running->Object = host.object;
  running->Order = ++All().Started;
  running->Older = std::exchange(host.object->routines_, running.get());
  if (running->Older) running->Older->Newer = running.get();
  // A routine that was stopped earlier continues at its last pause.
  for (; routine && !routine->IsDone(); routine = routine->CurrentRoutine()) running->Stack.push_back(routine);
  bool waits = !running->Stack.empty() && running->Stack.back()->CurrentWait();
  waits ? Pause(running) : Advance(running);
  return RoutineHandle(running);
}

void RoutineScheduler::Stop(RunningRoutine& running) { End(running); }

void RoutineScheduler::NotOverBefore(const Wait& wait, double realTime) {
  All().Told = &wait;
  All().ToldTime = realTime;
}

void RoutineScheduler::StopAll(const Component& host) {
  for (RunningRoutine* running = host.object->routines_; running;) {
    RunningRoutine* older = running->Older;
    if (running->Host == &host) End(*running);
    running = older;
  }
}

void RoutineScheduler::StopAll(const SceneObject& object) {
  while (object.routines_) End(*object.routines_);
}

void RoutineScheduler::RunDue() {
  Queues& all = All();
  std::int64_t frame = Clock::FrameCount();
  auto take = [&](Running& running) {
    // A routine that paused in this frame continues in the next one.
    (running->PausedInFrame == frame ? all.EachFrame : all.Due).push_back(std::move(running));
  };
  all.Asked.swap(all.EachFrame);
  for (Running& running : all.Asked) take(running);
  all.Asked.clear();
  all.ByTime.TakeDue(Clock::Time() + Clock::kSameTime, take);
  all.ByRealTime.TakeDue(Clock::RealTime(), take);
  Run(all.Due);
}

void RoutineScheduler::RunFixedStep() { Run(All().FixedStep); }
void RoutineScheduler::RunEndOfFrame() { Run(All().EndOfFrame); }

void RoutineScheduler::Reset() {
  // Replaces the queues before the old ones are destroyed, because destroying a routine may start or stop others.
  Queues old = std::exchange(All(), {});
}

}  // namespace engine
