/*
 * Builds lists of MultiShopSlotData from design tables and server data, one function for each kind
 * of shop, and puts such a list into a grid of slots. Each builder skips unsuitable records first,
 * then calls Add() for a numbered entry and fills in name, picture and cost. Packs from payment
 * offers carry the offer itself through SetOffer(), while goods bought with game money get an
 * `OnClick` action from Buying() that sends the request. Of() chooses the builder for a shop, and
 * Show() hands the entries to the slots. The lists are snapshots, so a change in the player's data
 * needs a new call.
 */
#include "game/ui/screens/shop/ShopWares.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/EquipmentRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "game/ui/screens/shop/BarnItemExchanger.h"
#include "game/ui/screens/shop/MultiShopSlot.h"
#include "game/ui/screens/shop/MultiShopWidget.h"
#include "schema/design/Advert.h"
#include "schema/design/Billing.h"
#include "schema/design/Clothing.h"
#include "schema/design/Level.h"
#include "schema/design/Ranking.h"
#include "schema/design/Shop.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/CurrencyShop.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <tuple>

using BlueprintExtensions::L10N;
using Kivra::Blueprint::MultiShopType;
using Kivra::Blueprint::SaleItemCategory;

namespace ShopWares {
namespace {

constexpr std::string_view kCoinBackground = "WealthShop_Bg3G", kCrystalBackground = "WealthShop_Bg3";

std::string Money(std::string_view key, std::int32_t amount) {
  return StringUtil::GetUIString(key) + " " + ToNumberString(amount);
}

template <class Record>
std::string Goods(const std::shared_ptr<Record>& design, std::int32_t count) {
  return fmt::format("{} {}", L10N(design)->ExtName(), count);
}

// The index is taken before the entry is pushed, so it starts at 0 and equals the entry's place in
// the list. Callers must reject a record before calling this, or an empty entry would stay in the
// list.
std::shared_ptr<MultiShopSlotData> Add(Wares& wares) {
  auto ware = std::make_shared<MultiShopSlotData>();
  ware->Index = static_cast<int>(wares.size());
  wares.push_back(ware);
  return ware;
}

// Returns the picture's name with the item's place in the shop, counted from 1: "Coin01".
std::string Numbered(std::string_view picture, const MultiShopSlotData& ware) {
  return fmt::format("{}{:02}", picture, ware.Index + 1);
}

// Notes that `gift` pieces come free with the `paid` ones.
void SetGift(MultiShopSlotData& ware, std::int32_t paid, std::int32_t gift) {
  ware.DiscountNum = gift;
  // The product is formed in 64 bits because `gift * 100` could overflow 32 bits. For 200 paid and
  // 30 free pieces the result is 3000 / 200 = 15; with nothing paid it is 0.
  ware.Percent = paid == 0 ? 0 : static_cast<std::int32_t>(std::int64_t{gift} * 100 / paid);
}

// Reads the costs straight from the offer, which therefore must not be nullptr.
void SetOffer(MultiShopSlotData& ware, const std::shared_ptr<Kivra::SaleItem>& offer) {
  ware.SaleItem = offer;
  ware.CostCrystal = offer->CostCrystal();
  ware.CostTicket = offer->CostTicket();
}

template <class F>
void ForEachOffer(SaleItemCategory category, const F& action) {
  for (const auto& offer : Me().PaymentEventList) {
    if (offer->Category() == category) action(offer);
  }
}

// Returns an action and sends nothing yet. The ID and the sender are captured by value because the
// action outlives this call.
template <class Send>
Core::Action<> Buying(std::int32_t id, Send send) {
  return [=] { send(id)->Releasing(CoverScreen(MultiShopWidget::kID)); };
}

using FameBonuses = std::vector<std::shared_ptr<Kivra::Blueprint::FamePaymentBonus>>;

// Returns the bonuses in the order of the design table, on which FamePercent() and Crystals()
// rely. The list is empty if the player's fame has no design record.
FameBonuses BonusesOfMyFame() {
  FameBonuses bonuses;
  auto fame = Designs().Fame->Item(Me().FameRefID.Value());
  for (const auto& [no, bonus] : Designs().FamePaymentBonus->Records()) {
    if (fame && bonus->Fame() == fame->ID()) bonuses.push_back(bonus);
  }
  return bonuses;
}

}  // namespace

std::int32_t CalcCoin(std::int32_t packNo) {
  using Pack = Kivra::Blueprint::CoinPack;
  // The order of the getters is the numbering of the packs: pack 1 is at index 0, hence the
  // `packNo - 1` below.
  static constexpr decltype(&Pack::CoinPack1) kPacks[] = {
      &Pack::CoinPack1, &Pack::CoinPack2, &Pack::CoinPack3, &Pack::CoinPack4,  &Pack::CoinPack5,  &Pack::CoinPack6,
      &Pack::CoinPack7, &Pack::CoinPack8, &Pack::CoinPack9, &Pack::CoinPack10, &Pack::CoinPack11, &Pack::CoinPack12};
  auto packs = Designs().CoinPack->Item(Me().Level);
  // A level without a record, or a pack number outside 1 to 12, gives 0 coins.
  return packs && packNo >= 1 && packNo <= std::ssize(kPacks) ? ((*packs).*kPacks[packNo - 1])() : 0;
}

std::int32_t FamePercent() {
  FameBonuses bonuses = BonusesOfMyFame();
  // If several bonuses belong to the player's fame, the last one in the table decides.
  return bonuses.empty() ? 0 : bonuses.back()->Percent();
}

bool IsRouletteCoinPack(const Kivra::SaleItem& offer) {
  // Both bounds are exclusive, so the IDs 3001 to 4999 count. Crystals() uses this test to leave
  // these packs out, and RouletteCoinShop uses it to pick them.
  return offer.Category() == SaleItemCategory::Crystal && offer.ID() > 3000 && offer.ID() < 5000;
}

Wares Coins() {
  Wares wares;
  ForEachOffer(SaleItemCategory::Coin, [&](const auto& offer) {
    auto design = Designs().Coin->Item(offer->ID());
    // Returning before Add() keeps the numbering free of gaps: if the second of three offers is
    // dropped, the third one gets the picture "Coin02".
    if (!design || design->CoinPack() == 0) return;
    auto ware = Add(wares);
    ware->Amount = CalcCoin(design->CoinPack());
    ware->Name = Money("Coin", ware->Amount);
    ware->TextureName = Numbered("Coin", *ware);
    ware->BgSpriteName = kCoinBackground;
    SetOffer(*ware, offer);
  });
  return wares;
}

Wares Crystals() {
  std::map<std::int32_t, std::int32_t> bonusOfPayment;
  // A negative bonus is stored as 0. If two records name the same payment, the later one replaces
  // the earlier.
  for (const auto& bonus : BonusesOfMyFame()) bonusOfPayment[bonus->Payment()] = std::max(bonus->Crystal(), 0);

  Wares wares;
  ForEachOffer(SaleItemCategory::Crystal, [&](const auto& offer) {
    auto design = Designs().Crystal->Item(offer->ID());
    if (!design || design->CrystalQty() == 0 || IsRouletteCoinPack(*offer)) return;
    auto ware = Add(wares);
    ware->Amount = design->CrystalQty();
    ware->Name = Money("Crystal", ware->Amount);
    ware->TextureName = Numbered("Dia", *ware);
    ware->BgSpriteName = kCrystalBackground;
    // The bonus is matched by the offer's payment amount, not by its ID.
    auto bonus = bonusOfPayment.find(offer->Payment());
    ware->FameBonusDiaQty = bonus == bonusOfPayment.end() ? 0 : bonus->second;
    SetOffer(*ware, offer);
    // `CrystalQty()` does not include the free crystals, so it is the paid amount as it stands. In
    // Hearts() and Tickets() the paid part has to be worked out first.
    SetGift(*ware, ware->Amount, design->GiftCrystalQty());
  });
  return wares;
}

Wares Hearts() {
  Wares wares;
  for (const auto& [id, design] : Designs().HeartShop->Records()) {
    auto ware = Add(wares);
    // `Heart()` is the total including the gift. A record with 60 hearts, 10 of them free, is
    // named with 50, keeps 60 as its amount and shows 10 / 50 = 20%.
    std::int32_t paid = design->Heart() - design->GiftHeart();
    ware->Amount = design->Heart();
    ware->Name = Money("Heart", paid);
    ware->TextureName = Numbered("Heart", *ware);
    ware->CostCrystal = design->CostCrystal();
    SetGift(*ware, paid, design->GiftHeart());
    ware->OnClick = Buying(id, [](std::int32_t pack) { return NetworkHelper::SendHeartBuy(pack, {}); });
  }
  return wares;
}

Wares Tickets(Kivra::Blueprint::TicketShopType shopType) {
  Wares wares;
  for (const auto& [id, design] : Designs().TicketShopItem->Records()) {
    if (design->ShopType() != shopType || !design->Ticket()) continue;
    auto ware = Add(wares);
    // As with hearts, the ticket count includes the free tickets. The name shows only the paid
    // ones, while `Amount` keeps the total.
    std::int32_t paid = design->Ticket()->Count() - design->GiftTicket();
    ware->Amount = design->Ticket()->Count();
    ware->Name = Goods(Designs().Ticket->Item(design->Ticket()->ItemRef()), paid);
    ware->TextureName = Numbered(NameOf(shopType), *ware);
    ware->CostCrystal = design->CostCrystal();
    // The design holds the ticket's number and quantity separately, so they are joined into one
    // item, the form in which a slot takes a ticket price. The crystal price is filled in beside
    // it.
    ware->CostTicket = std::make_shared<Kivra::RewardItem>();
    ware->CostTicket->SetItemRef(design->CostTicket());
    ware->CostTicket->SetCount(design->CostTicketQty());
    SetGift(*ware, paid, design->GiftTicket());
    ware->OnClick = Buying(id, NetworkHelper::SendTicketShopItemBuy);
  }
  return wares;
}

Wares Currency() {
  Wares wares;
  // Without this data from the server the shop is simply empty.
  if (!Me().currencyShopInfo) return wares;
  for (const auto& goods : Me().currencyShopInfo->CurrencyShopStuff()) {
    auto design = Designs().Stuff->Item(goods->StuffId());
    if (!design) continue;
    auto ware = Add(wares);
    ware->Amount = goods->Count();
    ware->Name = Goods(design, ware->Amount);
    ware->TextureName = design->Name();
    ware->CostCrystal = goods->Crystal();
    // The purchase names the slot of the offer, not the ID of the goods.
    ware->OnClick = Buying(goods->Slot(), NetworkHelper::SendCurrencyShopBuyItemBuy);
  }
  return wares;
}

Wares Skins() {
  Wares wares;
  // Read once, so that all records are judged by the same moment.
  engine::DateTime now = ServerNow();
  for (const auto& [id, design] : Designs().SkinShop->Records()) {
    auto piece = Designs().Equipment->Item(design->SkinId());
    // Both ends of the sale period are inclusive: a piece is listed at exactly `StartAt()` and at
    // exactly `EndAt()`.
    if (!piece || now < design->StartAt() || now > design->EndAt()) continue;
    auto ware = Add(wares);
    ware->IsSkinSlot = true;
    ware->IsEquipmentFragment = design->IsFragment();
    ware->Equipment = piece;
    ware->Amount = design->SoldAmount();
    ware->Name = L10N(piece)->ExtName();
    ware->BgSpriteName = std::to_string(piece->Rarity());
    ware->TextureName = std::to_string(design->SkinId());
    ware->CostCrystal = design->CostCrystal();
    ware->OnClick = Buying(design->Id(), NetworkHelper::SendEquipmentFragmentBuyReq);
  }
  return wares;
}

// Fills in a single reward, even if the design names several. The first amount that is not zero
// wins, in the order crystals, coins, hearts; after these come the ticket and last the goods. With
// 0 crystals, 500 coins and 3 hearts, the slot shows 500 coins.
static void SetReward(MultiShopSlotData& ware, const Kivra::Blueprint::Advert& design) {
  const std::tuple<std::int32_t, const char*, const char*> money[] = {{design.Crystal(), "Crystal", "AD_Dia"},
                                                                      {design.Coin(), "Coin", "AD_Coin"},
                                                                      {design.Heart(), "Heart", "AD_Heart"}};
  for (auto& [amount, key, picture] : money) {
    if (amount == 0) continue;
    ware.Amount = amount;
    ware.Name = Money(key, amount);
    ware.TextureName = picture;
    return;
  }
  if (const auto& reward = design.Ticket()) {
    auto ticket = Designs().Ticket->Item(reward->ItemRef());
    ware.Amount = reward->Count();
    ware.Name = Goods(ticket, ware.Amount);
    if (ticket) ware.TextureName = fmt::format("AD_{}", NameOf(ticket->Type()));
  } else if (const auto& goods = design.Stuff()) {
    auto stuff = Designs().Stuff->Item(goods->ItemRef());
    ware.Amount = goods->Count();
    ware.Name = Goods(stuff, ware.Amount);
    if (stuff) ware.TextureName = stuff->Name();
  }
}

Wares Adverts() {
  Wares wares;
  for (const auto& [id, design] : Designs().Advert->Records()) {
    if (design->Type() != Kivra::Blueprint::AdvertType::MultiShop) continue;
    auto ware = Add(wares);
    ware->IsAdSlot = true;
    ware->AdvertId = id;
    // The item stays blank, since an advert has no price; `CostCrystal` is not set either.
    ware->CostTicket = std::make_shared<Kivra::RewardItem>();
    ware->BgSpriteName = kCrystalBackground;
    ware->Order = design->Order();
    ware->Size = design->Size();
    SetReward(*ware, *design);
  }
  // Pairs compare by size first, so size 1 with order 5 comes before size 2 with order 1. The sort
  // is stable, so full ties keep the order of the table.
  std::ranges::stable_sort(wares, {}, [](auto& ware) { return std::pair(ware->Size, ware->Order); });
  // Add() numbered the entries in table order. After sorting they are numbered again, so that
  // `Index` matches the place in the list once more.
  for (int index = 0; auto& ware : wares) ware->Index = index++;
  return wares;
}

Wares BarnItems() {
  Wares wares;
  for (const auto& [id, design] : Designs().ExchangableBarnItem->Records()) {
    auto stuff = Designs().Stuff->Item(design->StuffId());
    if (design->Count() < 1 || !stuff) continue;
    auto ware = Add(wares);
    ware->Amount = design->Count();
    ware->Name = Goods(stuff, ware->Amount);
    ware->TextureName = stuff->Name();
    ware->CostTicket = std::make_shared<Kivra::RewardItem>();
    ware->CostTicket->SetItemRef(BarnItemExchanger::GetElPayTicketId());
    ware->CostTicket->SetCount(design->Cost());
    // `Order` is only noted here; the list itself keeps the order of the design table.
    ware->Order = stuff->ID();
    ware->IsIndividualRankingTargetItem = BarnItemExchanger::IsIndividualRankingTargetItem(stuff->ID());
    ware->OnClick = Buying(design->Id(), NetworkHelper::SendExchangeBarnItem);
  }
  return wares;
}

// `ticketShopType` matters only for the ticket shop. Shop types without a case give an empty list.
Wares Of(MultiShopType shopType, Kivra::Blueprint::TicketShopType ticketShopType) {
  switch (shopType) {
    case MultiShopType::CoinShop:
      return Coins();
    case MultiShopType::CrystalShop:
      return Crystals();
    case MultiShopType::HeartShop:
      return Hearts();
    case MultiShopType::TicketShop:
      return Tickets(ticketShopType);
    case MultiShopType::AdvertShop:
      return Adverts();
    case MultiShopType::CurrencyShop:
      return Currency();
    case MultiShopType::SkinShop:
      return Skins();
    default:
      return {};
  }
}

void Show(const Wares& wares, const engine::SceneObject& slots) {
  std::vector<engine::SceneObject*> places = slots.Children();
  // The grid has a fixed number of slots and none are added here. With 10 items and 8 slots, the
  // last 2 items are not shown and the log gets a warning.
  if (wares.size() > places.size()) DCon::LogWarning("slots.GetChild(slotNo) ==null slotNo:{0}", places.size());
  for (std::size_t i = 0; i < places.size(); i++) {
    places[i]->SetActive(i < wares.size());
    // Every child of the grid needs a MultiShopSlot, because hidden places are updated too, with
    // nullptr.
    places[i]->GetComponent<MultiShopSlot>()->UpdateData(i < wares.size() ? wares[i] : nullptr);
  }
  // Comes after the loop, so that the grid is laid out with the final set of visible slots.
  slots.GetComponent<engine::Grid>()->Reposition();
}

std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>> Shops() {
  using enum MultiShopType;
  static constexpr MultiShopType kOnlyAtHome[] = {CoinShop, CrystalShop, HeartShop, AdvertShop};
  std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>> shops;
  for (const auto& [id, shop] : Designs().MultiShop->Records()) {
    bool isOnlyAtHome = std::ranges::find(kOnlyAtHome, shop->ShopType()) != std::end(kOnlyAtHome);
    // An inactive shop is left out everywhere. An active one is left out only if it is in
    // `kOnlyAtHome` and the player is not in their own town, so the ticket shop, for example,
    // stays available on visits.
    if (shop->Active() && (DataManager::Instance().IsInMyTown() || !isOnlyAtHome)) shops.push_back(shop);
  }
  return shops;
}

}  // namespace ShopWares
