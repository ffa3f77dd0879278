/*
 * Pairs the data of a help tab with the list cell that draws it; a changed Activated shows only
 * after the next UpdateData, which is where the cell reads it.
 */
#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <string>
#include <utility>

struct FAQTabCellData final : IReuseCellData {
  FAQTabCellData(std::int32_t id, std::string name) : ID(id), Name(std::move(name)) {}

  const std::int32_t ID;
  const std::string Name;
  bool Activated = false;
};

// The tab of a group of questions.
class FAQTabSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickOffTab();
};
