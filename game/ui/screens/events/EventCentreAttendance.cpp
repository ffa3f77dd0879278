// The monthly calendar of presents, which both event screens show.

#include "engine/reactive/Observable.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/requests/EventRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/events/EventCentre.h"
#include "game/ui/screens/events/LoginEventSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Constant.h"
#include "schema/wire/Attendance.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Kivra::Blueprint::ConstantType;

namespace {

// Returns the price in crystals for making up for a missed day. It rises each time.
int PriceOfFilling(int fillingsLeft) {
  // The list is indexed by what is left, so it runs from the last filling back to the first. With
  // 3 left, index 2 gives Cost1, and with 1 left, index 0 gives Cost3. A further price needs a new
  // entry at the front.
  constexpr ConstantType kPrices[] = {ConstantType::AttendanceBasicExtraAttendCost3,
                                      ConstantType::AttendanceBasicExtraAttendCost2,
                                      ConstantType::AttendanceBasicExtraAttendCost1};
  // Any count outside 1 to 3 gives 0, which means that there is no price, not that the filling is
  // free. ShowFilling therefore also checks the count before it enables the button.
  if (fillingsLeft < 1 || fillingsLeft > std::ssize(kPrices)) return 0;
  return ConstantOf(kPrices[fillingsLeft - 1]);
}

// Scrolls the calendar so that the day is visible.
void ShowDay(engine::ScrollView& list, const engine::Grid& days, int day) {
  list.ResetPosition();
  int perLine = std::max(days.maxPerLine, 0);
  // Days in the first two lines need no scrolling. A grid without a positive maxPerLine also stops
  // here, which keeps the division below from dividing by zero.
  if (perLine == 0 || day <= 2 * perLine) return;
  // Rounds up to whole lines beyond the second. With 7 days per line, day 15 gives (15 - 14 + 6) /
  // 7 = 1 line, day 21 still gives 1, and day 22 gives 2.
  int lines = (day - 2 * perLine + perLine - 1) / perLine;
  list.MoveRelative({0, days.cellHeight * static_cast<float>(lines)});
  list.RestrictWithinBounds(true);
}

}  // namespace

// Rebuilds the whole calendar from the month's plan and the player's progress, and leaves the view
// untouched until both are there. The slots are created anew on each call, so no pointer to a slot
// may be kept across it.
void EventCentre::ResetAttendanceLayOut(SceneObject& view) {
  const auto& month = Me().Attendance;
  const auto& progress = Me().AvatarAttendance;
  if (!month || !progress) return;
  CheckExpireMonth();
  // The two numbers decide which slot can be collected. With attended 4 and open 5, slot 5 can be.
  // With both at 5, nothing is left to collect, and ShowFilling may offer a missed day instead.
  int attended = progress->LastAttendDayNo(), open = progress->CanAttendDayNo();
  descView->At<Label>("Count")->text = fmt::format("{}/{}", attended, month->DayList().size());
  ShowFilling(ServerNow().Day());

  auto* grid = view.At<engine::Grid>("Panel/Slots");
  TransformExtensions::RemoveChildren(grid->object);
  int place = 0;
  for (const auto& day : month->DayList()) {
    // The number in the name starts at 00 and has two digits, so that names sort as text in the
    // order of the days, with 09 before 10.
    SceneObject* slot = QuestViews::AddCell(*grid, *slotPrefab, fmt::format("{:02}", place++));
    slot->GetComponent<LoginEventSlot>()->UpdateSlot(
        {.dayNo = day->DayNo(),
         .reward = LoginEventSlot::RewardOf(*day),
         .onClick = [this](SceneObject* touched) { OnClickRewardSlot(touched); },
         .totalCheckCount = attended,
         .todayEnable = open != attended});
  }
  grid->Reposition();

  ShowDay(*view.At<engine::ScrollView>("Panel"), *grid, open);
}

// Shows the button that makes up for a missed day. It costs crystals and works as often as the month allows.
void EventCentre::ShowFilling(int today) {
  const auto& progress = *Me().AvatarAttendance;
  int attended = progress.LastAttendDayNo(), fillable = progress.CanExtraAttendDayNo();
  // Counts missed days up to today at most. With fillable 10, today 8 and attended 5, the result
  // is 3. It can be zero or negative, and then UnCheckDay stays hidden.
  int missed = std::min(fillable, today) - attended;
  // Filling is offered only after the regular present was collected, while the attended days lag
  // behind the date and the month still has a day to fill.
  bool isOffered = fillable > 0 && attended < today && attended >= progress.CanAttendDayNo() &&
                   attended < std::ssize(Me().Attendance->DayList());
  fillAttendView->SetActive(isOffered);
  fillAttendView->At("UnCheckDay")->SetActive(missed > 0);
  fillAttendView->At<Label>("UnCheckDay/Count")->text = std::to_string(missed);
  if (!isOffered) return;

  int left = progress.RemainExtraCount(), price = PriceOfFilling(left);
  bool canPay = Me().Money->Crystal() >= price;
  fillAttendView->At<Label>("Count")->text = std::to_string(std::max(left, 0));
  auto* label = fillAttendView->At<Label>("Button/Count");
  label->text = std::to_string(price);
  WidgetExtensions::SetFulfilled(label, canPay);
  // Both conditions are needed, because with no fillings left the price is 0 and any amount of
  // crystals would be enough.
  fillAttendView->At<TButtonEnabler>("Button")->enableButton = left >= 1 && canPay;
  TDoubleClickButton::SetPrice(fillAttendView->At("Button"), price);
}

// Shows how much of the month is left, and closes the screen when the month is over.
void EventCentre::CheckExpireMonth() {
  labelAttendMonthRemain->text = StringUtil::GetDaysInMonth();
  // The month is captured once, when the timer is set up, and compared with the servers' month on
  // each tick. The first tick in a new month closes the screen instead of writing the label.
  engine::Timer(1, 1)
      .Subscribe([this, month = ServerNow().Month()] {
        if (ServerNow().Month() != month) return OnClickClose();
        labelAttendMonthRemain->text = StringUtil::GetDaysInMonth();
      })
      .EndWith(countdowns_);
}

void EventCentre::OnClickRewardSlot(SceneObject* slot) {
  auto* day = slot->GetComponent<LoginEventSlot>();
  const auto& month = Me().Attendance;
  // TryLock comes last, so that a click refused for another reason does not leave the lock taken.
  // The supply button, the period payout and the lucky bag use the same LoginEvent lock, so a
  // running request of one blocks the others.
  if (!day->rewardable || !month || !LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendAttendanceBasicAttend(month->Month(), day->dayNo,
                                           GUIUtil::UIWorldToUIScreenPoint(slot->Position()))
      ->Unlock(LockStorage::LoginEvent);
}

void EventCentre::OnClickSupply(SceneObject* button) {
  const auto& month = Me().Attendance;
  const auto& progress = Me().AvatarAttendance;
  // Only looks at the lock here. The checks below can still return, and they would have to release
  // it if it were already taken.
  if (!month || !progress || LockStorage::LoginEvent->IsLocked()) return;
  int next = progress->LastAttendDayNo() + 1;
  // The day is looked up by its number, not by its position in the list. After the last day of the
  // month no entry matches, and the click ends here.
  auto day = std::ranges::find(month->DayList(), next, &Kivra::AttendanceBasicDay::DayNo);
  if (day == month->DayList().end()) return;
  // Crystals are checked only when no regular present is open. The price comes from the same
  // function as the one on the button, so the two agree.
  bool isMissed = progress->LastAttendDayNo() >= progress->CanAttendDayNo();
  if (isMissed && Me().Money->Crystal() < PriceOfFilling(progress->RemainExtraCount())) {
    return JobHelper::Push(Jobs::WarningMessage("UnderflowCrystal", {}));
  }
  if (!LockStorage::LoginEvent->TryLock()) return;
  NetworkHelper::SendAttendanceBasicExtraAttend(month->Month(), (*day)->DayNo(),
                                                GUIUtil::UIWorldToUIScreenPoint(button->Position()))
      ->Unlock(LockStorage::LoginEvent);
}
