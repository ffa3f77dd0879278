#include "game/jobs/LoginJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyMyData(std::shared_ptr<Kivra::AvatarBag>, std::int64_t) {
  engine::Pending("Jobs.ApplyMyData");
  co_return;
}

engine::Routine Jobs::ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag>) {
  engine::Pending("Jobs.ApplyMyAssoicaData");
  co_return;
}

engine::Routine Jobs::ActivityBagDataJob() {
  engine::Pending("Jobs.ActivityBagDataJob");
  co_return;
}

engine::Routine Jobs::IndividualRankingJob() {
  engine::Pending("Jobs.IndividualRankingJob");
  co_return;
}

engine::Routine Jobs::NoticeDataJob() {
  engine::Pending("Jobs.NoticeDataJob");
  co_return;
}
