/*
 * Runs delayed work and routines on the main thread. Work waits in one Queue, either in a heap
 * ordered by time or in a list for its frame phase, and the phases registered with Scenes run
 * whatever is due. The subscription handed out ends the same Work object that the queue holds, and
 * ended work is skipped. Routines use the same queue: Advance makes one step and asks When to call
 * it again.
 */
#include "engine/reactive/Scheduler.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace reactive {
namespace {

// A call that runs at most once. Ending it earlier drops the function and whatever it holds.
class Work final : public Link {
 public:
  explicit Work(std::function<void()> call) : call_(std::move(call)) {}
  void Run() {
    // Taken out first, because End calls Release, which clears `call_`.
    auto call = std::move(call_);
    if (HasEnded()) return;
    // Ended before the call, so that the subscription already counts as over inside it;
    // SampleFrame relies on this to start its next timer.
    End();
    try {
      call();
    } catch (...) {
      // Logged here, so that the remaining work of the frame still runs.
      LogException("scheduled work");
    }
  }

 private:
  void Release() override { call_ = nullptr; }
  std::function<void()> call_;
};

struct Timed {
  double time;
  std::uint64_t number;
  std::shared_ptr<Work> work;
  bool operator<(const Timed& other) const {  // reversed, so that the earliest is at the top of the heap
    // Equal times are ordered by number: of two works due at 3.0, number 7 runs before number 8.
    return time != other.time ? time > other.time : number > other.number;
  }
};

struct Asked {
  std::int64_t frame;  // first frame in which the work may run
  std::shared_ptr<Wait> wait;
  std::shared_ptr<Work> work;
};

// All work that waits on the main thread. Work that is due at the same time runs in the order in which it was
// scheduled.
class Queue {
 public:
  static Queue& Instance() {
    // Registers its frame functions once, on first use, and is never destroyed, so waiting work is
    // not torn down at process exit.
    static Queue* queue = [] {
      Scenes::AddToFrame(Scenes::Phase::Update, [] { Instance().Update(); });
      Scenes::AddToFrame(Scenes::Phase::FixedStep, [] { Instance().RunOver(Instance().atFixedStep_); });
      Scenes::AddToFrame(Scenes::Phase::EndOfFrame, [] { Instance().RunOver(Instance().atEndOfFrame_); });
      Scenes::AddToReset([] { Instance().Clear(); });
      return new Queue;
    }();
    return *queue;
  }

  Subscription AddTimed(double time, std::function<void()> call) {
    auto work = std::make_shared<Work>(std::move(call));
    timed_.push_back({time, ++number_, work});
    std::push_heap(timed_.begin(), timed_.end());
    return Subscription(work);
  }

  Subscription Add(std::shared_ptr<Wait> wait, std::function<void()> call) {
    if (wait && wait->Kind() == Wait::Until::Time) return AddTimed(wait->Time(), std::move(call));
    auto work = std::make_shared<Work>(std::move(call));
    auto& list = !wait                                     ? eachFrame_
                 : wait->Kind() == Wait::Until::EndOfFrame ? atEndOfFrame_
                 : wait->Kind() == Wait::Until::FixedStep  ? atFixedStep_
                                                           : eachFrame_;
    // Work for each frame starts in the next one: asked for in frame 10, it gets 11. The other two
    // lists get 10, because their phase may still come in this frame.
    std::int64_t frame = Clock::FrameCount() + (&list == &eachFrame_ ? 1 : 0);
    list.push_back({frame, std::move(wait), work});
    return Subscription(work);
  }

 private:
  void Update() {
    // Collected before anything runs, because a call may add to the heap. Timed work added by a
    // call waits for the next Update, even with a delay of 0.
    std::vector<std::shared_ptr<Work>> due;
    while (!timed_.empty() && timed_.front().time <= Clock::Time() + Clock::kSameTime) {
      std::pop_heap(timed_.begin(), timed_.end());
      due.push_back(std::move(timed_.back().work));
      timed_.pop_back();
    }
    for (auto& work : due) work->Run();
    RunOver(eachFrame_);
  }

  // Runs the work whose wait is over. Work that is added meanwhile waits for the next call.
  void RunOver(std::vector<Asked>& list) {
    std::vector<Asked> asked;
    // The calls may add to `list`, so the loop works on a separate vector.
    asked.swap(list);
    std::vector<Asked> left;
    for (Asked& one : asked) {
      if (one.work->HasEnded()) continue;
      if (one.frame <= Clock::FrameCount() && IsOver(one)) {
        one.work->Run();
      } else {
        left.push_back(std::move(one));
      }
    }
    // Work that still waits goes back in front of what was added meanwhile, which keeps the order
    // of scheduling.
    list.insert(list.begin(), std::make_move_iterator(left.begin()), std::make_move_iterator(left.end()));
  }

  // A wait that throws counts as over: the exception is stored in it and the work runs, instead of
  // being asked again every frame.
  static bool IsOver(Asked& one) {
    try {
      return !one.wait || one.wait->IsOver();
    } catch (...) {
      one.wait->Failure = std::current_exception();
      return true;
    }
  }

  // Drops the work without running it. The members are emptied before the contents are destroyed
  // at the end, because destroying a function may run code that schedules new work.
  void Clear() {
    std::vector<Timed> timed;
    std::vector<Asked> lists[3];
    timed.swap(timed_);
    lists[0].swap(eachFrame_);
    lists[1].swap(atFixedStep_);
    lists[2].swap(atEndOfFrame_);
  }

  std::vector<Timed> timed_;  // a heap
  std::vector<Asked> eachFrame_, atFixedStep_, atEndOfFrame_;
  std::uint64_t number_ = 0;
};

class MainThreadScheduler final : public Scheduler {
 public:
  Subscription Schedule(double seconds, std::function<void()> work) override {
    return Queue::Instance().AddTimed(Clock::Time() + seconds, std::move(work));
  }
};

// Holds nullptr until SetDefault is called.
std::shared_ptr<Scheduler>& Chosen() {
  static auto* chosen = new std::shared_ptr<Scheduler>;
  return *chosen;
}

// Makes one step, then arranges the next. If the routine waits for an inner one, the inner one is
// advanced at once and its end resumes the outer one, within the same call if it never had to
// wait. `atEnd` is called when a step reports the end or throws.
void Advance(std::shared_ptr<Routine> routine, std::function<void(std::exception_ptr)> atEnd) {
  bool goesOn = false;
  std::exception_ptr failure;
  try {
    goesOn = routine->Step();
  } catch (...) {
    failure = std::current_exception();
  }
  if (!goesOn) return atEnd(failure);
  auto inner = routine->CurrentRoutine();
  auto wait = routine->CurrentWait();
  if (inner) {
    Advance(inner, [routine, atEnd](std::exception_ptr) {
      Advance(routine, atEnd);  // if the inner routine failed, throws its exception in the outer one
    });
  } else {
    // The queued functions share ownership of the routine, which keeps it alive between frames.
    When(wait, [routine, atEnd] { Advance(routine, atEnd); }).ForTheProcess();
  }
}

}  // namespace

Subscription When(std::shared_ptr<Wait> wait, std::function<void()> work) {
  return Queue::Instance().Add(std::move(wait), std::move(work));
}

void Run(Routine routine, std::function<void(std::exception_ptr)> atEnd) {
  if (!atEnd) {
    atEnd = [](std::exception_ptr failure) {
      try {
        // Thrown again because LogException is called inside a catch block and is given no
        // exception.
        if (failure) std::rethrow_exception(failure);
      } catch (...) {
        LogException("a routine");
      }
    };
  }
  Advance(std::make_shared<Routine>(std::move(routine)), std::move(atEnd));
}

}  // namespace reactive

Scheduler& Scheduler::MainThread() {
  static reactive::MainThreadScheduler scheduler;
  return scheduler;
}

// Evaluated on every call. Do not keep the reference, since SetDefault may destroy the scheduler
// behind it.
Scheduler& Scheduler::Default() { return reactive::Chosen() ? *reactive::Chosen() : MainThread(); }

void Scheduler::SetDefault(std::shared_ptr<Scheduler> scheduler) { reactive::Chosen() = std::move(scheduler); }

}  // namespace engine
