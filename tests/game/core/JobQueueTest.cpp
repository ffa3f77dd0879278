/*
 * Checks the queues that spread the game's work over its frames. Jobs are plain actions or
 * coroutines that append to the shared list `told`; RunGame() moves the game on, and Told()
 * empties the list, so a test can tell in which frame a step ran. The ordinary, town, interface
 * and system queues differ in when they accept a job and when they let it run, and that is what
 * the tests compare.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/core/jobs/UIJobManager.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <stdexcept>
#include <thread>

namespace {

using engine::Routine;
using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> told;
std::vector<std::string> Told() { return std::exchange(told, {}); }

Core::Action<> Tell(std::string text) {
  return [text] { told.push_back(text); };
}

// Tells one numbered step for each frame and its bare name at the end, so Work("a", 2) gives "a0",
// "a1", "a" in three successive frames. With 0 frames it tells the name as soon as it is started.
Routine Work(std::string name, int frames) {
  for (int i = 0; i < frames; i++) {
    told.push_back(name + std::to_string(i));
    co_yield nullptr;
  }
  told.push_back(name);
}

// With Fail(1) the first step merely yields, and the exception comes when the routine is resumed.
Routine Fail(int frames) {
  for (int i = 0; i < frames; i++) co_yield nullptr;
  throw std::runtime_error("out of wood");
}

// Throws from within the condition of a wait, so the failure arises while the condition is tested
// and not in the routine's own body.
bool Wreck() { throw std::runtime_error("the mill is gone"); }
Routine WaitForWreck() { co_yield engine::WaitUntil(Wreck); }

class JobQueueTest : public GameTest {
 protected:
  JobQueueTest() { told.clear(); }
};

TEST_F(JobQueueTest, RunsJobsInOrderEachToItsEnd) {
  JobHelper::Push(Work("a", 2));
  JobHelper::Push([] {
    told.push_back("b");
    JobHelper::Push(Tell("later"));
  });
  // An empty action does not hold up the queue: "c" still runs in the same frame as "b".
  JobHelper::Push(Core::Action<>());
  JobHelper::Push(Tell("c"));
  RunGame();
  EXPECT_THAT(Told(), IsEmpty());  // the first job begins in the second frame
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("a0"));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("a1"));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("a", "b", "c"));
  RunGame();
  // "later" was pushed by a running job. It goes behind "c" and has to wait for the next frame,
  // although plain actions that were queued before share one.
  EXPECT_THAT(Told(), ElementsAre("later"));
}

TEST_F(JobQueueTest, GoesOnAfterAJobThatFails) {
  JobHelper::Push([] { throw std::runtime_error("no bread"); });
  JobHelper::Push(Fail(1));
  JobHelper::Push(WaitForWreck());
  JobHelper::Push(Tell("next"));
  for (int i = 0; i < 6; i++) RunGame();
  EXPECT_THAT(Told(), ElementsAre("next"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[a job] no bread", "[a job] out of wood", "[a job] the mill is gone"));
}

// The lock concerns pushing, not running. Push() and PushUI() drop what they are given, an
// ordinary job gets through if its second argument is true, and the system queue does not heed
// this lock.
TEST_F(JobQueueTest, DropsWhatArrivesWhileItIsLocked) {
  JobHelper::Lock();
  JobHelper::Push(Tell("refused"));
  JobHelper::PushUI(true, Tell("refused"));
  JobHelper::Push(Work("must", 0), true);
  SysJobManager::Instance().Enqueue(Tell("system"));
  JobHelper::Unlock();
  JobHelper::Push(Tell("after"));
  RunGame();
  RunGame();
  // "system" runs in a queue of its own, so its place among the others is left open.
  EXPECT_THAT(Told(), testing::UnorderedElementsAre("system", "must", "after"));
}

// A pause takes effect between jobs: "a" has begun and goes on to its end while the queue is
// paused, and "b" waits for Resume().
TEST_F(JobQueueTest, PausesBetweenJobs) {
  JobHelper::Push(Work("a", 2));
  JobHelper::Push(Tell("b"));
  RunGame();
  RunGame();
  JobHelper::Pause();
  for (int i = 0; i < 5; i++) RunGame();
  EXPECT_THAT(Told(), ElementsAre("a0", "a1", "a"));
  JobHelper::Resume();
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("b"));
}

TEST_F(JobQueueTest, DropsEverythingWithTheGame) {
  JobHelper::Push(Work("a", 100));
  JobHelper::Push(Tell("b"));
  RunGame();
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("a0"));
  // UnloadGame() drops all jobs, also when a job calls it.
  JobManager::Instance().UnloadGame();
  // This job empties the queue that is running it. "old game" stands behind it and is lost, but
  // "new game" is pushed after the unloading and is kept.
  JobHelper::Push([] {
    JobManager::Instance().UnloadGame();
    JobHelper::Push(Tell("new game"));
  });
  JobHelper::Push(Tell("old game"));
  for (int i = 0; i < 5; i++) RunGame();
  EXPECT_THAT(Told(), ElementsAre("new game"));
}

// A town job that is pushed without a town is dropped and not kept for later: "nowhere" does not
// turn up after LoadTown() either. PushTownIf() likewise drops a job whose shared pointer is null.
TEST_F(JobQueueTest, TownJobsNeedATown) {
  JobHelper::PushTown(Work("nowhere", 1));
  RunGame();
  RunGame();
  EXPECT_THAT(Told(), IsEmpty());
  LoadTown();
  JobHelper::PushTown(Work("town", 2));
  JobHelper::PushTownIf(std::make_shared<int>(1), Tell("there"));
  JobHelper::PushTownIf(std::shared_ptr<int>(), Tell("absent"));
  RunGame();
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("town0", "town1", "town", "there"));
}

// Yielding a routine runs it to its end before this one goes on, and an exception from the inner
// routine can be caught around the co_yield.
Routine Call(std::string name) {
  co_yield Work(name, 1);
  told.push_back("called " + name);
  try {
    co_yield Fail(1);
  } catch (const std::exception& error) {
    told.push_back(error.what());
  }
}

// No frame is run here. Run() resumes the routine and those nested in it until they have ended, so
// even the steps that yield for a frame are done when it returns.
TEST_F(JobQueueTest, RunsARoutineAtOnceWithThoseThatItCalls) {
  JobHelper::Run(Call("smith"));
  EXPECT_THAT(Told(), ElementsAre("smith0", "smith", "called smith", "out of wood"));
}

TEST_F(JobQueueTest, GivesUpARoutineThatWouldWaitForEverAtOnce) {
  // The plus turns the lambda into a plain function pointer, and as a static it can be used in
  // `calling` without a capture. So neither coroutine depends on the lifetime of a lambda object.
  static auto* waiting = +[]() -> engine::Routine {
    for (;;) co_yield nullptr;
  };
  auto calling = []() -> engine::Routine { co_yield waiting(); };
  EXPECT_THROW(JobHelper::Run(calling()), std::logic_error);
}

// Unlike town jobs, interface jobs that come before there is a town are kept, and the queue counts
// as busy meanwhile. Its pause also differs from that of the ordinary queue: it stops a job that
// has begun, here "a" between "a0" and "a1".
TEST_F(JobQueueTest, InterfaceJobsWaitUntilItIsFree) {
  JobHelper::PushUI(false, Work("a", 2));
  JobHelper::PushUI(false, Tell("b"));
  for (int i = 0; i < 5; i++) RunGame();
  EXPECT_THAT(Told(), IsEmpty());
  EXPECT_TRUE(UIJobManager::Instance().IsBusy());
  LoadTown();
  RunGame();
  EXPECT_THAT(Told(), ElementsAre("a0"));
  UIJobManager::Instance().Pause();
  for (int i = 0; i < 3; i++) RunGame();
  EXPECT_THAT(Told(), IsEmpty());
  UIJobManager::Instance().Resume();
  for (int i = 0; i < 3; i++) RunGame();
  EXPECT_THAT(Told(), ElementsAre("a1", "a", "b"));
  EXPECT_FALSE(UIJobManager::Instance().IsBusy());
}

TEST_F(JobQueueTest, TakesJobsFromOtherThreads) {
  constexpr int kJobs = 2000;
  int count = 0;
  std::thread other([&] {
    // Each job expects to find its own number in `count`, which shows that the order of pushing is
    // kept. `count` is a plain int, so it must be touched by the thread that runs the game and not
    // by the one that pushes.
    for (int i = 0; i < kJobs; i++) JobHelper::Push([&count, i] { EXPECT_EQ(count++, i); });
  });
  // This must stay an EXPECT: an ASSERT would return before join(), and destroying a thread that
  // is still joinable ends the process.
  EXPECT_TRUE(RunGameUntil([&] { return count == kJobs; }));
  other.join();
}

}  // namespace
