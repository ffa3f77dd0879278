/*
 * Sends the requests about the avatar's looks, its worn clothes, its cabinet and its bag, and
 * applies the changes in the answers. The three requests that replace the looks share a builder
 * and end alike: the outfit is applied, a new picture is queued, and the character is dressed as
 * stored. The others mostly apply the lists of their answer, and log what was paid or won.
 */
#include "game/net/requests/OutfitRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Outfit.h"

namespace NetworkHelper {

// All four refs have the same type, so the compiler does not notice swapped arguments. The order
// is face, skin color, hair, hair color.
template <class Request>
static std::shared_ptr<Request> NewLookRequest(std::int32_t faceRef, std::int32_t skinColorRef, std::int32_t hairRef,
                                               std::int32_t hairColorRef) {
  auto request = New<Request>();
  request->SetFaceRef(faceRef);
  request->SetSkinColorRef(skinColorRef);
  request->SetHairRef(hairRef);
  request->SetHairColorRef(hairColorRef);
  return request;
}

// Call this after applying the outfit changes. The picture is taken in a job, so that it follows
// changes queued before it and does not show the old looks.
static void RetakeAvatarPicture() {
  JobHelper::Push([] { UIManager::Instance().TakeMyAvatarPicture(); });
}

Context SendOutfitOriginReplace(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                std::int32_t hairRef, std::int32_t hairColorRef) {
  auto request = NewLookRequest<Kivra::OutfitOriginReplaceReq>(faceRef, skinColorRef, hairRef, hairColorRef);
  request->SetGender(gender);
  auto onSuccess = [](auto& ack) {
    Apply(ack.OutfitChangeList());
    // The flag comes from the answer and is copied into the job, which runs when the handler has
    // returned.
    JobHelper::Push([isUsedUp = ack.OutfitOriginReplaced()] { Me().OutfitOriginReplaced = isUsedUp; });
    RetakeAvatarPicture();
    Log(&EventLogManager::OnOutfitOriginReplace, {});
  };
  // Then() also covers a refusal, for which the success handler does not run. The character would
  // otherwise keep wearing looks that were not stored.
  return Ask<Kivra::OutfitOriginReplaceAck>(request, onSuccess)->Then(Jobs::DressPlayerAsStored);
}

Context SendOutfitOriginReplaceCrystal(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                       std::int32_t hairRef, std::int32_t hairColorRef) {
  auto request = NewLookRequest<Kivra::OutfitOriginReplaceReq2>(faceRef, skinColorRef, hairRef, hairColorRef);
  request->SetGender(gender);
  // Unlike the free replacement, this one has a price: the money changes are applied and logged,
  // and OutfitOriginReplaced is left alone.
  auto onSuccess = [](auto& ack) {
    Apply(ack.OutfitChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    RetakeAvatarPicture();
    Log(&EventLogManager::OnOutfitOriginReplace, ack.MoneyChangeList());
  };
  return Ask<Kivra::OutfitOriginReplaceAck2>(request, onSuccess)->Then(Jobs::DressPlayerAsStored);
}

Context SendOutfitBeautyReplace(std::int32_t faceRefId, std::int32_t skinColorRefID, std::int32_t hairRefId,
                                std::int32_t hairColorRefID) {
  auto request = NewLookRequest<Kivra::OutfitBeautyReplaceReq>(faceRefId, skinColorRefID, hairRefId, hairColorRefID);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.OutfitChangeList());
    // Looks that were bought now are recorded as owned. If the player already had all of them, the
    // list is empty and no job is pushed.
    JobHelper::PushIf(!ack.NewBoughtList().empty(), Jobs::ApplyBeautyBougthChange(ack.NewBoughtList()));
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    RetakeAvatarPicture();
    // The log takes the hair first and then the face, unlike the request, so the arguments cannot
    // be copied from one call to the other.
    Log(&EventLogManager::OnOutfitBeautyReplace, hairRefId, hairColorRefID, faceRefId, skinColorRefID,
        ack.MoneyChangeList());
  };
  return Ask<Kivra::OutfitBeautyReplaceAck>(request, onSuccess)->Then(Jobs::DressPlayerAsStored);
}

Context SendOutfitAdd(std::int32_t equipmentRef) {
  auto request = New<Kivra::OutfitAddReq>();
  request->SetEquipmentRef(equipmentRef);
  return Ask<Kivra::OutfitAddAck>(request, [](auto& ack) { Apply(ack.OutfitChangeList()); });
}

Context SendOutfitRemove(Kivra::Blueprint::Socket socket) {
  auto request = New<Kivra::OutfitRemoveReq>();
  request->SetSocket(socket);
  // After a failure the stored outfit still has the piece, so the character is put back into it.
  // After a success the applied change is enough.
  return Ask<Kivra::OutfitRemoveAck>(request, [](auto& ack) { Apply(ack.OutfitChangeList()); })
      ->OnFailure(Jobs::DressPlayerAsStored);
}

// A move changes the cabinet and the bag together, so both lists of the answer are applied,
// whichever way the piece goes.
template <class Request, class Ack>
static Context MoveClothes(std::int32_t equipmentRef) {
  auto request = New<Request>();
  request->SetEquipmentRef(equipmentRef);
  return Ask<Ack>(request, [](auto& ack) { Apply(ack.ClothCabinetChangeList(), ack.ClothBagChangeList()); });
}

Context SendClothCabinetAddItem(std::int32_t equipmentRef) {
  return MoveClothes<Kivra::ClothCabinetItemAddReq, Kivra::ClothCabinetItemAddAck>(equipmentRef);
}

// The messages are named from the cabinet's side: putting a piece into the bag is a removal from
// the cabinet.
Context SendClothBagAddItem(std::int32_t equipmentRef) {
  return MoveClothes<Kivra::ClothCabinetItemRemoveReq, Kivra::ClothCabinetItemRemoveAck>(equipmentRef);
}

Context SendClothBagCapacityExpand(std::int32_t clothBagRef, Kivra::Blueprint::ClothBagType clothBagType) {
  auto request = New<Kivra::ClothBagCapacityExpandReq>();
  request->SetClothBagRef(clothBagRef);
  request->SetClothBagType(clothBagType);
  return Ask<Kivra::ClothBagCapacityExpandAck>(request, [=](auto& ack) {
    // The result is kept for the log, which tells what the larger bag has cost.
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.ClothBagChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnClothBagCapacityExpand, clothBagRef, assets);
  });
}

Context SendClothCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler) {
  auto request = New<Kivra::ClothCollectionRewardCollectReq>();
  request->SetCollectionRef(collectionRefID);
  return Ask<Kivra::ClothCollectionRewardCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.ClothCollectionChangeList());
    Log(&EventLogManager::OnClothCollectionRewardCollect, collectionRefID, assets);
    // Reached only after a success and as the last step, when the reward has been acquired and the
    // player can put it on.
    Follow(equipHandler);
  });
}

}  // namespace NetworkHelper
