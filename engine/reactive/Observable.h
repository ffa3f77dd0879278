#pragma once

#include "engine/reactive/Operators.h"
#include "engine/routine/Routine.h"

#include <concepts>
#include <initializer_list>
#include <type_traits>

namespace engine {

class Scheduler;

// The value of streams that only ring.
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
// A handler may take the value or nothing.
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

// Who listens: what is told to it goes to its handlers. Observables that are made by functions and routines are handed
// one, and may tell it from any thread: it hears of it on the main thread.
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
  // Nobody listens any more: what works for it can stop.
  bool HasEnded() const { return sink_.HasEnded(); }
  // What ends with it.
  SubscriptionSet& Owned() const { return sink_.Get()->Owned(); }
  const reactive::SinkPtr& Sink() const { return sink_.Get(); }

 private:
  reactive::SinkHandle sink_;
};

// Values to come. A hot one (a stream, a reactive value) tells whoever listens at that time; a cold one starts its work
// afresh for each subscriber and not before there is one. After a failure or the completion comes nothing more.
// Everything happens on the main thread.
template <class T>
class Observable {
 public:
  using Item = T;

  // Tells nothing, ever.
  Observable() : source_(reactive::Never()) {}
  explicit Observable(reactive::SourcePtr source) : source_(std::move(source)) {}
  Observable(const Observable& other) : source_(other.Source()) {}
  Observable& operator=(const Observable& other) {
    source_ = other.Source();
    return *this;
  }

  // Cold ones.
  // Calls the function with the Observer<T> of each subscriber. It may keep it and tell it later.
  template <std::invocable<Observer<T>> F>
  static Observable Create(F start) {
    return Observable(
        reactive::Create([start = std::move(start)](const reactive::SinkPtr& s) { start(Observer<T>(s)); }));
  }
  // Runs a routine for each subscriber, made by the function from the Observer<T>. A routine that ends without having
  // completed it leaves the chain pending; what it throws fails the chain. When nobody listens any more it is not
  // stopped: it looks at HasEnded.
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

  // The handler takes the value or nothing. A failure that has no handler is logged. What a handler throws ends that
  // call alone and is logged.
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

  // What the function makes of each value.
  template <class F>
  auto Select(F map) const {
    using R = reactive::ResultOf<T, F>;
    return Observable<R>(
        reactive::Handle(Source(), [map = std::move(map)](const void* v, reactive::Sink& down) mutable {
          R result = reactive::Call<T>(map, v);
          down.Next(&result);
        }));
  }
  // The values for which the condition holds.
  template <class F>
  Observable Where(F holds) const {
    return Observable(
        reactive::Handle(Source(), [holds = std::move(holds)](const void* v, reactive::Sink& down) mutable {
          if (reactive::Call<T>(holds, v)) down.Next(v);
        }));
  }
  // The values up to the first one for which the condition does not hold; there it completes.
  template <class F>
  Observable TakeWhile(F holds) const {
    return Observable(
        reactive::Handle(Source(), [holds = std::move(holds)](const void* v, reactive::Sink& down) mutable {
          reactive::Call<T>(holds, v) ? down.Next(v) : down.Complete();
        }));
  }
  // Calls the function with each value on its way.
  template <class F>
  Observable Do(F look) const {
    return Observable(reactive::Handle(Source(), [look = std::move(look)](const void* v, reactive::Sink& down) mutable {
      reactive::Call<T>(look, v);
      down.Next(v);
    }));
  }
  // Goes on, for each value, with the observable that the function makes of it.
  template <class F>
  auto SelectMany(F map) const {
    using R = typename reactive::ResultOf<T, F>::Item;
    return Observable<R>(reactive::SelectMany(
        Source(), [map = std::move(map)](const void* v) mutable { return reactive::Call<T>(map, v).Source(); }));
  }

  // The others are subscribed one after the other, each when the one before has completed.
  template <class... Others>
  Observable Concat(const Others&... others) const {
    return Observable(reactive::Concat({Source(), others.Source()...}));
  }
  // All at once. Completes when all have, fails when one does.
  template <class... Others>
  Observable Merge(const Others&... others) const {
    return Observable(reactive::Merge({Source(), others.Source()...}));
  }
  // The function's result for the latest value of each, from when each has told one.
  template <class F, class... Others>
  auto CombineLatest(F combine, const Others&... others) const {
    return Combine<F, T, typename Others::Item...>(std::move(combine), {Source(), others.Source()...},
                                                   std::index_sequence_for<T, Others...>());
  }

  Observable Take(int count) const { return Observable(reactive::Take(Source(), count)); }
  // The first value, and then it completes.
  Observable First() const { return Take(1); }
  // The last value, when it completes.
  Observable Last() const { return Observable(reactive::Last(Source(), reactive::kValueType<T>)); }
  // On a reactive value, Skip(1) leaves out the current one.
  Observable Skip(int count) const { return Observable(reactive::Skip(Source(), count)); }
  Observable DistinctUntilChanged() const {
    return Observable(reactive::DistinctUntilChanged(Source(), reactive::kValueType<T>));
  }

  // Goes on after a failure with the observable that the function makes of it.
  template <class F>
  Observable Catch(F map) const {
    return Observable(reactive::Catch(
        Source(), [map = std::move(map)](std::exception_ptr failure) mutable { return map(failure).Source(); }));
  }
  Observable DoOnError(std::function<void(std::exception_ptr)> look) const {
    return Observable(reactive::DoOnError(Source(), std::move(look)));
  }

  // Each value so many seconds later, by the scheduler for timed operators.
  Observable Delay(double seconds) const {
    return Observable(reactive::Delay(Source(), seconds, reactive::kValueType<T>));
  }
  // A value when no other has followed it for so many seconds.
  Observable Throttle(double seconds) const {
    return Observable(reactive::Throttle(Source(), seconds, reactive::kValueType<T>));
  }
  // Each value in the next frame.
  Observable NextFrame() const { return Observable(reactive::NextFrame(Source(), reactive::kValueType<T>)); }
  // In each frame the latest value that has come since the last one, if any.
  Observable SampleFrame() const { return Observable(reactive::SampleFrame(Source(), reactive::kValueType<T>)); }

  // Subscribes, for a routine that waits for the first value:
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

  mutable reactive::SourcePtr source_;  // that of a reactive value is made for the first who asks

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

// An observable that tells what its owner says: a stream or a reactive value. When it is gone, or replaced by another,
// those who listened to it hear nothing more.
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

// Over when the observable has told its first value, has failed, or has completed.
template <class T>
class ObservableWait final : public Wait {
 public:
  explicit ObservableWait(const Observable<T>& observable) : first_(observable.Source(), reactive::kValueType<T>) {}
  bool IsOver() override { return first_.IsOver(); }
  bool HasValue() const { return first_.HasValue(); }
  // Throws the failure, or when there is no value.
  const T& Value() const { return reactive::As<T>(first_.Value()); }

 private:
  reactive::FirstValue first_;
};

// Rings once after so many seconds; or after the first and then every so many, until it is ended. By the given
// scheduler, or by the one for timed operators.
Observable<Unit> Timer(double seconds, Scheduler* scheduler = nullptr);
Observable<Unit> Timer(double firstSeconds, double everySeconds, Scheduler* scheduler = nullptr);

}  // namespace engine
