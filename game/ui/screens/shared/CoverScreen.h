#pragma once

#include "game/net/requests/Guard.h"

#include <string_view>

// Blocks all touches until the request is over, even if it fails or the screen that sent it has closed:
//
//   NetworkHelper::SendMultiCollectBuy(id)->Releasing(CoverScreen(kID));
NetworkHelper::Guard CoverScreen(std::string_view widgetID);
