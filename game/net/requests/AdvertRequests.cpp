#include "game/net/requests/AdvertRequests.h"

#include "game/data/HudNews.h"
#include "game/jobs/AssetJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "schema/wire/Advert.h"

namespace NetworkHelper {
namespace {

// Returns false after success. Otherwise warns the player, with the advert's number for the log, and returns true.
template <class Ack>
bool WarnOfAdvert(const std::shared_ptr<Ack>& ack, std::int32_t advertRefID) {
  if (ack->Result() == Kivra::AdvertResult::Success) return false;
  Warn(NameText(ack->Result()) + "_" + ToNumberString(advertRefID), ack);
  return true;
}

}  // namespace

Context SendAdvertRewardCollect(std::int32_t advertRefID, AdvertRewardCallback resCallback) {
  auto request = New<Kivra::AdvertRewardCollectReq>();
  request->SetAdvertRef(advertRefID);
  return WithAnswer<Kivra::AdvertRewardCollectAck>(SendToTS(request), [=](const auto& ack) {
    if (WarnOfAdvert(ack, advertRefID)) return;
    if (resCallback) {
      resCallback(ack, AssetsOf(*ack));
    } else {
      JobHelper::Push(Jobs::AcquireAssets({}, AssetsOf(*ack), false));
    }
    Apply(ack->AdvertChangeList());
    JobHelper::Push([] { HudNews::NewIcon = true; });  // updates the marks for new content
  });
}

Context SendAdvertAbandon(std::int32_t advertRefID) {
  auto request = New<Kivra::AdvertAbandonReq>();
  request->SetAdvertRef(advertRefID);
  return Tell<Kivra::AdvertAbandonAck>(request, [](auto& ack) { Apply(ack.AdvertChangeList()); });
}

Context SendAdvertFailRewardCollect(std::int32_t advertRefID) {
  RewardAds::DeferAdvertRewardAt(advertRefID);
  auto request = New<Kivra::AdvertFailRewardCollectReq>();
  request->SetAdvertRef(advertRefID);
  return WithAnswer<Kivra::AdvertFailRewardCollectAck>(SendToTS(request), [=](const auto& ack) {
    if (WarnOfAdvert(ack, advertRefID)) return;
    JobHelper::Push(Jobs::AcquireAssets({}, AssetsOf(*ack), false));
    Apply(ack->AdvertChangeList());
  });
}

}  // namespace NetworkHelper
