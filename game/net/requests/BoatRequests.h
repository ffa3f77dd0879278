#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>
#include <vector>

// The boats of the town that is shown. Callers take LockStorage::Boat first.
namespace NetworkHelper {

Context SendBoatAdd(std::int32_t boatRefID);
// Other boxes, for crystals.
Context SendBoatSwitch(std::int32_t boatRefID);

// The owner fills boxes, asks friends to fill one, and closes one that a friend has filled.
Context SendBoatBoxSupply(std::int32_t boatRefID, std::vector<std::int16_t> boxNoList);
Context SendBoatHelp(std::int32_t boatRefID, std::int16_t boxNo);
Context SendBoatHelpConfirm(std::int32_t boatRefID, std::int16_t boxNo);
// A visitor fills one.
Context SendBoatBoxSupplyItem(std::int32_t boatRefID, std::int16_t boxNo);

// It comes back at once: for the crystals that the player was shown, or for an advert that was watched.
Context SendBoatRewardCoolTimeSkip(std::int32_t boatRefID, std::int32_t crystal);
Context SendBoatRewardCoolTimeSkipByAd(std::int32_t boatRefID);
Context SendBoatRewardCollectItem(std::int32_t boatRefID);

}  // namespace NetworkHelper
