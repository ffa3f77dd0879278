#include "game/jobs/MessageJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::WarningMessage(std::string /*message*/, std::shared_ptr<engine::thrift::Record> /*debugHint*/) {
  engine::Pending("Jobs.WarningMessage");
  co_return;
}

engine::Routine Jobs::ErrorMessage(std::string /*message*/, GOAction<>::Pointer /*closeHandler*/) {
  engine::Pending("Jobs.ErrorMessage");
  co_return;
}
