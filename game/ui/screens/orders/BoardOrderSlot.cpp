/*
 * Fills one card of the order board and passes its touches on to the screen above it. UpdateSlot
 * binds an order, and the order's CoolEndAt then decides between the waiting panel with its
 * countdown and the panel with reward, title and goods. While the order stays bound, changes in
 * the player's stock refresh the goods. That refresh leaves its result in `deliverable`, which
 * BoardOrderWidget reads to deliver and to scroll, so a card has to be filled before it is asked.
 * The advert and offerwall cards go without an order and set `deliverable` to false themselves.
 */
#include "game/ui/screens/orders/BoardOrderSlot.h"

#include "engine/physics/Collider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Advert.h"
#include "schema/design/Constant.h"
#include "schema/design/Order.h"
#include "schema/design/Stuff.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<BoardOrderSlot> declaredBoardOrderSlot("BoardOrderSlot", [](auto& type) {
  type.Field("tutorialTouchArrow", &BoardOrderSlot::tutorialTouchArrow);
  type.Operation("OnClickDeliver", &BoardOrderSlot::OnClickDeliver);
  type.Operation("OnClickSkipWait", &BoardOrderSlot::OnClickSkipWait);
  type.Operation("OnClickTrash", &BoardOrderSlot::OnClickTrash);
  type.Operation("OnClickPlayAd", &BoardOrderSlot::OnClickPlayAd);
  type.Operation("OnClickGiveUpAd", &BoardOrderSlot::OnClickGiveUpAd);
  type.Operation("OnPressMaterialItem", &BoardOrderSlot::OnPressMaterialItem);
  type.Operation("OnDragOutMaterialItem", &BoardOrderSlot::OnDragOutMaterialItem);
});

// Takes the touches off the button for 0.8 seconds, so that a quick second tap does not count as
// another delivery.
static engine::Routine RestDeliverButton(engine::Ref<engine::Component> collider) {
  collider->SetEnabled(false);
  co_yield engine::WaitForSeconds(0.8);
  collider->SetEnabled(true);
}

// Falls back to one shared, default-made record while the player has no special order info, so
// callers can read the counts without a null check.
const Kivra::AvatarSpecialBoardOrder& BoardOrderSlot::GetAvatarSpecialBoardOrder() {
  static const Kivra::AvatarSpecialBoardOrder none;
  const auto& info = Me().BoardOrder->SpecialOrderInfo;
  return info ? *info : none;
}

// Ordinary orders pass without a look at the limit. A special one needs at least one order left.
bool BoardOrderSlot::IsEnableSpecialOrder(const BoardOrderItemData& order) {
  return !order.SpecialOrder || GetAvatarSpecialBoardOrder().RemainOrderLimit() > 0;
}

int BoardOrderSlot::GetSpecialOrderCrystals() {
  const auto& costs = BlueprintStorage::Instance().GetBoardCostList();
  // Looks for the entry numbered one above the extra orders already taken: with ExtraOrderCount 2
  // it is the entry with Num 3. Past the end of the list the last entry's price goes on to apply,
  // and an empty list gives 0.
  for (const auto& cost : costs) {
    if (cost->Num() == GetAvatarSpecialBoardOrder().ExtraOrderCount() + 1) return cost->PriceCrystal();
  }
  return costs.empty() ? 0 : costs.back()->PriceCrystal();
}

// Undoes what reaches beyond the card itself: the gray that UpdateMaterialItems may have put on
// the caption, and the tutorial's arrow, which is a widget of its own.
void BoardOrderSlot::OnDestroy() {
  GUIUtil::ClearGrayByNode(object->At("Child/On/Deliver/Label"));
  if (tutorialTouchArrow) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
}

// ---- What the card shows

void BoardOrderSlot::ShowPanel(std::string_view shown) {
  for (std::string_view panel : {"On", "Off", "Ad", "Offerwall"})
    object->At("Child")->At(panel)->SetActive(panel == shown);
}

// `path` is relative to the node "Child", so "Off/Desc" writes to "Child/Off/Desc".
void BoardOrderSlot::Write(const std::string& path, std::string text) {
  object->At<engine::Label>("Child/" + path)->text = std::move(text);
}

// The countdown calls this again with the card's own `order`. That works because the parameter is
// a copy, which keeps the order alive during the assignment.
void BoardOrderSlot::UpdateSlot(std::shared_ptr<BoardOrderItemData> newOrder) {
  order = std::move(newOrder);
  // Drops the subscriptions made for the former order. Without this, its changes would still
  // redraw the card, and each refill would add another set.
  disposables_.Clear();
  order->CoolEndAt.Subscribe([this](engine::DateTime coolEndAt) { UpdateWaiting(coolEndAt); }).EndWith(disposables_);
  for (const char* button : {"Child/On/Deliver", "Child/On/Trash", "Child/Off/RightNow"})
    TDoubleClickButton::CheckUpdate(object->At(button));

  const MyAvatarData& me = Me();
  // The goods of an order may lie in either storage, so a change in one of them is enough to make
  // the order deliverable or to undo that.
  me.Stuff->FxChangedAt.Merge(me.Seed->FxChangedAt)
      .Subscribe([this] { UpdateDeliverableSign(); })
      .EndWith(disposables_);
}

void BoardOrderSlot::UpdateWaiting(engine::DateTime coolEndAt) {
  // The former countdown has to end first. It would otherwise go on writing its own time to the
  // labels and refill the card at the wrong moment.
  countdown_.End();
  if (ServerNow() > coolEndAt) {
    ShowPanel("On");
    return UpdateRewardView();
  }

  ShowPanel("Off");
  Write("Off/Desc", order->SpecialOrder ? StringUtil::GetUIString("OrderBoard_NoSpecialOrder_Desc")
                                        : StringUtil::GetUIString("OrderBoard_NoOrder_Desc"));
  // Rounds up to whole seconds, so 4.3 seconds are shown as 5 and the label does not reach 0 while
  // there is still time left. The price is worked out again with each call: a special order's
  // depends on the extra orders taken, an ordinary one's on the end of the wait.
  auto showTime = [this, coolEndAt](engine::TimeSpan left) {
    auto seconds = engine::TimeSpan::FromSeconds(std::ceil(left.TotalSeconds()));
    int price =
        order->SpecialOrder ? GetSpecialOrderCrystals() : DataHelper::CalcCrystalOnSkipBoardOrderWaiting(coolEndAt);
    Write("Off/RemainedTime/Text", StringUtil::GetFullTimeSpanString(seconds));
    Write("Off/RightNow/Qty", ToNumberString(price));
  };
  // When the time is up the same order is bound again, which compares its CoolEndAt with the
  // server's time anew and so brings up the order panel.
  countdown_ = Countdown(coolEndAt, 0.5, showTime, [this] { UpdateSlot(order); });
}

// Adds up count times unit reward over the goods, with separate unit rewards for special orders.
// Three goods at 10 coins and two at 25 give 30 + 50 = 80. A good without a design entry adds
// nothing.
void BoardOrderSlot::UpdateRewardView() {
  std::int64_t coins = 0, experience = 0;
  for (const auto& item : order->MaterialList) {
    auto stuff = Designs().Stuff->Item(item->ItemRef());
    if (!stuff) continue;
    // The 64-bit count makes the products below 64-bit too, so large orders do not overflow.
    std::int64_t count = item->Count();
    coins += count * (order->SpecialOrder ? stuff->SpBoardOrderCoin() : stuff->BoardOrderCoin());
    experience += count * (order->SpecialOrder ? stuff->SpBoardOrderExp() : stuff->BoardOrderExp());
  }
  Write("On/Reward/Coin/Value", ToNumberString(coins));
  Write("On/Reward/Exp/Value", ToNumberString(experience));
  object->At("Child/On/Reward/Random")->SetActive(false);
  UpdateDeliverableSign();
}

void BoardOrderSlot::UpdateTitle() {
  bool isSpecial = order->SpecialOrder;
  object->At<engine::Sprite>("Child/Title/BG")->spriteName =
      isSpecial ? "Popup_FrameSmallUp01TitleSpe" : "Popup_FrameSmallUp01Title";
  object->At<engine::Sprite>("Child/Border")->spriteName = isSpecial ? "Raft_Boxbg02_new01" : "Raft_Boxbg02";
  // Ordinary cards are numbered from one less than their slot: slot 2 is titled with 1.
  if (!isSpecial)
    return Write("Title/Label", StringUtil::GetUIString("OrderBoard_Number", std::to_string(order->SlotNo - 1)));

  // A limit that has dropped below zero is shown as 0.
  int left = std::max<int>(GetAvatarSpecialBoardOrder().RemainOrderLimit(), 0);
  int most = ConstantOf(Kivra::Blueprint::ConstantType::SpecialBoardOrderCountMax);
  Write("Title/Label", StringUtil::GetUIString("OrderBoard_Special", std::to_string(left), std::to_string(most)));
}

// The goods come first, because UpdateMaterialItems works out `deliverable`, which the icon then
// shows.
void BoardOrderSlot::UpdateDeliverableSign() {
  UpdateMaterialItems();
  UpdateTitle();
  object->At("Child/On/Deliver/Icon_On")->SetActive(deliverable);
}

void BoardOrderSlot::UpdateMaterialItems() {
  auto* cells = object->At<engine::Grid>("Child/On/Items");
  const auto& materials = order->MaterialList;
  // Starts from true and is narrowed by `&=`, which, unlike `&&`, still calls UpdateOrderItem
  // after a false result. The cells behind a lacking good are therefore filled as well.
  deliverable = true;
  for (int i = 0; i < kMaterialCells; i++)
    deliverable &=
        UpdateOrderItem(cells->object->At(std::to_string(i)), i < std::ssize(materials) ? materials[i].get() : nullptr);
  cells->Reposition();

  // The button depends on whether the board is idle, not on `deliverable`. With goods lacking it
  // stays usable, since the screen then offers to pay for them with crystals.
  bool isIdle = Me().BoardOrder->IsIdle();
  engine::SceneObject* caption = object->At("Child/On/Deliver/Label");
  object->At<TButtonEnabler>("Child/On/Deliver")->enableButton = isIdle;
  isIdle ? GUIUtil::SetNodeToColor(caption) : GUIUtil::SetNodeToGray(caption, true);
}

bool BoardOrderSlot::UpdateOrderItem(engine::SceneObject* cell, const Kivra::MaterialItem* item) {
  bool isAskedFor = item && item->ItemRef() != 0;
  cell->SetActive(isAskedFor);
  // A cell without a good is hidden and counts as fulfilled, so that it does not hold back an
  // order with fewer goods than cells.
  if (!isAskedFor) return true;

  auto stuff = Designs().Stuff->Item(item->ItemRef());
  // A good without a design entry counts as not owned, since its type, and with it the storage, is
  // unknown.
  std::int64_t owned = stuff ? DataHelper::GetStorage(stuff->Type())->FindItemByRefID(item->ItemRef()) : 0;
  cell->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetStuffIconTextureById(item->ItemRef());
  cell->At<engine::Label>("Qtys/Req")->text = ToNumberString(item->Count());
  auto* mine = cell->At<engine::Label>("Qtys/Mine");
  mine->text = ToNumberString(owned);
  WidgetExtensions::SetFulfilled(mine, owned >= item->Count());
  return owned >= item->Count();
}

// `deliverable` is reset so that the screen passes over this card when it looks for an order to
// scroll to. Without an advert both rewards read 0.
void BoardOrderSlot::UpdateAdSlot() {
  deliverable = false;
  ShowPanel("Ad");
  Write("Title/Label", StringUtil::GetUIString("OrderBoard_OfferwallDesc"));
  const auto& advert = RewardAds::Find()->boardOrderAdvertRef;
  Write("Ad/Reward/Crystal/Value", ToNumberString(advert ? advert->Crystal() : 0));
  Write("Ad/Reward/Cion/Value", ToNumberString(advert ? advert->Coin() : 0));
}

void BoardOrderSlot::UpdateOfferwallSlot() {
  deliverable = false;
  ShowPanel("Offerwall");
  Write("Title/Label", "");
}

// ---- Touches

void BoardOrderSlot::Tell(void (Screen::*handler)(engine::SceneObject*)) {
  // Looks up the screen at the time of the touch and gives it this card's object, from which it
  // gets the order. Outside a screen the touch is dropped.
  if (auto* screen = GetComponentInParent<Screen>()) (screen->*handler)(object);
}

void BoardOrderSlot::OnClickDeliver() {
  // The rest begins before the screen hears of the click, so it also covers clicks that the screen
  // turns down or answers with a pop-up.
  StartRoutine(RestDeliverButton(object->At<engine::Collider2D>("Child/On/Deliver")));
  Tell(&Screen::OnClickDeliver);
}

void BoardOrderSlot::OnClickSkipWait() { Tell(&Screen::OnClickSkipWait); }
void BoardOrderSlot::OnClickTrash() { Tell(&Screen::OnClickTrash); }
void BoardOrderSlot::OnClickPlayAd() { Tell(&Screen::OnClickPlayAd); }
void BoardOrderSlot::OnClickGiveUpAd() { Tell(&Screen::OnClickGiveUpAd); }

void BoardOrderSlot::OnPressMaterialItem(engine::SceneObject* cell) {
  // The cells are named "0" to "3" after their index in MaterialList, so the number of the pressed
  // cell leads straight to its good.
  int index = GUIUtil::NumberOf(*cell);
  if (!order || index >= std::ssize(order->MaterialList)) return;
  std::int32_t itemRef = order->MaterialList[index]->ItemRef();
  if (itemRef != 0) TItem{TItemType::Stuff, itemRef}.ShowTooltip(cell, {.offersShortCut = true});
}

void BoardOrderSlot::OnDragOutMaterialItem() { TItem::HideTooltip(); }
