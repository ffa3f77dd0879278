#include "game/jobs/trade/GachaJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyGachaList(Changes<Kivra::GachaNewChangeBase>) {
  engine::Pending("Jobs.ApplyGachaList");
  co_return;
}
