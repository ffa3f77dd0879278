#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

// A day of a calendar.
struct DateSlotData final : IReuseCellData {
  engine::DateTime nowtime;  // midnight at which the day begins
  bool isShow = false;       // whether the day belongs to the shown month; other days only fill up the weeks
  bool isEnd = false;        // whether the day is the first or the last one of the chosen period
  bool isBetween = false;
};

class DateSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSlot();

 private:
  void UpdateSlot() const;

  std::shared_ptr<DateSlotData> CellData;
};
