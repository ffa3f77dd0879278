#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

class PackingBoxItemData;

// One of the player's tokens in the list.
struct PackingItemData final : IReuseCellData {
  explicit PackingItemData(std::shared_ptr<PackingBoxItemData> data) : data(std::move(data)) {}

  std::shared_ptr<PackingBoxItemData> data;
  bool selected = false;
  bool isLastData = false;  // the next page is requested when this row is shown
};

class PackingWidgetSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickItem();

 private:
  void UpdateView();

  std::shared_ptr<PackingItemData> data_;
};
