#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

enum class IdentifierType : std::int32_t;

// Jobs for the town itself.
namespace Jobs {

engine::Routine ApplyTownChange(std::vector<std::shared_ptr<Kivra::TownChangeBase>> changes);
engine::Routine AddNewHouse(std::shared_ptr<Kivra::House> house);
engine::Routine ApplyTownFieldPointChanges(Changes<Kivra::FieldPointChangeBase> changes, std::int32_t artifactRefId,
                                           IdentifierType identifierType);
// Lets the points that a thing has brought fly to the town's score.
void StartFieldPointAnim(std::int32_t point);

}  // namespace Jobs
