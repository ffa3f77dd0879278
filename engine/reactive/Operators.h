/*
 * Declares the operations on sources whose values are passed as `const void*`. Those that keep or
 * compare values also take a ValueType, which knows how to copy them and test them for equality;
 * it is held by reference and must outlive the source. SinkHandle lets other threads feed a sink,
 * and FirstValue lets code poll for a result.
 */
#pragma once

#include "engine/reactive/Core.h"

namespace engine {
class Routine;
}

// The untyped implementation of Observable's operations, which Observable.h explains.
namespace engine::reactive {

using Copy = std::shared_ptr<const void>;

// Holds a sink for code on any thread, and calls the sink on the main thread.
class SinkHandle {
 public:
  explicit SinkHandle(SinkPtr sink) : sink_(std::move(sink)) {}
  SinkHandle(const SinkHandle&) = default;
  // The declared destructor leaves the class without move operations, so even std::move copies and
  // the old handle keeps its sink. The methods rely on this, as they use `sink_` without a check.
  SinkHandle& operator=(const SinkHandle&) = default;
  ~SinkHandle();

  void Next(const void* value, const ValueType& type) const;
  void Fail(std::exception_ptr failure) const;
  void Complete() const;
  // Reads the sink on the calling thread. After Complete on another thread it can still return
  // false until the main thread has run the posted call.
  bool HasEnded() const { return sink_->HasEnded(); }
  // Calls made on this pointer do not switch to the main thread.
  const SinkPtr& Get() const { return sink_; }

 private:
  SinkPtr sink_;
};

// Waits for the first value of a source.
class FirstValue {
 public:
  FirstValue(const SourcePtr& source, const ValueType& type);
  bool IsOver() const { return state_->isOver; }
  // Stays false after a failure or an empty completion, so IsOver alone does not promise a value.
  bool HasValue() const { return state_->value != nullptr; }
  // The result points into the shared state, so it must not be used after that is gone.
  const void* Value() const;

 private:
  // Shared with the handlers of the subscription, which fill it.
  struct State {
    Copy value;
    std::exception_ptr failure;
    bool isOver = false;
  };
  std::shared_ptr<State> state_ = std::make_shared<State>();
  Subscription subscription_;
};

SourcePtr Never();
SourcePtr Create(std::function<void(const SinkPtr&)> start);
SourcePtr FromRoutine(std::function<Routine(const SinkPtr&)> make);
SourcePtr Of(std::vector<Copy> values);
SourcePtr Failed(std::exception_ptr failure);

SourcePtr Handle(SourcePtr source, std::function<void(const void* value, Sink& down)> next);
SourcePtr SelectMany(SourcePtr source, std::function<SourcePtr(const void* value)> map);
SourcePtr Concat(std::vector<SourcePtr> sources);
SourcePtr Merge(std::vector<SourcePtr> sources);
// `latest` has one entry per source, in the order of `sources`.
SourcePtr CombineLatest(std::vector<SourcePtr> sources, std::vector<const ValueType*> types,
                        std::function<void(const Copy* latest, Sink& down)> combine);
SourcePtr Take(SourcePtr source, int count);
SourcePtr Last(SourcePtr source, const ValueType& type);
SourcePtr Skip(SourcePtr source, int count);
SourcePtr DistinctUntilChanged(SourcePtr source, const ValueType& type);
SourcePtr Catch(SourcePtr source, std::function<SourcePtr(std::exception_ptr)> map);
SourcePtr DoOnError(SourcePtr source, std::function<void(std::exception_ptr)> look);
SourcePtr Delay(SourcePtr source, double seconds, const ValueType& type);
SourcePtr Throttle(SourcePtr source, double seconds, const ValueType& type);
SourcePtr NextFrame(SourcePtr source, const ValueType& type);
SourcePtr SampleFrame(SourcePtr source, const ValueType& type);

}  // namespace engine::reactive
