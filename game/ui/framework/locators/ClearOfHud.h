#pragma once

#include "engine/math/Vector.h"

#include <array>
#include <optional>

// Where a mark of that size is covered by no part of the HUD: at its place, or as little as possible nearer to the
// middle of the screen. In points from there.
engine::Vector2 ClearOfHud(engine::Vector2 place, engine::Vector2 size);
// In its most crowded corner there may be no such place.
bool IsClearOfHud(engine::Vector2 place, engine::Vector2 size);
// From under the part of the HUD that covers it there: aside, and up or down. Nothing when none does.
std::optional<std::array<engine::Vector2, 2>> WaysOutOfHud(engine::Vector2 place, engine::Vector2 size);
