#pragma once

#include "engine/reactive/Stream.h"

#include <cstdint>

// The part of the HUD at which a flying reward lands. This part then sparkles.
enum class Landing : std::uint8_t { Nowhere, Exp, Coin, Crystal, Heart, Emerald, Fame, Storage, ClothBag };

inline engine::Stream<Landing> Landings;
