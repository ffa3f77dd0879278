#include "game/jobs/buildings/DecoItemJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyDecoItemChange(Changes<Kivra::DecoItemChangeBase>, bool) {
  engine::Pending("Jobs.ApplyDecoItemChange");
  co_return;
}
