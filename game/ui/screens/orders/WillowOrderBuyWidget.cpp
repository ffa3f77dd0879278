/*
 * Fills a popup that sells orders for tickets, with a list, a category filter and a preview of the
 * reward. Changing the tab or category runs ResetLayout, which rebuilds the list from the design
 * tables and passes one entry to SelectOrderSlot; that marks it and lets UpdateLView show its
 * name, price and preview. The slots point to the same entries as the screen, so a changed
 * `Selected` mark shows once the grid updates them. UpdateView must come before OnUpdateView,
 * because it only stores the tab and reward to open with.
 */
#include "game/ui/screens/orders/WillowOrderBuyWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/TabConversions.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "game/ui/screens/placing/PropStoreLookView.h"
#include "game/ui/screens/placing/TooltipFurnitureItem.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Order.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<WillowOrderBuyWidget, PopupBaseType1> declaredWillowOrderBuyWidget(
    "WillowOrderBuyWidget", [](auto& type) {
      type.Field("tabs", &WillowOrderBuyWidget::tabs);
      type.Field("category", &WillowOrderBuyWidget::category);
      type.Field("recipeGrid", &WillowOrderBuyWidget::recipeGrid);
      type.Field("maskObject3D", &WillowOrderBuyWidget::maskObject3D);
      type.Field("maskCharacter3D", &WillowOrderBuyWidget::maskCharacter3D);
      type.Operation("OnClickTab", &WillowOrderBuyWidget::OnClickTab);
      type.Operation("SelectCategory", &WillowOrderBuyWidget::SelectCategory);
      type.Operation("OnClickEmpty", &WillowOrderBuyWidget::OnClickEmpty);
      type.Operation("OnClickOrderBuy", &WillowOrderBuyWidget::OnClickOrderBuy);
      type.Operation("OnClickTicketBuy", &WillowOrderBuyWidget::OnClickTicketBuy);
      type.Operation("OnClickClose", &WillowOrderBuyWidget::OnClickClose);
      type.Operation("OnNavigateBack", &WillowOrderBuyWidget::OnNavigateBack);
    });
static const engine::Declares<WillowOrderBuySlot> declaredWillowOrderBuySlot("WillowOrderBuySlot", [](auto& type) {
  type.Field("iconTexture", &WillowOrderBuySlot::iconTexture);
  type.Field("haveCount", &WillowOrderBuySlot::haveCount);
  type.Operation("OnClickSlot", &WillowOrderBuySlot::OnClickSlot);
  type.Operation("OnPressItemSlot", &WillowOrderBuySlot::OnPressItemSlot);
  type.Operation("OnReleaseItemSlot", &WillowOrderBuySlot::OnReleaseItemSlot);
  // Dragging off the slot runs the same method as letting go, so the tooltip does not stay open
  // when the finger leaves.
  type.Operation("OnDragOut", &WillowOrderBuySlot::OnReleaseItemSlot);
});

namespace {

// Indexed by tab. Category 0 stands for all categories.
constexpr struct {
  // The start of the text keys. The rest is "Title" for category 0 and the category's number less
  // one for the others.
  const char* texts;
  int lastCategory;
  std::string_view (*icon)(std::int32_t category);
} kWillowTabs[] = {{"AllCategory_Cloth_", 3, DataHelper::ConvertNumToClothIconName},
                   {"AllCategory_Furniture_", 6, DataHelper::ConvertNumToFurnitureIconName}};

// An order without a ticket cost can always be bought. Otherwise the player must hold the full
// count of that very ticket, not just of its type.
bool HasTicketsFor(const Kivra::Blueprint::WillowOrder& order) {
  const auto& cost = order.CostTicket();
  return !cost || Me().Ticket->HasItem(cost->ItemRef(), cost->Count());
}

// `equipmentRef` must be in the Equipment table and have a text, because the result of the lookup
// is used at once.
std::string NameOfClothes(std::int32_t equipmentRef) {
  return BlueprintExtensions::L10N(Designs().Equipment->Item(equipmentRef))->ExtName();
}

// `View` must fit the preview: AvatarLookView for `maskCharacter3D` and PropStoreLookView for
// `maskObject3D`.
template <class View>
View* DrawerOf(const engine::Ref<engine::TextureWidget>& preview) {
  return preview->object->Parent()->GetComponent<View>();
}

}  // namespace

void WillowOrderBuyWidget::UpdateView(int tabIndex, std::int32_t itemRefId) {
  // Any number other than 1 opens the clothes tab, so the index into `kWillowTabs` stays within
  // its two rows.
  curTabIndex = tabIndex == 1 ? 1 : 0;
  selectedItemRefId = itemRefId;
}

void WillowOrderBuyWidget::Start() { SetupViewTransform(object->Find("Child")); }

void WillowOrderBuyWidget::OnSetupView() {
  recipeGrid->InitData();
  // The icon belongs to the type of ticket, not to one order. If several tickets have this type,
  // the last one in the table provides it.
  for (const auto& [id, ticket] : Designs().Ticket->Records()) {
    if (ticket->Type() != Kivra::Blueprint::TicketType::WillowOrder) continue;
    QuestViews::ShowIcon(viewTransform->At("Ticket/Icon"), ResourceHelper::GetTicketIconTextureByTicketRef(*ticket));
  }
  auto showTickets = [this](engine::DateTime) {
    // Looks the avatar up again at each change and shows 0 if there is none.
    const auto& me = DataManager::Instance().MyAvatar;
    std::int32_t count = me ? me->Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::WillowOrder) : 0;
    QuestViews::Write(viewTransform.Get(), "Ticket/Number", ToNumberString(count));
  };
  // Ties the subscription to this widget, since the callback uses `this` and must not outlive it.
  Me().Ticket->FxChangedAt.Subscribe(showTickets).EndWith(this);
}

void WillowOrderBuyWidget::OnUpdateView() {
  dropDownState = false;
  ChangeTab(curTabIndex);
}

void WillowOrderBuyWidget::OnClickTab(engine::SceneObject* tab) {
  if (!IsExpanded()) return;
  // The old selection and category mean nothing on the other tab. Category 5, for example, exists
  // for furniture but not for clothes, whose last one is 3. Without a selection, ResetLayout takes
  // the first order.
  selectedOrder = nullptr;
  curCategoryIndex = 0;
  dropDownState = false;
  ChangeTab(GUIUtil::NumberOf(*tab));
}

void WillowOrderBuyWidget::ChangeTab(int index) {
  // Comes first, because IsClothesTab, RewardOf and the row of `kWillowTabs` depend on it in the
  // calls below.
  curTabIndex = index;
  GUIUtil::MarkChosen(*tabs, index);
  maskCharacter3D->object->Parent()->SetActive(IsClothesTab());
  maskObject3D->object->Parent()->SetActive(!IsClothesTab());
  UpdateCategory();
  ResetLayout();
}

std::int32_t WillowOrderBuyWidget::RewardOf(const Kivra::Blueprint::WillowOrder& order) const {
  const auto& reward = IsClothesTab() ? order.EquipmentReward() : order.FurnitureReward();
  return reward ? reward->ItemRef() : 0;
}

bool WillowOrderBuyWidget::IsInCategory(std::int32_t reward) const {
  // Category 0 accepts a reward without looking it up in the tables.
  if (curCategoryIndex == 0) return true;
  const BlueprintTables& tables = Designs();
  if (IsClothesTab()) {
    auto clothes = tables.Equipment->Item(reward);
    // The first socket alone decides. Clothes with several sockets are listed under the first one,
    // and clothes without a socket appear only under category 0.
    return clothes && !clothes->Sockets().empty() &&
           clothes->Sockets().front() == DataHelper::ConvertNumToClothSocket(curCategoryIndex);
  }
  auto furniture = tables.Furniture->Item(reward);
  return furniture && furniture->Fillter() == DataHelper::ConvertNumToFurnitureType(curCategoryIndex);
}

void WillowOrderBuyWidget::ResetLayout() {
  // Clears the preview, name and price first, so that nothing of the previous order remains if the
  // new list is empty.
  HidePreviews();
  QuestViews::Write(viewTransform.Get(), "LView/Name", "");
  QuestViews::Write(viewTransform.Get(), "LView/Button/Price", "");

  std::vector<std::shared_ptr<Kivra::Blueprint::WillowOrder>> orders;
  // Remembers the design of the selected order, not its entry, because the entries are made anew
  // below.
  auto chosen = selectedOrder ? selectedOrder->Order : nullptr;
  for (const auto& [id, order] : Designs().WillowOrder->Records()) {
    std::int32_t reward = RewardOf(*order);
    // Skips orders above the player's level, orders that bring nothing for this tab and those
    // outside the category. As a reward of 0 never gets past this line, a `selectedItemRefId` of 0
    // matches no order.
    if (Me().Level < order->MinLevel() || reward == 0 || !IsInCategory(reward)) continue;
    orders.push_back(order);
    // A reward asked for through UpdateView overrides the earlier selection. If several orders
    // bring it, the last one in the table is chosen.
    if (reward == selectedItemRefId) chosen = order;
  }
  // Puts the highest ID first. This must precede the numbering below, since an entry's place is
  // its position in the sorted list.
  std::ranges::stable_sort(orders, std::greater(), [](const auto& order) { return order->ID(); });

  selectedOrder = nullptr;
  std::vector<std::shared_ptr<WillowOrderItemData>> entries;
  for (int place = 0; const auto& order : orders) {
    const auto& entry = entries.emplace_back(std::make_shared<WillowOrderItemData>(place++, order, false));
    // The first entry is the fallback, and the chosen one replaces it when its turn comes. With
    // the orders 9, 7 and 3 and 3 chosen, place 0 is taken first and then place 2. If the chosen
    // order was filtered out, place 0 stays.
    if (!selectedOrder || order == chosen) selectedOrder = entry;
  }
  recipeGrid->Fill(entries);
  recipeGrid->object->Parent()->At("Empty")->SetActive(orders.empty());
  viewTransform->At("LView/Button")->SetActive(!orders.empty());
  // With an empty list `selectedOrder` stays null, which OnClickOrderBuy checks for.
  if (selectedOrder) SelectOrderSlot(selectedOrder);
}

// `entry` must not be null. It is taken by value, so it stays valid even when the caller passes
// `selectedOrder` itself, as ResetLayout does. Clearing the old mark before setting the new one
// also makes choosing the same entry twice harmless.
void WillowOrderBuyWidget::SelectOrderSlot(std::shared_ptr<WillowOrderItemData> entry) {
  if (selectedOrder) selectedOrder->Selected = false;
  selectedOrder = std::move(entry);
  selectedOrder->Selected = true;
  // Makes the slots read the `Selected` marks again, both of the old entry and of the new one.
  recipeGrid->UpdateAll();
  UpdateLView();
  // Scrolls to the entry only for a reward requested through UpdateView, and uses the request up.
  // Later clicks find 0 here and leave the list where the player scrolled it.
  if (std::exchange(selectedItemRefId, 0) < 1) return;
  recipeGrid->ResetPosition();
  recipeGrid->SetPosition(selectedOrder->Index);
}

void WillowOrderBuyWidget::UpdateLView() {
  // Needs a selected order, so it is called only after SelectOrderSlot has set one.
  const Kivra::Blueprint::WillowOrder& order = *selectedOrder->Order;
  engine::SceneObject* view = viewTransform->At("LView");
  const auto& cost = order.CostTicket();
  QuestViews::ShowIcon(view->At("Button/Icon"),
                       cost ? ResourceHelper::GetTicketIconTextureById(cost->ItemRef()) : nullptr);
  QuestViews::Write(view, "Button/Price", ToNumberString(cost ? cost->Count() : 0));
  WidgetExtensions::SetFulfilled(view->At<engine::Label>("Button/Price"), HasTicketsFor(order));

  // Removes the previous preview before the new one is drawn. If the furniture is not found below,
  // the preview stays empty.
  HidePreviews();
  std::int32_t reward = RewardOf(order);
  if (IsClothesTab()) {
    QuestViews::Write(view, "Name", NameOfClothes(reward));
    auto* mirror = DrawerOf<AvatarLookView>(maskCharacter3D);
    // Dresses a copy of the player's appearance in the reward. Setting the equipment on the
    // player's own data would change what the avatar wears without a purchase.
    mirror->avatarAppearence = std::make_shared<CharacterAppearenceData>();
    mirror->avatarAppearence->CopyFrom(*Me().Appearence);
    mirror->avatarAppearence->SetEquipment(reward);
    mirror->ShowAppearence(true, 0.8f);
    maskCharacter3D->texture = UIManager::Instance().characterViewRT;
  } else if (auto furniture = Designs().Furniture->Item(reward)) {
    QuestViews::Write(view, "Name", BlueprintExtensions::L10N(furniture)->ExtName());
    DrawerOf<PropStoreLookView>(maskObject3D)->ShowFurnitureView(furniture);
    maskObject3D->texture = UIManager::Instance().propStoreViewRT;
  }
}

// Stops both drawers whatever the tab is, and drops the textures so that the widgets no longer
// show what was last drawn. It also runs when the popup begins to shrink.
void WillowOrderBuyWidget::HidePreviews() {
  DrawerOf<AvatarLookView>(maskCharacter3D)->HideAppearence();
  DrawerOf<PropStoreLookView>(maskObject3D)->HidePropView();
  maskCharacter3D->texture = maskObject3D->texture = nullptr;
}

void WillowOrderBuyWidget::UpdateCategory() {
  const auto& tab = kWillowTabs[curTabIndex];
  category->At("DropDown/EmptyBG")->SetActive(dropDownState);
  auto* grid = category->At<engine::Grid>("DropDown/Grid");
  for (engine::SceneObject* entry : grid->object->Children()) {
    int number = GUIUtil::NumberOf(*entry);
    bool isCurrent = number == curCategoryIndex;
    // An open list shows the categories that the tab has, a closed one just the current category.
    // With category 2 of clothes, the open list shows 0 to 3 and the closed one 2.
    entry->SetActive(dropDownState ? number <= tab.lastCategory : isCurrent);
    if (!entry->IsActiveSelf()) continue;
    entry->At("Icon")->SetActive(number > 0);
    // Category 0 has no icon, so the tab's converter is called only with numbers from 1 up.
    if (number > 0) entry->At<engine::Sprite>("Icon")->spriteName = std::string(tab.icon(number));
    entry->At<engine::Sprite>("BG")->spriteName = isCurrent ? "Main_ContentBg_InBallo5" : "Main_ContentBg_InBallo52";
    // The keys count from 0 and the categories from 1: category 1 of clothes reads
    // "AllCategory_Cloth_0", and category 0 reads "AllCategory_Cloth_Title".
    std::string key = tab.texts + (number == 0 ? "Title" : std::to_string(number - 1));
    QuestViews::Write(entry, "Text", BlueprintStorage::Instance().GetUIString(key));
  }
  grid->Reposition();
}

void WillowOrderBuyWidget::SelectCategory(engine::SceneObject* entry) {
  if (!IsExpanded()) return;
  // While the list is closed, the one visible entry is the current category, so a click on it
  // changes nothing here and just opens the list. In the open list, a click on another entry
  // filters the orders anew, and any click closes it.
  if (int number = GUIUtil::NumberOf(*entry); number != curCategoryIndex) {
    selectedOrder = nullptr;
    curCategoryIndex = number;
    ResetLayout();
  }
  dropDownState = !dropDownState;
  UpdateCategory();
}

void WillowOrderBuyWidget::OnClickEmpty() {
  dropDownState = false;
  UpdateCategory();
}

void WillowOrderBuyWidget::OnClickOrderBuy() {
  if (!IsExpanded() || !selectedOrder) return;
  // Without enough tickets the click leads to the ticket shop, and no order is requested.
  if (!HasTicketsFor(*selectedOrder->Order)) return OnClickTicketBuy();
  auto lock = LockStorage::WillowOrderBuy;
  // The lock keeps a second click from buying again while the first request is pending. It is
  // handed to the request, which gives it back.
  if (lock->TryLock()) NetworkHelper::SendWillowOrderBuy(selectedOrder->Order->ID())->Unlock(lock);
}

void WillowOrderBuyWidget::OnClickTicketBuy() {
  if (IsExpanded()) UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::WillowOrder);
}

void WillowOrderBuySlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  itemData = std::dynamic_pointer_cast<WillowOrderItemData>(cellData);
  // A cell of another type leaves the slot's look as it was. The slot then has no entry, so it
  // ignores clicks and presses.
  if (!itemData) return;
  const MyAvatarData& me = Me();
  if (const auto& clothes = itemData->Order->EquipmentReward()) {
    std::int32_t ref = clothes->ItemRef();
    iconTexture->texture = ResourceHelper::GetEquipmentIconTextureById(ref);
    // Counts the pieces in the cabinet and in the bag: 2 and 1 show as 3.
    haveCount->text = ToNumberString(me.GetEquipmentCountInClothCabinet(ref) + me.GetEquipmentCountInClothBag(ref));
  } else if (const auto& furniture = itemData->Order->FurnitureReward()) {
    iconTexture->texture = ResourceHelper::GetFurnitureIconTextureById(furniture->ItemRef());
    haveCount->text = ToNumberString(me.Furniture->FindItemByRefID(furniture->ItemRef()));
  }
  object->At("Select")->SetActive(itemData->Selected);
}

void WillowOrderBuySlot::OnClickSlot() {
  auto* screen = GetComponentInParent<WillowOrderBuyWidget>();
  // The screen is looked up among the parents at each click. Outside a WillowOrderBuyWidget, or
  // while that is not expanded, the click does nothing.
  if (itemData && screen && screen->IsExpanded()) screen->SelectOrderSlot(itemData);
}

void WillowOrderBuySlot::OnPressItemSlot() {
  if (!itemData) return;
  WidgetManager& widgets = WidgetManager::Instance();
  if (const auto& clothes = itemData->Order->EquipmentReward()) {
    auto* tooltip = widgets.Show<TooltipMessage>();
    if (tooltip) tooltip->UpdateViewByText(NameOfClothes(clothes->ItemRef()), object, 2);
  } else if (const auto& furniture = itemData->Order->FurnitureReward()) {
    auto* tooltip = widgets.Show<TooltipFurnitureItem>();
    if (!tooltip) return;
    tooltip->UpdateView(furniture->ItemRef(), object);
    // Moves the tooltip to the slot in world space first, so that the local position read below is
    // the slot's place in the tooltip's own parent.
    tooltip->object->SetPosition(object->Position());
    // Places the tooltip above the furniture, but not beyond the upper edge of the screen.
    constexpr float kAbove = 250, kRoom = 80;
    engine::Vector3 place = tooltip->object->LocalPosition();
    // Local heights count from the middle of the screen, hence the half. At a height of 1280 the
    // limit is 560: a slot at 200 puts the tooltip at 450, and one at 400 puts it at 560 instead
    // of 650.
    float highest = static_cast<float>(widgets.GetHeight()) / 2 - kRoom;
    tooltip->object->SetLocalPosition({place.x, std::min(place.y + kAbove, highest), 0});
  }
}

// Hides both kinds, because the slot does not remember which tooltip it opened.
void WillowOrderBuySlot::OnReleaseItemSlot() {
  WidgetManager::Instance().Hide(TooltipMessage::kID);
  WidgetManager::Instance().Hide(TooltipFurnitureItem::kID);
}
