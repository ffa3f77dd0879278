#pragma once

#include "game/net/requests/Context.h"

#include <vector>

class FarmData;

// Requests about the player's luck, and the powder that raises it. Screens learn of the chances from LuckLvData.
namespace NetworkHelper {

// Returns the record that names a plot and its crop as the target of the powder.
std::shared_ptr<Kivra::UsePowderFarmList> PowderTarget(const FarmData& plot);
Context SendUseLuckyPowderReq(std::vector<std::shared_ptr<Kivra::UsePowderFarmList>> usePowderFarms,
                              std::int32_t productId, Kivra::FieldType fieldType, std::int32_t luckyPowderId,
                              bool isAd);
Context GetStarProductProbability(std::int32_t farmId, std::int32_t itemId, Kivra::FieldType fieldType);
Context SendStarProductLv();
// Calls `onCardId` with the number of the card bag that lists what blue powder can bring.
Context SendGetBlueStarDustCardId(Core::Action<std::int32_t> onCardId);

}  // namespace NetworkHelper
