#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class UIReuseGrid;

// A ripe plot, or a finished product of a factory.
struct ProductCellData : IReuseCellData {
  std::int64_t ID = 0;
  std::int32_t RefID = 0;  // goods that it brings
  std::int32_t Count = 0;
  bool IsSelected = false;
};

// A factory, or all ripe plots with the same crop.
struct ProducerCellData : IReuseCellData {
  void Add(std::int64_t id, std::int32_t stuffRefID, std::int32_t count);
  std::vector<std::int64_t> SelectedIDs() const;

  std::int32_t ID = 0, RefID = 0;
  std::vector<std::shared_ptr<ProductCellData>> ProductList;
  Kivra::Blueprint::MultiCollectType ProducerType{};
};

// A row of MultiCollectWidget. Touching its picture selects all its products, or deselects them if any is selected.
class MultiCollectProducerSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSelected();
  void OnClick();

  engine::Ref<UIReuseGrid> productGrid;

 private:
  std::shared_ptr<ProducerCellData> data;
};

class MultiCollectProductSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClick();

 private:
  std::shared_ptr<ProductCellData> data;
};
