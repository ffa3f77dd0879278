/*
 * Fills a grid with barn goods and redraws the coin count and the slots when the ticket data
 * reports a change. Each slot builds on MultiShopSlot and reads its offer from slotData,
 * overriding how a price is checked, when a purchase is blocked or confirmed, and how the goods
 * are drawn.
 */
#include "game/ui/screens/shop/BarnItemExchanger.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/events/ExtensionIndividualRanking.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/screens/shop/ShopWares.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"
#include "schema/wire/IndividualRanking.h"

#include <algorithm>

static const engine::Declares<BarnItemExchanger> declaredBarnItemExchanger("BarnItemExchanger", [](auto& type) {
  type.Field("uiReuseGrid", &BarnItemExchanger::uiReuseGrid);
  type.Field("ticketCountLabel", &BarnItemExchanger::ticketCountLabel);
});
static const engine::Declares<ExchangableBarnItemSlot, MultiShopSlot> declaredExchangableBarnItemSlot(
    "ExchangableBarnItemSlot", [](auto& type) { type.Field("itemTooltip", &ExchangableBarnItemSlot::itemTooltip); });

void BarnItemExchanger::Start() {
  uiReuseGrid->Fill(ShopWares::BarnItems());
  // How many coins the player has decides which offers can be bought.
  Me().Ticket->FxChangedAt
      .Subscribe([this] {
        UpdateTicket();
        uiReuseGrid->UpdateAll();
      })
      .EndWith(this);
}

void BarnItemExchanger::UpdateTicket() { ticketCountLabel->text = ToNumberString(Me().Ticket->GetElPayCount()); }

std::int32_t BarnItemExchanger::GetElPayTicketId() {
  for (const auto& [id, ticket] : Designs().Ticket->Records()) {
    if (ticket->Type() == Kivra::Blueprint::TicketType::ElPay) return id;
  }
  return 0;
}

bool BarnItemExchanger::IsIndividualRankingTargetItem(std::int32_t stuffId) {
  const auto& match = DataManager::Instance().CurrentIndividualRanking.Value();
  // Without a current ranking, or outside its time range, no goods are blocked and the tables need
  // not be read.
  if (!match || !ExtensionIndividualRanking::IsWithinTimeRange(*match, ServerNow())) return false;
  auto stuff = Designs().Stuff->Item(stuffId);
  // One nonzero reward, coins or experience, is enough, but an ExpireTime of 0 rules the goods out
  // whatever they pay.
  if (!stuff || (stuff->NpcOrderCoin() == 0 && stuff->NpcOrderExp() == 0) || stuff->ExpireTime() == 0) return false;
  // With the flag set, the list of details does not matter; otherwise the goods must be named in
  // it.
  return match->AllStuffAvailableFlag() ||
         std::ranges::any_of(match->IndividualRankingDetails(),
                             [stuffId](const auto& detail) { return detail->StuffRef() == stuffId; });
}

// ---- An offer

// Counts bought and free coins together: both can pay.
bool ExchangableBarnItemSlot::HasTickets(const Kivra::RewardItem& price) const {
  return Me().Ticket->GetHasItem(price.Count());
}

bool ExchangableBarnItemSlot::CanBuy() const {
  // The base class's conditions still apply; the contest can only forbid a purchase, never allow
  // one.
  return MultiShopSlot::CanBuy() && !slotData->IsIndividualRankingTargetItem;
}

bool ExchangableBarnItemSlot::AsksBeforeBuying() const {
  // A price of 0 crystals with no ticket, or with a ticket count of 0, is bought without a
  // question.
  return slotData->CostCrystal > 0 || (slotData->CostTicket && slotData->CostTicket->Count() > 0);
}

void ExchangableBarnItemSlot::Buy() {
  // Runs a local copy, so the function outlives the call even if the handler leads to slotData
  // being replaced.
  auto buy = slotData->OnClick;
  if (buy) buy();
}

void ExchangableBarnItemSlot::ShowProduct() {
  MultiShopSlot::ShowProduct();
  // Skin slots keep their Flame as it is; on others it shows only while there is no SaleItem.
  if (!slotData->IsSkinSlot) object->At("Flame")->SetActive(!slotData->SaleItem);
  itemTooltip->SetItem(TItemType::Stuff, slotData->Order);
}

std::string ExchangableBarnItemSlot::WaitingText(engine::TimeSpan left) const {
  return StringUtil::GetShortTimeSpanString(left);
}
