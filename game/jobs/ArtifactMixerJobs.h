#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the artifact mixers. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyArtifactMixerChanges(std::vector<std::shared_ptr<Kivra::ArtifactMixerChangeBase>> changes);

}  // namespace Jobs
