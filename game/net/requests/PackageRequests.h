#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// Parcels that lie in the town.
namespace NetworkHelper {

// On that cell of the town that is shown, for its owner.
Context SendPackageAdd(std::string text, std::int32_t refID, std::int16_t itemCount, std::shared_ptr<Kivra::GrPos> pos);
// Opens the parcel's screen.
Context SendPackageRead(std::int32_t packageNo);
Context SendPackageRemove(std::int32_t packageNo);
// The screen has sent the goods flying already, with that effect.
Context SendPackageCollect(std::int32_t packageNo, std::int64_t senderID, std::int64_t storageFxID);

}  // namespace NetworkHelper
