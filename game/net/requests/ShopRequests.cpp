#include "game/net/requests/ShopRequests.h"

#include "engine/platform/Log.h"
#include "game/data/player/AssetArgs.h"
#include "game/jobs/EventJobs.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"

#include <utility>

namespace NetworkHelper {
namespace {

template <class Request, class Ack, class Changes>
Context SendMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems, std::int32_t amountOfCrystal,
                            Changes changesOf) {
  auto request = std::make_shared<Request>();
  request->SetItemList(std::move(lackItems));
  request->SetCostCrystal(amountOfCrystal);
  return WithResult<Ack>(SendToTS(request), [changesOf](const std::shared_ptr<Ack>& ack) {
    ApplyAssets(AssetArgs().Set(ack->MoneyChangeList()).Set(changesOf(*ack)));
    JobHelper::Push(Jobs::ApplyMoneyAchieveEventChanges(ack->MoneyAchieveEventChangeList()));
    engine::Pending("EventLogManager.OnItemBuyNow");
  });
}

}  // namespace

Context SendSiloMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  return SendMaterialItemBuy<Kivra::SiloItemBuyNowReq, Kivra::SiloItemBuyNowAck>(
      std::move(lackItems), amountOfCrystal, [](auto& ack) { return ack.SiloChangeList(); });
}

Context SendBarnMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  return SendMaterialItemBuy<Kivra::BarnItemBuyNowReq, Kivra::BarnItemBuyNowAck>(
      std::move(lackItems), amountOfCrystal, [](auto& ack) { return ack.BarnChangeList(); });
}

}  // namespace NetworkHelper
