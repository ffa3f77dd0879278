#include "game/jobs/NoticeJobs.h"

#include "engine/platform/Log.h"
#include "game/core/DataManager.h"
#include "game/core/GameConfig.h"
#include "game/core/TimerManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Notice.h"

#include <charconv>

static bool IsForThisClient(const Kivra::RealTimeNotice& notice) {
  std::string_view text = GameConfig::Version::Revision;
  int revision = 0;
  auto read = std::from_chars(text.data(), text.data() + text.size(), revision);
  return read.ec == std::errc() && read.ptr == text.data() + text.size() && revision != 0 &&
         notice.ClientRevisionMin() <= revision && revision <= notice.ClientRevisionMax();
}

void Jobs::SetRealTimeNoticeData(const std::shared_ptr<Kivra::RealTimeNotice>& notice) {
  DataManager::Instance().GameSession->RealTimeNotice = notice && IsForThisClient(*notice) ? notice : nullptr;
}

static void ShowNotice() { UIManager::Instance().ShowNoticeWidget(); }

void Jobs::ApplyRealTimeNotice() {
  const auto& notice = DataManager::Instance().GameSession->RealTimeNotice;
  engine::DateTime now = NetworkManager::Instance().Now();
  if (!notice || notice->EndAt() <= now) {
    WidgetManager::Instance().Hide("Notice Widget");
  } else if (notice->StartAt() <= now) {
    ShowNotice();
  } else {
    TimerManager::Instance().RunAt(notice->StartAt(), ShowNotice);
  }
}

engine::Routine Jobs::ApplyMaintenance() {
  engine::Pending("Jobs.ApplyMaintenance");
  co_return;
}
