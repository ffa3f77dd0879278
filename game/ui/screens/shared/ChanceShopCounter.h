#pragma once

#include "schema/design/Forward.h"

// Counts how often the player closes the screen of an upgrade without buying it. After some times they get a special
// offer. The counts are stored on the device, for the barn, the silo, wild land, the house and facilities.
namespace ChanceShopCounter {

// Called when the player closes the screen of an upgrade. Requests the offer if it is due and no other one is running.
void CountClosing(Kivra::Blueprint::ChanceShopAction action);
void Reset(Kivra::Blueprint::ChanceShopAction action);

}  // namespace ChanceShopCounter
