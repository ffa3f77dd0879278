/*
 * Shows the stall of the current town as a list of slot rows, together with its sign. Start()
 * settles whether this is the player's town or the NPCs' town, and nearly all later steps branch
 * on these two flags. OnSetupView() fills the list and the sign, then does so again whenever
 * RoadShopUpdatedAt changes. The click methods only send requests or open other screens and leave
 * the rows alone. While the stall of the NPCs is open, the money counter shows emeralds, and it
 * goes back to hearts afterwards if it showed them before.
 */
#include "game/ui/screens/roadshop/RoadShopWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Markup.h"
#include "game/data/DataManager.h"
#include "game/data/chat/NameRules.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/StringInputWidget.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDMoney.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopSlot.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "schema/design/Constant.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/RoadShop.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Constant = Kivra::Blueprint::ConstantType;

static const engine::Declares<RoadShopWidget, PopupBaseType1> declaredRoadShopWidget("RoadShopWidget", [](auto& type) {
  type.Field("uiGrid", &RoadShopWidget::uiGrid);
  type.Field("tabs", &RoadShopWidget::tabs);
  type.Operation("OnClickTab", &RoadShopWidget::OnClickTab);
  type.Operation("OnClickNotice", &RoadShopWidget::OnClickNotice);
  type.Operation("OnPressNotice", &RoadShopWidget::OnPressNotice);
  type.Operation("OnReleaseNotice", &RoadShopWidget::OnReleaseNotice);
  type.Operation("OnClickClose", &RoadShopWidget::OnClickClose);
  type.Operation("OnNavigateBack", &RoadShopWidget::OnNavigateBack);
});

// From this many slots on, the list is taken to be long enough for the hint of SpringBack().
static constexpr int kSlotsInView = 12;

static TownData& ShownTown() { return *DataManager::Instance().Town; }

void RoadShopWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

// A screen that exists but is not expanded counts as closed.
RoadShopWidget* RoadShopWidget::Find() {
  auto* screen = WidgetManager::Instance().Get<RoadShopWidget>();
  return screen && screen->IsExpanded() ? screen : nullptr;
}

// Has to run before OnSetupView(), which relies on both flags and on the view that is set up here.
void RoadShopWidget::Start() {
  isMyTown = DataManager::Instance().IsInMyTown();
  isNpcRoadShop = ShownTown().ID == GameConfig::Contents::NpcTownID;
  SetupViewTransform(object->At("Child"));
}

void RoadShopWidget::OnSetupView() {
  lastTab = tabs->At("0");
  tabs->SetActive(isMyTown);
  viewTransform->At("VisitorNotice")->SetActive(!isMyTown);
  ResetLayout(false);
  UpdateNotice();
  // The list and sign were filled just above, so the first value is skipped. EndWith(this) ties
  // the subscription to the screen, because the lambda uses this.
  ShownTown()
      .RoadShopUpdatedAt.Skip(1)
      .Subscribe([this] {
        ResetLayout(true);
        UpdateNotice();
      })
      .EndWith(this);
}

// The NPCs' stall has separate capacities for coins, crystals and emerald tickets, and its limit
// is their sum.
int RoadShopWidget::SlotLimit() const {
  if (!isNpcRoadShop) return ConstantOf(Constant::RoadShopCapacityMax);
  return ConstantOf(Constant::NpcTownRoadShopCoinCapacityDefault) +
         ConstantOf(Constant::NpcTownRoadShopCrystalCapacityDefault) +
         ConstantOf(Constant::NpcTownRoadShopEmeraldTicketCapacityDefault);
}

// A player's stall counts its whole capacity, empty slots included, while the NPCs' stall counts
// its wares. A town without stall data has 0 slots.
int RoadShopWidget::SlotCount() const {
  if (isNpcRoadShop) return static_cast<int>(ShownTown().NpcRoadShopItems.size());
  return ShownTown().RoadShop ? ShownTown().RoadShop->Capacity() : 0;
}

// Builds one row per slot and hands them all to the grid. If a player at home has 8 slots and the
// limit is 20, rows 1 to 8 are followed by a ninth that offers another slot. On refreshes
// keepPosition is true, so that the list does not jump back to its start under the player's
// finger.
void RoadShopWidget::ResetLayout(bool keepPosition) {
  int limit = SlotLimit(), slots = std::min(SlotCount(), limit);
  std::vector<std::shared_ptr<RoadShopCellData>> rows;
  auto add = [&](int slot, auto ware, auto npcWare, bool addsSlot) {
    rows.push_back(std::make_shared<RoadShopCellData>(static_cast<std::int16_t>(slot), ware, npcWare, addsSlot));
  };
  for (int slot = 1; slot <= slots; slot++) {
    if (isNpcRoadShop) {
      // Wares are found by their slot number, not by their place in the list, so a number without
      // a ware still gets its row.
      add(slot, nullptr, FindBy(ShownTown().NpcRoadShopItems, &Kivra::NpcTownRoadShopItem::SlotNo, slot), false);
    } else {
      add(slot, RoadShopWares::InSlot(slot), nullptr, false);
    }
  }
  // This row stands for no real slot. It carries the limit as its number and is told apart by its
  // flag. It disappears once the limit is reached.
  if (slots < limit && isMyTown) add(limit, nullptr, nullptr, true);
  uiGrid->Fill(rows, keepPosition ? UIReuseGrid::Place::Kept : UIReuseGrid::Place::Start);
  // The flag is cleared only if the first test passes. A stall that is still too short therefore
  // keeps its hint for a later refill.
  if (slots >= kSlotsInView && std::exchange(firstOpenPanel, false)) StartRoutine(SpringBack());
}

// Moves the list one way for 0.2 seconds and back for 0.3. Each frame's step shrinks as time
// passes: halfway through the first move, left is 0.5 and the step is 1 + 19 * 0.5 = 10.5. The way
// back takes smaller steps but lasts longer, so the two nearly cancel out, and
// RestrictWithinBounds() settles what remains.
engine::Routine RoadShopWidget::SpringBack() {
  co_yield engine::WaitForSeconds(0.1);
  struct {
    float seconds, direction, least, more;
  } moves[] = {{0.2f, -1, 1, 19}, {0.3f, 1, 1, 11}};
  for (auto& move : moves) {
    for (float passed = 0; passed < move.seconds; passed += engine::Clock::DeltaTime()) {
      float left = std::max(1 - passed / move.seconds, 0.0f);
      uiGrid->m_ReuseScrollView->MoveRelative({0, move.direction * (move.least + move.more * left)});
      co_yield nullptr;
    }
  }
  uiGrid->m_ReuseScrollView->RestrictWithinBounds(false);
}

// ---- The sign

std::string RoadShopWidget::Notice() const {
  // The greeting is stored in the local stall data, so the next call returns it from the first
  // branch. No request is sent for it. Without a known owner the greeting is made with an empty
  // name.
  const auto& shop = ShownTown().RoadShop;
  if (shop && !shop->Notice().empty()) return shop->Notice();
  const auto& owner = DataManager::Instance().Resident;
  std::string greeting =
      StringUtil::GetUIString("RoadShop_DefaultNotice", owner ? std::string(owner->Nickname) : std::string());
  if (shop) shop->SetNotice(greeting);
  return greeting;
}

// The count is read from the label of the sign, so its text must be set first.
void RoadShopWidget::UpdateNotice() {
  std::string notice = Notice();
  viewTransform->At<Label>("VisitorNotice/Label")->text = notice;
  auto* sign = viewTransform->At<Label>("Notice/Label");
  sign->text = notice;
  viewTransform->At("Notice/Pen")->SetActive(isMyTown);
  viewTransform->At<Label>("Notice/Count")->text = fmt::format("{}/48", sign->CharacterCount());
}

// Touching the open tab again is harmless: both passes then handle the same object and leave it
// on. The tab named "0" shows the wares, any other the sign.
void RoadShopWidget::OnClickTab(SceneObject* tab) {
  for (SceneObject* other : {lastTab.Get(), tab}) {
    other->At("On")->SetActive(other == tab);
    other->At("Off")->SetActive(other != tab);
  }
  lastTab = tab;
  bool showsWares = tab->Name() == "0";
  viewTransform->At("Main")->SetActive(showsWares);
  viewTransform->At("Notice")->SetActive(!showsWares);
}

void RoadShopWidget::OnClickNotice() {
  if (!isMyTown) return;
  WidgetManager::Instance().Show<StringInputWidget>(StringInputWidget::kID, [this](StringInputWidget* question) {
    question->title = StringUtil::GetUIString("RoadShop_EditNoticeTitle");
    question->questionText = StringUtil::GetUIString("RoadShop_EditNotice");
    question->defaultText = Notice();
    question->maxLength = ConstantOf(Constant::RoadShopNoticeLengthMax);
    // Captures nothing, so it does not depend on the stall still being there. Text that is empty
    // after cleaning is dropped, and the old sign stays.
    question->resultCallback = [](auto result, const std::any&, const std::string& written) {
      if (result != StringInputWidget::Result::Yes) return;
      std::string notice = DataHelper::CleanText(written);
      if (!notice.empty()) NetworkHelper::SendRoadShopNoticeModify(notice, {});
    };
  });
}

// Visitors hold the sign to read it in a tooltip, without its markup. The owner edits it with a
// click instead, and the NPCs' sign has no tooltip.
void RoadShopWidget::OnPressNotice() {
  if (isMyTown || isNpcRoadShop) return;
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>(TooltipMessage::kID)) {
    tooltip->UpdateViewByText(engine::Markup::Strip(Notice()), viewTransform->At("VisitorNotice/Label"), 2);
  }
}

void RoadShopWidget::OnReleaseNotice() {
  if (!isMyTown && !isNpcRoadShop) WidgetManager::Instance().Hide(TooltipMessage::kID);
}

// ---- The player's money

static MainHUDMoney* MoneyCounter() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  return hud ? hud->GetMoney() : nullptr;
}

void RoadShopWidget::OnEndExpand() {
  MainHUDMoney* money = MoneyCounter();
  if (!money) return;
  // Remembered before ShowEmerald() changes the counter, or OnBeginShrink() could not tell what to
  // go back to. If there is no counter yet, the flag keeps its default of true and nothing is
  // switched back.
  isEmeraldActiveOnExpand = !money->IsHeartOn();
  if (isNpcRoadShop) money->ShowEmerald();
}

void RoadShopWidget::OnBeginShrink() {
  WidgetManager::Instance().Hide(StringInputWidget::kID);  // the text in it is meant for this stall's sign
  MainHUDMoney* money = MoneyCounter();
  if (money && !isEmeraldActiveOnExpand) money->ShowHeart();
}

// ---- Touches

void RoadShopWidget::AddSlotClicked() {
  // TryLock() comes last because it takes the lock. A touch that the other tests refuse must not
  // leave it taken.
  if (!IsExpanded() || !isMyTown || !LockStorage::Roadshop->TryLock()) return;
  NetworkHelper::SendRoadShopCapacityIncrease(OfferCrystals());
}

void RoadShopWidget::AddItemClicked(std::int16_t slotNo) {
  // Only looks at the lock, since no request is sent here. It keeps the player from filling a slot
  // while another stall request holds it.
  if (IsExpanded() && isMyTown && !LockStorage::Roadshop->IsLocked()) RoadShopSellWidget::Open(slotNo);
}
