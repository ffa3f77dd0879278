#pragma once

#include "game/jobs/Changes.h"

// How far the player has come in the events. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyGoalAchieveEventChange(Changes<Kivra::GoalAchieveEventChangeBase> changes);
engine::Routine ApplyGoalItemEventChange(Changes<Kivra::GoalItemEventChangeBase> changes);
engine::Routine ApplyLimitedItemEventChanges(Changes<Kivra::LimitedItemEventChangeBase> changes);
engine::Routine ApplyLuckyBagEventChanges(Changes<Kivra::LuckyBagEventChangeBase> changes);
engine::Routine ApplyPaymentFirstEventChanges(Changes<Kivra::PaymentFirstEventChangeBase> changes);
engine::Routine ApplyPeriodItemEventChange(Changes<Kivra::PeriodItemEventChangeBase> changes);
engine::Routine ApplySpecialItemEventChange(Changes<Kivra::SpecialItemEventChangeBase> changes);
engine::Routine ApplyWorldActionEventChanges(Changes<Kivra::WorldActionEventChangeBase> changes);

}  // namespace Jobs
