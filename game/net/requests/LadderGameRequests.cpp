/*
 * Sends the requests of the ladder game, from adding slots and opening a game to joining, closing
 * and collecting. The handlers keep one order: first the assets, where the answer changes any,
 * then the changes of the game, then the log entry, which needs the applied assets. Local data
 * changes only once the answer is there. The notice request is the one that logs nothing.
 */
#include "game/net/requests/LadderGameRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/LadderGame.h"

namespace NetworkHelper {

Context SendLadderGameSlotAdd() {
  auto request = New<Kivra::LadderGameSlotAddReq>();
  return Ask<Kivra::LadderGameSlotAddAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameSlotAdd, assets);
  });
}

Context SendLadderGameOpen(std::int16_t slotCount, Kivra::LadderGamePlayerTarget playerTarget, std::int32_t feeRefID,
                           std::int16_t feeItemCount) {
  auto request = New<Kivra::LadderGameOpenReq>();
  request->SetSlotCount(slotCount);
  request->SetPlayerTarget(playerTarget);
  request->SetFeeRef(feeRefID);
  request->SetFeeItemCount(feeItemCount);
  return Ask<Kivra::LadderGameOpenAck>(request, [=](auto& ack) {
    Apply(ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameOpen);
  });
}

Context SendLadderGameNotice() {
  auto request = New<Kivra::LadderGameNoticeSendReq>();
  return Ask<Kivra::LadderGameNoticeSendAck>(request, [=](auto& ack) { Apply(ack.LadderGameChangeList()); });
}

// The handler's [=] copies the object behind the reference, so the caller's `assetArgs` may be
// gone before the answer comes.
Context SendLadderGameJoin(std::int16_t slotNo, std::int64_t guildID, const AssetArgs& assetArgs) {
  auto request = New<Kivra::LadderGameJoinReq>();
  request->SetSlotNo(slotNo);
  request->SetGuildId(guildID);
  return Ask<Kivra::LadderGameJoinAck>(request, [=](auto& ack) {
    // The captured copy is const in the handler, so a further copy takes up the money and tickets
    // from the answer.
    auto assets = ApplyAssets(AssetArgs(assetArgs).Set(ack.MoneyChangeList()).Set(ack.TicketChangeList()));
    Apply(ack.MoneyAchieveEventChangeList(), ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameJoin, slotNo, assets);
  });
}

Context SendLadderGameClose() {
  auto request = New<Kivra::LadderGameCloseReq>();
  return Ask<Kivra::LadderGameCloseAck>(request, [=](auto& ack) {
    Apply(ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameClose);
  });
}

Context SendLadderGameRewardCollect(std::int16_t slotNo, engine::Vector2 fxPos) {
  auto request = New<Kivra::LadderGameRewardCollectReq>();
  request->SetSlotNo(slotNo);
  return Ask<Kivra::LadderGameRewardCollectAck>(request, [=](auto& ack) {
    // The reward and the commission go through Acquire, which takes `fxPos`; requests without a
    // position use ApplyAssets.
    auto assets = Acquire(AssetsOf(ack), fxPos);
    Apply(ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameRewardCollect, slotNo, assets);
  });
}

Context SendLadderGameCommissionCollect(engine::Vector2 fxPos) {
  auto request = New<Kivra::LadderGameCommissionCollectReq>();
  return Ask<Kivra::LadderGameCommissionCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), fxPos);
    Apply(ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameCommissionCollect, assets);
  });
}

Context SendLadderGameCoolTimeSkip(std::int32_t costCrystal) {
  auto request = New<Kivra::LadderGameCoolTimeSkipReq>();
  // The cost only goes to the server. The assets on this side change by what the answer lists and
  // not by this number.
  request->SetCostCrystal(costCrystal);
  return Ask<Kivra::LadderGameCoolTimeSkipAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.LadderGameChangeList());
    Log(&EventLogManager::OnLadderGameCoolTimeSkip, assets);
  });
}

}  // namespace NetworkHelper
