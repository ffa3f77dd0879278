#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the mixers.
namespace Jobs {

void SetArtifactMixer(const std::vector<std::shared_ptr<Kivra::ArtifactMixer>>& artifactMixerList);
// Until the town is left, keeps up to date what the player can do with each mixer, and shows a tip while there is
// something to do.
engine::Routine PrepareArtifactMixer();

void UpdateArtifactMixerData(const Changes<Kivra::ArtifactMixerChangeBase>& changes);
// ApplyArtifactMixer() tells the screen that shows the waiting time about a new helper. The kettle in the town observes
// the mixer's data itself.
void ApplyArtifactMixer(const Changes<Kivra::ArtifactMixerChangeBase>& changes);
engine::Routine ApplyArtifactMixerChanges(Changes<Kivra::ArtifactMixerChangeBase> changes);

}  // namespace Jobs
