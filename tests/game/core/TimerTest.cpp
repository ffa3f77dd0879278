/*
 * Checks timers that go by the servers' clock instead of the device's. The fixture sets that clock
 * to noon and loads a town, which timers need; a test can then make a timer due by moving the
 * servers' time forward instead of waiting. Actions append their number to `told`, and Told()
 * empties it as it reads.
 */
#include "engine/platform/time/Clock.h"
#include "engine/reactive/Observable.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/TSScheduler.h"
#include "game/core/timers/TimerManager.h"
#include "game/net/NetworkManager.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

#include <stdexcept>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TimerTest : public GameTest {
 protected:
  TimerTest() {
    // A recent return of the focus would hold the timers back for a second, so the fixture clears
    // it.
    GameManager::applicationFocusedAt = {};
    NetworkManager::Instance().UpdateServerTime(kNoon);
    LoadTown();
  }
  // The difference between the clocks lives in a singleton and would shift the time for later
  // tests.
  ~TimerTest() override { NetworkManager::Instance().Diff = {}; }

  Core::Action<> Tell(int number) {
    return [this, number] { told.push_back(number); };
  }
  std::vector<int> Told() { return std::exchange(told, {}); }

  const engine::DateTime kNoon{2031, 5, 1, 12};
  TimerManager& timers = TimerManager::Instance();
  std::vector<int> told;
};

TEST_F(TimerTest, RunsActionsWhenTheServersHaveComeSoFar) {
  // After the jump of ten minutes all four are due in one frame. They run by due time, not by
  // registration: 1 and 2 (one second, in the order they were added), then 3 (two seconds). The
  // lazy 4 comes last although it was due after one second.
  timers.RunAt(kNoon.AddSeconds(2), Tell(3));
  timers.RunAfter(1, Tell(1));
  timers.RunAfter(1, Tell(2));
  timers.RunAfter(0, [this] {
    told.push_back(0);
    timers.RunAfter(0, Tell(10));  // also runs in this frame
  });
  timers.LazyRunAt(kNoon.AddSeconds(1), Tell(4));
  EXPECT_THAT(Told(), IsEmpty());
  RunGame();
  EXPECT_THAT(Told(), ElementsAre(0, 10));
  RunGame(0.9);
  EXPECT_THAT(Told(), IsEmpty());
  // According to the server it is later than the device's clock says.
  NetworkManager::Instance().UpdateServerTime(kNoon.AddMinutes(10));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre(1, 2, 3, 4));
}

// A handle may be disposed repeatedly, also after its timer has run or its town was unloaded, and
// a timer that has run counts as disposed.
TEST_F(TimerTest, TimersEndWithTheirTownOrWhenTheyAreCancelled) {
  auto cancelled = timers.RunAfter(1, Tell(1));
  auto dropped = timers.RunAfter(1, Tell(2));
  auto done = timers.RunAfter(0, Tell(3));
  cancelled.Dispose();
  cancelled.Dispose();
  RunGame();
  done.Dispose();
  EXPECT_TRUE(cancelled.IsDisposed());
  EXPECT_TRUE(done.IsDisposed());
  EXPECT_FALSE(dropped.IsDisposed());
  timers.UnloadTown(true);
  EXPECT_TRUE(dropped.IsDisposed());
  dropped.Dispose();
  LoadTown(false);
  // Without a loaded town the timer is refused: the handle comes back already disposed, and 4 is
  // not told even after a town has been loaded.
  EXPECT_TRUE(timers.RunAfter(0, Tell(4)).IsDisposed());
  LoadTown();
  RunGame(2);
  EXPECT_THAT(Told(), ElementsAre(3));
}

TEST_F(TimerTest, RestsForASecondAfterTheFocusIsBack) {
  GameManager::applicationFocusedAt = engine::Clock::LocalNow();
  // Due after 0.1 seconds but held back by the focus: nothing has run after 0.9 seconds, and it
  // has after 1.1.
  timers.RunAfter(0.1, Tell(1));
  RunGame(0.9);
  EXPECT_THAT(Told(), IsEmpty());
  RunGame(0.2);
  EXPECT_THAT(Told(), ElementsAre(1));
  // The device's clock has been set back by an hour.
  GameManager::applicationFocusedAt = engine::Clock::LocalNow().AddHours(1);
  timers.RunAfter(0, Tell(2));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre(2));
}

TEST_F(TimerTest, AFailureConcernsOneTimerOnly) {
  timers.RunAfter(0, [] { throw std::runtime_error("the bell is broken"); });
  timers.RunAfter(0, Tell(1));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre(1));
  EXPECT_THAT(TakeComplaints(), ElementsAre("[a timer] the bell is broken"));
}

TEST_F(TimerTest, TimedObservablesCanGoByTheServersClock) {
  // Declared before the subscriptions, which were given its address, so it is destroyed after
  // them.
  TSScheduler scheduler;
  auto kept = engine::Timer(2, &scheduler).Subscribe(Tell(1));
  auto ended = engine::Timer(2, &scheduler).Subscribe(Tell(2));
  ended.End();
  RunGame(1);
  EXPECT_THAT(Told(), IsEmpty());
  // Only about one of the two seconds has passed in frames; the servers' clock jumping ahead by a
  // minute is what makes the timer due.
  NetworkManager::Instance().UpdateServerTime(kNoon.AddMinutes(1));
  RunGame();
  EXPECT_THAT(Told(), ElementsAre(1));
}

}  // namespace
