#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// What the answer to a login visit brings for the player. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyMyData(std::shared_ptr<Kivra::AvatarBag> po, std::int64_t townID);
engine::Routine ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag);
// These ask the servers for more.
engine::Routine ActivityBagDataJob();
engine::Routine IndividualRankingJob();
engine::Routine NoticeDataJob();

}  // namespace Jobs
