#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

// A shop takes the place of the screen that leads there. This opens the screen again when the shop closes, unless the
// player goes on to something else, or elsewhere:
//
//   UIManager::Instance().ShowTicketShopWidget(TicketShopType::PackageStamp, BackFromShop([=] { Open(chosen); }));
GOAction<>::Pointer BackFromShop(Core::Action<> reopen);
