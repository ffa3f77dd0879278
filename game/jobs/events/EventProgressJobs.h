#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the player's progress in timed events.
namespace Jobs {

engine::Routine ApplyGoalItemEventChange(Changes<Kivra::GoalItemEventChangeBase> changes);
engine::Routine ApplyGoalAchieveEventChange(Changes<Kivra::GoalAchieveEventChangeBase> changes);
engine::Routine ApplySpecialItemEventChange(Changes<Kivra::SpecialItemEventChangeBase> changes);
engine::Routine ApplyPaymentFirstEventChanges(Changes<Kivra::PaymentFirstEventChangeBase> changes);
engine::Routine ApplyPeriodItemEventChange(Changes<Kivra::PeriodItemEventChangeBase> changes);
engine::Routine ApplyWorldActionEventChanges(Changes<Kivra::WorldActionEventChangeBase> changes);
engine::Routine ApplyLimitedItemEventChanges(Changes<Kivra::LimitedItemEventChangeBase> changes);
// Shows what was in the lucky bag. The goods themselves come with the rest of the answer.
engine::Routine ApplyLuckyBagEventChanges(Changes<Kivra::LuckyBagEventChangeBase> changes);

}  // namespace Jobs
