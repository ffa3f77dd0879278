#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>

// So many pieces of something in the barn, and in how many days they go bad. Below 0 they have, so many days ago.
struct DetailedData final : IReuseCellData {
  DetailedData(int time, std::int64_t num) : time(static_cast<std::int16_t>(time)), num(num) {}

  std::int16_t time;
  std::int64_t num;
};

// Writes such a line.
class DetailedSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

 private:
  void UpdateSlot() const;

  std::shared_ptr<DetailedData> item;
};
