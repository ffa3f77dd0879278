#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>
#include <vector>

// Requests about the boats of the town that is shown. Lock LockStorage::Boat before calling them.
namespace NetworkHelper {

Context SendBoatAdd(std::int32_t boatRefID);
// Exchanges the boat's boxes for others, for crystals.
Context SendBoatSwitch(std::int32_t boatRefID);

// These are sent by the owner: to fill boxes, to ask friends for help with a box, and to close a box that a friend has
// filled.
Context SendBoatBoxSupply(std::int32_t boatRefID, std::vector<std::int16_t> boxNoList);
Context SendBoatHelp(std::int32_t boatRefID, std::int16_t boxNo);
Context SendBoatHelpConfirm(std::int32_t boatRefID, std::int16_t boxNo);
// Sent by a visitor to fill a box.
Context SendBoatBoxSupplyItem(std::int32_t boatRefID, std::int16_t boxNo);

// These two bring the boat back at once: for the crystals that the player was shown, or for a watched advert.
Context SendBoatRewardCoolTimeSkip(std::int32_t boatRefID, std::int32_t crystal);
Context SendBoatRewardCoolTimeSkipByAd(std::int32_t boatRefID);
Context SendBoatRewardCollectItem(std::int32_t boatRefID);

}  // namespace NetworkHelper
