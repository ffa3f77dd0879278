#pragma once

#include "game/net/requests/Context.h"

#include <vector>

class FarmData;

// The player's luck, and the powder that raises it. What the answers tell of the chances is heard through LuckLvData.
namespace NetworkHelper {

// For a plot that has a crop.
std::shared_ptr<Kivra::UsePowderFarmList> PowderTarget(const FarmData& plot);
Context SendUseLuckyPowderReq(std::vector<std::shared_ptr<Kivra::UsePowderFarmList>> usePowderFarms,
                              std::int32_t productId, Kivra::FieldType fieldType, std::int32_t luckyPowderId,
                              bool isAd);
Context GetStarProductProbability(std::int32_t farmId, std::int32_t itemId, Kivra::FieldType fieldType);
Context SendStarProductLv();
// The card bag that holds what blue powder can bring.
Context SendGetBlueStarDustCardId(Core::Action<std::int32_t> onCardId);

}  // namespace NetworkHelper
