#include "game/net/requests/PeerRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::P2P::SendEmotion(std::int32_t, std::int64_t, engine::Vector2) {
  engine::Pending("NetworkHelper.P2P.SendEmotion");
}
