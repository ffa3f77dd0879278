/*
 * Declares the popup that lists the lottery's prizes, the slot that draws one and the cell data
 * between them. A cell carries its row, its ready-made chance and the selection flag, so a reused
 * slot can be redrawn from the cell alone. It also points back to the screen, which is how a
 * tapped slot reports to it.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class BattleTicketLotteryPoolWidget;
class UIReuseGrid;

struct BattleTicketLotteryPoolCellData final : IReuseCellData {
  BattleTicketLotteryPoolCellData(BattleTicketLotteryPoolWidget* screen,
                                  std::shared_ptr<Kivra::BattleTicketGachaCfg> row, std::int64_t totalWeight);

  std::string ChanceText() const;  // such as "12.5%"

  std::shared_ptr<Kivra::BattleTicketGachaCfg> Ref;
  // Rounded to two decimals by the constructor, and 0 when the total weight is not positive.
  double Probability = 0;  // in percent
  engine::Ref<BattleTicketLotteryPoolWidget> Widget;
  // Set by the screen's OnItemSelected, which then refreshes the item in the list.
  bool Selected = false;
};

// A prize of the pass's lottery with its chance.
class BattleTicketLotteryPoolSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSelected();

  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::Label> Probability;  // nullptr in some templates, like `Selected`
  engine::Ref<engine::SceneObject> LimitTag, Selected;

 private:
  // Null before the first update and after cell data of another type, in which case taps do
  // nothing.
  std::shared_ptr<BattleTicketLotteryPoolCellData> data;
};

// Lists the prizes of the pass's lottery, with details about the selected one.
class BattleTicketLotteryPoolWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "BattleTicket/BattleTicketLotteryPoolWidget";

  void OnItemSelected(std::shared_ptr<BattleTicketLotteryPoolCellData> cell);
  void UpdateCurrentItem();
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> List;
  engine::Ref<BattleTicketLotteryPoolSlot> CurItem;
  engine::Ref<engine::Label> CurName, CurCount, CurProbability, CurContent;

 private:
  // Shared with the list, so changing its Selected flag changes the listed cell too.
  std::shared_ptr<BattleTicketLotteryPoolCellData> curCellData;
};
