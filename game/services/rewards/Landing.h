#pragma once

#include "engine/reactive/Stream.h"

#include <cstdint>

// Where something that flies in lands. The HUD lets that place sparkle.
enum class Landing : std::uint8_t { Nowhere, Exp, Coin, Crystal, Heart, Emerald, Fame, Storage, ClothBag };

inline engine::Stream<Landing> Landings;
