#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// What the server changes in the artifact mixers.
namespace Jobs {

void SetArtifactMixer(const std::vector<std::shared_ptr<Kivra::ArtifactMixer>>& artifactMixerList);
// The mixers follow the time from now on, until the town is left, and point the player at what can be done.
engine::Routine PrepareArtifactMixer();

void UpdateArtifactMixerData(const Changes<Kivra::ArtifactMixerChangeBase>& changes);
// The kettle in the town watches its data. Only the screen of the wait has to be told, of a new helper.
void ApplyArtifactMixer(const Changes<Kivra::ArtifactMixerChangeBase>& changes);
engine::Routine ApplyArtifactMixerChanges(Changes<Kivra::ArtifactMixerChangeBase> changes);

}  // namespace Jobs
