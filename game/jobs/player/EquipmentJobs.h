#pragma once

#include "game/jobs/Changes.h"

// The player's equipment, and the chips of which more is made.
namespace Jobs {

// One record may add, remove and update.
engine::Routine ApplyEquipmentChanged(Changes<Kivra::EquipChangeBase> changes);
engine::Routine ApplyEquipmentChipChanged(Changes<Kivra::EquipFragmentChangeBase> changes);

}  // namespace Jobs
