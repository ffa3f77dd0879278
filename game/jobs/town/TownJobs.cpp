#include "game/jobs/town/TownJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyTownChange(std::vector<std::shared_ptr<Kivra::TownChangeBase>>) {
  engine::Pending("Jobs.ApplyTownChange");
  co_return;
}

engine::Routine Jobs::AddNewHouse(std::shared_ptr<Kivra::House>) {
  engine::Pending("Jobs.AddNewHouse");
  co_return;
}

engine::Routine Jobs::ApplyTownFieldPointChanges(Changes<Kivra::FieldPointChangeBase>, std::int32_t, IdentifierType) {
  engine::Pending("Jobs.ApplyTownFieldPointChanges");
  co_return;
}
