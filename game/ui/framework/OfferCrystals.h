#pragma once

#include "game/foundation/Action.h"

// Made when a request is sent, for the answer that there are too few crystals: leads to their shop. Whoever has turned
// to something else since (UIManager::StillHere) is told, and stays there.
Core::Action<> OfferCrystals();
