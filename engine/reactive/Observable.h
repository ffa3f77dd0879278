#pragma once

#include "engine/reactive/Operators.h"
#include "engine/routine/Routine.h"

#include <concepts>
#include <initializer_list>
#include <type_traits>

namespace engine {

class Scheduler;

// The value of streams that only tell that something has happened.
struct Unit {
  bool operator==(const Unit&) const = default;
};

template <class T>
class Observable;
template <class T>
class ObservableWait;

namespace reactive {

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}
// Calls the handler with the value, or without it if the handler has no parameter.
template <class T, class F>
decltype(auto) Call(F& handler, const void* value) {
  if constexpr (std::is_invocable_v<F&, const T&>) {
    return handler(As<T>(value));
  } else {
    return handler();
  }
}
template <class T, class F>
using ResultOf = std::decay_t<decltype(Call<T>(std::declval<F&>(), nullptr))>;

}  // namespace reactive

// Passes values, a failure or the completion to a listener. A function given to Create or FromRoutine gets an observer
// and may use it on any thread; the listener is always called on the main thread.
template <class T>
class Observer {
 public:
  explicit Observer(reactive::SinkPtr sink) : sink_(std::move(sink)) {}
  Observer(std::function<void(const T&)> next, std::function<void(std::exception_ptr)> failed = {},
           std::function<void()> completed = {}, std::source_location place = std::source_location::current())
      : sink_(std::make_shared<reactive::Sink>(
            reactive::Handlers{[next = std::move(next)](const void* v) { next(reactive::As<T>(v)); }, std::move(failed),
                               std::move(completed)},
            place)) {}

  void Send(const T& value) const { sink_.Next(&value, reactive::kValueType<T>); }
  void Fail(std::exception_ptr failure) const { sink_.Fail(std::move(failure)); }
  void Complete() const { sink_.Complete(); }
  // Whether nobody listens any more, so that the work for this observer can stop.
  bool HasEnded() const { return sink_.HasEnded(); }
  // Subscriptions that end together with this observer.
  SubscriptionSet& Owned() const { return sink_.Get()->Owned(); }
  const reactive::SinkPtr& Sink() const { return sink_.Get(); }

 private:
  reactive::SinkHandle sink_;
};

// A source of future values. A hot observable (a stream or a reactive value) sends each value to its current
// subscribers; a cold one starts its work anew for each subscriber. After a failure or the completion, no more values
// come. All handlers run on the main thread.
template <class T>
class Observable {
 public:
  using Item = T;

  // Creates an observable that never sends anything, not even a completion.
  Observable() : source_(reactive::Never()) {}
  explicit Observable(reactive::SourcePtr source) : source_(std::move(source)) {}
  Observable(const Observable& other) : source_(other.Source()) {}
  Observable& operator=(const Observable& other) {
    source_ = other.Source();
    return *this;
  }

  // Creates a cold observable that calls `start` with the Observer<T> of each subscriber. `start` may keep the observer
  // and use it later.
  template <std::invocable<Observer<T>> F>
  static Observable Create(F start) {
    return Observable(
        reactive::Create([start = std::move(start)](const reactive::SinkPtr& s) { start(Observer<T>(s)); }));
  }
  // Creates a cold observable that runs a routine for each subscriber; `make` returns the routine for an Observer<T>.
  // If the routine ends without completing the observer, the chain stays pending; if the routine throws, the chain
  // fails. The routine is not stopped when nobody listens any more: it must check HasEnded.
  template <std::invocable<Observer<T>> F>
  static Observable FromRoutine(F make) {
    return Observable(
        reactive::FromRoutine([make = std::move(make)](const reactive::SinkPtr& s) { return make(Observer<T>(s)); }));
  }
  static Observable Of(std::initializer_list<T> values) {
    std::vector<std::shared_ptr<const void>> copies;
    for (const T& value : values) copies.push_back(reactive::kValueType<T>.copy(&value));
    return Observable(reactive::Of(std::move(copies)));
  }
  static Observable Of(T value) { return Of({std::move(value)}); }
  static Observable Empty() { return Observable(reactive::Of({})); }
  static Observable Failed(std::exception_ptr failure) { return Observable(reactive::Failed(std::move(failure))); }

  // `next` takes the value or no parameter. An exception from a handler ends only that call and is logged. A failure
  // without a handler is logged too.
  template <class F>
  Subscription Subscribe(F next, std::source_location place = std::source_location::current()) const {
    return reactive::Subscribe(Source(), {Handler(std::move(next))}, place);
  }
  template <class F>
  Subscription Subscribe(F next, std::function<void(std::exception_ptr)> failed, std::function<void()> completed = {},
                         std::source_location place = std::source_location::current()) const {
    return reactive::Subscribe(Source(), {Handler(std::move(next)), std::move(failed), std::move(completed)}, place);
  }
  Subscription Subscribe(const Observer<T>& observer) const { return reactive::Subscribe(Source(), observer.Sink()); }

  // Sends the result of `map` for each value.
  template <class F>
  auto Select(F map) const {
    using R = reactive::ResultOf<T, F>;
    return Observable<R>(
        reactive::Handle(Source(), [map = std::move(map)](const void* v, reactive::Sink& down) mutable {
          R result = reactive::Call<T>(map, v);
          down.Next(&result);
        }));
  }
  // Passes on the values for which `holds` returns true.
  template <class F>
  Observable Where(F holds) const {
    return Observable(
        reactive::Handle(Source(), [holds = std::move(holds)](const void* v, reactive::Sink& down) mutable {
          if (reactive::Call<T>(holds, v)) down.Next(v);
        }));
  }
  // Passes on the values until `holds` returns false for one, then completes.
  template <class F>
  Observable TakeWhile(F holds) const {
    return Observable(
        reactive::Handle(Source(), [holds = std::move(holds)](const void* v, reactive::Sink& down) mutable {
          reactive::Call<T>(holds, v) ? down.Next(v) : down.Complete();
        }));
  }
  // Calls `look` with each value before passing the value on.
  template <class F>
  Observable Do(F look) const {
    return Observable(reactive::Handle(Source(), [look = std::move(look)](const void* v, reactive::Sink& down) mutable {
      reactive::Call<T>(look, v);
      down.Next(v);
    }));
  }
  // Calls `map` with each value and sends the values of all observables that `map` returns.
  template <class F>
  auto SelectMany(F map) const {
    using R = typename reactive::ResultOf<T, F>::Item;
    return Observable<R>(reactive::SelectMany(
        Source(), [map = std::move(map)](const void* v) mutable { return reactive::Call<T>(map, v).Source(); }));
  }

  // Sends the values of this observable, then those of the others: each is subscribed to when the one before has
  // completed.
  template <class... Others>
  Observable Concat(const Others&... others) const {
    return Observable(reactive::Concat({Source(), others.Source()...}));
  }
  // Sends the values of all these observables. Completes when all have completed, fails when one fails.
  template <class... Others>
  Observable Merge(const Others&... others) const {
    return Observable(reactive::Merge({Source(), others.Source()...}));
  }
  // Sends the result of `combine` for the latest values of all observables, at each new value. Begins when every
  // observable has sent a value.
  template <class F, class... Others>
  auto CombineLatest(F combine, const Others&... others) const {
    return Combine<F, T, typename Others::Item...>(std::move(combine), {Source(), others.Source()...},
                                                   std::index_sequence_for<T, Others...>());
  }

  Observable Take(int count) const { return Observable(reactive::Take(Source(), count)); }
  // Sends the first value, then completes.
  Observable First() const { return Take(1); }
  // Sends only the last value, at the completion.
  Observable Last() const { return Observable(reactive::Last(Source(), reactive::kValueType<T>)); }
  // On a reactive value, Skip(1) leaves out its current value.
  Observable Skip(int count) const { return Observable(reactive::Skip(Source(), count)); }
  Observable DistinctUntilChanged() const {
    return Observable(reactive::DistinctUntilChanged(Source(), reactive::kValueType<T>));
  }

  // After a failure, continues with the observable that `map` returns for it.
  template <class F>
  Observable Catch(F map) const {
    return Observable(reactive::Catch(
        Source(), [map = std::move(map)](std::exception_ptr failure) mutable { return map(failure).Source(); }));
  }
  Observable DoOnError(std::function<void(std::exception_ptr)> look) const {
    return Observable(reactive::DoOnError(Source(), std::move(look)));
  }

  // Sends each value `seconds` later, timed by Scheduler::Default().
  Observable Delay(double seconds) const {
    return Observable(reactive::Delay(Source(), seconds, reactive::kValueType<T>));
  }
  // Sends a value only when no other has followed within `seconds`.
  Observable Throttle(double seconds) const {
    return Observable(reactive::Throttle(Source(), seconds, reactive::kValueType<T>));
  }
  // Sends each value in the next frame.
  Observable NextFrame() const { return Observable(reactive::NextFrame(Source(), reactive::kValueType<T>)); }
  // Sends at most one value a frame: the latest that has come since the previous frame.
  Observable SampleFrame() const { return Observable(reactive::SampleFrame(Source(), reactive::kValueType<T>)); }

  // Subscribes at once, for a routine that waits for the first value:
  //
  //   auto answer = widget->OnAnswerAsObservable().ToWait();
  //   co_yield answer;
  //   if (answer->Value() == Answer::Yes) ...
  std::shared_ptr<ObservableWait<T>> ToWait() const { return std::make_shared<ObservableWait<T>>(*this); }

  const reactive::SourcePtr& Source() const {
    if (!source_) source_ = make_(*this);
    return source_;
  }

 protected:
  using MakeSource = reactive::SourcePtr (*)(const Observable& owner);
  explicit Observable(MakeSource make) : make_(make) {}

  mutable reactive::SourcePtr source_;  // a reactive value creates its source at the first call of Source()

 private:
  template <class F>
  static std::function<void(const void*)> Handler(F next) {
    return [next = std::move(next)](const void* value) mutable { reactive::Call<T>(next, value); };
  }
  template <class F, class... Values, std::size_t... Index>
  static auto Combine(F combine, std::vector<reactive::SourcePtr> sources, std::index_sequence<Index...>) {
    using R = std::decay_t<std::invoke_result_t<F&, const Values&...>>;
    return Observable<R>(reactive::CombineLatest(
        std::move(sources), {&reactive::kValueType<Values>...},
        [combine = std::move(combine)](const std::shared_ptr<const void>* latest, reactive::Sink& down) mutable {
          R result = combine(reactive::As<Values>(latest[Index].get())...);
          down.Next(&result);
        }));
  }

  MakeSource make_ = nullptr;
};

// An observable whose owner sends the values: a stream or a reactive value. When it is destroyed or replaced by
// another, its subscribers receive no more values.
template <class T, class HubType = reactive::Hub>
class OwnedObservable : public Observable<T> {
 public:
  OwnedObservable(OwnedObservable&& other) noexcept : Observable<T>(other) { other.source_ = nullptr; }
  OwnedObservable& operator=(OwnedObservable&& other) noexcept {
    auto before = GetHub();
    this->source_ = other.Source();
    other.source_ = nullptr;
    if (before) before->Abandon();
    return *this;
  }
  ~OwnedObservable() {
    if (this->source_) GetHub()->Abandon();
  }
  bool HasSubscribers() const { return this->source_ && GetHub()->HasListeners(); }

 protected:
  explicit OwnedObservable(std::shared_ptr<HubType> hub) : Observable<T>(std::move(hub)) {}
  explicit OwnedObservable(typename Observable<T>::MakeSource make) : Observable<T>(make) {}
  std::shared_ptr<HubType> GetHub() const { return std::static_pointer_cast<HubType>(this->source_); }
};

// A wait that is over when the observable has sent its first value, failed or completed.
template <class T>
class ObservableWait final : public Wait {
 public:
  explicit ObservableWait(const Observable<T>& observable) : first_(observable.Source(), reactive::kValueType<T>) {}
  bool IsOver() override { return first_.IsOver(); }
  bool HasValue() const { return first_.HasValue(); }
  // Throws the observable's failure, or std::logic_error if there is no value.
  const T& Value() const { return reactive::As<T>(first_.Value()); }

 private:
  reactive::FirstValue first_;
};

// Sends once after `seconds` and completes; or sends after `firstSeconds` and then every `everySeconds` until the
// subscription ends. Timed by `scheduler`, or by Scheduler::Default() if that is nullptr.
Observable<Unit> Timer(double seconds, Scheduler* scheduler = nullptr);
Observable<Unit> Timer(double firstSeconds, double everySeconds, Scheduler* scheduler = nullptr);

}  // namespace engine
