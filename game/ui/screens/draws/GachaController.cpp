/*
 * Answers what the player can draw and afford, and starts the draws. It keeps no state: the bags,
 * tickets and money are read from the player's data on each call. A paid draw goes out as a
 * network request and an advert draw through the advert service, and both queue the view of the
 * won prizes as a job when the answer arrives.
 */
#include "game/ui/screens/draws/GachaController.h"

#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/jobs/AssetJobs.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/draws/GachaNewPickWidget.h"
#include "schema/design/Gacha.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Gacha.h"

#include <algorithm>
#include <limits>

const GachaController::MyGachas& GachaController::GetCachaLsit() { return Me().GachaList; }

std::shared_ptr<MyGacha> GachaController::GetCacha(std::int32_t id) {
  auto found = std::ranges::find(GetCachaLsit(), id, [](const auto& bag) { return bag->ID; });
  return found == GetCachaLsit().end() ? nullptr : *found;
}

std::int32_t GachaController::GetTicketCount() { return Me().Ticket->GetCount(TicketID); }

// The empty result is distinct from false: it means that the price is not paid from a balance, so
// there is nothing to compare.
std::optional<bool> GachaController::CanPay(CurrencyType currency, std::int32_t price) {
  const AvatarMoneyData& money = *Me().Money;
  switch (currency) {
    case CurrencyType::Ticket:
      return GetTicketCount() >= price;
    case CurrencyType::Coin:
      return money.FxCoin.Value() >= price;
    case CurrencyType::Crystal:
      return money.FxCrystal.Value() >= price;
    case CurrencyType::Heart:
      return money.FxHeart.Value() >= price;
    default:
      return std::nullopt;
  }
}

std::shared_ptr<engine::Texture> GachaController::GetPriceIcon(CurrencyType currency) {
  auto load = [](std::string_view name) {
    return ResourceHelper::Load<engine::Texture>(E_BUNDLE_TYPE::GUITexItem, -1, name);
  };
  // Tickets have an icon of their own, other currencies are looked up by name, and the coin stands
  // in when no picture is found.
  auto icon = load(currency == CurrencyType::Ticket ? "ThemeShop01" : NameOf(currency));
  return icon ? icon : load("Coin");
}

std::int32_t GachaController::GetSalePrice(const MyGacha& bag, double price) {
  // Discount is the share that remains, in tenths. A Discount of 5 gives the factor 0.5, so a
  // price of 25 becomes 12.5 and is cut to 12.
  double factor = bag.Status ? bag.Discount / 10 : 1;
  // Clamped before the cast, because converting a double outside the integer's range is undefined.
  return static_cast<std::int32_t>(std::clamp<double>(factor * price, 0, std::numeric_limits<std::int32_t>::max()));
}

std::int32_t GachaController::CrystalsFor(const MyGacha& bag, int count, std::int32_t price) {
  // The free draw covers a single card, so ten cards cost the full price even while IsFree is set.
  bool isFree = bag.IsFree && count == 1;
  return bag.Cfg->CurrencyType() == CurrencyType::Crystal && !isFree ? price : 0;
}

void GachaController::ShowBuyView(CurrencyType currency) {
  UIManager& ui = UIManager::Instance();
  if (currency == CurrencyType::Coin) ui.ShowCoinShopWidget();
  if (currency == CurrencyType::Crystal) ui.ShowDiamondShopWidget();
  if (currency == CurrencyType::Heart) ui.ShowHeartShopWidget();
  if (currency == CurrencyType::Ticket) ui.ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::ThemeShop);
}

void GachaController::Draw(const MyGacha& bag, std::int16_t count, bool canPay, bool isContinuous,
                           const NetworkHelper::Guard& guard) {
  // Returns before any request is made, so a player who cannot pay just sees the shop.
  if (!canPay) return ShowBuyView(bag.Cfg->CurrencyType());
  auto show = [](const auto& ack, bool succeeded, const AssetArgs&) {
    if (!succeeded) return;
    JobHelper::Push(GachaNewPickWidget::ApplyGachaNewPickList(ack->ID(), ack->WinCount(), ack->WinList(), {}));
  };
  bool isFree = bag.IsFree && count == 1;
  NetworkHelper::Pay([&] {
    return NetworkHelper::SendGachaPickRead(bag.ID, count, isFree, isContinuous, bag.Status, TicketID, show);
  })->Releasing(guard);
}

void GachaController::DrawForAdvert(std::int32_t cardID, std::int32_t advertID, MyGachas adGachaList) {
  RewardAds* ads = RewardAds::Find();
  // A missing advert service and an advert that is not loaded yet lead to the same message.
  if (!ads || !ads->IsReadyGachaAd(advertID)) {
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Waiting_Advertisement");
  }
  // The player gets the prize even if the screen has been closed.
  ads->PlayGachaAd(advertID, [cardID, bags = std::move(adGachaList)](const auto& ack, const AssetArgs& assets) {
    // The bag is the one captured at the start and the count is fixed at 1; Draw() takes both from
    // the answer. The prizes are queued before the changed assets.
    JobHelper::Push(GachaNewPickWidget::ApplyGachaNewPickList(cardID, 1, ack->GachaWinList(), bags));
    JobHelper::PushIf(!assets.IsEmpty(), Jobs::ApplyAssets(assets));
  });
}
