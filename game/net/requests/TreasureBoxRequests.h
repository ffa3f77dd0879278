#pragma once

#include "engine/platform/DateTime.h"

// The treasure box. (The beginning of it.)
namespace NetworkHelper {

// Asks for the next one.
void SendTreasureBoxInfoReq(engine::DateTime now);

}  // namespace NetworkHelper
