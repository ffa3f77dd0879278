/*
 * Fills the popups that split the player's coins into bought and free ones. CoinDescWidget does
 * the drawing for coins kept as tickets and repeats it when the ticket data changes; its
 * subclasses supply only the amounts, the expiring items and the text key through Count.
 * ShopCoinWidget stands apart: it reads the crystals once in Start and does not follow later
 * changes.
 */
#include "game/ui/screens/shop/CoinDescWidgets.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/DateFormat.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"

#include <algorithm>
#include <map>

static const engine::Declares<CoinDescWidget, PopupBaseType1> declaredCoinDescWidget("CoinDescWidget", [](auto& type) {
  type.Field("numOfPaidCoinLabel", &CoinDescWidget::numOfPaidCoinLabel);
  type.Field("numOfFreeCoinLabel", &CoinDescWidget::numOfFreeCoinLabel);
  type.Field("explanationsCoinLabel", &CoinDescWidget::explanationsCoinLabel);
  for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &CoinDescWidget::OnClickClose);
});
static const engine::Declares<ElPayDescWidget, CoinDescWidget> declaredElPayDescWidget("ElPayDescWidget");
static const engine::Declares<ShopRouletteCoinWidget, CoinDescWidget> declaredShopRouletteCoinWidget(
    "ShopRouletteCoinWidget");
static const engine::Declares<ShopCoinWidget, PopupBaseType1> declaredShopCoinWidget("ShopCoinWidget", [](auto& type) {
  type.Field("Num1", &ShopCoinWidget::Num1);
  type.Field("Num2", &ShopCoinWidget::Num2);
  type.Field("TopTxt", &ShopCoinWidget::TopTxt);
  type.Field("DownTxt", &ShopCoinWidget::DownTxt);
  for (auto* name : {"OnClickClose", "OnNavigateBack"}) type.Operation(name, &ShopCoinWidget::OnClickClose);
});

void CoinDescWidget::Start() {
  SetupViewTransform(object->At("Child"));
  auto& tickets = *Me().Ticket;
  // The callback holds `this`, so the subscription has to end with the screen.
  tickets.ChangedAt.Subscribe([this] { UpdateExplanationsCoinLabel(); }).EndWith(this);
}

void CoinDescWidget::UpdateExplanationsCoinLabel() {
  Coins coins = Count(*Me().Ticket);
  numOfPaidCoinLabel->text = std::to_string(coins.paid);
  numOfFreeCoinLabel->text = std::to_string(coins.free);

  std::map<engine::DateTime, std::int32_t> byDay;
  // Date() drops the time of day: 3 coins that expire at 08:00 and 2 at 20:00 of one day become a
  // single entry of 5. The map also sorts the days, earliest first.
  for (const auto& [item, expiresAt] : coins.expiring) byDay[expiresAt.Date()] += item->Count;
  std::string lines;
  for (const auto& [day, count] : byDay) {
    lines += StringUtil::GetUIString(coins.lineKey, FormatDate(day, "yyyy/MM/dd"), std::to_string(count)) + "\n";
  }
  explanationsCoinLabel->text = lines;
  // Reserves one line of the font's size for each day: 12 days at size 20 need 240. A lower label
  // grows to that, a higher one stays, and fewer days later do not shrink it.
  float needed = static_cast<float>(byDay.size()) * static_cast<float>(int{explanationsCoinLabel->fontSize});
  if (explanationsCoinLabel->Height() < needed) explanationsCoinLabel->SetHeight(needed);
}

CoinDescWidget::Coins ElPayDescWidget::Count(const StorageTicketData& tickets) const {
  // The values must keep the order of the fields in Coins; bought and free have the same type, so
  // a swap would compile unnoticed.
  return {tickets.GetPaidElPayCount(), tickets.GetFreeElPayCount(),
          tickets.GetPaidElPaysByCreatedAtWithExpirationDate(), "ElPay_ExpirationFormatInShop"};
}

CoinDescWidget::Coins ShopRouletteCoinWidget::Count(const StorageTicketData& tickets) const {
  // The flag selects bought coins with true and free ones with false.
  return {tickets.GetRouletteCoinCount(true), tickets.GetRouletteCoinCount(false),
          tickets.GetRoulettePaidCoinsByCreatedAtWithExpirationDate(), "RouletteCoin_ExpirationFormatInShop"};
}

void ShopCoinWidget::Start() {
  SetupViewTransform(object->At("Child"));
  const AvatarMoneyData& money = *Me().Money;
  // Free crystals come first here, unlike in Coins, where the bought ones do.
  Num1->text = ToNumberString(money.FreeCrystal());
  Num2->text = ToNumberString(money.PayCrystal());
  TopTxt->text = StringUtil::GetUIString("Desc_Currency_Explanation_01");
  DownTxt->text = StringUtil::GetUIString("Desc_Currency_Explanation_04");
}
