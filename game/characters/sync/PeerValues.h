#pragma once

#include "engine/math/Vector.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <optional>

// Nothing when the peer has left it out, or has sent what is no place.
std::optional<engine::Vector2> PeersPoint(const std::shared_ptr<Kivra::Vector2f>& point);
// A coordinate, a height or an angle that can be reckoned with.
bool IsPeersNumber(float number);
