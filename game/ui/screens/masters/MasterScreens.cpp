/*
 * Gives the masters' screens their common helpers: access to the player's master data, hints and
 * questions, and the texts and bars for supply and work time. The functions keep no state;
 * IsSecondOver() writes to a variable that the caller owns. A screen that holds a record passes it
 * through Current() first, and the functions that draw then work on the record they are given.
 */
#include "game/ui/screens/masters/MasterScreens.h"

#include "engine/platform/time/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "schema/design/Master.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <fmt/format.h>

namespace MasterScreens {

MasterData& Masters() { return *Me().MasterData; }

// Searches again by ID, so a caller with an old record gets the one that the list holds now. A
// nullptr argument gives nullptr.
std::shared_ptr<MasterInfo> Current(const std::shared_ptr<MasterInfo>& master) {
  return master ? Masters().Find(master->MasterID()) : nullptr;
}

void Hint(std::string_view stringID) { WidgetManager::Instance().Alert(AlertMessageType::Info, stringID); }
void Ask(std::string_view stringID, Core::Action<> onYes) {
  AskPlayer::YesOrNo(StringUtil::GetUIString(stringID), onYes);
}

void AskToMoveOut(std::int64_t masterId) {
  auto moveOut = [masterId] { MasterDetailWidget::DoSetWorkHouse(masterId, false); };
  // Keeps the ID instead of a record, because the master may be gone when the player answers; then
  // nothing happens.
  Ask("Master_RemoveWorkHouseTips", [masterId, moveOut] {
    auto master = Masters().Find(masterId);
    if (!master) return;
    master->IsStorgeFullIfGetWorkBag() ? Ask("Master_RemoveOutWorkHouseTips", moveOut) : moveOut();
  });
}

std::int32_t MaxSupplyOf(const MasterInfo& master) {
  return master.MasterRarityRef ? master.MasterRarityRef->MaxVit() : 0;
}

void ShowSupply(const MasterInfo& master, engine::ProgressBar& bar, engine::Label& count) {
  std::int32_t supply = master.Supply(), most = MaxSupplyOf(master);
  // A supply of 30 out of 120 fills 0.25 of the bar. Without a rarity record the maximum is 0, and
  // the check prevents a division by zero.
  bar.SetValue(most > 0 ? static_cast<float>(supply) / static_cast<float>(most) : 0);
  count.text = fmt::format("{}/{}", supply, most);
}

std::string ClockText(engine::TimeSpan time) {
  return fmt::format("{:02}:{:02}:{:02}", time.Hours(), time.Minutes(), time.Seconds());
}

void ShowWorkTime(engine::Label& label, const MasterInfo* master) {
  constexpr double kSoon = 600, kAnyMoment = 60;
  if (!master || !master->IsWorking()) {
    label.text = "";
    return;
  }
  engine::TimeSpan left = master->WorkInfo()->EndTime() - ServerNow();
  double seconds = left.TotalSeconds();
  if (seconds < 0) return;
  // With 45 seconds left the whole label is the "LimitedTime_1" text. With 300 seconds left the
  // second colour code turns just the clock, "00:05:00", red. With 700 seconds left the first
  // colour holds to the end.
  label.text = seconds <= kAnyMoment ? "[AB2337]" + StringUtil::GetUIString("LimitedTime_1")
                                     : fmt::format("[897B7D]{}{}{}", StringUtil::GetUIString("Master_WorkTime"),
                                                   seconds <= kSoon ? "[AB2337]" : "", ClockText(left));
}

bool IsSecondOver(double& lastTime) {
  if (engine::Clock::Time() - lastTime < 1) return false;
  // Counts from now instead of adding 1, so a long pause gives one true result and not a series of
  // them.
  lastTime = engine::Clock::Time();
  return true;
}

}  // namespace MasterScreens
