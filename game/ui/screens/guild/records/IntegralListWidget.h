#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>
#include <string>
#include <string_view>

// Ranks the guild's members by the points for their gifts to its stores.
class IntegralListWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/IntegralListWidget";

  // Opens the list and asks for the scores. Until they come, it shows those that are known.
  static void Open();
  void SetHistoryList();
  void CloseBtnClick() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
};

struct IntegralSlotData final : IReuseCellData {
  int rank = 0, integral = 0;
  std::string name;
};

class IntegralSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
};
