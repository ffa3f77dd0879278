#pragma once

#include "game/net/requests/Guard.h"

#include <string_view>

// Lets no touch through until the request is over, whatever becomes of it and of the screen that asks:
//
//   NetworkHelper::SendMultiCollectBuy(id)->Releasing(CoverScreen(kID));
NetworkHelper::Guard CoverScreen(std::string_view widgetID);
