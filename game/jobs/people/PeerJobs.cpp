#include "game/jobs/people/PeerJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::TownRoomJoin(std::int64_t) {
  engine::Pending("Jobs.TownRoomJoin");
  co_return;
}

engine::Routine Jobs::TownRoomLeave(std::int64_t) {
  engine::Pending("Jobs.TownRoomLeave");
  co_return;
}

engine::Routine Jobs::SyncOutfitChange(std::int64_t, Changes<Kivra::OutfitChangeBase>) {
  engine::Pending("Jobs.SyncOutfitChange");
  co_return;
}
