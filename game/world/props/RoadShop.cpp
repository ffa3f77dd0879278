/*
 * Decides whether the bird on the stall stays. Each change of the town's shop leads to
 * CheckActionMark(), which asks at home whether something was sold, and elsewhere whether there is
 * an offer for this player.
 */
#include "game/world/props/RoadShop.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/design/Level.h"
#include "schema/design/Stuff.h"
#include "schema/wire/RoadShop.h"

#include <algorithm>

static const engine::Declares<RoadShop> declaredRoadShop("RoadShop",
                                                         [](auto& type) { type.Field("curtain", &RoadShop::curtain); });

static bool HasSoldSomething(const Kivra::RoadShop& shop) {
  return std::ranges::any_of(shop.RoadShopItemList(), [](const auto& item) {
    return item->SellingState() == Kivra::RoadShopItemState::SoldOut;
  });
}

// Looks only at the first offer for which the player's level is high enough. Returns whether this player may buy it.
static bool HasOfferFor(const Kivra::RoadShop& shop, const MyAvatarData& me) {
  for (const auto& item : shop.RoadShopItemList()) {
    if (item->SellingState() != Kivra::RoadShopItemState::Selling || item->BuyerId() != 0) continue;
    auto stuff = Designs().Stuff->Item(item->StuffRef());
    // The first offer within the player's level settles the answer. At level 12, with open offers
    // for levels 15, 10 and 5, the second one decides, even if it is meant for someone else and
    // the third is for everybody.
    if (stuff && stuff->LevLimit() <= me.Level) return item->TraderId() < 1 || item->TraderId() == me.ID;
  }
  return false;
}

RoadShop::RoadShop() : FixedProp({IdentifierType::RoadShop, LevelLock{Permit::RoadShop, {0, 4.5f, 0}}}) {}

void RoadShop::OnTownLoaded() {
  UpdateLevelLock();
  // Runs the check directly at each change, not through Watch() and ViewIsDirty. The town's data
  // must be there by now.
  DataManager::Instance().Town->RoadShopUpdatedAt.Subscribe([this] { CheckActionMark(); }).EndWith(whileInTown_);
}

void RoadShop::CheckActionMark() {
  const DataManager& data = DataManager::Instance();
  const auto& shop = data.Town->RoadShop;
  // Without shop data the bird is left as it is.
  if (shop) UpdateBird(IsInMyTown() ? HasSoldSomething(*shop) : HasOfferFor(*shop, Me()));
}

void RoadShop::OnDisable() {
  FixedProp::OnDisable();
  WidgetManager::Instance().Hide("Touch Arrow Back Widget");
}
