/*
 * Passes its name to engine::Pending() and finishes without reading the changes.
 */
#include "game/jobs/ArtifactMixerJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyArtifactMixerChanges(std::vector<std::shared_ptr<Kivra::ArtifactMixerChangeBase>>) {
  engine::Pending("Jobs.ApplyArtifactMixerChanges");
  co_return;
}
