/*
 * Checks the order in which a state manager sets up, enters, updates and leaves its states, and
 * how it steps states that are written as routines. The states and the manager append words to one
 * shared string, and the tests compare it with the expected sequence, so a call that is missing,
 * doubled or misplaced shows up. Time passes in Turn alone, or by moving the clock by hand where
 * the manager must not be updated.
 */
#include "game/foundation/states/StateManager.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateRefTracker.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace engine;

std::string seen;

struct Plain : StateBase {
  using StateBase::StateBase;
  void Enter() override { seen += "enter" + std::to_string(ID) + " "; }
  void Leave() override { seen += "leave" + std::to_string(ID) + " "; }
  void Update() override { seen += "update" + std::to_string(ID) + " "; }
};

struct Manager : StateManager {
  void OnChangeState(const std::shared_ptr<StateBase>& previous, const std::shared_ptr<StateBase>&) override {
    seen += previous ? "change " : "first ";
  }
  void OnSetupState(const std::shared_ptr<StateBase>&, bool reset) override { seen += reset ? "reset " : "setup "; }
};

struct StateManagerTest : EngineTest {
  StateManagerTest() { seen.clear(); }
  // Runs frames of a quarter second. Adding 0.5 rounds to the nearest count, so 1.25 s gives 5
  // frames. The clock moves before Update, which lets states see the new time.
  void Turn(double seconds) {
    for (int frames = static_cast<int>(seconds * 4 + 0.5); frames > 0; --frames) {
      Clock::Turn(0.25);
      Clock::BeginFrame();
      manager.Update();
    }
  }
  Manager manager;
};

TEST_F(StateManagerTest, LeavesOneStateForAnother) {
  int told = 0;
  auto subscription = manager.StateID.Subscribe([&] { ++told; });
  manager.Update();
  EXPECT_TRUE(manager.ChangeState(std::make_shared<Plain>(1), false));
  Turn(0.25);
  EXPECT_EQ(manager.GetCurrentState()->StateTime(), 0.25f);
  // The same id without a reset is refused and the running state kept, as its unchanged time
  // shows.
  EXPECT_FALSE(manager.ChangeState(std::make_shared<Plain>(1), false));
  EXPECT_EQ(manager.GetCurrentState()->StateTime(), 0.25f);
  EXPECT_EQ(told, 2);
  EXPECT_TRUE(manager.ChangeState(std::make_shared<Plain>(1), true));
  EXPECT_EQ(told, 2) << "the state is new, its id is not";
  EXPECT_TRUE(manager.ChangeState(std::make_shared<Plain>(2), false));
  EXPECT_EQ(manager.StateID.Value(), 2);
  EXPECT_EQ(manager.GetCurrentStateTag(), 0);
  manager.ReleaseState();
  EXPECT_EQ(manager.GetCurrentState(), nullptr);
  // OnChangeState comes before the old state leaves, and OnSetupState between that and the
  // entering of the new one. A reset to the same id goes the same way.
  EXPECT_EQ(seen, "first setup enter1 update1 change leave1 reset enter1 change leave1 setup enter2 leave2 ");
  EXPECT_THROW(manager.ChangeState(nullptr, true), std::invalid_argument);
}

TEST_F(StateManagerTest, EndsWithTheStateWhatWasAddedToIt) {
  auto state = std::make_shared<Plain>(1);
  manager.ChangeState(state, false);
  int ended = 0;
  state->AddDisposableOnRelease(Subscription([&] { ++ended; }));
  EXPECT_EQ(ended, 0);
  manager.ChangeState(std::make_shared<Plain>(2), false);
  EXPECT_EQ(ended, 1);
  // The state is already released, so what is added now must end at once; no later release would
  // do it.
  state->AddDisposableOnRelease(Subscription([&] { ++ended; }));
  EXPECT_EQ(ended, 2);
}

struct Scripted : StateBaseEx {
  using StateBaseEx::StateBaseEx;
  int GetTag() const override { return 7; }
  void Update() override { seen += "never "; }
  Routine Run() override {
    seen += "a ";
    co_yield nullptr;
    seen += "b ";
    co_yield StateWaitForSeconds(2);
    seen += "c ";
    co_yield engine::WaitForSeconds(100);  // state managers do not support the engine's own waits
    seen += "d ";
  }
};

TEST_F(StateManagerTest, StepsTheRoutineOfAState) {
  manager.ChangeState(std::make_shared<Scripted>(1), false);
  EXPECT_EQ(manager.GetCurrentStateTag(), 7);
  EXPECT_EQ(seen, "first setup ");
  seen.clear();
  Turn(0.25);
  EXPECT_EQ(seen, "a ");
  // Step b waits from 0.5 s until 2.5 s. These eight frames lead to 2.25 s, so c needs one frame
  // more.
  Turn(2);  // step b comes after 0.5 s
  EXPECT_EQ(seen, "a b ");
  Turn(0.25);
  EXPECT_EQ(seen, "a b c ");
  EXPECT_EQ(TakeComplaints().size(), 1u);
  Turn(1);
  EXPECT_EQ(seen, "a b c d ");
  EXPECT_NE(manager.GetCurrentState(), nullptr);
}

TEST_F(StateManagerTest, DoesNotCountTheTimeSpentDisabled) {
  manager.ChangeState(std::make_shared<Scripted>(1), false);
  Turn(1);
  seen.clear();
  // The wait of step b would end at 2.5 s. The half second spent disabled moves that to 3 s:
  // nothing comes up to 2.75 s, and c comes one frame later.
  manager.OnDisable();
  Clock::Turn(0.25);
  Clock::BeginFrame();
  Clock::Turn(0.25);
  Clock::BeginFrame();
  manager.OnEnable();
  Turn(1.25);
  EXPECT_EQ(seen, "");
  Turn(0.25);
  EXPECT_EQ(seen, "c ");
  TakeComplaints();  // the complaint about the engine's wait
}

// Changes the state from within its own routine. The routine runs on to its next pause, and then it ends.
struct Restless : StateBaseEx {
  using StateBaseEx::StateBaseEx;
  std::string name = "restless ";
  Routine Run() override {
    manager->ChangeState(std::make_shared<Scripted>(2), false);
    // Reads a member after the change, so the manager must keep the state it has left alive until
    // the routine pauses.
    seen += name;
    co_yield StateWaitForSeconds(100);
    seen += "never ";
  }
};
struct Gateway : Plain {
  using Plain::Plain;
  void Enter() override { manager->ChangeState(std::make_shared<Plain>(4), false); }
};

TEST_F(StateManagerTest, CanChangeFromWithinTheState) {
  manager.ChangeState(std::make_shared<Restless>(1), false);
  seen.clear();
  Turn(0.5);
  EXPECT_EQ(seen, "change setup restless a ");
  // Gateway changes to 4 while the change to 3 is still going on. The outer call must not put 3
  // back when it resumes.
  manager.ChangeState(std::make_shared<Gateway>(3), false);
  EXPECT_EQ(manager.StateID.Value(), 4);
  EXPECT_EQ(manager.GetCurrentState()->ID, 4);
}

TEST_F(StateManagerTest, RefTrackerMakesANewObjectAfterTheOldOne) {
  StateRefTracker tracker;
  Ref<SceneObject> first = tracker.On();
  EXPECT_EQ(first->Name(), "StateRefTracker");
  EXPECT_EQ(tracker.On(), first.Get());
  tracker.Off();
  tracker.Off();
  EXPECT_FALSE(first);
  // Compared with null and not with the first object, because a new object may get the old
  // address.
  EXPECT_NE(tracker.On(), nullptr);
}

}  // namespace
