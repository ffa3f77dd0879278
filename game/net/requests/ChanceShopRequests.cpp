#include "game/net/requests/ChanceShopRequests.h"

#include "game/foundation/Debug.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/ChanceShop.h"

namespace NetworkHelper {
namespace {

void OpenChanceShop(std::int32_t chanceShopRef, Outcome outcome) {
  using enum Kivra::ChanceShopResult;
  for (auto result : {AlreadyExpired, AlreadyBuyChanceShop, AlreadyOpenChanceShop, AlreadyOpenOtherChanceShop})
    outcome.Catch(result, [result] { DCon::LogError("{0}", ResultName(result)); });
  auto request = New<Kivra::ChanceShopOpenReq>();
  request->SetSaleItemRef(chanceShopRef);
  Tell<Kivra::ChanceShopOpenAck>(
      request,
      [chanceShopRef](auto& ack) {
        Apply(ack.ChanceShopChangeList());
        Log(&EventLogManager::OnChanceShopOpen, chanceShopRef);
      },
      std::move(outcome));
}

}  // namespace

void SendChanceShopOpen(std::int32_t chanceShopRef) { OpenChanceShop(chanceShopRef, {}); }

void SendChanceShopOpenLogin(std::int32_t chanceShopRef) {
  OpenChanceShop(chanceShopRef, Outcome().Otherwise([](std::string result) { DCon::LogError("{0}", result); }));
}

}  // namespace NetworkHelper
