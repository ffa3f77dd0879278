#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

// Feeding and caring for pets. (The beginning of it.)
namespace NetworkHelper {

Context SendFieldPetCare(engine::Vector3 position, std::int32_t fieldPetNo);
Context SendFieldPetRemove(std::int32_t fieldPetNo);

}  // namespace NetworkHelper
