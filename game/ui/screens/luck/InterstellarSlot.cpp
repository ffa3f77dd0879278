/*
 * Turns the configured benefits of a VIP rank into rows of a reusable grid. ShowBenefits() wraps
 * the benefits in row data and fills the grid, and a slot writes its row to the labels when it
 * receives that data through UpdateData().
 */
#include "game/ui/screens/luck/InterstellarSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/avatar/VipData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/lists/UIReuseGrid.h"

#include <fmt/format.h>

#include <string>
#include <vector>

static const engine::Declares<InterstellarSlot> declaredInterstellarSlot("InterstellarSlot", [](auto& type) {
  type.Field("Icon", &InterstellarSlot::Icon);
  type.Field("Desc", &InterstellarSlot::Desc);
  type.Field("Num", &InterstellarSlot::Num);
  type.Field("Tip", &InterstellarSlot::Tip);
});

void InterstellarSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type gives nullptr, and the slot then keeps its former texts.
  Data = std::dynamic_pointer_cast<InterstellarSlotData>(cellData);
  if (Data) UpdateSlot();
}

void InterstellarSlot::UpdateSlot() {
  const VipDataItem& benefit = *Data->VipItem;
  Desc->text = benefit.Desc;
  Icon->spriteName = benefit.Icon;
  // Percentages are stored in hundredths of a percent: 1500 is shown as "15%". Other values are
  // shown as they are.
  std::string value = benefit.ShowType == VipShowType::Percentage ? fmt::format("{}%", benefit.Num / 100)
                                                                  : fmt::format("{}", benefit.Num);
  Num->text = (benefit.IsStar ? StringUtil::GetUIString("StarProduct_Staking_Probability_Symbol") : "+") + value;
  Tip->object->SetActive(benefit.IsStar);
}

void ShowBenefits(std::int32_t equityID, UIReuseGrid& grid, engine::SceneObject& list, engine::SceneObject& nothing) {
  std::vector<std::shared_ptr<InterstellarSlotData>> rows;
  // Empty entries and benefits of 0 are left out. A rank that has only these counts as having
  // none.
  for (const auto& benefit : VipData::GetVipCfgData(equityID)) {
    if (benefit && benefit->Num != 0) rows.push_back(std::make_shared<InterstellarSlotData>(benefit));
  }
  nothing.SetActive(rows.empty());
  list.SetActive(!rows.empty());
  if (!rows.empty()) grid.Fill(rows);
}
