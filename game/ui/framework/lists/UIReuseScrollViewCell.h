#pragma once

#include "engine/scene/Component.h"

#include <memory>

struct IReuseCellData;

// A cell of a long list. It shows one item after the other as the player scrolls.
class UIReuseScrollViewCell : public engine::Component {
 public:
  // An item of another kind than the cell's own is ignored, or clears the cell.
  virtual void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) = 0;

  // The place in the list of the item that it shows; -1 for none.
  int CellDataIndex = -1;
};
