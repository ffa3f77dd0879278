/*
 * Reports the job by name through engine::Pending() and finishes without reading its arguments.
 */
#include "game/jobs/FactoryJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyFactoryChange(std::vector<std::shared_ptr<Kivra::FactoryChangeBase>>, std::int64_t) {
  engine::Pending("Jobs.ApplyFactoryChange");
  co_return;
}
