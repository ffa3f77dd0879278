#include "game/jobs/field/BoatJobs.h"

#include "engine/platform/Clock.h"
#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/town/BoatData.h"
#include "schema/wire/Boat.h"

void Jobs::SetBoatData(const std::vector<std::shared_ptr<Kivra::Boat>>& boatList) {
  if (boatList.empty()) return;
  DataManager& data = DataManager::Instance();
  for (const auto& boat : boatList) data.Boats[boat->BoatRef()] = std::make_shared<BoatData>(*boat);
  data.BoatUpdatedAt = engine::Clock::LocalNow();
}

engine::Routine Jobs::ApplyTownBoatChange(Changes<Kivra::BoatChangeBase>) {
  engine::Pending("Jobs.ApplyTownBoatChange");
  co_return;
}
