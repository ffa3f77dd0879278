#include "game/net/requests/PetRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

NetworkHelper::Context NetworkHelper::SendFieldPetCare(engine::Vector3, std::int32_t) {
  engine::Pending("NetworkHelper.SendFieldPetCare");
  return DroppedRequest();
}

NetworkHelper::Context NetworkHelper::SendFieldPetRemove(std::int32_t) {
  engine::Pending("NetworkHelper.SendFieldPetRemove");
  return DroppedRequest();
}
