/*
 * Moves the server's clock around a fixed noon and checks when the player is warned of a coming
 * maintenance. Announcements go through the same job as changes from the servers; IsToldAt then
 * sets the clock, updates the timers once and looks for a message.
 */
#include "game/jobs/NoticeJobs.h"

#include "engine/scene/SceneObject.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "schema/wire/Notice.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

class NoticeJobsTest : public TownWidgetTest {
 protected:
  NoticeJobsTest() { NetworkManager::Instance().UpdateServerTime(kNoon); }
  ~NoticeJobsTest() override {
    // The timers and the clock belong to singletons, so an announcement or a shifted time would
    // reach into the next test.
    Announce(nullptr);
    TimerManager::Instance().UnloadTown(false);
    NetworkManager::Instance().Diff = {};
  }

  // Announces a maintenance; nullptr calls it off.
  void Announce(std::shared_ptr<Kivra::Maintenance> maintenance) {
    auto change = std::make_shared<Kivra::MaintenanceChangeBase>();
    if (maintenance) {
      change->SetMaintenanceChangeAdd(std::make_shared<Kivra::MaintenanceChangeAdd>());
      change->MaintenanceChangeAdd()->SetNewMaintenance(maintenance);
    } else {
      change->SetMaintenanceChangeRemove(std::make_shared<Kivra::MaintenanceChangeRemove>());
    }
    JobHelper::Run(Jobs::ApplyMaintenanceChange({change}));
  }
  void AnnounceIn(double minutes) {
    auto maintenance = std::make_shared<Kivra::Maintenance>();
    maintenance->SetCloseAt(kNoon.AddMinutes(minutes));
    Announce(maintenance);
  }
  // Returns whether the player is shown a message this many minutes after noon.
  bool IsToldAt(double minutes) {
    NetworkManager::Instance().UpdateServerTime(kNoon.AddMinutes(minutes));
    TimerManager::Instance().Update();
    bool isTold = static_cast<bool>(widgets.lastSysMessage);
    // Destroyed at once, so that the next call does not take this message for a new one.
    if (isTold) widgets.lastSysMessage->object->DestroyNow();
    return isTold;
  }

  const engine::DateTime kNoon{2031, 5, 1, 12};
};

TEST_F(NoticeJobsTest, ThePlayerHasFiveMinutesBeforeTheServersClose) {
  AnnounceIn(10);
  // The servers close at 12:10, so the warning is due at 12:05: nothing at 4.9 minutes, a message
  // at 5.1, and no second one at 9.7.
  EXPECT_FALSE(IsToldAt(4.9));
  EXPECT_TRUE(IsToldAt(5.1));
  EXPECT_FALSE(IsToldAt(9.7));
  Announce(nullptr);
  EXPECT_FALSE(IsToldAt(10));
}

TEST_F(NoticeJobsTest, ALateWarningIsLeftOut) {
  AnnounceIn(3);
  // With closing at 12:03 the warning would have been due at 11:58, before the announcement.
  // Putting it off to 12:20 makes a new one due at 12:15.
  EXPECT_FALSE(IsToldAt(2.7));
  AnnounceIn(20);
  EXPECT_FALSE(IsToldAt(3)) << "it has been put off";
  EXPECT_TRUE(IsToldAt(15.1));
}

}  // namespace
