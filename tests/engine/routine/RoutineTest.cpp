/*
 * Checks how routines, coroutines that pause with co_yield, are started, stepped, paused, stopped
 * and ended by exceptions. The small coroutines between the tests write what they do into the
 * shared list told; a test moves time on with Scenes::Run() and compares what Told() hands over.
 * Told() also empties the list, so an expectation covers just the lines since the previous one,
 * and the order of calls in a test matters. Routines usually run on host, a component of object,
 * which ties their life to both.
 */
#include "engine/routine/Routine.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> told;
std::vector<std::string> Told() { return std::exchange(told, {}); }

class Host : public Component {};

// Notes when its last copy is destroyed, whether the routine that holds it ended or was stopped.
struct Guest {
  explicit Guest(std::string name) : Name(std::make_shared<std::string>(std::move(name))) {}
  ~Guest() {
    // Guest has a copy constructor and no move, so moving one copies the pointer as well, and a
    // count of 1 means that this is the last holder. A routine keeps its parameter in its
    // coroutine frame, so the line is told when that frame is destroyed.
    if (Name.use_count() == 1) told.push_back(*Name + " left");
  }
  Guest(const Guest&) = default;
  std::shared_ptr<std::string> Name;
};

// Needs one step more than it has pauses: Count("a", 2) tells a0, a1 and, resumed after the second
// pause, "a done". The name is taken by value because the coroutine outlives the call, and a
// reference to a temporary would dangle.
Routine Count(std::string name, int steps) {
  for (int i = 0; i < steps; i++) {
    told.push_back(fmt::format("{}{}", name, i));
    co_yield nullptr;
  }
  told.push_back(name + " done");
}

Routine Stay(Guest guest) {
  told.push_back(*guest.Name);
  while (true) co_yield nullptr;
}

// Fail(0) throws in its very first step, while it is being started; Fail(1) throws when it is
// resumed after one pause.
Routine Fail(int steps) {
  for (int i = 0; i < steps; i++) co_yield nullptr;
  throw std::runtime_error("out of wood");
}

class RoutineTest : public EngineTest {
 protected:
  // The list is global and would otherwise carry lines over from an earlier test in the same
  // process.
  RoutineTest() { told.clear(); }
  SceneObject* object = SceneObject::New("mill");
  Host* host = object->AddComponent<Host>();
};

TEST_F(RoutineTest, TakesItsFirstStepAtOnceAndThenOneAFrame) {
  RoutineHandle handle = host->StartRoutine(Count("a", 2));
  host->StartRoutine(Count("b", 1));
  EXPECT_THAT(Told(), ElementsAre("a0", "b0"));
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("a1", "b done"));
  EXPECT_TRUE(handle.IsRunning());
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("a done"));
  EXPECT_FALSE(handle.IsRunning());
}

Routine WaitInAllWays(Host* host) {
  co_yield WaitForSeconds(1);
  told.push_back(fmt::format("second {:.2f}", Clock::Time()));
  bool isOpen = false;
  // Turns true when it is asked for the third time. It is first asked in the frame after the pause
  // begins, so the test sees nothing for two frames and "open true" in the third. The reference to
  // isOpen stays valid because the variable lives in the suspended coroutine.
  co_yield WaitUntil([&, asked = 0]() mutable { return isOpen = ++asked == 3; });
  told.push_back(fmt::format("open {}", isOpen));
  co_yield WaitForEndOfFrame();
  told.push_back("end of frame");
  co_yield Count("nested", 1);
  // Unlike the nested routine above, this one runs on the host by itself, and its handle is what
  // is waited for.
  co_yield host->StartRoutine(Count("other", 1));
  co_yield WaitForFixedStep();
  told.push_back("fixed step");
}

TEST_F(RoutineTest, WaitsForTimeConditionsPhasesAndOthers) {
  host->StartRoutine(WaitInAllWays(host));
  Scenes::Run(0.98);
  EXPECT_THAT(Told(), IsEmpty());
  Scenes::Run(0.01);
  EXPECT_THAT(Told(), ElementsAre("second 1.00"));
  Scenes::Run();
  Scenes::Run();
  EXPECT_THAT(Told(), IsEmpty());
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("open true", "end of frame", "nested0"));
  Scenes::Run();
  // The first routine ends and the next one begins within the same frame.
  EXPECT_THAT(Told(), ElementsAre("nested done", "other0"));
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("other done"));
  Scenes::Run(0.04);
  EXPECT_THAT(Told(), ElementsAre("fixed step"));
}

Routine WaitForTheBell(std::shared_ptr<bool> isOpen) {
  co_yield WaitForRealSeconds(0.5);
  told.push_back(fmt::format("bell {:.1f}", Clock::RealTime()));
  auto closing = std::make_shared<WaitForRealSeconds>(60);
  // The condition holds copies of both pointers. closing is not yielded itself, only asked, and
  // its 60 seconds do not pass in this test, so isOpen decides.
  co_yield WaitUntil([=] { return *isOpen || closing->IsOver(); });
  told.push_back("in");
}

TEST_F(RoutineTest, WaitsForRealTimeWhileTheGameIsSlow) {
  Clock::SetTimeScale(0.5f);
  auto isOpen = std::make_shared<bool>(false);
  host->StartRoutine(WaitForTheBell(isOpen));
  Scenes::Run(0.2);
  EXPECT_THAT(Told(), IsEmpty());
  Scenes::Run(0.5);
  // At time scale 0.5, half a real second is 0.25 seconds of game time, so a wait of 0.5 in game
  // time would not be over yet.
  EXPECT_THAT(Told(), ElementsAre("bell 0.5"));
  *isOpen = true;
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("in")) << "a condition is asked in each frame, whatever else it asks";
}

TEST_F(RoutineTest, EndsWithTheActivityOfItsObjectNotOfItsComponent) {
  host->StartRoutine(Stay(Guest("cat")));
  host->SetEnabled(false);
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("cat"));
  object->SetActive(false);
  EXPECT_THAT(Told(), ElementsAre("cat left"));
  RoutineHandle refused = host->StartRoutine(Count("a", 1));
  // A refused routine does not even take its first step, so a0 is not told.
  EXPECT_FALSE(refused.IsRunning());
  EXPECT_THAT(Told(), IsEmpty());
  EXPECT_THAT(TakeComplaints(), ElementsAre("Host cannot start a routine: mill is not active"));

  object->SetActive(true);
  host->StartRoutine(Stay(Guest("dog")));
  host->StartRoutine(Stay(Guest("owl"))).Stop();
  host->StartRoutine(Stay(Guest("bat")));
  // The newest routine is stopped first: bat leaves before dog.
  host->StopAllRoutines();
  host->StartRoutine(Stay(Guest("hen")));
  SceneObject::DestroyNow(host);
  EXPECT_THAT(Told(), ElementsAre("dog", "owl", "owl left", "bat", "bat left", "dog left", "hen", "hen left"));
}

Routine EndOwnObject(Guest guest, SceneObject* object) {
  co_yield nullptr;
  // The object goes away under the running routine, but the coroutine frame lasts until the next
  // pause, so guest can still be read.
  object->DestroyNow();
  told.push_back("still here, " + *guest.Name);
  co_yield nullptr;
  told.push_back("never");
}

TEST_F(RoutineTest, MayEndItself) {
  host->StartRoutine(EndOwnObject(Guest("cat"), object));
  Scenes::Run();
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("still here, cat", "cat left"));
}

Routine HopeFor(std::shared_ptr<Routine> work) {
  try {
    co_yield work;
  } catch (const std::exception& error) {
    told.push_back(error.what());
  }
  // C++ allows no co_yield inside a handler, so the routine pauses after leaving it.
  co_yield nullptr;
  told.push_back("went on");
  co_yield Fail(1);
  told.push_back("never");
}

TEST_F(RoutineTest, AnExceptionEndsItAloneAndReachesWhoWaits) {
  host->StartRoutine(HopeFor(std::make_shared<Routine>(Fail(1))));
  host->StartRoutine(Count("a", 3));
  host->StartRoutine(Fail(0));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[a routine of Host on mill] out of wood"));
  // Frame 1 brings the caught exception and a1, frame 2 "went on" and a2. In frame 3 the second
  // Fail ends HopeFor, which logs the complaint, while the other routine still reaches "a done".
  for (int i = 0; i < 4; i++) Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("a0", "out of wood", "a1", "went on", "a2", "a done"));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[a routine of Host on mill] out of wood"));
}

Routine Drain(std::vector<std::shared_ptr<Routine>> jobs) {
  for (auto& job : jobs) {
    // The try block is inside the loop, so a job that throws is dropped and the next one still
    // gets its turn.
    try {
      while (job->Step()) co_yield SamePause(*job);
    } catch (const std::exception& error) {
      told.push_back(std::string("dropped: ") + error.what());
    }
  }
}

Routine Job(std::string name, bool fails) {
  co_yield WaitForSeconds(1);
  told.push_back(name);
  if (fails) co_yield Fail(1);
  co_yield Count(name, 1);
}

bool Wreck() { throw std::runtime_error("the mill is gone"); }

Routine WaitForWreck() { co_yield WaitUntil(Wreck); }

Routine WaitTwice() {
  co_yield WaitForSeconds(1);
  co_yield WaitForSeconds(5);
}

TEST_F(RoutineTest, WhoKeepsItsWaitHasItUnchanged) {
  Routine routine = WaitTwice();
  routine.Step();
  std::shared_ptr<Wait> first = routine.CurrentWait();
  // Step() does not ask whether the wait is over. The clock stands still between the steps, so
  // both waits count from the same time.
  routine.Step();
  EXPECT_EQ(first->Time(), Clock::Time() + 1);
  EXPECT_EQ(routine.CurrentWait()->Time(), Clock::Time() + 5);
}

TEST_F(RoutineTest, CanBeSteppedByAnother) {
  std::vector<std::shared_ptr<Routine>> jobs;
  jobs.push_back(std::make_shared<Routine>(Job("a", true)));
  jobs.push_back(std::make_shared<Routine>(Job("b", false)));
  host->StartRoutine(Drain(std::move(jobs)));
  Scenes::Run(0.9);
  EXPECT_THAT(Told(), IsEmpty());
  // Jobs run one after another: b begins its second only after a was dropped, at about 1.0, and is
  // through shortly after 2.0, within the 2.9 seconds run so far.
  Scenes::Run(2);
  EXPECT_THAT(Told(), ElementsAre("a", "dropped: out of wood", "b", "b0", "b done"));

  // An exception in a wait's condition ends the routine that waits, but not the one that steps it.
  jobs = {std::make_shared<Routine>(WaitForWreck()), std::make_shared<Routine>(Job("d", false))};
  host->StartRoutine(Drain(std::move(jobs)));
  Scenes::Run(2);
  EXPECT_THAT(Told(), ElementsAre("dropped: the mill is gone", "d", "d0", "d done"));

  // A job can also be stepped by hand, without waiting for what it yields.
  Routine job = Job("c", false);
  // Step() returns true at both pauses and false at the end. It passes co_yield Count(...) without
  // running the nested routine, so c0 is not told.
  while (job.Step()) {
  }
  EXPECT_TRUE(job.IsDone());
  EXPECT_FALSE(job.Step());
  EXPECT_THAT(Told(), ElementsAre("c"));
}

Routine Outer() {
  told.push_back("outer");
  co_yield Count("inner", 3);
  told.push_back("outer done");
}

TEST_F(RoutineTest, GoesOnWhereItWasStopped) {
  // The shared pointer kept here lets the coroutine and its nested one survive Stop(). Started
  // again, the routine takes its next step at once, which tells inner2, and ends in the following
  // frame.
  auto routine = std::make_shared<Routine>(Outer());
  RoutineHandle handle = host->StartRoutine(routine);
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("outer", "inner0", "inner1"));
  handle.Stop();
  Scenes::Run();
  EXPECT_THAT(Told(), IsEmpty());
  host->StartRoutine(routine);
  Scenes::Run();
  EXPECT_THAT(Told(), ElementsAre("inner2", "inner done", "outer done"));
}

}  // namespace
}  // namespace engine
