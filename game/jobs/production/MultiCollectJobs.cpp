/*
 * Stores the type and end time from each state change in the player's own data, and passes over a
 * change of another kind.
 */
#include "game/jobs/production/MultiCollectJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/player/MyAvatarData.h"
#include "schema/wire/Ticket.h"

engine::Routine Jobs::ApplyMultiCollectChanges(Changes<Kivra::MultiCollectChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->MultiCollectChangeState()) {
      Me().MultiCollects->Set(state->MultiCollectType(), state->EndAt());
    }
  }
  co_return;
}
