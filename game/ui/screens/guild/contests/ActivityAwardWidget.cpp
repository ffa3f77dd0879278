/*
 * Shows contest rewards as nested lists: the widget makes a row for each range of ranks, and each
 * row fills a grid of its own with reward items. Open() stores the rewards and the title in the
 * screen, and OnUpdateView() turns them into row data. GetRandAwardsData() flattens the many
 * reward fields into one list, which the slots then copy into cells. Each cell keeps its data so
 * that a touch can show the right tooltip.
 */
#include "game/ui/screens/guild/contests/ActivityAwardWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

// Closing and navigating back are bound to the same method, so both just hide the screen.
static const engine::Declares<ActivityAwardWidget, PopupBaseType1> declaredActivityAwardWidget(
    "ActivityAwardWidget", [](auto& type) {
      type.Field("slots", &ActivityAwardWidget::slots);
      type.Field("titleLabel", &ActivityAwardWidget::titleLabel);
      type.Operation("OnClickClose", &ActivityAwardWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ActivityAwardWidget::OnClickClose);
    });
static const engine::Declares<ActivityAwardSlot, UIReuseScrollViewCell> declaredActivityAwardSlot(
    "ActivityAwardSlot", [](auto& type) {
      type.Field("slots", &ActivityAwardSlot::slots);
      type.Field("rankBg", &ActivityAwardSlot::rankBg);
      type.Field("rankLabel", &ActivityAwardSlot::rankLabel);
    });
static const engine::Declares<ActivityAwardItem, UIReuseScrollViewCell> declaredActivityAwardItem(
    "ActivityAwardItem", [](auto& type) {
      type.Field("iconTexture", &ActivityAwardItem::iconTexture);
      type.Field("countLabel", &ActivityAwardItem::countLabel);
      type.Field("chairmanOnlyTexture", &ActivityAwardItem::chairmanOnlyTexture);
      type.Operation("ShowTips", &ActivityAwardItem::ShowTips);
      type.Operation("HideTips", &ActivityAwardItem::HideTips);
    });

// Returns the plain picture of a ticket, and the most splendid one of any other reward.
static std::shared_ptr<engine::Texture> PictureOfAward(const TItem& item) {
  return item.FindPicture(item.type == TItemType::Ticket ? TItem::Pictures::Plain : TItem::Pictures::Splendid);
}

void ActivityAwardWidget::Open(Rewards rewards, std::string title) {
  // The callback moves out of Open()'s own parameters, which it captures by reference, so it
  // relies on running before Open() returns.
  WidgetManager::Instance().Show<ActivityAwardWidget>([&](ActivityAwardWidget* screen) {
    screen->activityRewardInConfs = std::move(rewards);
    screen->TitleLabelText = std::move(title);
  });
}

void ActivityAwardWidget::Start() { SetupViewTransform(object->At("Child")); }

void ActivityAwardWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnClickClose(); }, true);
  titleLabel->text = TitleLabelText;
  std::vector<std::shared_ptr<ActivityAwardSlotData>> rows;
  for (const auto& reward : activityRewardInConfs) {
    auto& row = *rows.emplace_back(std::make_shared<ActivityAwardSlotData>());
    // A row that covers several places is ranked by its best one, which later decides the crown.
    row.Rank = reward->RankMin();
    row.RankString = ActivityAwardSlotData::GetRankString(reward->RankMin(), reward->RankMax());
    row.RandAwardDatas = ActivityAwardSlotData::GetRandAwardsData(*reward);
  }
  slots->Fill(rows);
}

void ActivityAwardWidget::OnClickClose() { Hide(); }

std::string ActivityAwardSlotData::GetRankString(int rankMin, int rankMax) {
  // Places 1 to 1 give "1", and places 4 to 10 give "4 - 10".
  return rankMin == rankMax ? std::to_string(rankMin) : fmt::format("{} - {}", rankMin, rankMax);
}

std::vector<RandAwardData> ActivityAwardSlotData::GetRandAwardsData(const Kivra::ActivityRewardInConf& reward) {
  std::vector<RandAwardData> awards;
  auto add = [&awards](TItem item, bool chairmanOnly = false) {
    // Filters by the same picture lookup that ActivityAwardItem draws with, so an award without a
    // picture gets no blank cell. Fields the reward does not use, with a count of 0, drop out here
    // too.
    if (item.count > 0 && PictureOfAward(item)) awards.push_back({item, chairmanOnly});
  };
  auto addAll = [&add](TItemType type, const auto& things, bool chairmanOnly = false) {
    // Each thing carries its own reference and count, unlike the single amounts below, which pass
    // 0 as the reference.
    for (const auto& thing : things) add({type, thing->ItemRef(), thing->Count()}, chairmanOnly);
  };
  // The order of these calls is the order on the screen, so moving a line moves the reward.
  add({TItemType::ElfToken, 0, reward.ElfToken()});
  add({TItemType::LvFrome, 0, reward.Icon()});
  add({TItemType::HonorFrome, 0, reward.Honor()});
  add({TItemType::Coin, 0, reward.EAG()});
  add({TItemType::Crystal, 0, reward.EAU()});
  add({TItemType::Heart, 0, reward.Heart()});
  addAll(TItemType::Ticket, reward.Ticket());
  addAll(TItemType::Equipment, reward.Equipment());
  addAll(TItemType::EquipmentFragment, reward.EquipmentFragment());
  addAll(TItemType::Furniture, reward.Furniture());
  addAll(TItemType::Stuff, reward.Stuff());
  // Has the same type as the stuff above, so only the flag tells the two apart. An item present in
  // both lists appears twice, once with the mark.
  addAll(TItemType::Stuff, reward.StuffChairman(), true);
  return awards;
}

void ActivityAwardSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto place = std::dynamic_pointer_cast<ActivityAwardSlotData>(cellData);
  // Data of another type leaves the row as it was.
  if (!place) return;
  // For a row of places 2 to 3 this passes 2, since Rank holds the lower bound.
  ShowCrown(*rankBg, place->Rank);
  rankLabel->text = place->RankString;
  std::vector<std::shared_ptr<ActivityAwardItemData>> items;
  for (const RandAwardData& award : place->RandAwardDatas) {
    items.push_back(std::make_shared<ActivityAwardItemData>());
    items.back()->RandAwardData = award;
  }
  slots->Fill(items);
}

void ActivityAwardItem::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Stored even when the cast fails, so that ShowTips() finds null and does not describe the
  // cell's previous reward.
  data = std::dynamic_pointer_cast<ActivityAwardItemData>(cellData);
  if (!data) return;
  const auto& [item, chairmanOnly] = data->RandAwardData;
  iconTexture->texture = PictureOfAward(item);
  countLabel->text = std::to_string(item.count);
  // A single item shows no number; from 2 upwards the count is visible.
  countLabel->object->SetActive(item.count > 1);
  // Set both ways, because a reused cell may still show the mark of an earlier reward. The picture
  // itself is only loaded when the mark is visible.
  chairmanOnlyTexture->object->SetActive(chairmanOnly);
  if (!chairmanOnly) return;
  chairmanOnlyTexture->texture = ResourceHelper::GetItemIconTextureByName(
      GameConfig::GetLanguage() == "ja" ? "Chairman_Only_Icon_JP" : "Chairman_Only_Icon_EN");
}

void ActivityAwardItem::ShowTips() {
  constexpr float kSeconds = 2;
  // A touch can come before the cell has been given a reward.
  if (!data) return;
  const TItem& item = data->RandAwardData.item;
  // The cast to void drops the result, so that the call and the early return fit in one statement.
  if (item.type != TItemType::Crystal) return void(item.ShowTooltip(object, {.offersShortCut = true}));
  // The usual tooltip tells bought crystals from free ones, which does not matter here.
  auto* tip = WidgetManager::Instance().Show<TooltipMessage>();
  // Show() may yield no tooltip, hence the check. The tip is attached to this cell and given two
  // seconds.
  if (tip) tip->UpdateView("Crystal", object, kSeconds);
}

void ActivityAwardItem::HideTips() { TItem::HideTooltip(true); }
