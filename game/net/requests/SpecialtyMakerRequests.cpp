/*
 * Sends the requests about specialty makers: placing, moving and removing them, helping at them,
 * collecting their product and improving them. Requests about an existing maker start from
 * NewForMaker, which fills in its number, while adding a maker and skipping the cool time start
 * from an empty request. Success handlers apply the assets first, where there are any, then the
 * maker changes, and log last where they log. RefitMaker builds the shared handler for removal,
 * level and grade. Several functions take a design reference that is never sent and serves only
 * the log.
 */
#include "game/net/requests/SpecialtyMakerRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/production/SpecialtyMakerJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Specialty.h"

namespace NetworkHelper {
namespace {

// Request can't be deduced from the argument, so callers name it. Makers are keyed by 64-bit
// numbers in the game data, but the message is given a 32-bit one, so specialtyNo must not exceed
// 2,147,483,647.
template <class Request>
std::shared_ptr<Request> NewForMaker(std::int64_t specialtyNo) {
  auto request = New<Request>();
  request->SetSpecialtyMakerNo(static_cast<std::int32_t>(specialtyNo));
  return request;
}

// Returns the success handler for removing a maker, raising its level and raising its grade. The log gets the maker's
// design as it is after the change.
auto RefitMaker(std::int64_t specialtyNo, void (EventLogManager::*entry)(std::int32_t, const AssetArgs&),
                GOAction<>::Pointer successHandler = {}) {
  // The maker is looked up while the request is being built, not when the answer arrives, because
  // applying a removal can take it out of SpecialtyMakers, and the log still needs it. The lookup
  // gives null for an unknown number, which the job below checks.
  return [=, maker = GetOrNull(DataManager::Instance().SpecialtyMakers, specialtyNo)](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.SpecialtyMakerChangeList());
    // SendSpecialtyMakerAdd passes the maker's design reference as the second argument here, while
    // this handler passes 0.
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::SpecialtyMaker);
    // The design is read inside the job and not here, so that the log sees it after the change.
    // The assets are copied into the job, since ack belongs to the handler. If the maker or its
    // design is missing, no entry is written.
    JobHelper::Push([=] {
      if (maker && maker->SpecialtyMakerRef)
        (EventLogManager::Instance().*entry)(maker->SpecialtyMakerRef->ID(), assets);
    });
    // Reached on success only, whereas the ackHandler of the callers is attached with Then.
    // SendSpecialtyMakerRemove passes no handler, so an empty one must be allowed here.
    Follow(successHandler);
  };
}

}  // namespace

Context SendSpecialtyMakerAdd(std::int32_t specialtyMakerRefID, std::shared_ptr<Kivra::GrPos> pos,
                              Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun) {
  // A new maker has no number yet, so the request names its design instead and can't use
  // NewForMaker.
  auto request = New<Kivra::SpecialtyMakerAddReq>();
  request->SetSpecialtyRef(specialtyMakerRefID);
  SetPlace(*request, std::move(pos), direction);
  auto onSuccess = [specialtyMakerRefID](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.SpecialtyMakerChangeList());
    Apply(ack.FieldPointChangeList(), specialtyMakerRefID, IdentifierType::SpecialtyMaker);
    Log(&EventLogManager::OnSpecialtyMakerAdd, specialtyMakerRefID, assets);
  };
  return Ask<Kivra::SpecialtyMakerAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendSpecialtyMakerRemove(std::int64_t specialtyNo) {
  // The maker is looked up in RefitMaker before the request goes out, so the log can still name
  // its design after the removal.
  return Ask<Kivra::SpecialtyMakerRemoveAck>(NewForMaker<Kivra::SpecialtyMakerRemoveReq>(specialtyNo),
                                             RefitMaker(specialtyNo, &EventLogManager::OnSpecialtyMakerRemove));
}

Context SendSpecialtyMakerMove(std::int64_t specialtyNo, std::shared_ptr<Kivra::GrPos> pos,
                               Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun) {
  auto request = NewForMaker<Kivra::SpecialtyMakerMoveReq>(specialtyNo);
  SetPlace(*request, std::move(pos), direction);
  // A move changes neither assets nor field points, so the maker list is all there is to apply.
  return Ask<Kivra::SpecialtyMakerMoveAck>(request, [](auto& ack) { Apply(ack.SpecialtyMakerChangeList()); })
      ->Then(nextFun);
}

Context SendSpecialtyMakerHanderTarget(std::int64_t specialtyNo, Kivra::SpecialtyMakerHanderTargetType handerTarget) {
  auto request = NewForMaker<Kivra::SpecialtyMakerHanderTargetReq>(specialtyNo);
  request->SetHanderTarget(handerTarget);
  return Ask<Kivra::SpecialtyMakerHanderTargetAck>(request, [](auto& ack) { Apply(ack.SpecialtyMakerChangeList()); });
}

Context SendSpecialtyMakerHand(std::int64_t specialtyNo, std::int32_t specialtyRefID, std::int64_t guildId) {
  auto request = NewForMaker<Kivra::SpecialtyMakerHandReq>(specialtyNo);
  request->SetGuildId(guildId);
  // specialtyRefID isn't sent and is kept for the log alone. ResidentID is read now and stored, so
  // the log names the owner of the town where help was offered, even if the player has moved on
  // before the answer.
  return Ask<Kivra::SpecialtyMakerHandAck>(request, [specialtyRefID, ownerID = ResidentID()](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.SpecialtyMakerChangeList());
    // The player's own state as a helper is separate from the maker's, so it is applied by a job
    // of its own. SendAvatarSpecialtyMakerHandCoolTimeSkip updates it in the same way.
    JobHelper::Push(Jobs::ApplySpecialtyHandInfo(ack.HandInfo()));
    Log(&EventLogManager::OnSpecialtyMakerHand, specialtyRefID, ownerID, {assets, nonAssets});
  });
}

Context SendSpecialtyMakerHanderConfirm(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID,
                                        std::int64_t handerID, bool handerAccept) {
  auto request = NewForMaker<Kivra::SpecialtyMakerHanderConfirmReq>(specialtyNo);
  request->SetHanderAccept(handerAccept);
  // The message carries just the maker's number and the decision. specialtyMakerRefID and handerID
  // are captured for the log, which gets empty AssetArgs because nothing is gained by confirming.
  return Ask<Kivra::SpecialtyMakerHanderConfirmAck>(request, [=](auto& ack) {
    Apply(ack.SpecialtyMakerChangeList());
    Log(&EventLogManager::OnSpecialtyMakerHanderConfirm, specialtyMakerRefID, handerID, handerAccept, AssetArgs());
  });
}

Context SendAvatarSpecialtyMakerHandCoolTimeSkip(std::int32_t costCrystal, GOAction<>::Pointer nextFun) {
  // The waiting time belongs to the player and not to a maker, so no maker number is set.
  auto request = New<Kivra::AvatarSpecialtyMakerHandCoolTimeSkipReq>();
  request->SetCostCrystal(costCrystal);
  auto onSuccess = [](auto& ack) {
    JobHelper::Push(Jobs::ApplySpecialtyHandInfo(ack.HandInfo()));
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnSpecialtyMakerHandCoolTimeSkip, ack.MoneyChangeList());
  };
  return Ask<Kivra::AvatarSpecialtyMakerHandCoolTimeSkipAck>(request, onSuccess)->Then(nextFun);
}

Context SendSpecialtyMakerCollect(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID, engine::Vector3 position,
                                  GOAction<>::Pointer nextFun) {
  // position is where the product appears, and specialtyMakerRefID is for the log. Both are
  // copied, as the answer comes after this function has returned.
  auto onSuccess = [specialtyMakerRefID, position](auto& ack) {
    auto assets = AcquireInField(AssetsOf(ack), position, 0);
    Apply(ack.SpecialtyMakerChangeList());
    Log(&EventLogManager::OnSpecialtyMakerCollect, specialtyMakerRefID, assets);
  };
  // A full barn is answered with the storage window rather than a plain message. It is opened from
  // a UI job and not directly from the handler.
  auto tellBarnIsFull = [] {
    JobHelper::PushUI(false, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Barn); });
  };
  // Then is attached after OnCatch, and nextFun also runs when the barn was full, so it must not
  // assume that the product was collected.
  return Ask<Kivra::SpecialtyMakerCollectAck>(NewForMaker<Kivra::SpecialtyMakerCollectReq>(specialtyNo), onSuccess)
      ->OnCatch(Kivra::SpecialtyResult::OverflowStorage, tellBarnIsFull)
      ->Then(nextFun);
}

Context SendSpecialtyMakerLevelUp(std::int64_t specialtyNo, GOAction<>::Pointer ackHandler,
                                  GOAction<>::Pointer successHandler) {
  // The two handlers differ in when they run: successHandler goes into RefitMaker and needs a
  // success, while ackHandler also runs after a refusal.
  return Ask<Kivra::SpecialtyMakerLevelUpAck>(
             NewForMaker<Kivra::SpecialtyMakerLevelUpReq>(specialtyNo),
             RefitMaker(specialtyNo, &EventLogManager::OnSpecialtyMakerLevelUp, successHandler))
      ->Then(ackHandler);
}

Context SendSpecialtyMakerUpgrade(std::int64_t specialtyNo, std::int32_t materialSpecialtyRef,
                                  GOAction<>::Pointer ackHandler, GOAction<>::Pointer successHandler) {
  auto request = NewForMaker<Kivra::SpecialtyMakerUpgradeReq>(specialtyNo);
  // Names the design of the maker to be used up, not the number of a particular one.
  request->SetMaterialSpecialtyRef(materialSpecialtyRef);
  return Ask<Kivra::SpecialtyMakerUpgradeAck>(
             request, RefitMaker(specialtyNo, &EventLogManager::OnSpecialtyMakerUpgrade, successHandler))
      ->Then(ackHandler);
}

}  // namespace NetworkHelper
