#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

// A day of a calendar.
struct DateSlotData final : IReuseCellData {
  engine::DateTime nowtime;  // its midnight
  bool isShow = false;       // belongs to the month; the others fill up the weeks
  bool isEnd = false;        // the first or the last day that is chosen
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
