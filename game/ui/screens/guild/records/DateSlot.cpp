/*
 * Draws one calendar day from its DateSlotData and passes a click on it to
 * GuildDonateRecordWidget, which changes the marks in the data and has the cells drawn again.
 */
#include "game/ui/screens/guild/records/DateSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/records/GuildDonateRecordWidget.h"

static const engine::Declares<DateSlot, UIReuseScrollViewCell> declaredDateSlot("DateSlot", [](auto& type) {
  type.Operation("OnClickSlot", &DateSlot::OnClickSlot);
});

void DateSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  CellData = std::dynamic_pointer_cast<DateSlotData>(cellData);
  // Without fitting data the cell keeps its old look, but OnClickSlot() ignores it.
  if (CellData) UpdateSlot();
}

void DateSlot::UpdateSlot() const {
  constexpr engine::Color kOfTheMonth{0.29f, 0.27f, 0.27f, 1}, kOthers{0.54f, 0.49f, 0.49f, 1};
  auto* day = object->At<engine::Label>("Child/Idx");
  day->text = std::to_string(CellData->nowtime.Day());
  day->color = CellData->isShow ? kOfTheMonth : kOthers;
  object->At("Child/bg")->SetActive(CellData->isBetween);
  object->At("Child/bg1")->SetActive(CellData->isEnd);
}

void DateSlot::OnClickSlot() {
  auto* screen = WidgetManager::Instance().Get<GuildDonateRecordWidget>();
  // Days that only fill up the weeks do not react; they belong to a neighbouring month.
  if (screen && CellData && CellData->isShow) screen->SelectStartAndEndTime(CellData->nowtime);
}
