/*
 * Checks what subscribers hear, in what order, and when they stop hearing. Follow writes values,
 * failures and the end into one list, and the tests compare that list after sending, after
 * clearing the owner or after running frames. Timed parts move on with Scenes::Run and its
 * seconds, and values from other threads arrive with MainThread::RunPosted. The sources are
 * streams, reactive values, routines and observables made by hand.
 */
#include "engine/reactive/Observable.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Scheduler.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Scene.h"

#include <gmock/gmock.h>

#include <thread>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::exception_ptr Failure(const char* text) { return std::make_exception_ptr(std::runtime_error(text)); }

// An exception_ptr can be read only by throwing it again.
std::string TextOf(std::exception_ptr failure) {
  try {
    std::rethrow_exception(failure);
  } catch (const std::exception& e) {
    return e.what();
  }
}

class ObservableTest : public testing::Test {
 protected:
  // With the clock turned by hand, tests can pass game time without waiting. The listener holds a
  // pointer to this fixture, so the destructor must remove it.
  ObservableTest() {
    Clock::TurnByHand();
    Scenes::Reset();
    listener_ = AddLogListener([this](LogLevel, std::string_view text) { logged.emplace_back(text); });
  }
  ~ObservableTest() override { RemoveLogListener(listener_); }

  // Notes everything that the observable sends: its values, then "end" or the failure's text.
  template <class T>
  void Follow(const Observable<T>& observable) {
    observable
        .Subscribe([this](const T& value) { heard.push_back(fmt::format("{}", value)); },
                   [this](std::exception_ptr failure) { heard.push_back(TextOf(failure)); },
                   [this] { heard.push_back("end"); })
        .EndWith(owner);
  }
  // Hands over what was heard and starts an empty list, so that each check sees just what is new.
  std::vector<std::string> Take() { return std::exchange(heard, {}); }

  std::vector<std::string> heard, logged;
  // Holds the subscriptions whose handlers write to the list above. It is declared after the list
  // and is therefore destroyed before it.
  SubscriptionSet owner;

 private:
  int listener_;
};

TEST_F(ObservableTest, AReactiveValueTellsWhatItIsAndThenEveryChange) {
  ReactiveValue<std::string> name("Town");
  Follow(name);
  // An equal value is not told, whereas SetAndTell below tells one all the same. The first "Town"
  // that is heard comes from subscribing.
  name = "Town";
  name = "Farm";
  name.SetAndTell("Farm");
  owner.Clear();
  name = "Nobody hears this";
  EXPECT_THAT(heard, ElementsAre("Town", "Farm", "Farm"));
  EXPECT_EQ(name.Value(), "Nobody hears this");
}

TEST_F(ObservableTest, EveryTouchOfAStampIsHeard) {
  Stamp changedAt;
  int touches = 0;
  // Skip drops the value that is sent on subscribing, so that touches alone are counted. Each must
  // be told even if the time is equal to the one before.
  changedAt.Skip(1).Subscribe([&] { ++touches; }).EndWith(owner);
  DateTime before = Clock::LocalNow();
  for (int i = 0; i < 1000; ++i) changedAt.Touch();  // fast enough that the clock hardly changes
  EXPECT_EQ(touches, 1000);
  EXPECT_GE(changedAt.Value(), before);
}

TEST_F(ObservableTest, AStreamTellsOnlyWhatComesLaterAndThenItsEnd) {
  Stream<int> level;
  level.Send(1);
  Follow(level);
  level.Send(2);
  level.Complete();
  level.Send(3);
  EXPECT_THAT(Take(), ElementsAre("2", "end"));
  // A stream that has ended tells a late subscriber so at once; the 3 sent after the end is lost.
  Follow(level);
  EXPECT_THAT(Take(), ElementsAre("end"));
}

TEST_F(ObservableTest, SubscribersComeAndGoWhileTheyAreTold) {
  ReactiveValue<int> value(0);
  Subscription second, late;
  value
      .Subscribe([&](int v) {
        heard.push_back(fmt::format("first {}", v));
        if (v != 1) return;
        // The second subscriber is ended before its turn, so it must not hear the 1. The late one
        // hears the 1 because it subscribes, and must not get it again from the round that is
        // still going on.
        second.End();
        late = value.Subscribe([&](int v) { heard.push_back(fmt::format("late {}", v)); });
      })
      .EndWith(owner);
  second = value.Subscribe([&](int v) { heard.push_back(fmt::format("second {}", v)); });
  value = 1;
  value = 2;
  EXPECT_THAT(heard, ElementsAre("first 0", "second 0", "first 1", "late 1", "first 2", "late 2"));
}

TEST_F(ObservableTest, EverybodyHearsChangesInTheirOrderEvenWhenASubscriberMakesThem) {
  ReactiveValue<std::string> state("a");
  state
      .Subscribe([&](const std::string& v) {
        // The new value has to wait until everybody has heard "b". If it were told at once, "1c"
        // would come before "1b", as this subscriber notes its value after the assignment.
        if (v == "b") state = "c";
        heard.push_back("1" + v);
      })
      .EndWith(owner);
  state.Subscribe([&](const std::string& v) { heard.push_back("2" + v); }).EndWith(owner);
  state = "b";
  EXPECT_THAT(heard, ElementsAre("1a", "2a", "1b", "2b", "1c", "2c"));
}

TEST_F(ObservableTest, TheSourceMayDieWhileItTells) {
  auto value = std::make_unique<ReactiveValue<int>>(0);
  // The first subscriber destroys the source on hearing 1, and the second, whose turn comes later,
  // must still hear it.
  value->Subscribe([&](int v) { v ? value.reset() : void(); }).EndWith(owner);
  Follow(*value);
  *value = 1;
  EXPECT_THAT(heard, ElementsAre("0", "1"));
}

TEST_F(ObservableTest, ASubscriberThatThrowsHurtsNobodyElse) {
  Stream<int> stream;
  stream.Subscribe([](int v) { v == 1 ? throw std::runtime_error("broken") : void(); }).EndWith(owner);
  Follow(stream);
  stream.Send(1);
  stream.Send(2);
  EXPECT_THAT(heard, ElementsAre("1", "2"));
  // The log names this source file, where the subscriber was added, next to the text of the
  // exception.
  EXPECT_THAT(logged, ElementsAre(testing::AllOf(HasSubstr("ObservableTest.cpp:"), HasSubstr("broken"))));
}

TEST_F(ObservableTest, AFailureWithoutAHandlerIsLoggedOnce) {
  Stream<int> stream;
  // Where passes the failure on, and it must be logged at the end of the chain alone, not once
  // more on the way.
  stream.Where([](int) { return true; }).Subscribe([](int) {}).EndWith(owner);
  stream.Fail(Failure("no network"));
  EXPECT_THAT(logged, ElementsAre(HasSubstr("no network")));
}

TEST_F(ObservableTest, OperatorsTurnOneStreamIntoAnother) {
  struct {
    const char* name;
    // A plain function pointer, which the lambdas below can become because they capture nothing.
    Observable<int> (*make)(const Observable<int>&);
    std::vector<std::string> heard;
  } cases[] = {
      {"Select", [](auto& o) { return o.Select([](int v) { return v * 10; }); }, {"10", "10", "20", "30", "end"}},
      {"Where", [](auto& o) { return o.Where([](int v) { return v != 1; }); }, {"2", "3", "end"}},
      {"Take", [](auto& o) { return o.Take(2); }, {"1", "1", "end"}},
      {"TakeWhile", [](auto& o) { return o.TakeWhile([](int v) { return v < 2; }); }, {"1", "1", "end"}},
      {"Take none", [](auto& o) { return o.Take(0); }, {"end"}},
      {"First", [](auto& o) { return o.First(); }, {"1", "end"}},
      {"Last", [](auto& o) { return o.Last(); }, {"3", "end"}},
      {"Skip", [](auto& o) { return o.Skip(3); }, {"3", "end"}},
      {"DistinctUntilChanged", [](auto& o) { return o.DistinctUntilChanged(); }, {"1", "2", "3", "end"}},
      {"SelectMany",
       [](auto& o) { return o.Skip(2).SelectMany([](int v) { return Observable<int>::Of({v, -v}); }); },
       {"2", "-2", "3", "-3", "end"}},
      {"Concat", [](auto& o) { return o.Skip(3).Concat(Observable<int>::Empty(), o.First()); }, {"3", "1", "end"}},
      {"Merge", [](auto& o) { return o.Skip(3).Merge(o.First()); }, {"3", "1", "end"}},
      {"a throwing function",
       [](auto& o) { return o.Select([](int v) { return v < 3 ? v : throw std::out_of_range("3"); }); },
       {"1", "1", "2", "3"}},
      {"Catch",
       [](auto& o) {
         // First gives 1, then the failure breaks the chain, so the last part is not started.
         // Catch puts 7 in place of the failure, and the end of that replacement is the end of the
         // whole.
         return o.First().Concat(Observable<int>::Failed(Failure("x")), o).Catch([](std::exception_ptr) {
           return Observable<int>::Of(7);
         });
       },
       {"1", "7", "end"}},
  };
  for (auto& c : cases) {
    // The source sends everything during the subscription, so the list is complete as soon as
    // Follow returns. A function that throws at 3 leaves "1", "1", "2" and the failure's text,
    // with no "end".
    Follow(c.make(Observable<int>::Of({1, 1, 2, 3})));
    EXPECT_EQ(Take(), c.heard) << c.name;
  }
}

TEST_F(ObservableTest, StepsOfAChainRunOneAfterTheOtherAndAfreshForEverySubscriber) {
  std::vector<Observer<std::string>> waiting;
  int started = 0;
  // Keeps the observers, so that the test decides when a step sends, completes or fails. The
  // function runs anew for each subscription, which `started` counts.
  auto step = Observable<std::string>::Create([&](Observer<std::string> observer) {
    ++started;
    waiting.push_back(observer);
  });
  auto chain = step.Concat(step);
  EXPECT_EQ(started, 0);
  Follow(chain);
  EXPECT_EQ(started, 1);
  waiting[0].Send("done");
  EXPECT_EQ(started, 1);
  // Completing a step, not sending a value, starts the next one.
  waiting[0].Complete();
  EXPECT_EQ(started, 2);
  waiting[1].Fail(Failure("refused"));
  EXPECT_THAT(Take(), ElementsAre("done", "refused"));

  Follow(chain);
  EXPECT_EQ(started, 3);
  EXPECT_FALSE(waiting[2].HasEnded());
  owner.Clear();
  // Clearing the owner reaches the step that is under way. Its completion afterwards must not
  // start the second step, so the count stays at 3.
  EXPECT_TRUE(waiting[2].HasEnded());
  waiting[2].Complete();
  EXPECT_EQ(started, 3);
}

TEST_F(ObservableTest, MergedRoadsFailTogether) {
  Stream<int> a, b;
  Follow(a.Merge(b));
  a.Send(1);
  b.Send(2);
  a.Fail(Failure("road a"));
  b.Send(3);
  EXPECT_THAT(heard, ElementsAre("1", "2", "road a"));
  // The failure of one source also gives up the subscription to the other.
  EXPECT_FALSE(b.HasSubscribers());
}

TEST_F(ObservableTest, CombinesTheLatestOfEach) {
  ReactiveValue<std::string> state("idle");
  Stream<int> joined;
  ReactiveValue<int> score(5);
  // Nothing is heard until each source has a value. `joined` has none at first, so "idle" is gone
  // by the time the first line, "ready 1 5", is made.
  Follow(state.CombineLatest([](const std::string& s, int j, int p) { return fmt::format("{} {} {}", s, j, p); },
                             joined, score));
  state = "ready";
  joined.Send(1);
  state = "play";
  score = 6;
  EXPECT_THAT(heard, ElementsAre("ready 1 5", "play 1 5", "play 1 6"));
}

Routine TwoFrames(Observer<int> observer, int* frames) {
  // Each turn waits one frame. The check of HasEnded lets the routine stop when its subscriber has
  // gone.
  for (*frames = 0; *frames < 2 && !observer.HasEnded(); ++*frames) co_yield nullptr;
  if (observer.HasEnded()) co_return;
  observer.Send(*frames);
  co_yield WaitForSeconds(1);
  // An exception that leaves the routine reaches the subscriber as a failure.
  throw std::runtime_error("late");
}

TEST_F(ObservableTest, ARoutineWorksForItsSubscriber) {
  int frames = 0;
  auto step = Observable<int>::FromRoutine([&](Observer<int> observer) { return TwoFrames(observer, &frames); });
  Follow(step);
  Scenes::Run();
  EXPECT_THAT(heard, IsEmpty());
  // The routine starts on subscribing, so its two waits are over after the second frame, not the
  // third.
  Scenes::Run();
  EXPECT_THAT(heard, ElementsAre("2"));
  Scenes::Run(0.9);
  EXPECT_THAT(heard, ElementsAre("2"));
  // 0.9 + 0.2 = 1.1 seconds, which is past the wait of one second.
  Scenes::Run(0.2);
  EXPECT_THAT(Take(), ElementsAre("2", "late"));

  Follow(step);
  Scenes::Run();
  owner.Clear();
  Scenes::Run();
  Scenes::Run();
  EXPECT_THAT(heard, IsEmpty());
}

// The shared pointer is taken by value, so it lives in the routine as long as the wait does. Value
// throws if the observable failed or ended without a value.
Routine WaitFor(std::shared_ptr<ObservableWait<int>> answer, std::vector<std::string>* heard) {
  co_yield answer;
  try {
    heard->push_back(fmt::format("{}", answer->Value()));
  } catch (const std::exception& e) {
    heard->push_back(e.what());
  }
}

TEST_F(ObservableTest, ARoutineWaitsForTheFirstValue) {
  Stream<int> stream;
  reactive::Run(WaitFor(stream.ToWait(), &heard), {});
  Scenes::Run();
  EXPECT_THAT(heard, IsEmpty());
  stream.Send(1);
  // Comes too late: the wait keeps the first value and has given up its subscription.
  stream.Send(2);
  Scenes::Run();
  EXPECT_THAT(Take(), ElementsAre("1"));
  EXPECT_FALSE(stream.HasSubscribers());
  reactive::Run(WaitFor(Observable<int>::Failed(Failure("refused")).ToWait(), &heard), {});
  reactive::Run(WaitFor(Observable<int>::Empty().ToWait(), &heard), {});
  Scenes::Run();
  EXPECT_THAT(Take(), ElementsAre("refused", "An observable completed without a value."));
}

TEST_F(ObservableTest, TimedOperatorsGoByGameTime) {
  Stream<int> stream;
  Follow(stream.Delay(1));
  // Throttle passes a value on once 2 seconds have gone by without another. The 1 is replaced by
  // the 2 sent at 0.5, which is due at 2.5. Delay brings the same two values at 1 and 1.5, so at
  // 1.1 just the 1 has been heard, and at 3.1 come "2" and "102".
  Follow(stream.Throttle(2).Select([](int v) { return v + 100; }));
  stream.Send(1);
  Scenes::Run(0.5);
  stream.Send(2);
  Scenes::Run(0.6);
  EXPECT_THAT(Take(), ElementsAre("1"));
  Scenes::Run(2);
  EXPECT_THAT(Take(), ElementsAre("2", "102"));

  struct Refusing : Scheduler {  // like the game's scheduler while no town is loaded
    Subscription Schedule(double, std::function<void()>) override { return {}; }
  };
  Scheduler::SetDefault(std::make_shared<Refusing>());
  Follow(Timer(1).Select([] { return 0; }));
  Follow(Timer(1, &Scheduler::MainThread()).Select([] { return 1; }));
  // The first timer was refused when it was subscribed, so it stays silent although the usual
  // scheduler is back before time passes. The second was given its scheduler and does not ask for
  // the default.
  Scheduler::SetDefault(nullptr);
  Scenes::Run(1.1);
  EXPECT_THAT(Take(), ElementsAre("1", "end"));

  Follow(Timer(0.5, 1).Select([] { return 5; }).Take(3));
  Scenes::Run(1.6);
  // The ticks at 0.5 and 1.5 both fall into this one frame of 1.6 seconds and are both told. The
  // third is still to come, so there is no "end".
  EXPECT_THAT(Take(), ElementsAre("5", "5"));
}

TEST_F(ObservableTest, TellsOnceAFrameHoweverOftenAFlagIsRaised) {
  ReactiveValue<bool> dirty(false);
  // The frame passes on the latest value once, so three raises give one "true", and the second
  // frame, without a change, adds nothing.
  Follow(dirty.SampleFrame().Where([](bool v) { return v; }));
  for (int i = 0; i < 3; ++i) dirty.SetAndTell(true);
  EXPECT_THAT(heard, IsEmpty());
  Scenes::Run();
  Scenes::Run();
  EXPECT_THAT(Take(), ElementsAre("true"));
  // Even the value that is already there waits for the next frame.
  Follow(dirty.NextFrame());
  EXPECT_THAT(heard, IsEmpty());
  Scenes::Run();
  EXPECT_THAT(heard, ElementsAre("true"));
}

TEST_F(ObservableTest, OtherThreadsAreHeardOnTheMainThread) {
  // Makes this thread the main one, to which the worker's values must be handed over.
  MainThread::Claim();
  std::thread worker;
  Follow(Observable<int>::Create([&](Observer<int> observer) {
    worker = std::thread([observer] {
      observer.Send(1);
      observer.Complete();
    });
  }));
  // After the join both messages have surely been sent, so an empty list shows that they wait for
  // RunPosted. The list has no lock, so handlers must not run on the worker.
  worker.join();
  EXPECT_THAT(heard, IsEmpty());
  MainThread::RunPosted();
  EXPECT_THAT(heard, ElementsAre("1", "end"));
}

TEST_F(ObservableTest, AListTellsItsSize) {
  ReactiveList<std::string> towns({"one"});
  // The size at the time of subscribing, 1, is not told; only changes are.
  Follow(towns.CountChanged());
  towns.Add("two");
  towns.Clear();
  EXPECT_THAT(heard, ElementsAre("2", "0"));
  towns.Assign({"three"});
  EXPECT_THAT(towns.Items(), ElementsAre("three"));
}

}  // namespace
}  // namespace engine
