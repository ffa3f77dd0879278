/*
 * Turns a purchase or a partner reward into the title, icon, end time and state that a row of the
 * stock box shows. For a purchase the constructor finds the product, and Describe() picks a helper
 * by its category. The helpers fill in only what they find, and the constructor then supplies a
 * fallback icon and title. Whether an entry can be taken rests on isActive, which the helpers set,
 * and on endAt, which is compared with the server's time at each call.
 */
#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/screens/boxes/StockBoxSlot.h"
#include "game/ui/screens/shop/ShopWares.h"
#include "schema/design/Billing.h"
#include "schema/design/ChanceShop.h"
#include "schema/text/Event.h"
#include "schema/wire/Advert.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LuckyBag.h"

#include <algorithm>

using Kivra::Blueprint::SaleItemCategory;

namespace {

// Adds the gift to the paid amount, so a pack of 1000 with a gift of 100 reads 1100 after the
// translated name.
std::string CrystalsNamed(std::string_view key, const Kivra::Blueprint::Crystal& pack) {
  return StringUtil::GetUIString(key) + " " + std::to_string(pack.CrystalQty() + pack.GiftCrystalQty());
}

// Returns the number at the end of a product's code: "1200" for "com.example.pack_1200".
std::string NumberOfProduct(std::int32_t payment) {
  for (const auto& [no, product] : Designs().PaymentProduct->Records()) {
    if (product->Payment() != payment) continue;
    const std::string& code = product->ProductCode();
    // If the code has nothing but digits, the search returns npos, and adding 1 wraps it to 0,
    // which the next line rejects. For "pack_1200" the result is 5, the place after the
    // underscore. "pack1200" and "pack_" both give an empty string.
    std::size_t digits = code.find_last_not_of("0123456789") + 1;
    return digits > 0 && digits < code.size() && code[digits - 1] == '_' ? code.substr(digits) : "";
  }
  return "";
}

}  // namespace

// Leaves title, icon and isActive at their defaults. IsCollectable() accepts a reward without
// looking at them.
StockCellData::StockCellData(int index, std::shared_ptr<Kivra::OfferWall> reward) : OfferwallReward(std::move(reward)) {
  Index = index;
}

StockCellData::StockCellData(int index, std::shared_ptr<Kivra::Billing> billing) : Billing(std::move(billing)) {
  Index = index;
  // Reads the member, because the parameter has already been moved from.
  std::int32_t saleItemRef = Billing->SaleItemRef();
  // A third-party purchase refers straight to the table of crystals, and it stays active even if
  // the pack is not found there. Other purchases must be in the player's PaymentEventList, or they
  // stay inactive.
  if (Billing->ThirdParty()) {
    if (auto pack = Designs().Crystal->Item(saleItemRef)) {
      title = CrystalsNamed("Crystal", *pack);
      iconTex = ResourceHelper::GetItemIconTextureByName(pack->Name());
    }
    isActive = true;
    desc = StringUtil::GetUIString("stockbox_billing_desc");
  } else if (auto offer = FindBy(Me().PaymentEventList, &Kivra::SaleItem::ID, saleItemRef)) {
    Describe(*offer);
  } else {
    DCon::Log("[stock box] Not found saleItemRef : {}", saleItemRef);
  }
  // Several helpers, such as DescribeChance() and DescribeEvent(), set no icon, so this must come
  // after them.
  if (!iconTex) iconTex = ResourceHelper::GetItemIconTextureByName("MultiMailBox");
  std::ranges::replace(title, '\n', ' ');
  // An inactive entry whose name was found keeps that name. Only one without a title is called
  // expired.
  if (title.empty() && !isActive) title = StringUtil::GetUIString("StockBox_Expired_Title");
}

bool StockCellData::isNeedAlert() const {
  // One reading of the clock serves both comparisons. With 23 hours left the result is true, with
  // exactly 24 hours it is false. An entry without an end gives false, as MinValue lies before
  // now.
  engine::DateTime now = ServerNow();
  return endAt > now && endAt - now < engine::TimeSpan::FromDays(1);
}

// Without the first test, an entry with no end would count as expired, because MinValue is before
// the current time. An entry whose end equals the current time has expired.
bool StockCellData::isExpire() const { return endAt > engine::DateTime::MinValue() && endAt <= ServerNow(); }

void StockCellData::Describe(const Kivra::SaleItem& offer) {
  const MyAvatarData& me = Me();
  switch (offer.Category()) {
    case SaleItemCategory::ChanceShop:
      return DescribeChance(offer.ID());
    case SaleItemCategory::SpecialItemEventSlot:
      // A special pack is active only while one of the player's events has it. The daily and
      // monthly packs below ignore the result of DescribePack() and stay active without an event,
      // though they then have no title.
      isActive = DescribePack(me.SpecialItemEventList, offer);
      return;
    case SaleItemCategory::DailyItemEventSlot:
      DescribePack(me.DailyItemEventList, offer);
      isActive = true;
      return;
    case SaleItemCategory::MonthItemEventSlot:
      DescribePack(me.MonthItemEventList, offer);
      isActive = true;
      return;
    case SaleItemCategory::Crystal:
      return DescribeCrystals(offer.ID());
    case SaleItemCategory::Coin:
      return DescribeCoins(offer.ID());
    case SaleItemCategory::LimitedItemEvent:
      return DescribeEvent(me.LimitedItemEventList, &Kivra::LimitedItemEvent::LimitedItemEventRef, offer.ID());
    case SaleItemCategory::LuckyBagEvent:
      return DescribeEvent(me.LuckyBagEventList, &Kivra::LuckyBagEvent::LuckyBagEventRef, offer.ID());
    case SaleItemCategory::PeriodItemEvent:
      return DescribeEvent(me.PeriodItemEventList, &Kivra::PeriodItemEvent::PeriodItemEventRef, offer.ID());
    case SaleItemCategory::GoalItemEvent:
      return DescribeEvent(me.GoalItemEventList, &Kivra::GoalItemEvent::SaleItemRef, offer.ID());
    case SaleItemCategory::BattleTicket:
      title = StringUtil::GetUIString("BattleTicket_Reward_BtnGradeUp");
      iconTex = ResourceHelper::GetItemIconTextureByName("Coin");
      isActive = true;
      return;
    default:
      // An unknown category leaves isActive false, so the purchase shows the expired title and
      // cannot be taken.
      return;
  }
}

void StockCellData::DescribeChance(std::int32_t saleItemRef) {
  if (auto shop = Designs().ChanceShop->Item(saleItemRef)) title = BlueprintExtensions::L10N(shop)->Title();
  auto open = FindBy(Me().AvatarChanceShopList, &Kivra::AvatarChanceShop::SaleItemRef, saleItemRef);
  // The name comes from the design data but the state from the player's list, so a shop that has
  // closed still shows its name while its purchase is inactive.
  isActive = open != nullptr;
  if (open) endAt = open->ExpireAt();
}

// The table of crystals also has the coins for the wheel and for exchanges. Their ids tell them apart.
void StockCellData::DescribeCrystals(std::int32_t saleItemRef) {
  constexpr std::int32_t kLastCrystals = 3000, kFirstExchangeCoins = 5000, kMoreCrystals = 6000;
  auto pack = Designs().Crystal->Item(saleItemRef);
  if (!pack) return;
  // Ids up to 3000 and from 6000 are crystals, 3001 to 4999 are coins for the wheel, and 5000 to
  // 5999 are coins for exchanges. So 5200 gets the exchange title and the icon "AD_EP".
  bool isCrystals = saleItemRef <= kLastCrystals || saleItemRef >= kMoreCrystals;
  bool isExchangeCoins = !isCrystals && saleItemRef >= kFirstExchangeCoins;
  title = CrystalsNamed(isCrystals ? "Crystal" : isExchangeCoins ? "ShopItem_ElPay" : "ShopItem_RouletteCoin", *pack);
  iconTex = ResourceHelper::GetItemIconTextureByName(isExchangeCoins ? "AD_EP" : pack->Name());
  isActive = true;
}

void StockCellData::DescribeCoins(std::int32_t saleItemRef) {
  auto pack = Designs().Coin->Item(saleItemRef);
  if (!pack) return;
  title = StringUtil::GetUIString("Coin") + " " + ToNumberString(ShopWares::CalcCoin(pack->CoinPack()));
  iconTex = ResourceHelper::GetItemIconTextureByName(pack->Name());
  isActive = true;
}

template <class Events>
bool StockCellData::DescribePack(const Events& events, const Kivra::SaleItem& offer) {
  bool isFound = false;
  for (const auto& event : events) {
    // The type of the slot is taken from the list's element, so one template serves the different
    // events. decltype does not evaluate front(), so an empty list does no harm here.
    if (!FindBy(event->SlotList(), &std::decay_t<decltype(*event->SlotList().front())>::SaleItemRef, offer.ID()))
      continue;
    isFound = true;
    title = event->Title() + " " + NumberOfProduct(offer.Payment());
    // Events whose type has no EndAt() still compile, and endAt stays at MinValue. The loop goes
    // on after a match, so the last matching event decides the title and the end.
    if constexpr (requires { event->EndAt(); }) endAt = event->EndAt();
  }
  return isFound;
}

template <class Events, class Ref>
void StockCellData::DescribeEvent(const Events& events, Ref ref, std::int32_t saleItemRef) {
  // The caller passes the getter to compare with the product's id, since the event types name that
  // field differently. If no event matches, the entry stays inactive.
  auto event = FindBy(events, ref, saleItemRef);
  if (!event) return;
  title = event->Title();
  endAt = event->EndAt();
  isActive = true;
}
