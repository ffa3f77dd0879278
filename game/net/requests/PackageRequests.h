#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// Requests about parcels that lie in a town.
namespace NetworkHelper {

// Leaves a parcel on the cell `pos` for the owner of the town that is shown.
Context SendPackageAdd(std::string text, std::int32_t refID, std::int16_t itemCount, std::shared_ptr<Kivra::GrPos> pos);
// Opens the parcel's screen after the answer.
Context SendPackageRead(std::int32_t packageNo);
Context SendPackageRemove(std::int32_t packageNo);
// The screen has already sent the goods flying; `storageFxID` is the id of that effect.
Context SendPackageCollect(std::int32_t packageNo, std::int64_t senderID, std::int64_t storageFxID);

}  // namespace NetworkHelper
