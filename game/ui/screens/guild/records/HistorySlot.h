#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>
#include <string>

// What a member has put into the guild's stores, or taken out.
struct HistorySlotData final : IReuseCellData {
  std::string time, opt, num, owm;  // the time, what was done, the goods with their count, and the member
  int count = 0;                    // points that the member got
};

class HistorySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

 private:
  void UpdateSlot() const;

  std::shared_ptr<HistorySlotData> CellData;
};
