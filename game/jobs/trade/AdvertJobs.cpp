#include "game/jobs/trade/AdvertJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyAdvertChange(Changes<Kivra::AdvertChangeBase>) {
  engine::Pending("Jobs.ApplyAdvertChange");
  co_return;
}
