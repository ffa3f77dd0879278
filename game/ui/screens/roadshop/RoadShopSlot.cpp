/*
 * Shows one place of a stall and reacts to touches on it. UpdateData() picks one of four faces for
 * the cell it receives and keeps the cell, the item and the item's level, which the touch handlers
 * read later. A row can show one kind of ware after another, so the methods that fill it set the
 * shared parts both on and off. Most decisions depend on whether the player is in their own town:
 * the owner adds, inspects and collects, while a visitor buys. Requests go out under the stall's
 * shared lock.
 */
#include "game/ui/screens/roadshop/RoadShopSlot.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/requests/RoadShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/collections/CategoryWidget.h"
#include "game/ui/screens/placing/TooltipFurnitureItem.h"
#include "game/ui/screens/roadshop/RoadShopItemWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/ui/screens/shared/ProfilePicture.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Constant.h"
#include "schema/design/Furniture.h"
#include "schema/design/Npc.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/World.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/RoadShop.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Constant = Kivra::Blueprint::ConstantType;
using Currency = Kivra::NpcTownRoadShopItemMoneyType;

static const engine::Declares<RoadShopSlot> declaredRoadShopSlot("RoadShopSlot", [](auto& type) {
  type.Field("saleView", &RoadShopSlot::saleView);
  type.Field("addItemView", &RoadShopSlot::addItemView);
  type.Field("addSlotView", &RoadShopSlot::addSlotView);
  type.Field("emptyView", &RoadShopSlot::emptyView);
  type.Field("soldOut", &RoadShopSlot::soldOut);
  type.Field("onSale", &RoadShopSlot::onSale);
  type.Field("priceButton", &RoadShopSlot::priceButton);
  type.Field("lockView", &RoadShopSlot::lockView);
  type.Field("buyButton", &RoadShopSlot::buyButton);
  type.Field("advertMark", &RoadShopSlot::advertMark);
  type.Field("icon", &RoadShopSlot::icon);
  type.Operation("OnClickSlot", &RoadShopSlot::OnClickSlot);
  type.Operation("OnClickBuy", &RoadShopSlot::OnClickBuy);
  type.Operation("OnClickInfo", &RoadShopSlot::OnClickInfo);
  type.Operation("OnPressItemSlot", &RoadShopSlot::OnPressItemSlot);
  type.Operation("OnReleaseItemSlot", &RoadShopSlot::OnReleaseItemSlot);
});

namespace {

// How long further taps on the row are ignored after one was accepted.
constexpr double kSecondsBetweenTouches = 1;
constexpr std::string_view kCoinIcon = "Main_BgWealth_IcGoldB";
constexpr engine::Color kOnSaleEdge{42 / 255.f, 123 / 255.f, 67 / 255.f, 1}, kExpiredEdge{1, 0, 0, 1};

constexpr struct {
  Currency currency;
  std::string_view icon;
} kCurrencies[] = {{Currency::Coin, kCoinIcon},
                   {Currency::Crystal, "Main_BgWealth_IcDiaB"},
                   {Currency::EmeraldTicket, "Main_BgWealth_IcEmeraldB2_Emerald"}};

std::string_view IconOf(Currency currency) {
  auto found = std::ranges::find(kCurrencies, currency, [](auto& row) { return row.currency; });
  // A currency that the table lacks is shown with the coin icon.
  return found == std::end(kCurrencies) ? kCoinIcon : found->icon;
}

// Returns the level that the player needs to use the item, or 0 if the tables have none.
std::int32_t LevelOf(const TItem& item) {
  const BlueprintTables& tables = Designs();
  // Takes any of the tables, since it needs only Item() and LevLimit(). An unknown ID gives 0, the
  // same as a kind of item without a limit.
  auto level = [id = item.itemRef](const auto& table) -> std::int32_t {
    auto design = table->Item(id);
    return design ? design->LevLimit() : 0;
  };
  switch (item.type) {
    case TItemType::Artifact:
      return level(tables.Artifact);
    case TItemType::Equipment:
      return level(tables.Equipment);
    case TItemType::Furniture:
      return level(tables.Furniture);
    case TItemType::Stuff:
      return level(tables.Stuff);
    case TItemType::Ticket:
      return level(tables.Ticket);
    case TItemType::Specialty:
      return level(tables.Specialty);
    default:
      return 0;
  }
}

bool IsAtHome() { return DataManager::Instance().IsInMyTown(); }
bool IsSoldOut(const Kivra::NpcTownRoadShopItem& ware) {
  return ware.SellingState() == Kivra::NpcTownRoadShopItemState::SoldOut;
}

// Returns the price in crystals, which grows with each slot that was bought.
std::int32_t PriceOfNextSlot() {
  const auto& shop = DataManager::Instance().Town->RoadShop;
  // Slots beyond the default capacity were bought. With a default of 6, a capacity of 8, a first
  // price of 10 and an increment of 5, the next slot costs 10 + 2 * 5 = 20. Without stall data the
  // first price applies.
  int bought = shop ? shop->Capacity() - ConstantOf(Constant::RoadShopCapacityDefault) : 0;
  return ConstantOf(Constant::RoadShopCapacityIncrementFirstCostCrystal) +
         bought * ConstantOf(Constant::RoadShopCapacityIncrementCostCrystal);
}

}  // namespace

RoadShopCellData::RoadShopCellData(std::int16_t slotNo, std::shared_ptr<Kivra::RoadShopItem> roadShopItem,
                                   std::shared_ptr<Kivra::NpcTownRoadShopItem> npcRoadShopItem, bool addSlotCell)
    : SlotNo(slotNo),
      RoadShopItem(std::move(roadShopItem)),
      NpcRoadShopItem(std::move(npcRoadShopItem)),
      AddSlotCell(addSlotCell) {}

// ---- What the row shows

void RoadShopSlot::UpdateData(const std::shared_ptr<IReuseCellData>& data) {
  // Data of another kind gives null. The row then keeps its face, but the touch handlers find no
  // cell and do nothing.
  cellData = std::dynamic_pointer_cast<RoadShopCellData>(data);
  if (!cellData) return;
  // Closes a question that waits for a second touch: it was about the ware that this row showed before.
  TDoubleClickButton::ForceDisable(addSlotView.Get());
  TDoubleClickButton::ForceDisable(buyButton.Get());
  // The first match wins, and a cell with none of the three is a free place.
  if (cellData->AddSlotCell) {
    SetAddSlot();
  } else if (cellData->RoadShopItem) {
    SetShopItem(*cellData->RoadShopItem);
  } else if (cellData->NpcRoadShopItem) {
    SetNpcShopItem(*cellData->NpcRoadShopItem);
  } else {
    SetAddItem();
  }
}

void RoadShopSlot::ShowFace(const engine::Ref<SceneObject>& face) const {
  // Shows the given face and hides the other three, so callers need not know what was visible
  // before.
  for (auto& view : {saleView, addItemView, addSlotView, emptyView}) view->SetActive(view == face);
}

void RoadShopSlot::SetAddSlot() {
  ShowFace(addSlotView);
  addSlotView->At<Label>("Price")->text = ToNumberString(PriceOfNextSlot());
}

// The owner is invited to fill the free place, while a visitor just sees that it is empty.
void RoadShopSlot::SetAddItem() { ShowFace(IsAtHome() ? addItemView : emptyView); }

void RoadShopSlot::SetShopItem(const Kivra::RoadShopItem& ware) {
  // To a visitor an expired ware looks like a free place. The cell still holds it, so
  // OnClickInfo() and OnPressItemSlot() test for expiry themselves.
  if (!IsAtHome() && RoadShopWares::IsExpired(ware)) return SetAddItem();
  ShowFace(saleView);
  bool isSold = RoadShopWares::IsSold(ware);
  // Must come before SetLock(), which compares the player's level with the one stored here.
  ShowItem({TItemType::Stuff, ware.StuffRef(), ware.Count()});
  saleView->At("Count")->SetActive(!isSold);
  ShowPrice(RoadShopWares::ShownPrice(ware.Price()), kCoinIcon);
  advertMark->SetActive(ware.AdvertState() == Kivra::RoadShopItemAdvertState::Advert);
  soldOut->SetActive(isSold);
  icon->object->SetActive(!isSold);
  if (isSold) {
    for (auto& hidden : {lockView, buyButton, onSale}) hidden->SetActive(false);
    // A visitor still sees what a sold ware cost. A trade has no price to show, and the owner does
    // not see this one at all.
    priceButton->SetActive(!IsAtHome() && ware.TraderId() == 0);
    ShowBuyer(ware);
  } else {
    ShowState(ware);
    // Runs after ShowState() and settles the price and the lock, which ShowState() leaves alone.
    SetLock();
  }
}

void RoadShopSlot::ShowItem(const TItem& shown) {
  item = shown;
  itemLevel = LevelOf(shown);
  icon->texture = shown.Picture();
  saleView->At<Label>("Count")->text = ToNumberString(shown.count);
}

void RoadShopSlot::ShowPrice(std::int32_t price, std::string_view currency) {
  priceButton->At<Label>("Label")->text = ToNumberString(price);
  // Inside this loop the name means the currency's sprite and hides the member that holds the
  // item's picture.
  for (auto* icon : {priceButton->At<engine::Sprite>("Icon"), buyButton->At<engine::Sprite>("Icon")}) {
    icon->spriteName = std::string(currency);
  }
}

void RoadShopSlot::ShowBuyer(const Kivra::RoadShopItem& ware) {
  // A buyer ID of 0 means that no player bought the ware. The picture and name then come from the
  // tables of the townsfolk.
  bool isPlayer = ware.BuyerId() != 0;
  soldOut->At("Texture")->SetActive(isPlayer);
  soldOut->At("Sprite")->SetActive(!isPlayer);
  auto* name = soldOut->At<Label>("ActorName");
  name->object->SetActive(IsAtHome());
  if (isPlayer) {
    name->text = ware.Nickname();
    return ShowProfilePicture(soldOut->At<engine::TextureWidget>("Texture"), ware.BuyerId());
  }
  const BlueprintTables& tables = Designs();
  auto buyer = tables.Npc->Item(GameConfig::Contents::NpcRefID_Tent);
  auto texts = tables.L10N.Npc->Item(GameConfig::Contents::NpcRefID_Tent);
  // Either table may lack the entry. The name is then empty, or the picture is cleared, so nothing
  // stays from an earlier ware.
  name->text = texts ? texts->ExtName() : std::string();
  soldOut->At<engine::TextureWidget>("Sprite")->texture =
      buyer ? ResourceHelper::GetNpcIconTexture(buyer->Name()) : nullptr;
}

// Shows the state of a ware that is not sold yet.
void RoadShopSlot::ShowState(const Kivra::RoadShopItem& ware) {
  bool isAtHome = IsAtHome(), isForAll = ware.TraderId() == 0, isForMe = RoadShopWares::IsOfferedToMe(ware);
  // This condition is the exact opposite of the one for onSale below, so an unsold ware shows
  // either the button or the banner. A trade meant for another player gives a visitor the banner.
  buyButton->SetActive(!isAtHome && (isForAll || isForMe));
  // A price below 1 marks a gift: the button then shows a name in place of the price and its icon.
  bool isGift = ware.Price() < 1;
  buyButton->At("Icon")->SetActive(!isGift);
  buyButton->At("Price")->SetActive(!isGift);
  buyButton->At("Name")->SetActive(isGift);
  std::string price = std::to_string(RoadShopWares::ShownPrice(ware.Price()));
  buyButton->At<Label>("Price")->text = price;
  buyButton->At<Label>("Name")->text = ware.Nickname();
  // Wares of players are bought at the first touch. The row may have asked for a second one while
  // it showed a ware for crystals.
  buyButton->GetComponent<TDoubleClickButton>()->SetEnabled(false);

  onSale->SetActive(isAtHome || (!isForAll && !isForMe));
  bool isExpired = RoadShopWares::IsExpired(ware), isTrade = !isForAll && !isForMe;
  auto* state = onSale->At<Label>("Label");
  // "Trade" takes precedence over expiry, in the text as well as in the edge colour below, so a
  // trade is not marked as expired here.
  state->text = StringUtil::GetUIString(isTrade     ? "RoadShop_Trade"
                                        : isExpired ? "ShippingTooltip_Timeover"
                                                    : "RoadShop_OnSale");
  state->effectColor = isExpired && !isTrade ? kExpiredEdge : kOnSaleEdge;
  onSale->At("Price")->SetActive(!isTrade);
  onSale->At<Label>("Price")->text = price;
}

void RoadShopSlot::SetNpcShopItem(const Kivra::NpcTownRoadShopItem& ware) {
  ShowFace(saleView);
  ShowItem(TItem::Of(ware.ItemType(), ware.ItemRef(), ware.ItemCount()));
  std::int32_t price = RoadShopWares::ShownPrice(ware.Price());
  ShowPrice(price, IconOf(ware.MoneyType()));
  // Stays visible if the ware is sold. Otherwise SetLock() decides again and hides it from a
  // player whose level is too low.
  priceButton->SetActive(true);
  onSale->SetActive(false);
  advertMark->SetActive(false);
  bool isSold = IsSoldOut(ware);
  saleView->At("Count")->SetActive(!isSold);
  soldOut->SetActive(isSold);
  icon->object->SetActive(!isSold);
  buyButton->SetActive(!isSold);
  // Undoes what ShowState() may have left behind: after a gift, the icon and price would still be
  // hidden and the name visible.
  buyButton->At("Icon")->SetActive(true);
  buyButton->At("Price")->SetActive(true);
  buyButton->At("Name")->SetActive(false);
  buyButton->At<Label>("Price")->text = ToNumberString(price);
  // Only a price in crystals asks for a second touch, and only if there is something to pay.
  buyButton->GetComponent<TDoubleClickButton>()->SetEnabled(ware.MoneyType() == Currency::Crystal && ware.Price() != 0);
  if (!isSold) return SetLock();
  lockView->SetActive(false);
  // A sold ware carries the player's own picture as that of the buyer, with the name left blank.
  soldOut->At("Sprite")->SetActive(false);
  soldOut->At("Texture")->SetActive(true);
  soldOut->At<Label>("ActorName")->text = "";
  ShowProfilePicture(soldOut->At<engine::TextureWidget>("Texture"), DataManager::Instance().MyAvatarID);
}

void RoadShopSlot::SetLock() {
  // Reaching the level is enough: an item of level 12 is locked at level 11 and open at level 12.
  bool isLocked = Me().Level < itemLevel;
  // The null check comes first because a ware of the townsfolk has no RoadShopItem. A trade hides
  // the price whatever the level.
  priceButton->SetActive(!isLocked && (!cellData->RoadShopItem || cellData->RoadShopItem->TraderId() == 0));
  // The owner does not see the lock on their own wares, although the price is hidden for them just
  // the same.
  lockView->SetActive(isLocked && !IsAtHome());
  lockView->At<Label>("Desc")->text = StringUtil::GetLevel(itemLevel);
}

// ---- Touches on the row

void RoadShopSlot::OnClickSlot() {
  double now = engine::Clock::RealTime();
  if (now < clickableAt_ || !cellData) return;
  // Set before anything is opened, so a tap at 20.0 seconds blocks the row until 21.0, whatever
  // the tap leads to.
  clickableAt_ = now + kSecondsBetweenTouches;
  RoadShopWidget* screen = RoadShopWidget::Find();
  if (!screen) return;
  if (cellData->AddSlotCell) return screen->AddSlotClicked();
  if (!IsAtHome()) return OnClickInfo();
  // Copies the pointer, so the ware stays alive during the call even if the row receives other
  // data meanwhile.
  auto ware = cellData->RoadShopItem;
  if (!ware) return screen->AddItemClicked(cellData->SlotNo);
  // A sold ware is collected right from the row, without opening a screen. An unsold one opens its
  // details.
  RoadShopWares::IsSold(*ware) ? CollectSoldItem(*ware) : RoadShopItemWidget::Open(ware);
}

void RoadShopSlot::CollectSoldItem(const Kivra::RoadShopItem& ware) {
  auto lock = LockStorage::Roadshop;
  if (!lock->TryLock()) return;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  // A trade is identified by its slot and trader. For a sale, the goods, count, price and buyer
  // that the row shows go along as well.
  auto request = ware.TraderId() != 0
                     ? NetworkHelper::SendRoadShopItemTradeCollect(ware.SlotNo(), ware.TraderId(), place)
                     : NetworkHelper::SendRoadShopItemIncomeCollect(ware.SlotNo(), ware.StuffRef(), ware.Count(),
                                                                    ware.Price(), ware.BuyerId(), place);
  request->Unlock(lock);
}

void RoadShopSlot::OnClickInfo() {
  const auto& ware = cellData->RoadShopItem;
  // Places without a player's ware, including those of the townsfolk, have no buyer to look up.
  if (!ware || RoadShopWares::IsExpired(*ware)) return;
  // Nothing opens while no player has bought the ware, or if the buyer is the player themselves.
  if (ware->BuyerId() == 0 || ware->BuyerId() == DataManager::Instance().MyAvatarID) return;
  WidgetManager::Instance().ShowAvatarInfo(ware->BuyerId(), false, true);
}

void RoadShopSlot::OnPressItemSlot() {
  if (!cellData || IsAtHome()) return;
  const auto& ware = cellData->RoadShopItem;
  const auto& npcWare = cellData->NpcRoadShopItem;
  // Only a ware that can still be had gets a tooltip. The player's ware is tested first, as in
  // UpdateData().
  bool isThere = ware      ? !RoadShopWares::IsExpired(*ware) && !RoadShopWares::IsSold(*ware)
                 : npcWare ? !IsSoldOut(*npcWare)
                           : false;
  if (!isThere) return;
  // Equipment and furniture have tooltips of their own, and the remaining kinds share the one of
  // TItem.
  if (item.type == TItemType::Equipment) {
    collections::ShowTooltip(object, item.Name(), Me().CheckExistClothItem(item.itemRef));
  } else if (item.type != TItemType::Furniture) {
    item.ShowTooltip(object, {.tellsStock = item.type == TItemType::Stuff});
  } else if (auto* tooltip = WidgetManager::Instance().Show<TooltipFurnitureItem>()) {
    tooltip->UpdateView(item.itemRef, object);
  }
}

void RoadShopSlot::OnReleaseItemSlot() {
  if (IsAtHome()) return;
  // Hides all three kinds, because the row may have received another item since the press.
  TItem::HideTooltip();
  collections::HideTooltip();
  WidgetManager::Instance().Hide(TooltipFurnitureItem::kID);
}

// ---- Buying

void RoadShopSlot::OnClickBuy() {
  if (!cellData) return;
  // Holds its own pointer to the ware, since the methods below receive only a reference.
  if (auto ware = cellData->RoadShopItem) return BuyFromPlayer(*ware);
  if (auto ware = cellData->NpcRoadShopItem) BuyFromTownsfolk(*ware);
}

// Returns whether the player has enough coins. If not, a message tells them.
static bool HasCoins(std::int32_t price) {
  if (Me().Money->Coin() >= price) return true;
  // The screen is looked up when the callback runs and not captured, because it may have closed by
  // then.
  UIManager::Instance().ShowCoinShopWidget(GOAction<>::New()->OnAlways([] {
    if (RoadShopWidget* screen = RoadShopWidget::Find()) screen->ResetLayout(false);
  }));
  return false;
}

void RoadShopSlot::BuyFromPlayer(const Kivra::RoadShopItem& ware) {
  // A trade offered to this player is paid with goods, so it opens the screen where it can be
  // accepted and skips the check for coins.
  if (RoadShopWares::IsOfferedToMe(ware)) return RoadShopItemWidget::Open(cellData->RoadShopItem);
  // Trades for others are turned away first, so that HasCoins() does not open the coin shop for
  // something the player cannot buy.
  if (ware.TraderId() != 0 || !HasCoins(RoadShopWares::ShownPrice(ware.Price()))) return;
  auto stuff = Designs().Stuff->Item(ware.StuffRef());
  auto lock = LockStorage::Roadshop;
  // The request needs the type of the goods, so a ware without a design stops here, before the
  // lock is taken.
  if (!stuff || !lock->TryLock()) return;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  NetworkHelper::SendRoadShopItemBuy(ware.SlotNo(), place, stuff->Type())->Unlock(lock);
}

void RoadShopSlot::BuyFromTownsfolk(const Kivra::NpcTownRoadShopItem& ware) {
  std::int32_t price = RoadShopWares::ShownPrice(ware.Price());
  // Each currency has its own answer to a lack: coins open the coin shop, crystals end the tap
  // quietly, and emerald tickets raise an alert. All of this comes before the lock, so a refused
  // purchase does not hold it.
  if (ware.MoneyType() == Currency::Coin && !HasCoins(price)) return;
  if (ware.MoneyType() == Currency::Crystal && Me().Money->Crystal() < price) return;
  if (ware.MoneyType() == Currency::EmeraldTicket &&
      Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::Emerald) < price) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "HudDailyGift_Emerald_alert_lack");
  }
  auto lock = LockStorage::Roadshop;
  if (!lock->TryLock()) return;
  // Only goods of this kind have a StuffType. For the others the pointer stays null and the
  // request carries the default value.
  auto stuff =
      ware.ItemType() == Kivra::NpcTownRoadShopItemType::Stuff ? Designs().Stuff->Item(ware.ItemRef()) : nullptr;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  NetworkHelper::SendNpcRoadShopItemBuy(ware.SlotNo(), place, stuff ? stuff->Type() : Kivra::Blueprint::StuffType{})
      ->Unlock(lock);
}
