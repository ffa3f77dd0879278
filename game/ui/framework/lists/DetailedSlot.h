#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>

// `num` pieces of something in the barn spoil in `time` days. If `time` is negative, they spoiled that many days ago.
struct DetailedData final : IReuseCellData {
  DetailedData(int time, std::int64_t num) : time(static_cast<std::int16_t>(time)), num(num) {}

  std::int16_t time;
  std::int64_t num;
};

// A cell that shows a DetailedData.
class DetailedSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

 private:
  void UpdateSlot() const;

  std::shared_ptr<DetailedData> item;
};
