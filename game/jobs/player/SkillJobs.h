#pragma once

#include "game/jobs/Changes.h"

// The player's skills, and the effects that they and the masters' skills have for a while.
namespace Jobs {

void ApplySkillChange(const Changes<Kivra::SkillChangeBase>& changes);
engine::Routine ApplyBuffersSync(std::shared_ptr<Kivra::SkillEffectInfo> info);
engine::Routine AddMasterBuffer(std::shared_ptr<Kivra::MasterInfo> masterInfo);
engine::Routine ApplyMasterBuffersSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos);

}  // namespace Jobs
