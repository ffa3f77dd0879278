#pragma once

#include "game/jobs/Changes.h"

// Jobs for the player's equipment, and for the chips from which more of it is made.
namespace Jobs {

// An equipment change may contain an addition, a removal and an update at once.
engine::Routine ApplyEquipmentChanged(Changes<Kivra::EquipChangeBase> changes);
engine::Routine ApplyEquipmentChipChanged(Changes<Kivra::EquipFragmentChangeBase> changes);

}  // namespace Jobs
