#pragma once

#include "game/foundation/Action.h"
#include "schema/design/Forward.h"

// Returns the callback for a server's answer that the player has too few crystals. Call this when the request is sent.
// The callback opens the crystal shop, or only shows an alert if the player has turned to something else since (see
// UIManager::StillHere).
Core::Action<> OfferCrystals();
// The same for the answer that the store for goods of this type is full: the callback calls UIManager::StorageFull.
Core::Action<> OfferStorage(Kivra::Blueprint::StuffType storageType);
