#include "engine/routine/RoutineScheduler.h"

#include "engine/platform/log/Census.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneWorld.h"

#include <algorithm>

namespace engine {

// Those that wait for a time. Nobody looks at them before it has come.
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

  // For a heap with the earliest on top.
  static bool IsLater(const Timed& a, const Timed& b) { return a.Time > b.Time; }
  std::vector<Timed> Waiting;
  std::size_t Stopped = 0;  // at most so many of them are
};

namespace {

using Running = std::shared_ptr<RunningRoutine>;

struct Queues {
  std::uint64_t Started = 0;
  std::vector<Running> EachFrame;  // asked once a frame whether they go on
  std::vector<Running> FixedStep, EndOfFrame;
  std::vector<Running> Woken;  // what they waited for has ended
  RoutinesByTime ByTime, ByRealTime;
  // Which wait has said so last (NotOverBefore).
  const Wait* Told = nullptr;
  double ToldTime = 0;
  // Empty between the phases. They change places with the lists above, so that no frame has to allocate.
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
  // A routine that stops itself must still come to its next pause.
  if (!running.IsStepping) running.Stack.clear();
  if (running.WaitsIn) running.WaitsIn->Stopped++;
}

// Lets it wait for what its innermost routine paused for.
void RoutineScheduler::Pause(const Running& running) {
  Queues& all = All();
  running->PausedInFrame = Clock::FrameCount();
  const std::shared_ptr<Wait>& wait = running->Stack.back()->CurrentWait();
  if (!wait) return all.EachFrame.push_back(running);
  if (auto* handle = dynamic_cast<RoutineHandle*>(wait.get())) {
    Running other = handle->running_.lock();
    if (other && !other->Ended) return other->Waiting.push_back(running);
  }
  // One that knows how long it takes is not asked again before.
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

// Steps it to its next pause.
void RoutineScheduler::Advance(const Running& running) {
  running->IsStepping = true;
  while (!running->Ended && !running->Stack.empty()) {
    // Held here: it may stop itself meanwhile.
    std::shared_ptr<Routine> innermost = running->Stack.back();
    bool hasMore = false;
    try {
      hasMore = innermost->Step();
    } catch (...) {
      // Comes out in the routine that waits for this one, if there is one.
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

// Whether what it waits for is over. If not, it waits on.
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

// Leaves the list to those that pause meanwhile.
void RoutineScheduler::Run(std::vector<Running>& list) {
  std::vector<Running>& all = All().Asked;
  all.swap(list);
  auto byOrder = [](const Running& a, const Running& b) { return a->Order < b->Order; };
  if (!std::is_sorted(all.begin(), all.end(), byOrder)) std::sort(all.begin(), all.end(), byOrder);
  for (const Running& running : all) GoOn(running);
  all.clear();
  // Those that waited for the end of one of these go on at once.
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
  // One that was stopped earlier goes on where it was.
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
    // What paused in this frame goes on in the next one.
    (running->PausedInFrame == frame ? all.EachFrame : all.Due).push_back(std::move(running));
  };
  all.Asked.swap(all.EachFrame);
  for (Running& running : all.Asked) take(running);
  all.Asked.clear();
  all.ByTime.TakeDue(Clock::Time() + SceneWorld::kSameTime, take);
  all.ByRealTime.TakeDue(Clock::RealTime(), take);
  Run(all.Due);
}

void RoutineScheduler::RunFixedStep() { Run(All().FixedStep); }
void RoutineScheduler::RunEndOfFrame() { Run(All().EndOfFrame); }

void RoutineScheduler::Reset() {
  // What they hold may start or stop others while it is let go.
  Queues old = std::exchange(All(), {});
}

}  // namespace engine
