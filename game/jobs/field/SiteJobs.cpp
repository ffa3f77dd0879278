#include "game/jobs/field/SiteJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplySiteChange(Changes<Kivra::SiteChangeBase>) {
  engine::Pending("Jobs.ApplySiteChange");
  co_return;
}
