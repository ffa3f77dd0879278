#include "game/net/requests/ShopRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"

#include <utility>

namespace NetworkHelper {
namespace {

template <class Request, class Ack>
Context SendMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems, std::int32_t amountOfCrystal,
                            void (EventLogManager::*logged)(const AssetArgs&)) {
  auto request = New<Request>();
  request->SetItemList(std::move(lackItems));
  request->SetCostCrystal(amountOfCrystal);
  return Ask<Ack>(request, [logged](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(logged, assets);
  });
}

}  // namespace

Context SendSiloMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  return SendMaterialItemBuy<Kivra::SiloItemBuyNowReq, Kivra::SiloItemBuyNowAck>(std::move(lackItems), amountOfCrystal,
                                                                                 &EventLogManager::OnSiloItemBuyNow);
}

Context SendBarnMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  return SendMaterialItemBuy<Kivra::BarnItemBuyNowReq, Kivra::BarnItemBuyNowAck>(std::move(lackItems), amountOfCrystal,
                                                                                 &EventLogManager::OnBarnItemBuyNow);
}

}  // namespace NetworkHelper
