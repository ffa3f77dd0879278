#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// The treasure box.
namespace NetworkHelper {

// Asks for the next one.
Context SendTreasureBoxInfoReq(engine::DateTime now);
// Lifts the lid. What is in the box, and what that costs, comes only with the next one.
Context SendTreasureBoxOpen(std::int32_t treasureBoxRefID);
Context SendTreasureBoxCollect(std::int32_t treasureBoxRefID, GOAction<>::Pointer successFun);

}  // namespace NetworkHelper
