/*
 * Sends the actions on the mixer and applies the answers. NewForMixer() makes a request that
 * already names its mixer, and a sender adds whatever else the action needs. PayForMixer()
 * supplies the handler for finishing at once and for adding a slot, which differ only in their log
 * entry. The other senders bring handlers of their own.
 */
#include "game/net/requests/ArtifactMixerRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/ArtifactMixer.h"

namespace NetworkHelper {
namespace {

template <class Request>
std::shared_ptr<Request> NewForMixer(std::int64_t artifactMixerNo) {
  auto request = New<Request>();
  // The request takes a 32-bit number, so `artifactMixerNo` has to fit into one, or the cast would
  // name another mixer.
  request->SetArtifactMixerNo(static_cast<std::int32_t>(artifactMixerNo));
  return request;
}

// Makes a success handler that logs through `entry`, a member of EventLogManager. As the handler
// takes `auto&`, it fits any answer type that has these change lists.
auto PayForMixer(void (EventLogManager::*entry)(const AssetArgs&)) {
  return [entry](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.ArtifactMixerChangeList());
    Log(entry, assets);
  };
}

}  // namespace

Context SendArtifactMixerItemAdd(std::int32_t eventRef, std::int64_t artifactMixerNo,
                                 std::vector<std::int32_t> itemRefList, GOAction<>::Pointer ackHandler) {
  auto request = NewForMixer<Kivra::ArtifactMixerItemAddReq>(artifactMixerNo);
  request->SetArtifactMixerEventRef(eventRef);
  request->SetItemRefList(std::move(itemRefList));
  // Close to PayForMixer(), but without a MoneyAchieveEventChangeList to apply.
  auto onSuccess = [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.ArtifactMixerChangeList());
    Log(&EventLogManager::OnArtifactMixerItemAdd, assets);
  };
  return Ask<Kivra::ArtifactMixerItemAddAck>(request, onSuccess)->Then(ackHandler);
}

Context SendArtifactMixerItemRewardCollect(std::int64_t artifactMixerNo) {
  auto onSuccess = [](auto& ack) {
    // The assets are acquired first, since the log entry takes the result.
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.ArtifactMixerChangeList());
    Log(&EventLogManager::OnArtifactMixerItemRewardCollect, assets);
  };
  return Ask<Kivra::ArtifactMixerItemRewardCollectAck>(
      NewForMixer<Kivra::ArtifactMixerItemRewardCollectReq>(artifactMixerNo), onSuccess);
}

Context SendArtifactMixerItemFinishNow(std::int64_t artifactMixerNo, std::int32_t costCrystal,
                                       GOAction<>::Pointer ackHandler) {
  auto request = NewForMixer<Kivra::ArtifactMixerItemFinishNowReq>(artifactMixerNo);
  request->SetCostCrystal(costCrystal);
  return Ask<Kivra::ArtifactMixerItemFinishNowAck>(request, PayForMixer(&EventLogManager::OnArtifactMixerFinishNow))
      ->Then(ackHandler);
}

Context SendArtifactMixerSlotAdd(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler) {
  return Ask<Kivra::ArtifactMixerSlotAddAck>(NewForMixer<Kivra::ArtifactMixerSlotAddReq>(artifactMixerNo),
                                             PayForMixer(&EventLogManager::OnArtifactMixerSlotAdd))
      ->Then(ackHandler);
}

// Here `ackHandler` hangs on OnFailure() and not on Then() as in the other senders, so a caller
// hears nothing through it when the help has worked. No log entry is written either.
Context SendArtifactMixerHelp(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler) {
  auto onSuccess = [](auto& ack) {
    Acquire(AssetsOf(ack));
    Apply(ack.TokenChangeList(), ack.ArtifactMixerChangeList());
  };
  return Ask<Kivra::ArtifactMixerHelpAck>(NewForMixer<Kivra::ArtifactMixerHelpReq>(artifactMixerNo), onSuccess)
      ->OnFailure(ackHandler);
}

}  // namespace NetworkHelper
