/*
 * Draws one storage record in a reused cell and reports its index to GuildDonateRecordWidget,
 * which loads the next page when the last row is drawn.
 */
#include "game/ui/screens/guild/records/HistorySlot.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/records/GuildDonateRecordWidget.h"

#include <fmt/format.h>

static const engine::Declares<HistorySlot, UIReuseScrollViewCell> declaredHistorySlot("HistorySlot");

void HistorySlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  CellData = std::dynamic_pointer_cast<HistorySlotData>(cellData);
  if (CellData) UpdateSlot();
}

void HistorySlot::UpdateSlot() const {
  GuildScreens::Write(object, "Child/time", CellData->time);
  GuildScreens::Write(object, "Child/opt", CellData->opt);
  GuildScreens::Write(object, "Child/num", CellData->num);
  GuildScreens::Write(object, "Child/owm", CellData->owm);
  // Writes the sign for gains too: 5 becomes "+5" and -3 stays "-3".
  GuildScreens::Write(object, "Child/count", fmt::format("{:+}", CellData->count));
  // Shades every second row, beginning with index 1.
  object->At("Child/bg")->SetActive(CellDataIndex % 2 == 1);
  if (auto* screen = WidgetManager::Instance().Get<GuildDonateRecordWidget>())
    screen->RecordListCallback(CellDataIndex);
}
