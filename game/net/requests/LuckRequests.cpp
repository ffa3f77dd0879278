/*
 * Uses lucky powder and asks for the player's luck level and star chances. Answers with the full
 * set of chances go through `TellStarChances`, which stores the level and then sends the chances
 * to whoever listens. `SendStarProductLv` gets only level and experience, so it sets those and
 * announces no chances. The card number for blue powder goes straight to the caller and leaves the
 * luck data alone.
 */
#include "game/net/requests/LuckRequests.h"

#include "game/data/avatar/LuckLvData.h"
#include "game/data/town/production/FarmData.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/design/Crop.h"
#include "schema/wire/StarProduct.h"

namespace NetworkHelper {

// A template because two types of answer offer the same getters. The level is set before the
// chances are sent, so a listener that reads `LuckLvData` finds the new level there.
template <class Ack>
static void TellStarChances(const Ack& ack) {
  LuckLvData::SetLevel(ack.CurrLevel(), ack.StarLevelExp());
  LuckLvData::ChancesTold.Send({ack.CurrLevel(), ack.NextLevel(), ack.CurrProbability(), ack.NextProbabilityBuff(),
                                ack.CopperFruitProbIncrease(), ack.SilverFruitProbIncrease(),
                                ack.GoldenFruitProbIncrease(), ack.CopperLimit(), ack.SilverLimit(),
                                ack.GoldenLimit()});
}

std::shared_ptr<Kivra::UsePowderFarmList> PowderTarget(const FarmData& plot) {
  auto target = New<Kivra::UsePowderFarmList>();
  target->SetFieldId(static_cast<std::int32_t>(plot.FarmID));
  // 0 stands for a plot without a crop. `CropRef` is read only after `HasCrop`.
  target->SetItemId(plot.HasCrop() ? plot.CropRef->ID() : 0);
  return target;
}

Context SendUseLuckyPowderReq(std::vector<std::shared_ptr<Kivra::UsePowderFarmList>> usePowderFarms,
                              std::int32_t productId, Kivra::FieldType fieldType, std::int32_t luckyPowderId,
                              bool isAd) {
  auto request = New<Kivra::UseLuckyPowderReq>();
  request->SetFarmList(std::move(usePowderFarms));
  request->SetTownRef(ShownTownRef());
  request->SetProductId(productId);
  request->SetFieldType(fieldType);
  request->SetIsAd(isAd);
  request->SetLuckyPowderId(luckyPowderId);
  auto apply = [](auto& ack) {
    // `fieldType` decides what the powder was used on, so the lists of farms, factories, livestock
    // and trees are all applied.
    Apply(ack.FarmChangeList(), ack.FactoryProductChangeList(), ack.LivestockChangeList(), ack.TreeChangeList());
    ApplyAssets(AssetsOf(ack));
    TellStarChances(ack);
  };
  return Ask<Kivra::UseLuckyPowderAck>(request, apply);
}

Context GetStarProductProbability(std::int32_t farmId, std::int32_t itemId, Kivra::FieldType fieldType) {
  auto request = New<Kivra::GetStarProductProbabilityReq>();
  request->SetFarmId(farmId);
  request->SetItemId(itemId);
  request->SetTownRef(ShownTownRef());
  request->SetFieldType(fieldType);
  return Ask<Kivra::GetStarProductProbabilityAck>(
      request, [](auto&, auto kept) { JobHelper::Push([kept] { TellStarChances(*kept); }); });
}

Context SendStarProductLv() {
  auto apply = [](auto& ack) {
    // Both numbers are copied out of the answer here, so the queued job does not need it any more.
    JobHelper::Push([level = ack.Level(), exp = ack.Exp()] { LuckLvData::SetLevel(level, exp); });
  };
  return Ask<Kivra::GetLuckyLevelAck>(New<Kivra::GetLuckyLevelReq>(), apply);
}

Context SendGetBlueStarDustCardId(Core::Action<std::int32_t> onCardId) {
  return Ask<Kivra::GetBlueStarDustProbabilityAck>(New<Kivra::GetBlueStarDustProbabilityReq>(),
                                                   [=](auto& ack) { Follow(onCardId, ack.CardId()); });
}

}  // namespace NetworkHelper
