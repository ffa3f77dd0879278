/*
 * Checks coroutines that return a Task: what they can wait for, where their results and exceptions
 * come out, and what ends them early. A task starts running when it is called, and Scenes::Run()
 * then moves the clock, which the fixture turns by hand. Tasks report into heard through a
 * pointer, while a log listener collects messages in logged. Local shows when a coroutine's
 * variables are destroyed, which tells a task that ended from one that still hangs.
 */
#include "engine/routine/Task.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Scheduler.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class TaskTest : public testing::Test {
 protected:
  TaskTest() {
    Clock::TurnByHand();
    Scenes::Reset();
    listener_ = AddLogListener([this](LogLevel, std::string_view text) { logged.emplace_back(text); });
  }
  ~TaskTest() override {
    // Resets the scenes while the listener and both lists still exist. The listener holds this, so
    // it must be removed before the fixture is gone.
    Scenes::Reset();
    RemoveLogListener(listener_);
  }

  std::vector<std::string> heard, logged;

 private:
  int listener_;
};

// Notes when the task's local variables are destroyed.
struct Local {
  std::vector<std::string>& heard;
  ~Local() { heard.push_back("local gone"); }
};

Task<int> Double(int value) {
  co_await WaitForSeconds(1);
  // Checked after the wait, so the exception arises a second after the call and is kept in the
  // task until somebody awaits it.
  if (value < 0) throw std::out_of_range("negative");
  co_return value * 2;
}

Task<> Add(int a, int b, std::vector<std::string>* heard) {
  Local local{*heard};
  Task<int> first = Double(a), second = Double(b);  // both run at the same time
  // Double(1) and Double(2) give 2 and 4, so the sum is 6. It is there after 1.1 seconds; one
  // after the other, the two waits would take 2.
  int sum = co_await first + co_await second;
  heard->push_back(std::to_string(sum));
}

TEST_F(TaskTest, TasksWaitForEachOther) {
  Task<> task = Add(1, 2, &heard);
  Scenes::Run(0.9);
  EXPECT_THAT(heard, IsEmpty());
  Scenes::Run(0.2);
  EXPECT_THAT(heard, ElementsAre("6", "local gone"));
  EXPECT_TRUE(task.IsDone());
}

TEST_F(TaskTest, WhatATaskThrowsIsHeardWhereItIsAwaitedOrLoggedOnce) {
  Task<> task = Add(1, -1, &heard);
  Scenes::Run(1.1);
  EXPECT_THAT(heard, ElementsAre("local gone"));
  EXPECT_THAT(logged, IsEmpty());  // the exception is only logged if nobody awaits the task
  // The assignment drops the old task, and with it the last chance to await its exception, so it
  // is logged now. The inner task's exception was awaited in Add and adds no entry of its own.
  task = Add(1, 1, &heard);
  EXPECT_THAT(logged, ElementsAre(testing::AllOf(HasSubstr("TaskTest.cpp:"), HasSubstr("negative"))));
}

Routine CountFrames(int frames) {
  for (int i = 0; i < frames; ++i) co_yield nullptr;
}

Task<std::string> WaitForMany(Observable<int> observable) {
  // Only the first value counts: the test sends 7 and then 8, and the result starts with 7.
  std::string result = std::to_string(co_await observable);
  co_await CountFrames(2);
  // Waits one frame, which together with the two of CountFrames makes the three that the test asks
  // for at least.
  co_await nullptr;
  co_await WaitUntil([] { return Clock::Time() > 1; });
  try {
    // A stream that ends without a value has nothing to return, so awaiting it throws.
    co_await Observable<int>::Empty();
  } catch (const std::logic_error&) {
    result += " empty";
  }
  co_return result;
}

TEST_F(TaskTest, WaitsForWhateverCanBeWaitedFor) {
  Stream<int> stream;
  Task<std::string> task = WaitForMany(stream);
  stream.Send(7);
  stream.Send(8);
  auto frame = Clock::FrameCount();
  Scenes::Run(0.9);
  EXPECT_FALSE(task.IsDone());
  Scenes::Run(0.2);
  EXPECT_GE(Clock::FrameCount(), frame + 3);
  std::string result;
  task.AsObservable().Subscribe([&](const std::string& value) { result = value; }).ForTheProcess();
  EXPECT_EQ(result, "7 empty");
}

bool AskTheBrokenOne() { throw std::runtime_error("broken"); }

Routine WaitForTheBrokenOne() { co_yield WaitUntil(AskTheBrokenOne); }

// Takes a function instead of the awaited object, so that the object is made inside the try block
// and one body serves both a wait and a routine.
template <class Awaited>
Task<> HearWhatIsThrown(Awaited make, std::vector<std::string>* heard) {
  try {
    co_await make();
  } catch (const std::runtime_error& error) {
    heard->push_back(error.what());
  }
}

TEST_F(TaskTest, WhatAConditionThrowsComesOutWhereItIsAwaited) {
  HearWhatIsThrown([] { return WaitUntil(AskTheBrokenOne); }, &heard).Forget();
  HearWhatIsThrown(WaitForTheBrokenOne, &heard).Forget();
  for (int frame = 0; frame < 3; frame++) Scenes::Run();
  EXPECT_THAT(heard, ElementsAre("broken", "broken"));
}

// The body never touches the token. Having it as a parameter is enough to tie the task to its
// source.
Task<> Wait(CancellationToken, std::vector<std::string>* heard) {
  Local local{*heard};
  try {
    co_await WaitForSeconds(1);
    heard->push_back("done");
  } catch (const TaskCancelled&) {
    heard->push_back("cancelled");
    // Passes the cancellation on, so that the task ends as cancelled. The test shows that this is
    // not logged, even for a forgotten task.
    throw;
  }
}

TEST_F(TaskTest, ACancelledTaskEndsWhereItWaits) {
  CancellationSource source;
  Wait(source.Token(), &heard).Forget();
  // Cancelling resumes the task at once with TaskCancelled; no frame has to run. With a token that
  // is cancelled already, the next call ends at its first wait.
  source.Cancel();
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("cancelled", "local gone"));
  Wait(source.Token(), &heard).Forget();
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("cancelled", "local gone"));
  source = CancellationSource();
  Wait(source.Token(), &heard).Forget();
  Scenes::Run(1.1);
  source.Cancel();
  EXPECT_THAT(heard, ElementsAre("done", "local gone"));
  EXPECT_THAT(logged, IsEmpty());
}

class Greeter : public Component {
 public:
  Task<> Greet(std::vector<std::string>* heard) {
    Local local{*heard};
    // The next line reads name through this, so the task must not be resumed once the component is
    // destroyed.
    co_await WaitForSeconds(1);
    heard->push_back("hello from " + name);
  }
  std::string name = "Ann";
};

TEST_F(TaskTest, AComponentsTaskEndsWithIt) {
  auto* greeter = SceneObject::New()->AddComponent<Greeter>();
  greeter->Greet(&heard).Forget();
  Scenes::Run(1.1);
  greeter->Greet(&heard).Forget();
  // A token made from a component is cancelled when the component is destroyed. This task can
  // catch that and tells "cancelled", while Greet has no handler and just loses its local
  // variables.
  Wait(CancellationToken(greeter), &heard).Forget();
  greeter->object->DestroyNow();
  EXPECT_THAT(heard, ElementsAre("hello from Ann", "local gone", "local gone", "cancelled", "local gone"));
}

Task<> WaitForFirst(Observable<int> observable, std::vector<std::string>* heard) {
  Local local{*heard};
  co_await observable;
}

TEST_F(TaskTest, ATaskWhoseSourceIsGoneGoesToo) {
  {
    Stream<int> stream;
    WaitForFirst(stream, &heard).Forget();
    EXPECT_THAT(heard, IsEmpty());
  }
  // With the stream gone no value can come any more, so the waiting coroutine is destroyed instead
  // of hanging forever.
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("local gone"));
  WaitForFirst(Observable<int>(), &heard).Forget();
  Scenes::Run();
  EXPECT_THAT(heard, ElementsAre("local gone"));
}

Task<std::string> Ask(std::string url) {
  HttpRequest request{.Url = url, .TimeOut = 5};
  // A failed request does not throw here; it comes back as an answer that has not succeeded.
  HttpAnswer answer = co_await request;
  co_return answer.Succeeded() ? answer.Body : "no answer";
}

TEST_F(TaskTest, WaitsForAServersAnswer) {
  MainThread::Claim();
  Task<std::string> task = Ask("http://127.0.0.1:1/");
  while (!task.IsDone()) ASSERT_TRUE(MainThread::WaitAndRunPosted(10));
  task.AsObservable().Subscribe([this](const std::string& text) { heard.push_back(text); }).ForTheProcess();
  EXPECT_THAT(heard, ElementsAre("no answer"));
}

Routine WaitInRoutine(std::shared_ptr<ObservableWait<int>> answer, std::vector<std::string>* heard) {
  // The routine shares ownership of the wait, so it can still read the value from it afterwards.
  co_yield answer;
  heard->push_back(std::to_string(answer->Value()));
}

TEST_F(TaskTest, ARoutineWaitsForATask) {
  // The task is a temporary that is gone after this statement; the wait made from it still
  // delivers 8.
  reactive::Run(WaitInRoutine(Double(4).ToWait(), &heard));
  Scenes::Run(1.1);
  EXPECT_THAT(heard, ElementsAre("8"));
}

}  // namespace
}  // namespace engine
