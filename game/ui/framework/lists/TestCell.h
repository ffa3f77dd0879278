#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <string>

namespace engine {
class Label;
}

// An item and a cell for trying lists out.
struct ItemCellData final : IReuseCellData {
  std::string ImgName, Value;
};

class TestCell final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  engine::Ref<engine::Label> label;
};
