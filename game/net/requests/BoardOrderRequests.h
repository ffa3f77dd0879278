#pragma once

#include "game/net/requests/Context.h"

// The orders on the board. (The beginning of it.)
namespace NetworkHelper {

Context SendBoardOrderOpen();

}  // namespace NetworkHelper
