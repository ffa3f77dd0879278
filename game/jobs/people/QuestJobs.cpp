#include "game/jobs/people/QuestJobs.h"

#include "engine/platform/Log.h"

void Jobs::ApplyQuestChanges(const Changes<Kivra::MainQuestChangeBase>&, bool) {
  engine::Pending("Jobs.ApplyQuestChanges");
}

void Jobs::ApplyQuestChanges(const Changes<Kivra::SideQuestChangeBase>&, bool) {
  engine::Pending("Jobs.ApplyQuestChanges");
}

void Jobs::ApplyQuestChanges(const Changes<Kivra::EventQuestChangeBase>&) { engine::Pending("Jobs.ApplyQuestChanges"); }

void Jobs::ApplyTimeOrderChanges(const Changes<Kivra::TimeOrderChangeBase>&) {
  engine::Pending("Jobs.ApplyTimeOrderChanges");
}

void Jobs::ApplyWillowOrderChanges(const Changes<Kivra::WillowOrderChangeBase>&) {
  engine::Pending("Jobs.ApplyWillowOrderChanges");
}
