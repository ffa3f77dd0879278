/*
 * Handles two kinds of announcement from the operators, both kept in the game session: a notice
 * that is shown for a period, and a maintenance that ends the game. Changes first update the
 * session, then the matching Apply function plans the timers. Timers that were planned earlier are
 * not cancelled. Instead, they compare the object they were planned for with the present one and
 * do nothing if it has been replaced.
 */
#include "game/jobs/NoticeJobs.h"

#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "schema/wire/Notice.h"

#include <algorithm>
#include <charconv>

constexpr int kMinutesOfWarning = 5;
constexpr int kSecondsOfFarewell = 10;

static bool IsForThisClient(const Kivra::RealTimeNotice& notice) {
  std::string_view text = GameConfig::Version::Revision;
  int revision = 0;
  auto read = std::from_chars(text.data(), text.data() + text.size(), revision);
  // The whole text has to be a number: "1234" is accepted, but "1234b" stops before its end and is
  // refused. Zero is refused too. Both limits of the notice are inclusive.
  return read.ec == std::errc() && read.ptr == text.data() + text.size() && revision != 0 &&
         notice.ClientRevisionMin() <= revision && revision <= notice.ClientRevisionMax();
}

void Jobs::SetRealTimeNoticeData(const std::shared_ptr<Kivra::RealTimeNotice>& notice) {
  DataManager::Instance().GameSession->RealTimeNotice = notice && IsForThisClient(*notice) ? notice : nullptr;
}

void Jobs::ApplyRealTimeNotice() {
  const auto& notice = DataManager::Instance().GameSession->RealTimeNotice;
  engine::DateTime now = ServerNow();
  // The end is tested before the start, because a notice that is over has begun as well and would
  // otherwise be shown.
  if (!notice || notice->EndAt() <= now) {
    WidgetManager::Instance().Hide("Notice Widget");
  } else if (notice->StartAt() <= now) {
    UIManager::Instance().ShowNoticeWidget();
  } else {
    // By then another notice may have replaced this one.
    TimerManager::Instance().RunAt(notice->StartAt(), [notice] {
      if (DataManager::Instance().GameSession->RealTimeNotice == notice) UIManager::Instance().ShowNoticeWidget();
    });
  }
}

static const std::shared_ptr<Kivra::Maintenance>& Maintenance() {
  return DataManager::Instance().GameSession->Maintenance;
}

// Shows the message at `time`, unless the operators have cancelled or changed the maintenance by then.
static void TellAt(engine::DateTime time, std::string_view text, float secondsOpen,
                   WidgetManager::MessageHandler onClosed) {
  // `announced` is a copy of the pointer. It keeps the old object alive, so a new maintenance
  // cannot get the same address and be mistaken for it. `text` is just a view and must outlive the
  // timer, as a literal does.
  TimerManager::Instance().RunAt(time, [=, announced = Maintenance()] {
    if (Maintenance() != announced) return;
    std::string message = StringUtil::GetUIString(text, std::to_string(kMinutesOfWarning));
    WidgetManager::Instance().SysMessagePopup(SystemMessageType::Maintenence, message, 0, secondsOpen, onClosed,
                                              nullptr);
  });
}

engine::Routine Jobs::ApplyMaintenance() {
  if (!Maintenance()) co_return;
  engine::DateTime now = ServerNow(), close = Maintenance()->CloseAt();
  engine::DateTime warning = close.AddMinutes(-kMinutesOfWarning);
  // If the servers close at 12:00:00, this warning comes at 11:55:00 and the farewell at 11:59:50.
  // A player who joins at 11:57 gets only the farewell.
  if (warning >= now) TellAt(warning, "Alert_Maintenance_Noti", 0, nullptr);
  auto quit = WidgetManager::MessageHandler::element_type::New()->OnAlways([](auto*) { GameManager::Quit(); });
  // max() moves a farewell that is already due to the present moment. It still stays open for its
  // full ten seconds, and closing it quits the game.
  TellAt(std::max(close.AddSeconds(-kSecondsOfFarewell), now), "Alert_Maintenance", kSecondsOfFarewell, quit);
}

engine::Routine Jobs::ApplyMaintenanceChange(std::vector<std::shared_ptr<Kivra::MaintenanceChangeBase>> changeList) {
  auto& maintenance = DataManager::Instance().GameSession->Maintenance;
  for (auto& change : changeList) {
    if (auto& add = change->MaintenanceChangeAdd()) {
      maintenance = add->NewMaintenance();
    } else if (change->MaintenanceChangeRemove()) {
      maintenance = nullptr;
    }
  }
  // Runs after the whole list, so only the final state is planned. If the maintenance was removed,
  // the job returns at once.
  JobHelper::Run(ApplyMaintenance());
  co_return;
}

engine::Routine Jobs::ApplyRealTimeNoticeChanges(
    std::vector<std::shared_ptr<Kivra::RealTimeNoticeChangeBase>> changeList) {
  for (auto& change : changeList) {
    auto& add = change->RealTimeNoticeChangeAdd();
    if (add && add->NewRealTimeNotice()) {
      SetRealTimeNoticeData(add->NewRealTimeNotice());
    } else if (change->RealTimeNoticeChangeRemove()) {
      SetRealTimeNoticeData(nullptr);
    }
  }
  if (!changeList.empty()) ApplyRealTimeNotice();
  co_return;
}
