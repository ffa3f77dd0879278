/*
 * Sends the requests about the shops in a town and applies the answers to the local game data.
 * Each function fills a request, hands it to Ask with a success handler and returns the Context,
 * to which some first attach a handler for a certain refusal or a follow-up. The handlers run when
 * an answer arrives, after the function has returned, so they capture what they need by value.
 * Where the gained assets are logged, they must be applied first, because the log takes the result
 * of that call.
 */
#include "game/net/requests/ShopBuildingRequests.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Shop.h"

namespace NetworkHelper {

Context SendShopMove(std::int32_t shopNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir) {
  auto request = New<Kivra::ShopMoveReq>();
  request->SetShopNo(shopNo);
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  return Ask<Kivra::ShopMoveAck>(request, [](auto& ack) { Apply(ack.ShopChangeList()); });
}

Context SendShopUpgrade(std::int32_t buildingNo) {
  auto request = New<Kivra::ShopUpgradeReq>();
  request->SetShopNo(buildingNo);
  return Ask<Kivra::ShopUpgradeAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.ShopChangeList());
    Log(&EventLogManager::OnShopConstruct, ack.ShopChangeList(), assets);
  });
}

Context SendShopItemUpdate(std::int32_t buildingNo) {
  auto request = New<Kivra::ShopItemUpdateReq>();
  request->SetShopNo(buildingNo);
  // Only the shop list is applied here, as this way of replacing the goods costs no crystals.
  // SendShopItemUpdateNow also has money changes to apply.
  return Ask<Kivra::ShopItemUpdateAck>(request, [](auto& ack) { Apply(ack.ShopChangeList()); })
      ->OnCatch(Kivra::ShopResult::BadShopSchedule);
}

Context SendShopItemUpdateNow(std::int32_t buildingNo, std::int32_t costCrystal,
                              Core::Action<> underflowCrystalHandler) {
  auto request = New<Kivra::ShopItemUpdateNowReq>();
  request->SetShopNo(buildingNo);
  request->SetCostCrystal(costCrystal);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.ShopChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnShopItemUpdateNow, buildingNo, ack.MoneyChangeList());
  };
  return Ask<Kivra::ShopItemUpdateNowAck>(request, onSuccess)->OnUnderflowCrystal(underflowCrystalHandler);
}

Context SendShopItemBuy(std::int32_t buildingNo, std::int32_t slotNo, std::int32_t itemRef) {
  // Read before sending and captured by value, so the log names the resident at the time of
  // buying, even if it has changed when the answer comes.
  std::int64_t residentID = ResidentID();
  auto request = New<Kivra::ShopItemBuyReq>();
  request->SetShopNo(buildingNo);
  request->SetSlotNo(slotNo);
  request->SetItemRef(itemRef);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.ShopChangeList());
    // Looked up when the answer arrives, because the character may have moved or gone since the
    // request. Without one, a default Vector3 serves as the position.
    const PlayerCharacter* buyer = AvatarManager::Instance().GetPlayerCharacter();
    auto assets = AcquireInField(AssetsOf(ack), buyer ? buyer->object->Position() : engine::Vector3(), 0);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnShopItemBuy, residentID, {assets, nonAssets});
  };
  return Ask<Kivra::ShopItemBuyAck>(request, onSuccess)->OnCatch(Kivra::ShopResult::OverflowBagItem, [] {
    Alert("Alert_OverflowClothBag", AlertMessageType::Prohibition);
  });
}

Context SendShopItemRewardCollect(std::int32_t buildingNo, std::int32_t slotNo, engine::Vector3 position,
                                  Core::Action<> nextFun) {
  auto request = New<Kivra::ShopItemRewardCollectReq>();
  request->SetShopNo(buildingNo);
  request->SetSlotNo(slotNo);
  auto onSuccess = [=](auto& ack) {
    AcquireInField(AssetsOf(ack), position, 0);
    Apply(ack.ShopChangeList());
    // The log gets the money changes from the answer, not the result of AcquireInField as in
    // SendShopItemBuy.
    Log(&EventLogManager::OnShopItemRewardCollect, buildingNo, ack.MoneyChangeList());
  };
  return Ask<Kivra::ShopItemRewardCollectAck>(request, onSuccess)->Then(nextFun);
}

}  // namespace NetworkHelper
