#pragma once

#include "schema/design/Forward.h"

// Who keeps looking at an upgrade without buying it is made an offer in the end. The device counts those looks: for the
// barn, the silo, sites, the house and facilities.
namespace ChanceShopCounter {

// The screen was closed. Asks for the offer when it is due and no other one is running.
void CountClosing(Kivra::Blueprint::ChanceShopAction action);
void Reset(Kivra::Blueprint::ChanceShopAction action);

}  // namespace ChanceShopCounter
