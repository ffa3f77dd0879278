/*
 * Lets the player fill the boxes of an order and moves on to the reward when none is left open.
 * UpdateView() draws the boxes as numbered cells, and a click on one opens a tooltip whose buttons
 * are bound to that cell. From there the player supplies the goods, pays for missing ones or goes
 * to where they are found. Supplying and paying share the action made by SupplyOf(), which locks
 * the order, sends the request and redraws after success. The subclasses provide the order through
 * Current(), which is read afresh for each step.
 */
#include "game/ui/screens/orders/OrderSupplyWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/services/quests/QuestManager.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/TTimer.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/screens/orders/OrderViews.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Guide.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

static const engine::Declares<OrderSupplyWidget, PopupBaseType1> declaredOrderSupplyWidget(
    "OrderSupplyWidget", [](auto& type) {
      type.Field("actions", &OrderSupplyWidget::actions);
      type.Field("reward", &OrderSupplyWidget::reward);
      type.Field("tooltip", &OrderSupplyWidget::tooltip);
      type.Field("npcView", &OrderSupplyWidget::npcView);
      type.Field("timer", &OrderSupplyWidget::timer);
      type.Field("title", &OrderSupplyWidget::title);
      type.Field("tooltipOffset", &OrderSupplyWidget::tooltipOffset);
      // BindToBox() refers to these operations by name, so a renamed one must be changed in its
      // calls as well.
      type.Operation("OnClickBox", &OrderSupplyWidget::OnClickBox);
      type.Operation("OnClickSupply", &OrderSupplyWidget::OnClickSupply);
      type.Operation("OnClickNotEnough", &OrderSupplyWidget::OnClickNotEnough);
      type.Operation("OnClickShortCut", &OrderSupplyWidget::OnClickShortCut);
      type.Operation("OnClickTooltip", &OrderSupplyWidget::OnClickTooltip);
      type.Operation("OnClickClose", &OrderSupplyWidget::OnClickClose);
      type.Operation("OnNavigateBack", &OrderSupplyWidget::OnNavigateBack);
    });
static const engine::Declares<TimeOrderSupplyWidget, OrderSupplyWidget> declaredTimeOrderSupplyWidget(
    "TimeOrderSupplyWidget",
    [](auto& type) { type.Operation("OnClickTimeOrderAvandon", &TimeOrderSupplyWidget::OnClickTimeOrderAvandon); });
static const engine::Declares<WillowOrderSupplyWidget, OrderSupplyWidget> declaredWillowOrderSupplyWidget(
    "WillowOrderSupplyWidget");

namespace {

// The number of cells under Grid, named 1 to 4. Further boxes of an order would not be drawn.
constexpr int kBoxCells = 4;

void WriteBoxCount(engine::Label* label, std::string text) {
  label->text = std::move(text);
  label->effectColor = MaterialList::kDarkRedOutline;
}

void BindToBox(engine::Button* button, OrderSupplyWidget* screen, const char* operation, engine::SceneObject* cell) {
  // Cells are bound again at each redraw, and the tooltip's buttons at each click on a box.
  // Without clearing, one click would run all the earlier bindings too.
  button->onClick.Clear();
  button->onClick.Add(screen, operation, engine::Ref<engine::SceneObject>(cell));
}

// Turns the cell's number into a place in the list: cell 3 gives boxes[2]. A number of 0 becomes a
// huge unsigned value and fails the range test like any other cell without a box.
std::optional<TimedOrder::Box> BoxInCell(const TimedOrder& order, const engine::SceneObject* cell) {
  if (!order) return std::nullopt;
  auto boxes = order.Boxes();
  auto place = static_cast<std::size_t>(GUIUtil::NumberOf(*cell) - 1);
  return place < boxes.size() ? std::optional(boxes[place]) : std::nullopt;
}

}  // namespace

TimedOrder TimeOrderSupplyWidget::Current() const { return QuestManager::Instance().TimeOrderData; }
TimedOrder WillowOrderSupplyWidget::Current() const { return QuestManager::Instance().WillowOrderData; }

void OrderSupplyWidget::Start() { SetupViewTransform(object->Find("Child")); }

void OrderSupplyWidget::UpdateView() {
  // The tooltip describes a box as it was when clicked, so a redraw hides it.
  tooltip->SetActive(false);
  TimedOrder order = Current();
  // This is also how the screen ends after the last box: the reply to the supply request calls
  // UpdateView(), which finds no open box and shows the reward. If the order itself is gone, the
  // screen just closes.
  if (!order || !order.HasOpenBox()) {
    UIManager::Instance().ChangeToBasicState();
    if (order) OrderViews::ShowReward(order);
    return;
  }

  auto boxes = order.Boxes();
  for (int place = 0; place < kBoxCells; place++) {
    engine::SceneObject* cell = actions->At(fmt::format("Grid/{}", place + 1));
    // An order with three boxes shows cells 1 to 3 and hides cell 4. The test is repeated below
    // because boxes[place] exists just for the shown cells.
    cell->SetActive(place < std::ssize(boxes));
    if (place < std::ssize(boxes)) ShowBox(cell, boxes[place]);
  }
  TimedOrder::Design design = order.GetDesign();
  OrderViews::ShowRewardItem(*reward->At<TItemView>("Item"), design);
  QuestViews::Write(reward.Get(), "Fame/Value", ToNumberString(design.Fame));
  timer->StartTimer(order.ExpireAt(), false);
  QuestViews::ShowIcon(npcView.Get(), QuestViews::FaceOf(design.NpcID));
  title->text = design.Title;
}

void OrderSupplyWidget::ShowBox(engine::SceneObject* cell, const TimedOrder::Box& box) {
  cell->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(box.ItemRef);
  // A closed box keeps its icon under the check mark in a TimeOrderData, but loses it in a
  // WillowOrderData.
  cell->At("Icon")->SetActive(!box.isClosed || Current().Time);
  cell->At("Check")->SetActive(box.isClosed);
  cell->At("Icon/Count")->SetActive(!box.isClosed);
  WriteBoxCount(cell->At<engine::Label>("Icon/Count"), MaterialList::HeldOfNeeded(box.Held(), box.ItemCount));
  BindToBox(cell->At<engine::Button>("Icon/Box"), this, "OnClickBox", cell);
}

void OrderSupplyWidget::OnClickBox(engine::SceneObject* cell) {
  // The tooltip follows the clicked cell: a cell at (100, 50) with an offset of (0, 40) puts it at
  // (100, 90).
  tooltip->SetLocalPosition(cell->LocalPosition() + engine::Vector3{tooltipOffset.x, tooltipOffset.y, 0});
  tooltip->SetActive(true);
  TimedOrder order = Current();
  auto box = BoxInCell(order, cell);
  if (!box || order.IsLocked()) return;

  // The Supply button leads to payment when too little is held. In a WillowOrderData the ShortCut
  // button supplies as well once enough is held, while in a TimeOrderData it always leads to the
  // goods.
  BindToBox(tooltip->At<engine::Button>("Supply"), this, box->IsHeld() ? "OnClickSupply" : "OnClickNotEnough", cell);
  BindToBox(tooltip->At<engine::Button>("ShortCut"), this,
            order.Willow && box->IsHeld() ? "OnClickSupply" : "OnClickShortCut", cell);

  auto stuff = Designs().Stuff->Item(box->ItemRef);
  // These are rates for one item, and goods without a design row count as 0. The texts below
  // multiply by the box's count, so a rate of 12 for 5 items shows 60.
  std::int64_t exp = !stuff ? 0 : order.Time ? stuff->TimeOrderExp() : stuff->WillowOrderExp();
  std::int64_t coin = !stuff ? 0 : order.Time ? stuff->TimeOrderCoin() : stuff->WillowOrderCoin();
  std::string name = QuestViews::StuffName(box->ItemRef);
  WriteBoxCount(tooltip->At<engine::Label>("Item/Count"), fmt::format("{}/{}", box->Held(), box->ItemCount));
  QuestViews::Write(tooltip.Get(), "Reward/Exp/Text", ToNumberString(exp * box->ItemCount));
  QuestViews::Write(tooltip.Get(), "Reward/Coin/Text", ToNumberString(coin * box->ItemCount));
  QuestViews::Write(tooltip.Get(), "Desc",
                    StringUtil::GetUIString("TimeOrder_BoxLabel", name, std::to_string(box->ItemCount)));
  QuestViews::Write(tooltip.Get(), "Item/Label", name);
}

void OrderSupplyWidget::OnClickTooltip() { tooltip->SetActive(false); }

// Tests everything again at the time of the click, because the order may have been locked or the
// box closed while the tooltip was open.
std::optional<TimedOrder::Box> OrderSupplyWidget::FindBoxToFill(const engine::SceneObject* cell) const {
  TimedOrder order = Current();
  if (!IsExpanded() || !order || order.IsLocked()) return std::nullopt;
  for (const TimedOrder::Box& box : order.Boxes()) {
    if (box.BoxNo == GUIUtil::NumberOf(*cell) && !box.isClosed) return box;
  }
  return std::nullopt;
}

// Expects a current order, which FindBoxToFill() has already made sure of. The order is captured
// now but locked when the action runs, so it is not locked while the player is still deciding in a
// confirmation or payment window.
Core::Action<> OrderSupplyWidget::SupplyOf(std::int16_t boxNo) {
  return [order = Current(), boxNo, screen = engine::Ref<OrderSupplyWidget>(this)] {
    if (!order.Lock()->TryLock()) return;
    auto send = order.Time ? NetworkHelper::SendTimeOrderSupply : NetworkHelper::SendWillowOrderSupply;
    send(order.Ref(), boxNo)->Unlock(order.Lock())->OnSuccess([screen] {
      // The reply can arrive after the screen has closed or gone, hence the reference that is
      // tested before use.
      if (screen && screen->IsExpanded()) screen->UpdateView();
    });
  };
}

void OrderSupplyWidget::OnClickSupply(engine::SceneObject* cell) {
  auto box = FindBoxToFill(cell);
  if (!box) return;
  Core::Action<> supply = SupplyOf(box->BoxNo);
  // Asks for confirmation if the supply would use up the player's last crop of this kind.
  // Otherwise the box is filled at once.
  if (!DataHelper::IsEmptyCropAfterSupply(box->ItemRef, box->ItemCount, 0)) return supply();
  auto confirmed = Current().Time ? GOAction<>::New(object)->OnLive(supply) : GOAction<>::New()->OnAlways(supply);
  WidgetManager::Instance().CropSeedConfirm({box->ItemRef}, confirmed, nullptr, GetComponent<engine::Panel>()->depth);
}

void OrderSupplyWidget::OnClickNotEnough(engine::SceneObject* cell) {
  auto box = FindBoxToFill(cell);
  if (!box) return;
  auto wanted = std::make_shared<Kivra::MaterialItem>();
  wanted->SetItemRef(box->ItemRef);
  // Carries the full count the box needs, not the shortfall: with 3 held of 5, the count is 5.
  wanted->SetCount(static_cast<std::int16_t>(box->ItemCount));
  // Filling the box is handed over as the follow-up to the payment, so the player does not have to
  // click Supply again.
  WidgetManager::Instance().CrystalPayment(wanted, GOAction<>::New(object)->OnLive(SupplyOf(box->BoxNo)), nullptr,
                                           GetComponent<engine::Panel>()->depth);
}

void OrderSupplyWidget::OnClickShortCut(engine::SceneObject* cell) {
  // Uses BoxInCell() rather than FindBoxToFill(), since going to the goods changes nothing in the
  // order and is allowed while it is locked. The box is copied before the screen closes.
  auto box = BoxInCell(Current(), cell);
  if (!IsExpanded() || !box) return;
  UIManager::Instance().ChangeToBasicState();
  bool isFound = ShortCutHelper::DoShortCut(Kivra::Blueprint::QuestShortCutType::Stuff, box->ItemRef);
  // If no way to the goods was found and the player is not outdoors, an arrow at the warp points
  // the way out.
  if (!isFound && !DataManager::Instance().IsOutdoor()) ShortCutHelper::ShowArrowAtWarp(false);
}

void TimeOrderSupplyWidget::OnClickTimeOrderAvandon() {
  TimedOrder order = Current();
  if (!IsExpanded() || !order || order.IsLocked()) return;
  QuestViews::Ask(object, "TimeOrder_AvandonQuestDesc", [order] {
    // The lock is tried here because a request may have started while the question was open. In
    // that case nothing is dropped, but the screen closes all the same.
    if (order.Lock()->TryLock()) NetworkHelper::SendTimeOrderDrop(order.Ref())->Unlock(order.Lock());
    UIManager::Instance().ChangeToBasicState();
  });
}
