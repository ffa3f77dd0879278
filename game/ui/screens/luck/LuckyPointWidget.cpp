/*
 * Adds up the lucky points of one field, tree, product or animal and offers ways to get more. A
 * SetInfo overload stores the numbers first, and OnUpdateView later writes them to the labels. The
 * overload for fields also keeps the field, so that the screens opened through OpenFromPoints can
 * lead back to it. The buttons hide this popup before they open anything else.
 */
#include "game/ui/screens/luck/LuckyPointWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/luck/InterstellarWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "schema/design/Constant.h"
#include "schema/wire/FactoryProduct.h"

#include <string>

static const engine::Declares<LuckyPointWidget, PopupBaseType1> declaredLuckyPointWidget(
    "LuckyPointWidget", [](auto& type) {
      type.Field("HelpPoint", &LuckyPointWidget::HelpPoint);
      type.Field("TotalCount", &LuckyPointWidget::TotalCount);
      type.Field("RankCount", &LuckyPointWidget::RankCount);
      type.Field("PowderCount", &LuckyPointWidget::PowderCount);
      type.Field("HelpCount", &LuckyPointWidget::HelpCount);
      type.Field("VipCount", &LuckyPointWidget::VipCount);
      type.Operation("OnClickGotoBuyGift", &LuckyPointWidget::OnClickGotoBuyGift);
      type.Operation("OnClickGotoRank", &LuckyPointWidget::OnClickGotoRank);
      type.Operation("OnClickGotoVip", &LuckyPointWidget::OnClickGotoVip);
      type.Operation("OnClickGotoUsePowder", &LuckyPointWidget::OnClickGotoUsePowder);
      type.Operation("OnClickHelp", &LuckyPointWidget::OnClickHelp);
      for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &LuckyPointWidget::OnClickClose);
    });

void LuckyPointWidget::SetInfo(const std::shared_ptr<FarmData>& farm) {
  using Kivra::Blueprint::ConstantType;
  showHelpPoint = farm->IsZorvinStarCrop();
  SetPowder(farm->LuckyPowder);
  // Only a star crop can count as helped; a helper's number on another crop gives no points.
  bool isHelped = showHelpPoint && farm->HelperId >= 1;
  // The bonus is a design constant, so it does not depend on who helped.
  helpPoint = isHelped ? ConstantOf(ConstantType::Increase_Luck_Value) : 0;
  needSendFarmData = farm;
}

void LuckyPointWidget::SetInfo(const std::shared_ptr<TreeData>& tree) {
  showHelpPoint = false;
  SetPowder(tree->LuckyPowder);
}

void LuckyPointWidget::SetInfo(const std::shared_ptr<Kivra::FactoryProduct>& product) {
  showHelpPoint = false;
  SetPowder(product->LuckyPowder());
}

void LuckyPointWidget::SetInfo(const std::shared_ptr<LivestockData>& animal) {
  showHelpPoint = false;
  SetPowder(animal->LuckyPowder);
}

// Every SetInfo overload ends up here, so the points from ranks start at 0 whatever is shown.
void LuckyPointWidget::SetPowder(std::int32_t points) {
  rankPoint = 0;
  powderPoint = points;
}

void LuckyPointWidget::Awake() {
  auto ranking = DataManager::Instance().Ranking;
  // Without ranking data there is nothing to follow, and the popup works from the stored numbers
  // alone.
  if (ranking) ranking->RankingChangedAt.Subscribe([this] { UpdateRankView(); }).EndWhenDisabled(this);
}

void LuckyPointWidget::Start() { SetupViewTransform(object->At("Child")); }
void LuckyPointWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

// Always shows 0, because ranks no longer add lucky points.
void LuckyPointWidget::UpdateRankView() {
  // Since this stays 0, a change of the ranking leaves the total as it is, and only the rank label
  // is written again.
  rankPoint = 0;
  RankCount->text = std::to_string(rankPoint);
}

void LuckyPointWidget::OnUpdateView() {
  HelpPoint->SetActive(showHelpPoint);
  // Overloads other than the one for fields leave helpPoint untouched, so it counts only while its
  // row is shown. With 30 powder points and 10 help points, the total is 40 for a star crop and 30
  // otherwise, if the other sources give 0.
  TotalCount->text = std::to_string(rankPoint + powderPoint + (showHelpPoint ? helpPoint : 0) + vipPoint);
  RankCount->text = std::to_string(rankPoint);
  PowderCount->text = std::to_string(powderPoint);
  HelpCount->text = std::to_string(helpPoint);
  VipCount->text = std::to_string(vipPoint);
}

// ---- Buttons that lead to more luck

void LuckyPointWidget::OnClickGotoBuyGift() {
  if (!IsExpanded()) return;
  Hide();
  UIManager::Instance().DeselectObject(false);
  UIManager::Instance().ShowDiamondShopWidget();
}

// Closes this screen and opens `Screen`. If the points are those of a field, `Screen` leads back to them.
template <class Screen>
static void OpenFromPoints(LuckyPointWidget& points, void (*prepare)(Screen&)) {
  if (!points.IsExpanded()) return;
  // The field is copied before hiding, and the lambda below holds its own reference, so it never
  // reads from this popup.
  auto farm = points.needSendFarmData;
  points.Hide();
  UIManager::Instance().ChangeToGUIView<Screen>([=](Screen& screen) {
    // The optional preparation runs before the panel type is set. With a field the screen gets 1
    // and that field, without one it gets 0 and nullptr.
    if (prepare) prepare(screen);
    screen.SetPanelTypeValue(farm ? 1 : 0, farm);
  });
}

void LuckyPointWidget::OnClickGotoRank() {
  // The lambda must not capture anything, because `prepare` is a plain function pointer.
  OpenFromPoints<RankingWidget>(*this,
                                [](RankingWidget& ranking) { ranking.ShowRankingOfType(UIRankingTab::prosperity); });
}

void LuckyPointWidget::OnClickGotoVip() { OpenFromPoints<InterstellarWidget>(*this, nullptr); }

void LuckyPointWidget::OnClickHelp() {
  if (!IsExpanded()) return;
  Hide();
  FAQWidget::Open(6700);
}
