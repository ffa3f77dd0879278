#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace Kivra {
class MasterReadyWorkFlagAck;
class MasterRecoveryChangeNotice;
}  // namespace Kivra

// The player's hired workers.
namespace NetworkHelper {

// -- The work house. The flag moves a master in, or out.
Context SendMasterReadyWorkFlagReq(std::int64_t masterId, bool workFlag, std::int32_t workHouseSlot);
Context SendMasterWorkSlotDilatationReq(std::int32_t slotNo);
// One who moves out hands over the bag: at the player's word, or because the hire is over.
void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterReadyWorkFlagAck& news);
void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterRecoveryChangeNotice& news);

// -- Work.
Context SendMasterChooseWorkTargetReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int32_t workTarget);
// At trees it may pay so many times for not waiting.
Context SendMasterSendToWorkReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int64_t posNo,
                                std::int32_t workTarget, std::int32_t payTimes);
Context SendMasterStopWorkReq(std::int64_t masterId);
// An entry without items takes the whole bag.
Context SendMasterCollectReq(std::vector<std::shared_ptr<Kivra::MasterCollectData>> data);

// -- Food.
Context SendMasterFeedReq(std::int64_t masterId, std::int32_t stuffRef);
Context SendMasterSetAutoEatReq(std::int64_t masterId, bool isOpen);
// Adds a food to those that the workers take from the barn by themselves, or takes it off.
Context SendMasterSetAutoFoodReq(std::int32_t stuffRef, bool isAdd);

// -- Hiring. It is paid with crystals, and then the number is the place of the offer; or with the ticket of that
// number. The player is told of no failure.
Context SendMasterHireInfoReq(std::function<void(const Kivra::MasterInfo& offered)> onOffer);
Context SendMasterHireReq(bool isEg, std::int32_t configId);
Context SendMasterRenewReq(std::int64_t masterId, bool isEg, std::int32_t configId);
// Somebody's time is over.
Context SendMasterRecoveryReq();

}  // namespace NetworkHelper
