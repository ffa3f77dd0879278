/*
 * Draws one day of the calendar and passes its click on to the handler given in UpdateSlot. That
 * method stores the day's numbers first, because SetSlotView derives the look from them.
 */
#include "game/ui/screens/events/LoginEventSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/items/TItemView.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<LoginEventSlot> declaredLoginEventSlot("LoginEventSlot", [](auto& type) {
  type.Operation("OnClick", &LoginEventSlot::OnClick);
});

TItem LoginEventSlot::RewardOf(const engine::thrift::Record& day) {
  using enum TItemType;
  std::vector<TItem> items = TItem::ListOf(day);
  // A day can hold several items, but the slot shows one, and the order of this list decides
  // which. Coins win over crystals, whatever their order in the record.
  for (TItemType kind : {Coin, Crystal, Heart, Stuff, Equipment, Furniture, Artifact, Ticket}) {
    auto found = std::ranges::find(items, kind, &TItem::type);
    if (found != items.end()) return *found;
  }
  return {};
}

void LoginEventSlot::UpdateSlot(Day day) {
  dayNo = day.dayNo;
  totalCheckCount = day.totalCheckCount;
  onClickSlot_ = std::move(day.onClick);
  // Only the day right after the last attended one can be collected. With 4 attended, that is day
  // 5.
  rewardable = day.todayEnable && totalCheckCount + 1 == dayNo;
  SetSlotView(day.reward);
  if (day.dayCount < 1) return;
  // Must follow SetSlotView, which writes the plain day number into the same label.
  object->At<engine::Label>("Day")->text = StringUtil::GetUIString("Event_AttendFinish", std::to_string(day.dayCount));
}

void LoginEventSlot::SetSlotView(const TItem& reward) {
  object->At<TItemView>("Icon")->SetItem(reward);
  // The day that can be collected also counts as to come, so it shows both BG/Normal and BG/Today.
  bool isAttended = totalCheckCount >= dayNo && !rewardable, isToCome = totalCheckCount < dayNo;
  for (const char* part : {"BG/Closed", "Check"}) object->At(part)->SetActive(isAttended);
  for (const char* part : {"BG/Normal", "Count"}) object->At(part)->SetActive(isToCome);
  object->At("BG/Today")->SetActive(rewardable);
  object->At<engine::Label>("Day")->text = fmt::format("Day {}", dayNo);
}

void LoginEventSlot::OnClick() {
  auto onClick = onClickSlot_;  // a copy, because the call may refill this slot
  if (onClick) onClick(object);
}
