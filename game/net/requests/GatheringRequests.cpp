#include "game/net/requests/GatheringRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

namespace NetworkHelper {

void SendAnimalKick(const std::shared_ptr<AnimalController>&, engine::Vector3) {
  engine::Pending("NetworkHelper.SendAnimalKick");
}

}  // namespace NetworkHelper
