/*
 * Runs two popups about VIP ranks: one shows the player's own rank and the time left, the other
 * leafs through all ranks, two to a page. The first redraws itself when VipData reports a change,
 * and asks the server for the rank again once it has run out. The second works from a page number,
 * from which it derives the IDs of the two ranks to show. Both fill their lists through
 * ShowBenefits().
 */
#include "game/ui/screens/luck/InterstellarWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/VipData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AccountRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/luck/InterstellarSlot.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Equipment.h"

#include <algorithm>
#include <string>
#include <utility>

static const engine::Declares<InterstellarWidget, PopupBaseType1> declaredInterstellarWidget(
    "InterstellarWidget", [](auto& type) {
      type.Field("SlotGrid", &InterstellarWidget::SlotGrid);
      type.Field("ScrollView", &InterstellarWidget::ScrollView);
      type.Field("UnContent", &InterstellarWidget::UnContent);
      type.Field("CurrRanking", &InterstellarWidget::CurrRanking);
      type.Field("Time", &InterstellarWidget::Time);
      type.Field("BtnGO", &InterstellarWidget::BtnGO);
      type.Operation("OnClickAll", &InterstellarWidget::OnClickAll);
      type.Operation("OnClickGo", &InterstellarWidget::OnClickGo);
      type.Operation("TopBack", &InterstellarWidget::TopBack);
      // The close button and back navigation share one handler, so both take the same way out.
      for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &InterstellarWidget::OnClickClose);
    });
static const engine::Declares<InterstellarPerveiwWidget, PopupBaseType1> declaredInterstellarPerveiwWidget(
    "InterstellarPerveiwWidget", [](auto& type) {
      using Preview = InterstellarPerveiwWidget;
      type.Field("CurrRanking1", &Preview::CurrRanking1);
      type.Field("CurrRanking2", &Preview::CurrRanking2);
      type.Field("SlotGrid1", &Preview::SlotGrid1);
      type.Field("SlotGrid2", &Preview::SlotGrid2);
      type.Field("ScrollView1", &Preview::ScrollView1);
      type.Field("ScrollView2", &Preview::ScrollView2);
      type.Field("UnContent1", &Preview::UnContent1);
      type.Field("UnContent2", &Preview::UnContent2);
      type.Field("Left", &Preview::Left);
      type.Field("Right", &Preview::Right);
      type.Operation("OnClickLeft", &Preview::OnClickLeft);
      type.Operation("OnClickRight", &Preview::OnClickRight);
      for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &Preview::OnClickClose);
    });

static std::shared_ptr<Kivra::Blueprint::Equity> EquityOf(std::int32_t id) { return Designs().Equity->Item(id); }

// Gives an empty text if there is no such rank, so callers can pass the result of EquityOf()
// unchecked.
static std::string RankingText(std::string_view key, const std::shared_ptr<Kivra::Blueprint::Equity>& equity) {
  return equity ? StringUtil::GetUIString(key, std::to_string(equity->Ranking())) : "";
}

// ---- The player's VIP rank

void InterstellarWidget::Start() { SetupViewTransform(object->At("Child")); }

void InterstellarWidget::OnUpdateView() {
  // Tied to whileShown and not to the widget, so that repeated runs of this method do not pile up
  // subscriptions for the widget's whole life.
  Me().VipData->ChangedAt.Subscribe([this] { UpdateView(); }).EndWith(whileShown);
}

void InterstellarWidget::UpdateView() {
  // Without a rank entry the list, time and description stay as they are, and only the button is
  // updated.
  if (auto equity = Me().VipData->EquityChangeBase) {
    SetSlot(equity->EquityID());
    SetTime(equity->ExpireAt());
    SetDesc(*equity);
  }
  BtnGO->SetActive(!GameManager::EntryMeta->HideORV);
}

void InterstellarWidget::SetSlot(std::int32_t equityID) { ShowBenefits(equityID, *SlotGrid, *ScrollView, *UnContent); }

void InterstellarWidget::SetTime(engine::DateTime expireAt) {
  // Ends the former countdown first, even if the new rank has no end. Otherwise two countdowns
  // would write to the same label.
  disposables.Clear();
  // A default DateTime means that the rank does not expire. The parent of the time label is then
  // hidden, and no countdown starts.
  bool hasEnd = expireAt != engine::DateTime();
  Time->object->Parent()->SetActive(hasEnd);
  if (!hasEnd) return;
  auto show = [this](engine::TimeSpan left) {
    Time->text = StringUtil::GetFullTimeSpanString(std::max(left, engine::TimeSpan()));
  };
  auto ask = [this, expireAt] {
    // Asks only once for each expiry time. If the answer brings the same time again, UpdateView()
    // starts a countdown that is already over and this runs once more; askedAfter_ then equals
    // expireAt and no request is sent. Without this check the two would keep triggering each
    // other.
    if (std::exchange(askedAfter_, expireAt) != expireAt) NetworkHelper::SendVipRead();
  };
  Countdown(expireAt, 0.5, show, ask).EndWith(disposables);
}

void InterstellarWidget::SetDesc(const Kivra::EquityChangeBase& equity) {
  // The ID -1 has a text of its own and is not looked up in the designs.
  CurrRanking->text = equity.EquityID() == -1 ? StringUtil::GetUIString("Desc_StarSystem_03")
                                              : RankingText("Desc_StarSystem_02", EquityOf(equity.EquityID()));
}

// Sets where OnClickClose() leads: 1 together with a farm opens LuckyPointWidget for that farm,
// anything else just closes.
void InterstellarWidget::SetPanelTypeValue(int idx, std::shared_ptr<FarmData> fdata) {
  panelType = idx;
  selectFarmdata = std::move(fdata);
}

void InterstellarWidget::OnClickAll() {
  if (IsExpanded()) WidgetManager::Instance().Show(InterstellarPerveiwWidget::kID);
}

void InterstellarWidget::OnClickGo() {
  if (IsExpanded()) engine::Window::OpenPage(GameManager::EntryMeta->StakUrl);
}

void InterstellarWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Stops the countdown at once, so that it neither writes to the label nor sends a request while
  // the popup closes.
  disposables.Clear();
  // Resets panelType while reading it, so the way back is used once. The next close needs a new
  // call of SetPanelTypeValue() to lead there again.
  bool leadsBack = std::exchange(panelType, 0) == 1;
  // A local share of the farm, which the callback below copies, so that the callback does not
  // depend on this widget.
  auto farm = selectFarmdata;
  UIManager::Instance().ChangeToBasicState();
  if (leadsBack && farm) WidgetManager::Instance().Show<LuckyPointWidget>([=](auto* points) { points->SetInfo(farm); });
}

// ---- All VIP ranks

void InterstellarPerveiwWidget::Start() { SetupViewTransform(object->At("Child")); }

// Redraws the whole page from `curr`. TurnTo() calls it after it has set a new page.
void InterstellarPerveiwWidget::UpdateView() {
  max_num = static_cast<int>(Designs().Equity->Records().size());
  SetButtEnable();
  SetRankingTip();
  SetSlot(Sequence::Left);
  SetSlot(Sequence::Right);
}

void InterstellarPerveiwWidget::SetButtEnable() {
  // Each button is enabled only if there is a page on its side, so the first page has no way left
  // and the last none right.
  Left->SetEnabled(curr > 0);
  Right->SetEnabled(curr < LastPage());
}

void InterstellarPerveiwWidget::SetRankingTip() {
  // Relies on ranks being numbered from 1 without gaps: page 0 shows the IDs 1 and 2, page 1 shows
  // 3 and 4.
  CurrRanking1->text = RankingText("Desc_StarSystem_13", EquityOf(curr * 2 + 1));
  // With an odd number of ranks the last page has only one. Of five ranks, page 2 shows ID 5, and
  // as there is no 6, the second heading is emptied and its tips are hidden.
  auto second = EquityOf(curr * 2 + 2);
  for (auto* tip : {"View/Frame2/CurrRankingTip1", "View/Frame2/CurrRankingTip2"})
    viewTransform->At(tip)->SetActive(second != nullptr);
  CurrRanking2->text = RankingText("Desc_StarSystem_13", second);
}

void InterstellarPerveiwWidget::SetSlot(Sequence half) {
  // Uses the same IDs as SetRankingTip(), so the heading and the list of each half belong to one
  // rank. A change to one formula must be made in both places.
  half == Sequence::Left ? ShowBenefits(curr * 2 + 1, *SlotGrid1, *ScrollView1, *UnContent1)
                         : ShowBenefits(curr * 2 + 2, *SlotGrid2, *ScrollView2, *UnContent2);
}

void InterstellarPerveiwWidget::TurnTo(int page) {
  // std::clamp needs an upper bound that is not below the lower one, so a negative LastPage() is
  // raised to 0 first. A page out of range becomes the nearest valid one.
  curr = std::clamp(page, 0, std::max(LastPage(), 0));
  UpdateView();
}
