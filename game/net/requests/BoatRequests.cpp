/*
 * Sends the requests of a boat's round: adding it, exchanging, filling and closing its boxes,
 * skipping the wait and collecting the reward. One helper builds the requests and sets the boat's
 * reference, and each successful answer brings a list of boat changes that updates the local data.
 * The event log is written from the success callbacks, often with what the apply calls have
 * returned.
 */
#include "game/net/requests/BoatRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Boat.h"

namespace NetworkHelper {

// Works for a message type that has SetBoatRef(), and returns the concrete type so that callers
// can set further fields.
template <class Request>
static std::shared_ptr<Request> NewForBoat(std::int32_t boatRefID) {
  auto request = New<Request>();
  request->SetBoatRef(boatRefID);
  return request;
}

Context SendBoatAdd(std::int32_t boatRefID) {
  return Ask<Kivra::BoatAddAck>(NewForBoat<Kivra::BoatAddReq>(boatRefID), [=](auto& ack) {
    // ApplyAssets, unlike Acquire, does not let the assets fly in.
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.BoatChangeList());
    Log(&EventLogManager::OnBoatAdd, boatRefID, assets);
  });
}

Context SendBoatSwitch(std::int32_t boatRefID) {
  return Ask<Kivra::BoatSwitchAck>(NewForBoat<Kivra::BoatSwitchReq>(boatRefID), [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.BoatChangeList());
    Log(&EventLogManager::OnBoatSwitch, boatRefID, assets);
  });
}

// Applies the changes that follow when boxes are closed, whoever has filled them.
template <class Ack>
static EventLogArgs ApplyClosedBoxes(Ack& ack) {
  // Both results are kept, because the callers log them after the changes have been applied.
  auto assets = Acquire(AssetsOf(ack));
  auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
  Apply(ack.AchievementChangeList(), ack.BoatChangeList(), ack.GoalItemEventChangeList(),
        ack.GoalAchieveEventChangeList());
  return {assets, nonAssets};
}

Context SendBoatBoxSupply(std::int32_t boatRefID, std::vector<std::int16_t> boxNoList) {
  auto request = NewForBoat<Kivra::BoatBoxSupplyReq>(boatRefID);
  request->SetBoxNoList(boxNoList);
  return Ask<Kivra::BoatBoxSupplyAck>(request, [=](auto& ack) {
    EventLogArgs changes = ApplyClosedBoxes(ack);
    // Logs one event per box, but each carries the changes of the whole answer. Boxes 2 and 5 give
    // two events with the same changes, so these must not be added up.
    for (std::int16_t boxNo : boxNoList) Log(&EventLogManager::OnBoatBoxSupply, boatRefID, boxNo, changes);
  });
}

Context SendBoatHelp(std::int32_t boatRefID, std::int16_t boxNo) {
  auto request = NewForBoat<Kivra::BoatBoxNeedHelpReq>(boatRefID);
  request->SetBoxNo(boxNo);
  return Ask<Kivra::BoatBoxNeedHelpAck>(request, [=](auto& ack) {
    Apply(ack.BoatChangeList());
    Log(&EventLogManager::OnBoatBoxNeedHelp, boatRefID, boxNo);
  });
}

Context SendBoatHelpConfirm(std::int32_t boatRefID, std::int16_t boxNo) {
  auto request = NewForBoat<Kivra::BoatBoxHelpCloseReq>(boatRefID);
  request->SetBoxNo(boxNo);
  // ApplyClosedBoxes() runs as an argument of the log call. Whoever removes the logging must keep
  // that call, or the closed box is no longer applied.
  return Ask<Kivra::BoatBoxHelpCloseAck>(
      request, [=](auto& ack) { Log(&EventLogManager::OnBoatBoxHelpClose, boatRefID, boxNo, ApplyClosedBoxes(ack)); });
}

Context SendBoatBoxSupplyItem(std::int32_t boatRefID, std::int16_t boxNo) {
  // Read when the request is sent, because the value may differ by the time the answer arrives.
  std::int64_t residentID = ResidentID();
  auto request = NewForBoat<Kivra::BoatBoxSupplyHelpReq>(boatRefID);
  request->SetBoxNo(boxNo);
  return Ask<Kivra::BoatBoxSupplyHelpAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    // The result is dropped here, so the event below carries the assets only.
    ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.BoatChangeList());
    Log(&EventLogManager::OnBoatBoxSupplyHelp, residentID, boatRefID, boxNo, assets);
  });
}

Context SendBoatRewardCoolTimeSkip(std::int32_t boatRefID, std::int32_t crystal) {
  auto request = NewForBoat<Kivra::BoatRewardCoolTimeSkipReq>(boatRefID);
  request->SetCostCrystal(crystal);
  return Ask<Kivra::BoatRewardCoolTimeSkipAck>(request, [](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.BoatChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnBoatRewardCoolTimeSkip, assets);
  });
}

Context SendBoatRewardCoolTimeSkipByAd(std::int32_t boatRefID) {
  auto request = NewForBoat<Kivra::BoatRewardCoolTimeSkipByAdvertReq>(boatRefID);
  return Ask<Kivra::BoatRewardCoolTimeSkipByAdvertAck>(request, [=](auto& ack) {
    Apply(ack.TokenChangeList(), ack.BoatChangeList());
    Log(&EventLogManager::OnBoatSkipByAD, boatRefID);
  });
}

Context SendBoatRewardCollectItem(std::int32_t boatRefID) {
  return Ask<Kivra::BoatRewardCollectAck>(NewForBoat<Kivra::BoatRewardCollectReq>(boatRefID), [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.BoatChangeList());
    Log(&EventLogManager::OnBoatRewardCollect, boatRefID, assets);
  });
}

}  // namespace NetworkHelper
