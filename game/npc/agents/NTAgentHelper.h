#pragma once

#include "engine/math/Vector.h"

// What the scripts of the townsfolk can ask for. (The beginning of it.)
namespace NTAgentHelper {

// A free place on the ground at about that distance from the player.
engine::Vector3 GetPosNearPlayer(float distance);

}  // namespace NTAgentHelper
