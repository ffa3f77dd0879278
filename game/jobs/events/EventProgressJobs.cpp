#include "game/jobs/events/EventProgressJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyGoalAchieveEventChange(Changes<Kivra::GoalAchieveEventChangeBase>) {
  engine::Pending("Jobs.ApplyGoalAchieveEventChange");
  co_return;
}

engine::Routine Jobs::ApplyGoalItemEventChange(Changes<Kivra::GoalItemEventChangeBase>) {
  engine::Pending("Jobs.ApplyGoalItemEventChange");
  co_return;
}

engine::Routine Jobs::ApplyLimitedItemEventChanges(Changes<Kivra::LimitedItemEventChangeBase>) {
  engine::Pending("Jobs.ApplyLimitedItemEventChanges");
  co_return;
}

engine::Routine Jobs::ApplyLuckyBagEventChanges(Changes<Kivra::LuckyBagEventChangeBase>) {
  engine::Pending("Jobs.ApplyLuckyBagEventChanges");
  co_return;
}

engine::Routine Jobs::ApplyPaymentFirstEventChanges(Changes<Kivra::PaymentFirstEventChangeBase>) {
  engine::Pending("Jobs.ApplyPaymentFirstEventChanges");
  co_return;
}

engine::Routine Jobs::ApplyPeriodItemEventChange(Changes<Kivra::PeriodItemEventChangeBase>) {
  engine::Pending("Jobs.ApplyPeriodItemEventChange");
  co_return;
}

engine::Routine Jobs::ApplySpecialItemEventChange(Changes<Kivra::SpecialItemEventChangeBase>) {
  engine::Pending("Jobs.ApplySpecialItemEventChange");
  co_return;
}

engine::Routine Jobs::ApplyWorldActionEventChanges(Changes<Kivra::WorldActionEventChangeBase>) {
  engine::Pending("Jobs.ApplyWorldActionEventChanges");
  co_return;
}
