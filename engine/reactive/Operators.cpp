/*
 * Builds chains of operations on untyped values. An operation returns a source that stores a
 * function, and this function runs on every Connect, so counters and remembered values belong to
 * one subscription and are not shared between subscribers. Values travel down as borrowed pointers
 * from handler to sink, and whatever must outlast the call is copied through its ValueType. Listen
 * links the steps: the downstream sink owns the subscription to its source. The sources keep
 * references to the ValueType objects, which must therefore outlive them. Timer, at the end, is
 * built on a Scheduler instead of a source.
 */
#include "engine/reactive/Operators.h"

#include "engine/platform/threads/MainThread.h"
#include "engine/reactive/Observable.h"
#include "engine/reactive/Scheduler.h"
#include "engine/routine/Routine.h"

namespace engine::reactive {
namespace {

using Connect = std::function<void(const SinkPtr& sink)>;

class FunctionSource final : public Source {
 public:
  explicit FunctionSource(engine::reactive::Connect connect) : connect_(std::move(connect)) {}
  void Connect(const SinkPtr& sink) override { connect_(sink); }

 private:
  engine::reactive::Connect connect_;
};

SourcePtr Make(Connect connect) { return std::make_shared<FunctionSource>(std::move(connect)); }

// Subscribes a new step of a chain to `source`. `down` is the next step; when it ends, the new step ends too.
void Listen(const SourcePtr& source, const SinkPtr& down, Handlers handlers) {
  // An earlier source may have ended `down` while it was being connected, for example in the loop
  // of Merge; the remaining sources are then not subscribed to.
  if (down->HasEnded()) return;
  auto sink = std::make_shared<Sink>(std::move(handlers), down);
  down->Owned().Add(Subscribe(source, sink));
}

// Each completion starts the next source. With two sources, index 0 listens to the first, its
// completion calls this with 1, and the next completion calls it with 2, which equals the size and
// completes `down`. An empty list completes at once.
void ConcatFrom(const std::shared_ptr<const std::vector<SourcePtr>>& sources, std::size_t index, const SinkPtr& down) {
  if (index == sources->size()) return down->Complete();
  Listen((*sources)[index], down, {.completed = [=] { ConcatFrom(sources, index + 1, down); }});
}

}  // namespace

SinkHandle::~SinkHandle() {
  // The sink's handlers hold objects of the main thread, so they must be destroyed there.
  if (sink_ && !MainThread::Is()) MainThread::Post([sink = std::move(sink_)] {});
}

void SinkHandle::Next(const void* value, const ValueType& type) const {
  SinkPtr sink = sink_;  // a handler may destroy this handle
  if (MainThread::Is()) return sink->Next(value);
  // The caller's value need only live until this method returns, so it is copied here, on the
  // calling thread, before the work is posted.
  MainThread::Post([sink, copy = type.copy(value)] { sink->Next(copy.get()); });
}

void SinkHandle::Fail(std::exception_ptr failure) const {
  SinkPtr sink = sink_;
  if (MainThread::Is()) return sink->Fail(std::move(failure));
  MainThread::Post([sink, failure = std::move(failure)] { sink->Fail(failure); });
}

void SinkHandle::Complete() const {
  SinkPtr sink = sink_;
  if (MainThread::Is()) return sink->Complete();
  MainThread::Post([sink] { sink->Complete(); });
}

// The handlers share `state_` and do not refer to this object. Take ends the subscription after
// one value, and the completion that follows sets `isOver` again, which changes nothing.
FirstValue::FirstValue(const SourcePtr& source, const ValueType& type) {
  auto next = [state = state_, &type](const void* value) {
    // Stored before `isOver` is set, so a result that is over already has its value.
    state->value = type.copy(value);
    state->isOver = true;
  };
  auto failed = [state = state_](std::exception_ptr failure) {
    state->failure = failure;
    state->isOver = true;
  };
  subscription_ = Subscribe(Take(source, 1), {next, failed, [state = state_] { state->isOver = true; }}, {});
}

// Call it once IsOver returns true: before that, the missing value throws the same logic_error as
// an empty source. A failure is thrown again on every call.
const void* FirstValue::Value() const {
  if (state_->failure) std::rethrow_exception(state_->failure);
  if (!state_->value) throw std::logic_error("An observable completed without a value.");
  return state_->value.get();
}

SourcePtr Never() {
  // One source serves all callers, because it keeps nothing about its subscribers.
  static const SourcePtr never = Make([](const SinkPtr&) {});
  return never;
}

SourcePtr Create(Connect start) { return Make(std::move(start)); }

// `make` is called for every subscriber, so each one gets its own routine, whose first step runs
// inside Connect. A normal end sends nothing from here; completing the sink is left to the
// routine.
SourcePtr FromRoutine(std::function<Routine(const SinkPtr&)> make) {
  return Make([make = std::move(make)](const SinkPtr& sink) {
    Run(make(sink), [sink](std::exception_ptr failure) {
      if (failure) sink->Fail(failure);
    });
  });
}

// Sends everything inside Connect, before the subscriber's call returns. An empty list only
// completes, which Take uses for a count of 0.
SourcePtr Of(std::vector<Copy> values) {
  return Make([values = std::move(values)](const SinkPtr& sink) {
    for (const Copy& value : values) sink->Next(value.get());
    sink->Complete();
  });
}

SourcePtr Failed(std::exception_ptr failure) {
  return Make([failure = std::move(failure)](const SinkPtr& sink) { sink->Fail(failure); });
}

// `next` receives the sink itself, so for one incoming value it can send none, one or several, or
// end the chain.
SourcePtr Handle(SourcePtr source, std::function<void(const void* value, Sink& down)> next) {
  return Make([source = std::move(source), next = std::move(next)](const SinkPtr& down) {
    Listen(source, down, {.next = [next, down](const void* value) { next(value, *down); }});
  });
}

SourcePtr SelectMany(SourcePtr source, std::function<SourcePtr(const void* value)> map) {
  return Make([source = std::move(source), map = std::move(map)](const SinkPtr& down) {
    // Counts the outer source and the inner ones that are still running. If the outer source sends
    // two values, the count goes from 1 to 3; its own completion makes it 2, and the two inner
    // completions bring it to 0, which completes `down`.
    auto open = std::make_shared<int>(1);
    auto completed = [open, down] {
      if (--*open == 0) down->Complete();
    };
    auto next = [open, down, map, completed](const void* value) {
      SourcePtr inner = map(value);
      // Raised before Listen, because an inner source may complete inside it. Otherwise the count
      // could reach 0 while the outer source is still running.
      ++*open;
      Listen(inner, down, {.completed = completed});
    };
    Listen(source, down, {.next = next, .completed = completed});
  });
}

SourcePtr Concat(std::vector<SourcePtr> sources) {
  // Shared, so that moving on to the next source does not copy the list.
  auto shared = std::make_shared<const std::vector<SourcePtr>>(std::move(sources));
  return Make([shared](const SinkPtr& down) { ConcatFrom(shared, 0, down); });
}

SourcePtr Merge(std::vector<SourcePtr> sources) {
  return Make([sources = std::move(sources)](const SinkPtr& down) {
    // Starts at the full number of sources, not at 0, so that a source that completes while the
    // loop is still connecting the others does not complete `down` early.
    auto open = std::make_shared<std::size_t>(sources.size());
    for (const SourcePtr& source : sources) {
      Listen(source, down, {.completed = [open, down] {
               if (--*open == 0) down->Complete();
             }});
    }
  });
}

// Sends nothing until every source has a value, then combines on each new one. If A sends 1,
// `missing` goes from 2 to 1; when B sends 5, it becomes 0 and (1, 5) is combined; when A then
// sends 2, (2, 5) follows. `types[i]` must describe the values of `sources[i]`.
SourcePtr CombineLatest(std::vector<SourcePtr> sources, std::vector<const ValueType*> types,
                        std::function<void(const Copy* latest, Sink& down)> combine) {
  struct State {
    std::vector<Copy> latest;
    // `missing` counts the sources without a value so far, `open` those that have not completed.
    std::size_t missing, open;
  };
  return Make(
      [sources = std::move(sources), types = std::move(types), combine = std::move(combine)](const SinkPtr& down) {
        auto state = std::make_shared<State>(State{std::vector<Copy>(sources.size()), sources.size(), sources.size()});
        for (std::size_t i = 0; i < sources.size(); ++i) {
          auto next = [state, type = types[i], i, combine, down](const void* value) {
            // Only the first value of a source fills an empty slot, so later ones leave `missing`
            // alone.
            if (!state->latest[i]) --state->missing;
            state->latest[i] = type->copy(value);
            if (state->missing) return;
            auto latest = state->latest;  // a copy, because a subscriber may change one of the values
            combine(latest.data(), *down);
          };
          Listen(sources[i], down, {.next = next, .completed = [state, i, down] {
                                      // A source that completes without a value makes any
                                      // combination impossible, so the result completes without
                                      // waiting for the others.
                                      if (--state->open == 0 || !state->latest[i]) down->Complete();
                                    }});
        }
      });
}

SourcePtr Take(SourcePtr source, int count) {
  // Completes without subscribing to the source at all.
  if (count <= 0) return Of({});
  return Make([source = std::move(source), count](const SinkPtr& down) {
    Listen(source, down, {.next = [down, left = count](const void* value) mutable {
             if (left <= 0) return;  // sent while the last value was being handled
             // Counted before sending, because the subscriber may cause another value inside Next.
             // With 2 left, the outer call notes 1 and the nested one 0, so only the nested call
             // completes `down`.
             bool isLast = --left == 0;
             down->Next(value);
             if (isLast) down->Complete();
           }});
  });
}

SourcePtr Last(SourcePtr source, const ValueType& type) {
  return Make([source = std::move(source), &type](const SinkPtr& down) {
    auto last = std::make_shared<Copy>();
    Listen(source, down,
           {.next = [last, &type](const void* value) { *last = type.copy(value); },
            .completed =
                [last, down] {
                  // A source that completed without a value leaves `last` empty, and then only the
                  // completion is passed on.
                  if (*last) down->Next(last->get());
                  down->Complete();
                }});
  });
}

// A count of 0 or less lets every value through.
SourcePtr Skip(SourcePtr source, int count) {
  return Make([source = std::move(source), count](const SinkPtr& down) {
    Listen(source, down, {.next = [down, left = count](const void* value) mutable {
             if (left > 0) {
               --left;
             } else {
               down->Next(value);
             }
           }});
  });
}

// Compares with the value passed on last, not with all earlier ones: 1, 1, 2, 1 becomes 1, 2, 1.
SourcePtr DistinctUntilChanged(SourcePtr source, const ValueType& type) {
  return Make([source = std::move(source), &type](const SinkPtr& down) {
    Listen(source, down, {.next = [down, &type, last = Copy()](const void* value) mutable {
             if (last && type.equal(last.get(), value)) return;
             // Stored before sending, so that a value sent from inside Next is compared with this
             // one.
             last = type.copy(value);
             down->Next(value);
           }});
  });
}

// The replacement source feeds the same `down`, after any values that were already passed on. It
// is connected without a `failed` handler of its own, so its failure does not come back to `map`.
SourcePtr Catch(SourcePtr source, std::function<SourcePtr(std::exception_ptr)> map) {
  return Make([source = std::move(source), map = std::move(map)](const SinkPtr& down) {
    Listen(source, down, {.failed = [map, down](std::exception_ptr failure) { Listen(map(failure), down, {}); }});
  });
}

SourcePtr DoOnError(SourcePtr source, std::function<void(std::exception_ptr)> look) {
  return Make([source = std::move(source), look = std::move(look)](const SinkPtr& down) {
    Listen(source, down, {.failed = [look, down](std::exception_ptr failure) {
             // Runs before the failure is passed on, so an exception from `look` skips the line
             // below.
             look(failure);
             down->Fail(failure);
           }});
  });
}

namespace {

// Passes on values and the completion through `schedule`, in their order, and a failure at once.
SourcePtr Later(SourcePtr source, const ValueType& type,
                std::function<Subscription(std::function<void()> work)> schedule) {
  return Make([source = std::move(source), &type, schedule = std::move(schedule)](const SinkPtr& down) {
    auto next = [down, &type, schedule](const void* value) {
      // The value is copied because the work runs after this call. `down` owns the scheduled work,
      // so the work ends with it.
      down->Owned().Add(schedule([down, copy = type.copy(value)] { down->Next(copy.get()); }));
    };
    // Takes the same route as the values; sent directly, it would overtake those still waiting.
    auto completed = [down, schedule] { down->Owned().Add(schedule([down] { down->Complete(); })); };
    Listen(source, down, {.next = next, .completed = completed});
  });
}

}  // namespace

SourcePtr Delay(SourcePtr source, double seconds, const ValueType& type) {
  return Later(std::move(source), type, [seconds](std::function<void()> work) {
    // The scheduler is looked up for each value, so a change of the default affects the values
    // that arrive after it.
    return Scheduler::Default().Schedule(seconds, std::move(work));
  });
}

SourcePtr NextFrame(SourcePtr source, const ValueType& type) {
  // Uses the frame queue directly, so replacing the default scheduler has no effect here.
  return Later(std::move(source), type, [](std::function<void()> work) { return When(nullptr, std::move(work)); });
}

namespace {

// Keeps the latest value until it is time to send it.
struct Kept {
  SinkPtr down;
  Copy value;
  bool isOver = false;  // the source has completed, so complete after sending the value
  Subscription timer;

  void Tell() {
    // Moving the value out leaves `value` empty, so a value is sent once, and one that arrives
    // during Next is kept for the next Tell.
    if (auto latest = std::move(value)) down->Next(latest.get());
    if (isOver) down->Complete();
  }
};

}  // namespace

// Sends a value only after `seconds` without a newer one. With 0.5 and values at 0, 0.3 and 1.0,
// the timer due at 0.5 is replaced by one due at 0.8, which sends the second value; the third goes
// out at 1.5.
SourcePtr Throttle(SourcePtr source, double seconds, const ValueType& type) {
  return Make([source = std::move(source), seconds, &type](const SinkPtr& down) {
    auto kept = std::make_shared<Kept>(down);
    auto next = [kept, seconds, &type](const void* value) {
      kept->value = type.copy(value);
      // Assigning ends the previous timer, which restarts the wait.
      kept->timer = Scheduler::Default().Schedule(seconds, [kept] { kept->Tell(); });
    };
    auto completed = [kept] {
      // The waiting value is sent now, so its timer must not call Tell again later.
      kept->timer.End();
      kept->isOver = true;
      kept->Tell();
    };
    Listen(source, down, {.next = next, .completed = completed});
  });
}

SourcePtr SampleFrame(SourcePtr source, const ValueType& type) {
  return Make([source = std::move(source), &type](const SinkPtr& down) {
    auto kept = std::make_shared<Kept>(down);
    auto next = [kept, &type](const void* value) {
      kept->value = type.copy(value);
      // Only the first value starts the timer; later ones just replace the kept value, so of 1, 2,
      // 3 only 3 is sent. Work ends its subscription before it calls Tell, so a value that arrives
      // during Tell starts a new timer.
      if (!kept->timer) kept->timer = Scheduler::MainThread().Schedule(0, [kept] { kept->Tell(); });
    };
    auto completed = [kept] {
      kept->isOver = true;
      // If a timer is running, its Tell sends the value and then completes.
      if (!kept->timer) kept->Tell();
    };
    Listen(source, down, {.next = next, .completed = completed});
  });
}

}  // namespace engine::reactive

namespace engine {
namespace {

// Schedules one ring, which schedules the next. Timer(2, 5) rings after 2 seconds and then asks
// for 5 more each time. A given `scheduler` is kept as a plain pointer and must outlive the timer.
void Ring(const Observer<Unit>& observer, double seconds, double every, Scheduler* scheduler) {
  Scheduler& chosen = scheduler ? *scheduler : Scheduler::Default();
  observer.Owned().Add(chosen.Schedule(seconds, [=] {
    observer.Send({});
    if (every <= 0) return observer.Complete();
    // The subscriber may have ended the subscription inside Send.
    if (!observer.HasEnded()) Ring(observer, every, every, scheduler);
  }));
}

}  // namespace

// A period of 0 makes Ring complete after the first value.
Observable<Unit> Timer(double seconds, Scheduler* scheduler) { return Timer(seconds, 0, scheduler); }

Observable<Unit> Timer(double firstSeconds, double everySeconds, Scheduler* scheduler) {
  return Observable<Unit>::Create(
      [=](const Observer<Unit>& observer) { Ring(observer, firstSeconds, everySeconds, scheduler); });
}

}  // namespace engine
