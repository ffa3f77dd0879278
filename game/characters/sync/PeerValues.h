#pragma once

#include "engine/math/Vector.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <optional>

// Returns an empty optional if the other player's message has no point or an invalid one.
std::optional<engine::Vector2> PeersPoint(const std::shared_ptr<Kivra::Vector2f>& point);
// Returns whether a coordinate, height or angle from another player's message is a usable number.
bool IsPeersNumber(float number);
