/*
 * Sends the requests to leave, open, remove and empty parcels. Each handler first applies the
 * changed parcels. Leaving and emptying a parcel then also apply goods, and opening one queues its
 * screen.
 */
#include "game/net/requests/PackageRequests.h"

#include "game/jobs/people/PostJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Package.h"

namespace NetworkHelper {

Context SendPackageAdd(std::string text, std::int32_t refID, std::int16_t itemCount,
                       std::shared_ptr<Kivra::GrPos> pos) {
  auto request = New<Kivra::PackageAddReq>();
  request->SetText(text);
  request->SetItemRef(refID);
  request->SetItemCount(itemCount);
  request->SetPos(std::move(pos));
  request->SetTownRef(ShownTownRef());
  // `receiver` is determined when the request is sent, because another town may be shown when the
  // answer comes. The text is copied into the handler for the log.
  return Ask<Kivra::PackageAddAck>(request, [text, receiver = ResidentID()](auto& ack) {
    Apply(ack.PackageChangeList());
    auto assets = ApplyAssets(AssetsOf(ack));
    if (!ack.DailyMissionChangeList().empty()) ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnPackageAdd, receiver, ack.PackageChangeList(), text, assets);
  });
}

Context SendPackageRead(std::int32_t packageNo) {
  auto request = New<Kivra::PackageReadReq>();
  request->SetPackageNo(packageNo);
  return Ask<Kivra::PackageReadAck>(request, [=](auto& ack) {
    Apply(ack.PackageChangeList());
    // Without details there is nothing to show, so the parcel's changes are applied but no screen
    // opens.
    if (!ack.PackageDetail()) return;
    JobHelper::Push([post = PickedUpPost{.number = packageNo, .parcel = ack.PackageDetail()}] {
      Jobs::ReadPost("Package Widget", post);
    });
  });
}

Context SendPackageRemove(std::int32_t packageNo) {
  auto request = New<Kivra::PackageRemoveReq>();
  request->SetPackageNo(packageNo);
  return Ask<Kivra::PackageRemoveAck>(request, [=](auto& ack) {
    Apply(ack.PackageChangeList());
    Log(&EventLogManager::OnPackageRemove, packageNo);
  });
}

Context SendPackageCollect(std::int32_t packageNo, std::int64_t senderID, std::int64_t storageFxID) {
  auto request = New<Kivra::PackageItemCollectReq>();
  request->SetPackageNo(packageNo);
  return Ask<Kivra::PackageItemCollectAck>(request, [=](auto& ack) {
    Apply(ack.PackageChangeList());
    // Silo and barn get the same effect id, so it holds for whichever of the two stores the goods
    // go to.
    auto assets = ApplyAssets(AssetsOf(ack).SetSiloFxID(storageFxID).SetBarnFxID(storageFxID));
    Log(&EventLogManager::OnPackageCollect, senderID, packageNo, assets);
  });
}

}  // namespace NetworkHelper
