#include "game/net/requests/PeerRequests.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/net/NetworkManager.h"
#include "game/net/transport/INetClient.h"
#include "schema/wire/Peer.h"

namespace {

template <class Route>
void SendDiceRoute(std::int64_t syncID, std::int32_t number, const auto& setProp) {
  auto route = std::make_shared<Route>();
  route->SetActorId(DataManager::Instance().MyAvatarID);
  route->SetSyncId(syncID);
  route->SetNumber(number);
  setProp(*route);
  NetworkManager::Instance().SendRouteTo(TSocketType::TS, route, P2POption::ReliableSend);
}

}  // namespace

void NetworkHelper::P2P::SendEmotion(std::int32_t, std::int64_t, engine::Vector2) {
  engine::Pending("NetworkHelper.P2P.SendEmotion");
}

void NetworkHelper::P2P::SendFurnitureDice(std::int64_t syncID, std::int64_t furnitureID, std::int32_t number) {
  SendDiceRoute<Kivra::FurnitureDiceRoute>(syncID, number, [&](auto& route) { route.SetFurnitureId(furnitureID); });
}

void NetworkHelper::P2P::SendFieldDecoDice(std::int64_t syncID, std::int64_t fieldDecoID, std::int32_t number) {
  SendDiceRoute<Kivra::FieldDecoDiceRoute>(syncID, number, [&](auto& route) { route.SetFieldDecoId(fieldDecoID); });
}

void NetworkHelper::P2P::SendFacilityDice(std::int64_t syncID, std::int64_t facilityID, std::int32_t number) {
  SendDiceRoute<Kivra::FacilityDiceRoute>(syncID, number, [&](auto& route) { route.SetFacilityId(facilityID); });
}
