#include "game/jobs/production/FactorySkinJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyFactorySkinChange(Changes<Kivra::FactorySkinChangeBase>) {
  engine::Pending("Jobs.ApplyFactorySkinChange");
  co_return;
}

engine::Routine Jobs::ApplyFactorySkillChange(Changes<Kivra::FactorySkillChangeBase>) {
  engine::Pending("Jobs.ApplyFactorySkillChange");
  co_return;
}
