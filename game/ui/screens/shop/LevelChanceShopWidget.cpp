/*
 * Fills in what ChanceOfferWidget leaves open for the level offer: its picture, its end, its sale
 * category and the request that buys it. The picture comes from the design data through
 * chanceShopRef, the end from the player's own data.
 */
#include "game/ui/screens/shop/LevelChanceShopWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "schema/design/Billing.h"
#include "schema/design/ChanceShop.h"
#include "schema/text/Event.h"
#include "schema/wire/AvatarBag.h"

static const engine::Declares<LevelChanceShopWidget, ChanceOfferWidget> declaredLevelChanceShopWidget(
    "LevelChanceShopWidget");

std::optional<std::string> LevelChanceShopWidget::FindPicture() const {
  auto design = Designs().LevelChanceShop->Item(chanceShopRef);
  return design ? std::optional(BlueprintExtensions::L10N(design)->ImageUrl()) : std::nullopt;
}

std::function<engine::DateTime()> LevelChanceShopWidget::FindEnd() const {
  auto mine = Me().AvatarLevelChanceShop;
  // Without a running offer the result is an empty function, so a caller must test it before
  // calling it.
  if (!mine) return {};
  // The end is read anew at each call, not fixed when the function is made.
  return [mine] { return mine->ExpireAt(); };
}

Kivra::Blueprint::SaleItemCategory LevelChanceShopWidget::Category() const {
  return Kivra::Blueprint::SaleItemCategory::LevelChanceShop;
}

NetworkHelper::Context LevelChanceShopWidget::SendPurchase(std::int32_t saleItem) const {
  return NetworkHelper::SendLevelChanceShopBuy(saleItem, {}, false);
}
