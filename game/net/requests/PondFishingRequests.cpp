#include "game/net/requests/PondFishingRequests.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/PondFishing.h"

void NetworkHelper::SendPondFishingContestRewardInfo() {
  engine::Pending("NetworkHelper.SendPondFishingContestRewardInfo");
}

namespace NetworkHelper {

void SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler, Core::Action<> cancelHandler) {
  using enum Kivra::PondFishingContestResult;
  WithAnswer<Kivra::PondFishingPlayBeginAck>(SendToTS(New<Kivra::PondFishingPlayBeginReq>()), [=](const auto& ack) {
    if (ack->Result() == Success) {
      Follow(fishingHandler, ack->FishRef(), ack->FishSize());
      return JobHelper::Push(Jobs::ApplyPondFishingActionCue());
    }
    if (ack->Result() != NotOpened) Warn(ResultName(ack->Result()), ack);
    Follow(cancelHandler);
  });
}

static void EndPondPlay(Kivra::PondFishingPlayResult outcome, std::int32_t fishRef, std::int32_t fishSize,
                        std::int32_t seconds, std::int32_t ticketRef) {
  using enum Kivra::PondFishingContestResult;
  auto request = New<Kivra::PondFishingPlayEndReq>();
  request->SetFishRef(fishRef);
  request->SetFishSize(fishSize);
  request->SetPlayTimeSec(seconds);
  request->SetPlayResult(outcome);
  request->SetTicketRef(ticketRef);
  const auto& resident = DataManager::Instance().Resident;
  std::int64_t residentID = resident ? resident->ID : 0;
  WithAnswer<Kivra::PondFishingPlayEndAck>(SendToTS(request), [=](const auto& ack) {
    // The ticket is spent however it has ended.
    auto assets = ApplyAssets(AssetsOf(*ack));
    ApplyNonAssets(NonAssetsOf(*ack));
    if (ack->Result() == NotOpened || ack->Result() == BadPlayTime) return;
    if (ack->Result() != Success) return Warn(ResultName(ack->Result()), ack);
    if (outcome == Kivra::PondFishingPlayResult::Catch && !ack->PondFishingContestChangeList().empty())
      JobHelper::Push(Jobs::ApplyPondFishingContestChange(ack->PondFishingContestChangeList(), false));
    Log(&EventLogManager::OnPondFishingPlay, residentID, fishRef, fishSize, static_cast<std::int32_t>(outcome), assets);
  });
}

void SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds, std::int32_t ticketRef) {
  EndPondPlay(Kivra::PondFishingPlayResult::Catch, fishRef, fishSize, seconds, ticketRef);
}

void SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef) {
  EndPondPlay(Kivra::PondFishingPlayResult::Miss, fishRef, fishSize, seconds, ticketRef);
}

}  // namespace NetworkHelper
