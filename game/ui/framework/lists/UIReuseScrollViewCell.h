#pragma once

#include "engine/scene/Component.h"

#include <memory>

struct IReuseCellData;

// A cell of a long list. It shows different items as the player scrolls.
class UIReuseScrollViewCell : public engine::Component {
 public:
  // Shows the item. An item of an unexpected class is ignored or clears the cell.
  virtual void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) = 0;

  // Index of the item in the cell, or -1.
  int CellDataIndex = -1;
};
