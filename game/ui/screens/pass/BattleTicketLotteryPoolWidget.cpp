/*
 * Shows the lottery's prize pool with the chance of each prize and the details of a selected one.
 * OnUpdateView adds up the weights, builds a cell per row and selects the first. A tap travels
 * from the slot through the cell's Widget to OnItemSelected, which moves the selection and redraws
 * the details. List and details share the same cell objects, so both show the same chance.
 */
#include "game/ui/screens/pass/BattleTicketLotteryPoolWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "schema/design/BattleTicket.h"
#include "schema/wire/BattleTicket.h"

#include <fmt/format.h>

#include <cmath>

using PoolCell = BattleTicketLotteryPoolCellData;

static const engine::Declares<BattleTicketLotteryPoolSlot, UIReuseScrollViewCell> declaredBattleTicketLotteryPoolSlot(
    "BattleTicketLotteryPoolSlot", [](auto& type) {
      using Slot = BattleTicketLotteryPoolSlot;
      type.Field("Icon", &Slot::Icon);
      type.Field("Probability", &Slot::Probability);
      type.Field("LimitTag", &Slot::LimitTag);
      type.Field("Selected", &Slot::Selected);
      type.Operation("OnClickSelected", &Slot::OnClickSelected);
    });
static const engine::Declares<BattleTicketLotteryPoolWidget, PopupBaseType1> declaredBattleTicketLotteryPoolWidget(
    "BattleTicketLotteryPoolWidget", [](auto& type) {
      using Screen = BattleTicketLotteryPoolWidget;
      type.Field("List", &Screen::List);
      type.Field("CurItem", &Screen::CurItem);
      type.Field("CurName", &Screen::CurName);
      type.Field("CurCount", &Screen::CurCount);
      type.Field("CurProbability", &Screen::CurProbability);
      type.Field("CurContent", &Screen::CurContent);
      type.Operation("OnClickClose", &Screen::OnClickClose);
    });

PoolCell::BattleTicketLotteryPoolCellData(BattleTicketLotteryPoolWidget* screen,
                                          std::shared_ptr<Kivra::BattleTicketGachaCfg> row, std::int64_t totalWeight)
    : Ref(std::move(row)), Widget(screen) {
  // Without a positive total there is nothing to divide by, and Probability stays 0.
  if (totalWeight <= 0) return;
  float percent = static_cast<float>(Ref->Weight()) / static_cast<float>(totalWeight) * 100;
  // Rounds to two decimals: weight 1 of 3 gives 33.333, then 3333 after scaling and rounding, and
  // finally 33.33. A chance below 0.005 percent becomes 0.
  Probability = std::nearbyint(static_cast<double>(percent) * 100) / 100;
}

std::string PoolCell::ChanceText() const { return fmt::format("{}%", Probability); }

void BattleTicketLotteryPoolSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<PoolCell>(cellData);
  if (!data) return;
  Icon->texture = BattleTicketData::GetTextureByKindType(data->Ref->Type(), data->Ref->StuffID());
  if (Probability) Probability->text = data->ChanceText();
  LimitTag->SetActive(data->Ref->Type() == Kivra::Blueprint::KindType::Limit);
  if (Selected) Selected->SetActive(data->Selected);
}

void BattleTicketLotteryPoolSlot::OnClickSelected() {
  // A slot without usable cell data, or whose cell has no screen, ignores the tap.
  if (data && data->Widget) data->Widget->OnItemSelected(data);
}

void BattleTicketLotteryPoolWidget::Start() { SetupViewTransform(object->At("Child")); }

void BattleTicketLotteryPoolWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void BattleTicketLotteryPoolWidget::OnUpdateView() {
  const auto& pool = Me().BattleTicketGachaCfg;
  // The total has to be complete before the first cell is built, since the constructor works out
  // the chance at once.
  std::int64_t total = 0;
  for (const auto& row : pool) total += row->Weight();
  std::vector<std::shared_ptr<PoolCell>> cells;
  for (const auto& row : pool) cells.push_back(std::make_shared<PoolCell>(this, row, total));
  // The old cell belongs to the previous list. If it were kept, OnItemSelected would refresh the
  // new list at the old cell's Index.
  curCellData = nullptr;
  List->Fill(cells);
  if (!cells.empty()) OnItemSelected(cells.front());
}

// The cell must not be null, because UpdateCurrentItem dereferences it.
void BattleTicketLotteryPoolWidget::OnItemSelected(std::shared_ptr<PoolCell> cell) {
  // The old cell is cleared before the new one is set, so tapping the selected cell again leaves
  // it selected. On the first selection there is no old cell to clear.
  for (const auto& [changed, isSelected] : {std::pair(curCellData, false), {cell, true}}) {
    if (!changed) continue;
    changed->Selected = isSelected;
    List->UpdateItem(changed->Index);
  }
  curCellData = std::move(cell);
  UpdateCurrentItem();
}

void BattleTicketLotteryPoolWidget::UpdateCurrentItem() {
  const Kivra::BattleTicketGachaCfg& row = *curCellData->Ref;
  // The detail area reuses the slot class for its icon and limit tag, outside the list.
  CurItem->UpdateData(curCellData);
  CurName->text = BattleTicketData::GetNameByKindType(row.Type(), row.StuffID());
  CurCount->text = std::to_string(row.Count());
  CurProbability->text = curCellData->ChanceText();
  CurContent->text = BattleTicketData::GetDescByKindType(row.Type(), row.StuffID());
}
