#pragma once

#include "engine/math/Vector.h"

#include <array>
#include <optional>

// Returns a position near `place` at which no part of the HUD covers a mark of this size, or `place` if none is found.
// Positions are in points from the middle of the screen.
engine::Vector2 ClearOfHud(engine::Vector2 place, engine::Vector2 size);
// Whether no part of the HUD covers the mark.
bool IsClearOfHud(engine::Vector2 place, engine::Vector2 size);
// Returns two positions past the first part of the HUD that covers the mark: one to the side, and one above or below.
// Returns an empty optional if no part covers it.
std::optional<std::array<engine::Vector2, 2>> WaysOutOfHud(engine::Vector2 place, engine::Vector2 size);
