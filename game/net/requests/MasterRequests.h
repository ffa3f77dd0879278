#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace Kivra {
class MasterReadyWorkFlagAck;
class MasterRecoveryChangeNotice;
}  // namespace Kivra

// Requests about the player's hired workers, the masters.
namespace NetworkHelper {

// -- The work house.
// `workFlag` is true to move a master in, and false to move it out.
Context SendMasterReadyWorkFlagReq(std::int64_t masterId, bool workFlag, std::int32_t workHouseSlot);
Context SendMasterWorkSlotDilatationReq(std::int32_t slotNo);
// Called when a master has moved in or out. A master that moves out, also because its hire is over, hands over the
// goods in its bag.
void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterReadyWorkFlagAck& news);
void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterRecoveryChangeNotice& news);

// -- Work.
Context SendMasterChooseWorkTargetReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int32_t workTarget);
// `payTimes` is how many times a master who works at trees may pay to skip the wait.
Context SendMasterSendToWorkReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int64_t posNo,
                                std::int32_t workTarget, std::int32_t payTimes);
Context SendMasterStopWorkReq(std::int64_t masterId);
// An entry without items takes everything out of the master's bag.
Context SendMasterCollectReq(std::vector<std::shared_ptr<Kivra::MasterCollectData>> data);

// -- Food.
Context SendMasterFeedReq(std::int64_t masterId, std::int32_t stuffRef);
Context SendMasterSetAutoEatReq(std::int64_t masterId, bool isOpen);
// Adds a food to those that the workers may take from the barn by themselves, or removes it.
Context SendMasterSetAutoFoodReq(std::int32_t stuffRef, bool isAdd);

// -- Hiring.
// Failures of these three are not shown to the player. If `isEg` is true, the hire is paid with crystals, and
// `configId` is the place of the offer. Otherwise `configId` is the ticket that pays for the hire.
Context SendMasterHireInfoReq(std::function<void(const Kivra::MasterInfo& offered)> onOffer);
Context SendMasterHireReq(bool isEg, std::int32_t configId);
Context SendMasterRenewReq(std::int64_t masterId, bool isEg, std::int32_t configId);
// Called when a master's hire is over. Fetches the list of masters again.
Context SendMasterRecoveryReq();

}  // namespace NetworkHelper
