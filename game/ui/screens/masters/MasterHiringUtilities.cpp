/*
 * Turns lengths of time into short texts with translated units, and keeps a label counting down to
 * the end of a hire.
 */
#include "game/ui/screens/masters/MasterHiringUtilities.h"

#include "engine/widgets/Label.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "schema/wire/Master.h"

namespace MasterHiringUtilities {

static std::string WithUnit(int number, std::string_view unitID) {
  return std::to_string(number) + StringUtil::GetUIString(unitID);
}

std::string GetOfferText(engine::TimeSpan duration) {
  // Zero hours are left out, and minutes appear only below one hour: 24 hours gives one day alone,
  // and 90 minutes gives one hour.
  std::string hours = duration.Hours() > 0 ? WithUnit(duration.Hours(), "Time_Hour") : "";
  if (duration.Days() > 0) return WithUnit(duration.Days(), "Time_Day") + hours;
  return hours.empty() ? WithUnit(duration.Minutes(), "Time_Min") : hours;
}

std::string GetFormatedDurationText(engine::TimeSpan duration) {
  // An expired hire would give negative parts, so it is shown as zero hours and zero minutes.
  if (duration.TotalSeconds() <= 0) duration = {};
  std::string hours = WithUnit(duration.Hours(), "Time_Hour");
  return duration.Days() > 0 ? WithUnit(duration.Days(), "Time_Day") + ":" + hours
                             : hours + ":" + WithUnit(duration.Minutes(), "Time_Min");
}

engine::Routine CountDownDurationAsync(std::shared_ptr<Kivra::MasterInfo> masterInfo,
                                       engine::Ref<engine::Label> durationText, std::string prefix) {
  // The label is tested again after each wait, so the routine ends once the label is gone.
  while (durationText) {
    engine::TimeSpan left = masterInfo->expireTimer() - ServerNow();
    durationText->text = prefix + GetFormatedDurationText(left);
    durationText->color = left.TotalDays() <= 1 ? engine::Color{1, 0, 0, 1} : engine::Color{0, 1, 0, 1};
    // Ends after writing, so that the final zero stays on the label.
    if (left.TotalSeconds() <= 0) co_return;
    co_yield engine::WaitForSeconds(1);
  }
}

}  // namespace MasterHiringUtilities
