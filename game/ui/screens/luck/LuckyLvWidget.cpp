/*
 * Fills the popup with the player's luck level, a progress gauge and one row for each entry of the
 * level table. Start sends the request for the level data, and later changes of LuckLvData redraw
 * the whole view. OnUpdateView wraps the table entries in LuckyLvSlotData and hands them to the
 * grid; UpdateData then receives such an object for a row and turns it into texts and a
 * background.
 */
#include "game/ui/screens/luck/LuckyLvWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/net/requests/LuckRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "schema/design/Lucky.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

static const engine::Declares<LuckyLvWidget, PopupBaseType1> declaredLuckyLvWidget("LuckyLvWidget", [](auto& type) {
  type.Field("levelLabel", &LuckyLvWidget::levelLabel);
  type.Field("expLabel", &LuckyLvWidget::expLabel);
  type.Field("gauge", &LuckyLvWidget::gauge);
  type.Field("slots", &LuckyLvWidget::slots);
  type.Operation("OnClickHelp", &LuckyLvWidget::OnClickHelp);
  for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &LuckyLvWidget::OnClickClose);
});
static const engine::Declares<LuckyLvSlot> declaredLuckyLvSlot("LuckyLvSlot", [](auto& type) {
  type.Field("Levellabel", &LuckyLvSlot::Levellabel);
  type.Field("CopperLabel", &LuckyLvSlot::CopperLabel);
  type.Field("SilverLabel", &LuckyLvSlot::SilverLabel);
  type.Field("GoldLabel", &LuckyLvSlot::GoldLabel);
  type.Field("farme", &LuckyLvSlot::farme);
  type.Field("farme1", &LuckyLvSlot::farme1);
});

void LuckyLvWidget::Start() {
  SetupViewTransform(object->At("Child"));
  NetworkHelper::SendStarProductLv();
}

void LuckyLvWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  // The first notification is skipped, so only later changes redraw the view.
  LuckLvData::ChangedAt.Skip(1).Subscribe([this] { UpdateView(); }).EndWith(this);
}

void LuckyLvWidget::OnUpdateView() {
  int level = LuckLvData::Level, exp = LuckLvData::Exp;
  auto reached = LuckLvData::GetLuckySystemConfig(level);
  // A level without a table entry needs 0 here, which also keeps the gauge from dividing by zero
  // below.
  int needed = reached ? reached->LuckyExp() : 0;
  levelLabel->text = std::to_string(level);
  expLabel->text = fmt::format("{} / {}", exp, needed);
  // With 30 of 120 points the gauge stands at 0.25; with 150 of 120 it is capped at 1.
  gauge->SetValue(needed > 0 ? std::min(static_cast<float>(exp) / static_cast<float>(needed), 1.f) : 0);

  std::vector<std::shared_ptr<LuckyLvSlotData>> rows;
  for (const auto& row : LuckLvData::LuckySystem) {
    rows.push_back(std::make_shared<LuckyLvSlotData>());
    rows.back()->luckySystemTable = row;
    // At level 3, the rows up to level 3 get false and those from level 4 on get true.
    rows.back()->IsDirty = level < row->LuckyLevel();
  }
  slots->Fill(rows);
}

void LuckyLvWidget::OnClickHelp() {
  if (IsExpanded()) FAQWidget::Open(6701);
}

// ---- A row

void LuckyLvSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type becomes nullptr, and the row then keeps the texts it had.
  data = std::dynamic_pointer_cast<LuckyLvSlotData>(cellData);
  if (data) UpdateSlot();
}

void LuckyLvSlot::UpdateSlot() {
  const auto& row = *data->luckySystemTable;
  // `probability` is in hundredths of a percent.
  auto chance = [](int probability, std::string_view blank = "") {
    // A chance of 0 shows a fixed UI text instead of a percentage.
    if (probability == 0) return StringUtil::GetUIString("Master_Rental_19");
    // 1250 becomes 12.5 and is shown as "12.5%".
    return fmt::format("[4B4545]{}{}%[-]", blank, static_cast<float>(probability) / 100);
  };
  Levellabel->text = std::to_string(row.LuckyLevel());
  CopperLabel->text = chance(row.CopperProbability());
  SilverLabel->text = chance(row.SliverProbability());
  GoldLabel->text = chance(row.GoldenProbability(), " ");
  farme->SetActive(data->IsDirty);
  farme1->SetActive(!data->IsDirty);
}
