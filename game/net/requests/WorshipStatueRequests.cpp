/*
 * Handles buying, placing, moving and removing statues, worshipping them, and asking about their
 * state and rewards. Building changes are applied straight from the answers, while what the player
 * owns and the latest worship query are kept in WorShipStatueSaveData, with time marks that are
 * touched on a change. Worshipping starts a chain: the answer queues the ceremony, the ceremony is
 * given the rewards to hand out, and these are followed by a fresh query. Several requests replace
 * the automatic warning with one common alert.
 */
#include "game/net/requests/WorshipStatueRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/ActivityBuilding.h"

NetworkHelper::Context NetworkHelper::SendGetWorShipStatueSbtReq() {
  auto onSuccess = [](auto& ack) {
    // Only a list that was really sent replaces the stored one, so a missing field does not wipe
    // the buildings. The list is copied into the job, which may run after the answer is gone.
    JobHelper::PushIf(ack.isset.AvatarActBuildingList, [list = ack.AvatarActBuildingList()] {
      DataManager::Instance().WorShipStatueSaveData->avatarActBuildings = list;
    });
    // The job is built from the list in any case, but queued only if the field was sent.
    JobHelper::PushIf(ack.isset.ContractAddressList, Jobs::ApplyWorShipData(ack.ContractAddressList()));
  };
  return Ask<Kivra::AvatarWorshipStatueSbtAck>(New<Kivra::AvatarWorshipStatueSbtReq>(), onSuccess)->NoAutoWarning();
}

namespace NetworkHelper {

// Goes together with NoAutoWarning() in the requests below, so that a refusal shows this alert in
// place of the general warning.
static void AlertStatueRefuses() { WidgetManager::Instance().Alert(AlertMessageType::Info, "Event_Building_05"); }

Context SendActivityBuildingBuyReq(std::int32_t buildingRef, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                                   std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::ActivityBuildingBuyReq>();
  request->SetBuildingRef(buildingRef);
  request->SetMoneyPay(std::move(cost));
  auto onSuccess = [nextFun](auto& ack) {
    // The bought building is added to the assets, so that it is applied with them and appears in
    // the same log entry.
    auto assets = ApplyAssets(AssetsOf(ack).Set(ack.AvatarActBuildingChangeBase()));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnArtifactItemBuy, assets);
    Follow(nextFun);
  };
  // `nextFun` belongs to success and `failFun` to failure, so a caller that waits for the end
  // needs both.
  return Ask<Kivra::ActivityBuildingBuyAck>(request, onSuccess)->OnFailure(failFun);
}

Context SendAvatarActivityBuildingAddReq(std::int32_t buildingRef, std::shared_ptr<Kivra::GrPos> pos,
                                         Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::AvatarActivityBuildingAddReq>();
  request->SetBuildingRef(buildingRef);
  SetPlace(*request, std::move(pos), dir);
  auto onSuccess = [buildingRef](auto& ack) {
    Apply(ack.AvatarActBuildingChangeBase(), ack.ActBuildingChangeBase());
    Apply(ack.FieldPointChangeList(), buildingRef, IdentifierType::WorShipStatue);
  };
  return Ask<Kivra::AvatarActivityBuildingAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendActivityBuildingMoveReq(std::int64_t buildingNo, std::shared_ptr<Kivra::GrPos> pos,
                                    Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::ActivityBuildingMoveReq>();
  // The number must fit into the 32 bits of the wire format, here and when removing.
  request->SetBuildingNo(static_cast<std::int32_t>(buildingNo));
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::ActivityBuildingMoveAck>(request, [](auto& ack) { Apply(ack.ActBuildingChangeBase()); })
      ->NoAutoWarning()
      ->OnFailure(AlertStatueRefuses)
      ->Then(nextFun);
}

Context SendActivityBuildingRemoveReq(std::int64_t buildingNo, std::int32_t) {
  auto request = New<Kivra::ActivityBuildingRemoveReq>();
  request->SetBuildingNo(static_cast<std::int32_t>(buildingNo));
  auto onSuccess = [](auto& ack) {
    Apply(ack.AvatarActBuildingChangeBase(), ack.ActBuildingChangeBase());
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::WorShipStatue);
  };
  return Ask<Kivra::ActivityBuildingRemoveAck>(request, onSuccess)->NoAutoWarning()->OnFailure(AlertStatueRefuses);
}

Context SendGetWorShipStatueReq(std::int32_t buildingRef, engine::Vector2 pos) {
  auto request = New<Kivra::AvatarWorshipStatueReq>();
  request->SetBuildingRef(buildingRef);
  // `isStillHere` is made when the request is sent, so it refers to the screen from which the
  // player started worshipping, not to the one open when the answer arrives.
  auto onSuccess = [buildingRef, pos, isStillHere = UIManager::Instance().StillHere()](auto&, auto ack) {
    // Not run here but handed to the ceremony job. It copies the shared answer, which therefore
    // lives until the rewards have been given.
    auto reward = [=] {
      Apply(ack->EquipChangeList());
      // The equipment is applied in the line above and added here as well, so that it flies in
      // with the other rewards.
      Acquire(AssetsOf(*ack).Set(ack->EquipChangeList()), pos);
      // The stored query still describes the time before this worship. The new one replaces it and
      // needs no callback.
      JobHelper::Push([buildingRef] { SendAvatarWorshipStatueQueryReq(buildingRef, {}); });
    };
    // Queued ahead of the ceremony, so whoever watches PrayedAt does not have to wait for the
    // animation to end.
    JobHelper::Push([] { DataManager::Instance().WorShipStatueSaveData->PrayedAt.Touch(); });
    JobHelper::Push(Jobs::StarWorShipStuateAni(isStillHere, reward));
  };
  return Ask<Kivra::AvatarWorshipStatueAck>(request, onSuccess)->NoAutoWarning()->OnFailure(AlertStatueRefuses);
}

Context SendAvatarWorshipStatueQueryReq(std::int32_t buildingRef, Core::Action<> ac) {
  auto request = New<Kivra::AvatarWorshipStatueQueryReq>();
  request->SetBuildingRef(buildingRef);
  auto onSuccess = [ac](auto&, auto ack) {
    WorShipStatueSaveData& statues = *DataManager::Instance().WorShipStatueSaveData;
    // The shared answer itself is stored, not a copy of its fields. It has to be in place before
    // the mark is touched and before `ac` is called, as both may lead to code that reads it.
    statues.NowavatarWorshipStatueQuery = ack;
    statues.AskedAt.Touch();
    if (ac) ac();
  };
  return Ask<Kivra::AvatarWorshipStatueQueryAck>(request, onSuccess)->NoAutoWarning()->OnFailure(AlertStatueRefuses);
}

Context SendWorshipStatueRewardQueryReq(std::int32_t buildingRef, GOAction<WorshipRewards>::Pointer nextFun) {
  auto request = New<Kivra::WorshipStatueRewardQueryReq>();
  request->SetBuildingRef(buildingRef);
  // Not AskFreely(): the answer to a second touch would open the list again, even if the player has closed it.
  return Ask<Kivra::WorshipStatueRewardQueryAck>(request, [nextFun](auto& ack) {
    // An empty list counts as nothing to show, so `nextFun` is not called for it. A caller must
    // not rely on it to learn that the request has ended.
    if (nextFun && !ack.RewardList().empty()) nextFun->Do(ack.RewardList());
  });
}

}  // namespace NetworkHelper
