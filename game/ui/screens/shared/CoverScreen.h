#pragma once

#include "game/net/requests/Guard.h"

#include <string_view>

// Blocks all touches until the request is over, whether it succeeds or not. Ends earlier if the screen `widgetID` is
// destroyed:
//
//   NetworkHelper::SendMultiCollectBuy(id)->Releasing(CoverScreen(kID));
NetworkHelper::Guard CoverScreen(std::string_view widgetID);
