#pragma once

#include "game/jobs/Changes.h"

namespace Kivra {
class PositionMoveRoute;
class PositionSpawnRoute;
}  // namespace Kivra
class PeerLocation;

// Jobs for the other players in the town: who is there, where they are and what they wear. Impossible coordinates that
// they send are ignored.
namespace Jobs {

engine::Routine TownRoomJoin(std::int64_t avatarId);
engine::Routine TownRoomLeave(std::int64_t avatarId);
engine::Routine SyncAvatarSpawn(std::shared_ptr<Kivra::PositionSpawnRoute> route);
engine::Routine SyncAvatarMove(std::shared_ptr<Kivra::PositionMoveRoute> route);
engine::Routine SyncOutfitChange(std::int64_t avatarId, Changes<Kivra::OutfitChangeBase> changes);
// These show and remove the pet and the elf of a visitor.
void SpawnPeersPets(const PeerLocation& peer);
void DespawnPeersPets(const PeerLocation& peer);

}  // namespace Jobs
