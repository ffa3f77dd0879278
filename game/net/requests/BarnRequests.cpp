/*
 * Fetches barn data from the server and pushes the jobs that bring it into the game's state.
 */
#include "game/net/requests/BarnRequests.h"

#include "game/jobs/AssetJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Barn.h"

NetworkHelper::Context NetworkHelper::SendBarnItemGet() {
  return Ask<Kivra::BarnItemGetAck>(New<Kivra::BarnItemGetReq>(),
                                    [](auto& ack) { JobHelper::Push(Jobs::ApplyBarnItemSync(ack.Barn())); });
}

NetworkHelper::Context NetworkHelper::SendBarnItemDetailGet(std::int32_t barnItemRef) {
  auto request = New<Kivra::BarnItemDetailGetReq>();
  request->SetBarnItemRef(barnItemRef);
  return Ask<Kivra::BarnItemDetailGetAck>(request, [=](auto& ack) {
    // `barnItemRef` is captured from the call, so that the job knows which item the list belongs
    // to.
    JobHelper::Push(Jobs::ApplyBarnItemDetailGetSync(barnItemRef, ack.BarnDetailList()));
  });
}
