#pragma once

#include "engine/platform/DateTime.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// The treasure box.
namespace NetworkHelper {

// Asks for the next one.
Context SendTreasureBoxInfoReq(engine::DateTime now);
// The follow-up does not wait for the answer: what it asks is answered afterwards anyway.
Context SendTreasureBoxOpen(std::int32_t treasureBoxRefID, GOAction<>::Pointer nextFun);
Context SendTreasureBoxCollect(std::int32_t treasureBoxRefID, GOAction<>::Pointer successFun);

}  // namespace NetworkHelper
