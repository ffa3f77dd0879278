/*
 * Keeps one stored count for each kind of upgrade. Each closing raises the count, then looks for a
 * design of the same action and requests its offer if the count, the level and the earlier offers
 * permit it.
 */
#include "game/ui/screens/shared/ChanceShopCounter.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "schema/design/ChanceShop.h"
#include "schema/wire/AvatarBag.h"

#include <algorithm>
#include <array>

namespace ChanceShopCounter {
namespace {

using Kivra::Blueprint::ChanceShopAction;
using Key = PlayerLocalData::Key;

// A stored count of -1 stops the counting for that action until Reset writes 0.
constexpr std::int32_t kNotCounted = -1;
// Indexed by ChanceShopAction.
constexpr std::array kCounters = {Key::Chance_BarnCount, Key::Chance_SiloCount, Key::Chance_SiteCount,
                                  Key::Chance_HouseCount, Key::Chance_FacilityCount};

// An action without a counter throws here instead of reading past the array.
Key CounterOf(ChanceShopAction action) { return kCounters.at(static_cast<std::size_t>(action)); }

void OfferIfDue(ChanceShopAction action, std::int32_t closings) {
  const MyAvatarData& player = Me();
  const auto& offers = player.AvatarChanceShopList;
  // One running offer of any action holds back all new ones, but the closing has already been
  // counted.
  if (std::ranges::any_of(offers, [](auto& offer) { return offer->ExpireAt() > ServerNow(); })) return;
  for (auto& [id, shop] : Designs().ChanceShop->Records()) {
    if (shop->Action() != action) continue;
    bool wasOffered = std::ranges::count(offers, shop->ChanceShopID(), &Kivra::AvatarChanceShop::SaleItemRef) > 0;
    // A threshold missed for another reason is caught up later: with a Value of 3 and another
    // offer running at the third closing, the fourth still sends the request.
    if (closings >= shop->Value() && player.Level >= shop->LevLimit() && !wasOffered)
      NetworkHelper::SendChanceShopOpen(shop->ChanceShopID());
    // Only the first design with this action is considered, whether or not it was requested.
    return;
  }
}

}  // namespace

void CountClosing(ChanceShopAction action) {
  PlayerLocalData& device = *DataManager::Instance().Local;
  std::int32_t closings = device.Get(CounterOf(action), 0);
  if (closings == kNotCounted) return;
  device.Set(CounterOf(action), closings + 1);
  OfferIfDue(action, closings + 1);
}

void Reset(ChanceShopAction action) { DataManager::Instance().Local->Set(CounterOf(action), 0); }

}  // namespace ChanceShopCounter
