/*
 * Accepts craft shop changes and finishes at once without using them.
 */
#include "game/jobs/buildings/CraftShopJobs.h"

engine::Routine Jobs::ApplyCraftShopChange(Changes<Kivra::CraftShopChangeBase>) { co_return; }
