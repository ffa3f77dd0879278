/*
 * Sends the requests to collect an advert's reward, to abandon an advert and to collect the reward
 * for a failed one. The handlers turn the answers into queued jobs, with Apply() for the advert's
 * own changes. Both reward requests first ask WarnOfAdvert(), which ends the handler on any result
 * but Success, so that neither assets nor advert changes are taken from such an answer.
 */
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
  auto onAnswer = [=](auto& ack, auto kept) {
    if (WarnOfAdvert(kept, advertRefID)) return;
    // A callback gets the assets instead of the queue and has to see to them itself. The advert
    // changes below are applied in both cases.
    if (resCallback) {
      resCallback(kept, AssetsOf(ack));
    } else {
      JobHelper::Push(Jobs::AcquireAssets({}, AssetsOf(ack), false));
    }
    Apply(ack.AdvertChangeList());
    JobHelper::Push([] { HudNews::NewIcon = true; });  // updates the marks for new content
  };
  // WarnOfAdvert() gives the warning that names the advert, so the automatic one is turned off.
  return WithAnswer<Kivra::AdvertRewardCollectAck>(request, onAnswer)->NoAutoWarning();
}

Context SendAdvertAbandon(std::int32_t advertRefID) {
  auto request = New<Kivra::AdvertAbandonReq>();
  request->SetAdvertRef(advertRefID);
  return Ask<Kivra::AdvertAbandonAck>(request, [](auto& ack) { Apply(ack.AdvertChangeList()); });
}

Context SendAdvertFailRewardCollect(std::int32_t advertRefID) {
  // Comes before the request is made, so it takes effect whatever the answer is.
  RewardAds::DeferAdvertRewardAt(advertRefID);
  auto request = New<Kivra::AdvertFailRewardCollectReq>();
  request->SetAdvertRef(advertRefID);
  auto onAnswer = [=](auto& ack, auto kept) {
    if (WarnOfAdvert(kept, advertRefID)) return;
    JobHelper::Push(Jobs::AcquireAssets({}, AssetsOf(ack), false));
    Apply(ack.AdvertChangeList());
  };
  return WithAnswer<Kivra::AdvertFailRewardCollectAck>(request, onAnswer)->NoAutoWarning();
}

}  // namespace NetworkHelper
