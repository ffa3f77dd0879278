#pragma once

#include "game/jobs/Changes.h"

namespace Kivra {
class PositionMoveRoute;
class PositionSpawnRoute;
}  // namespace Kivra
class PeerLocation;

// The other players in the town: who is there, where, and in what. All that they send is checked before it is used.
namespace Jobs {

engine::Routine TownRoomJoin(std::int64_t avatarId);
engine::Routine TownRoomLeave(std::int64_t avatarId);
engine::Routine SyncAvatarSpawn(std::shared_ptr<Kivra::PositionSpawnRoute> route);
engine::Routine SyncAvatarMove(std::shared_ptr<Kivra::PositionMoveRoute> route);
engine::Routine SyncOutfitChange(std::int64_t avatarId, Changes<Kivra::OutfitChangeBase> changes);
// The pet and the elf that a peer has with them.
void SpawnPeersPets(const PeerLocation& peer);
void DespawnPeersPets(const PeerLocation& peer);

}  // namespace Jobs
