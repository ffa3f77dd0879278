#pragma once

#include "game/jobs/Changes.h"

// Jobs for the player's skills, and for the temporary effects of skills, including those of the hired workers.
namespace Jobs {

void ApplySkillChange(const Changes<Kivra::SkillChangeBase>& changes);
engine::Routine ApplyBuffersSync(std::shared_ptr<Kivra::SkillEffectInfo> info);
engine::Routine AddMasterBuffer(std::shared_ptr<Kivra::MasterInfo> masterInfo);
engine::Routine ApplyMasterBuffersSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos);

}  // namespace Jobs
