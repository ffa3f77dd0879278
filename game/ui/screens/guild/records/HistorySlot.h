#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>
#include <string>

// Who has put what into the guild's stores, or taken it out.
struct HistorySlotData final : IReuseCellData {
  std::string time, opt, num, owm;  // when, what was done, with how many of what, by whom
  int count = 0;                    // what the member has scored with it
};

class HistorySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

 private:
  void UpdateSlot() const;

  std::shared_ptr<HistorySlotData> CellData;
};
