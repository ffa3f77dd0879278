/*
 * Sends requests to combine chips into equipment, put pieces on or take them off, sell them and
 * buy chips. On success the equipment lists are applied first, and then the assets are acquired
 * where the answer has them.
 */
#include "game/net/requests/EquipmentRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Equipment.h"

namespace NetworkHelper {

Context SendEquipFragmentSynthesisReq(std::int32_t chipRefId, std::int32_t count) {
  auto request = New<Kivra::EquipFragmentSynthesisReq>();
  request->SetEquipFragmentRef(chipRefId);
  // The message holds 16 bits, so count must not exceed 32767.
  request->SetCount(static_cast<std::int16_t>(count));
  return Ask<Kivra::EquipFragmentSynthesisAck>(request, [](auto& ack) {
    Apply(ack.EquipChangeList(), ack.EquipFragmentChangeList());
    AcquireInField(AssetsOf(ack), {}, 1, true);
  });
}

Context SendEquipUpdateAllReq(bool isEquip, std::int64_t equipId, Kivra::EquipOwner owner, std::int64_t ownerId) {
  auto request = New<Kivra::EquipUpdateAllReq>();
  request->SetOwner(owner);
  request->SetOwnerId(ownerId);
  // The message takes a list, but this function changes one piece per request.
  request->SetEquipIdList({equipId});
  request->SetOperate(isEquip ? Kivra::EquipOperate::Load : Kivra::EquipOperate::Unload);
  return Ask<Kivra::EquipUpdateAllAck>(request, [](auto& ack) { Apply(ack.EquipChangeList()); })->NoAutoWarning();
}

Context SendEquipSellReq(std::vector<std::int64_t> equipIdList, engine::Vector2 targetPos) {
  auto request = New<Kivra::EquipSellReq>();
  // The list is moved into the request and must not be read afterwards.
  request->SetEquipIdList(std::move(equipIdList));
  return Ask<Kivra::EquipSellAck>(request, [targetPos](auto& ack) {
    Apply(ack.EquipChangeList());
    Acquire(AssetsOf(ack), targetPos);
  });
}

Context SendEquipmentFragmentBuyReq(std::int32_t skinShopRef) {
  auto request = New<Kivra::EquipmentFragmentBuyReq>();
  request->SetSkinShopRef(skinShopRef);
  auto onSuccess = [](auto& ack) {
    Apply(ack.EquipmentChangeList(), ack.EquipmentFragmentChangeList());
    // The lists applied above are added to the assets, so that the bought pieces and chips are
    // presented together with the rest.
    Acquire(AssetsOf(ack).Set(ack.EquipmentChangeList()).Set(ack.EquipmentFragmentChangeList()));
    Apply(ack.MoneyAchieveEventChangeList());
  };
  return Ask<Kivra::EquipmentFragmentBuyAck>(request, onSuccess);
}

}  // namespace NetworkHelper
