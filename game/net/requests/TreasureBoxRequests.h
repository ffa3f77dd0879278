#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// Requests about the treasure box.
namespace NetworkHelper {

// Asks for the next treasure box.
Context SendTreasureBoxInfoReq(engine::DateTime now);
// Opens the lid. What is in the box, and what that costs, only comes with SendTreasureBoxCollect().
Context SendTreasureBoxOpen(std::int32_t treasureBoxRefID);
Context SendTreasureBoxCollect(std::int32_t treasureBoxRefID, GOAction<>::Pointer successFun);

}  // namespace NetworkHelper
