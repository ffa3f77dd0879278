#include "game/jobs/production/MultiCollectJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyMultiCollectChanges(Changes<Kivra::MultiCollectChangeBase>) {
  engine::Pending("Jobs.ApplyMultiCollectChanges");
  co_return;
}
