#include "game/jobs/MasterJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::JudgmentMasterWorkAndVistNum() {
  engine::Pending("Jobs.JudgmentMasterWorkAndVistNum");
  co_return;
}

engine::Routine Jobs::SpawnActiveMasters() {
  engine::Pending("Jobs.SpawnActiveMasters");
  co_return;
}
