/*
 * Shows the scores of the guild's members in a popup. Open() requests fresh scores and shows the
 * popup without waiting for them. OnUpdateView() draws the scores already held in
 * Guild().scoreRankInfos, and SetHistoryList() runs again when ScoresChangedAt reports a change.
 * Each run builds all rows anew, and IntegralSlot writes one row into a reused cell.
 */
#include "game/ui/screens/guild/records/IntegralListWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "schema/wire/Activity.h"

static const engine::Declares<IntegralListWidget, PopupBaseType1> declaredIntegralListWidget(
    "IntegralListWidget", [](auto& type) {
      type.Operation("CloseBtnClick", &IntegralListWidget::CloseBtnClick);
      type.Operation("OnNavigateBack", &IntegralListWidget::CloseBtnClick);
    });
static const engine::Declares<IntegralSlot, UIReuseScrollViewCell> declaredIntegralSlot("IntegralSlot");

void IntegralListWidget::Open() {
  NetworkHelper::AssociationMemberScoreQuery(Guild().AssociationId());
  WidgetManager::Instance().Show<IntegralListWidget>();
}

void IntegralListWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void IntegralListWidget::OnUpdateView() {
  GuildScreens::HideWithMembership(*this);
  // Passes over the first value of the subscription, because the call below draws the present
  // scores itself.
  Guild().ScoresChangedAt.Skip(1).Subscribe([this] { SetHistoryList(); }).EndWith(whileShown);
  SetHistoryList();
}

void IntegralListWidget::SetHistoryList() {
  std::vector<std::shared_ptr<IntegralSlotData>> rows;
  // Rows keep the order of scoreRankInfos; the rank is taken from the data and not counted here.
  for (const auto& score : Guild().scoreRankInfos) {
    auto& row = *rows.emplace_back(std::make_shared<IntegralSlotData>());
    row.rank = score->Ranking();
    row.name = score->NickName();
    row.integral = score->Score();
  }
  viewTransform->At("List/View/Empt")->SetActive(rows.empty());
  viewTransform->At("List/View/Rows")->SetActive(!rows.empty());
  // With no scores the grid is hidden and not filled.
  if (!rows.empty()) viewTransform->At<UIReuseGrid>("List/View/Rows")->Fill(rows);
}

void IntegralSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto member = std::dynamic_pointer_cast<IntegralSlotData>(cellData);
  // Data of another type leaves the cell unchanged.
  if (!member) return;
  GuildScreens::Write(object, "Child/Rank", std::to_string(member->rank));
  GuildScreens::Write(object, "Child/ID", member->name);
  GuildScreens::Write(object, "Child/Integral", std::to_string(member->integral));
  // Just one of the two backgrounds is on: Bg1 for rows 0, 2, 4 and Bg for rows 1, 3, 5.
  object->At("Child/Bg")->SetActive(CellDataIndex % 2 == 1);
  object->At("Child/Bg1")->SetActive(CellDataIndex % 2 == 0);
}
