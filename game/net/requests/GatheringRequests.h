#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

class AnimalController;

// What is found in the wild. (The beginning of it.)
namespace NetworkHelper {

void SendAnimalKick(const std::shared_ptr<AnimalController>& ctrl, engine::Vector3 position);

}  // namespace NetworkHelper
