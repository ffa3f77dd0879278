/*
 * Supplies ChanceOfferWidget with one kind of offer, joining two sources by chanceShopRef: the
 * design table gives the picture, and the player's own list gives the end. Offer queues a UI job
 * that sets this number through the callback of OpenView, so the number travels with the job until
 * the screen opens.
 */
#include "game/ui/screens/shop/ChanceShopWidget.h"

#include "engine/scene/Declare.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "schema/design/Billing.h"
#include "schema/design/ChanceShop.h"
#include "schema/text/Event.h"
#include "schema/wire/AvatarBag.h"

static const engine::Declares<ChanceShopWidget, ChanceOfferWidget> declaredChanceShopWidget("ChanceShopWidget");

void ChanceShopWidget::Offer(std::int32_t chanceShopRef) {
  JobHelper::PushUI(true, [chanceShopRef] {
    HUDSupport::OpenView<ChanceShopWidget>([chanceShopRef](auto& view) { view.chanceShopRef = chanceShopRef; });
  });
}

std::optional<std::string> ChanceShopWidget::FindPicture() const {
  auto design = Designs().ChanceShop->Item(chanceShopRef);
  // An offer without a design gives an empty optional, which makes the base class close the
  // screen.
  return design ? std::optional(BlueprintExtensions::L10N(design)->ImageUrl()) : std::nullopt;
}

std::function<engine::DateTime()> ChanceShopWidget::FindEnd() const {
  auto mine = FindBy(Me().AvatarChanceShopList, &Kivra::AvatarChanceShop::SaleItemRef, chanceShopRef);
  if (!mine) return {};
  // The list is searched once, but ExpireAt is read at each call, so the countdown follows a
  // change to the record found.
  return [mine] { return mine->ExpireAt(); };
}

Kivra::Blueprint::SaleItemCategory ChanceShopWidget::Category() const {
  return Kivra::Blueprint::SaleItemCategory::ChanceShop;
}

NetworkHelper::Context ChanceShopWidget::SendPurchase(std::int32_t saleItem) const {
  return NetworkHelper::SendChanceShopBuy(saleItem, {}, false);
}
