#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the artifact mixers. (The beginning of it.)
namespace Jobs {

void SetArtifactMixer(const std::vector<std::shared_ptr<Kivra::ArtifactMixer>>& artifactMixerList);
// The mixers follow the time from now on, until the town is left, and point the player at what can be done.
engine::Routine PrepareArtifactMixer();
engine::Routine ApplyArtifactMixerChanges(std::vector<std::shared_ptr<Kivra::ArtifactMixerChangeBase>> changes);

}  // namespace Jobs
