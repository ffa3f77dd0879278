/*
 * Shows the player's stock of one powder ticket and, during a drag over several plots, the stock
 * corrected by what that drag has changed so far.
 */
#include "game/ui/screens/storage/LuckyItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"

static const engine::Declares<LuckyItemChooseButton, ItemChooseButton> declaredLuckyItemChooseButton(
    "LuckyItemChooseButton");

void LuckyItemChooseButton::SetItemView(std::int32_t powderID) {
  ticketId = powderID;
  UpdataQty(Me().Ticket->GetCount(ticketId));
}

void LuckyItemChooseButton::UpdataQty(std::int64_t count) {
  ShowItem(ResourceHelper::GetTicketIconTextureById(ticketId), count);
  UpdateState();
}

void LuckyItemChooseButton::UpdateQty1InProgress(std::int32_t powderID) {
  const AssetBasketData* basket = FindStrokeBasket();
  // Used powder counts as negative in the basket, hence the sum: 5 in stock and -2 in the basket
  // show 3. Without such a drag the plain stock appears.
  UpdateQty1Value(Me().Ticket->GetCount(powderID) + (basket ? basket->GetTicketCount(powderID) : 0));
}
