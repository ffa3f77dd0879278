#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"

// Returns a callback for a shop that replaces the screen from which it was opened. When the shop closes, the callback
// calls `reopen`, unless the player has gone on to something else or to another place:
//
//   UIManager::Instance().ShowTicketShopWidget(TicketShopType::PackageStamp, BackFromShop([=] { Open(chosen); }));
GOAction<>::Pointer BackFromShop(Core::Action<> reopen);
