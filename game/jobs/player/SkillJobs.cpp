/*
 * Writes skill experience, skill levels and the effects of skills from the server into the
 * player's data. A skill that is not in the list yet is added when its first change arrives.
 * Effects go to BufferData, and a missing record leaves it as it is.
 */
#include "game/jobs/player/SkillJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BufferData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Skill.h"

namespace Jobs {

void ApplySkillChange(const Changes<Kivra::SkillChangeBase>& changes) {
  // Generic, because the experience and level changes are separate types that both have a
  // SkillType().
  auto skillOf = [](const auto& part) {
    using Skill = Kivra::AvatarSkill;
    return FindOrAdd(Me().AvatarSkills, &Skill::SkillType, &Skill::SetSkillType, part->SkillType());
  };
  for (const auto& change : changes) {
    if (const auto& exp = change->SkillChangeExp()) {
      skillOf(exp)->SetSkillExp(exp->NewExp());
    } else if (const auto& level = change->SkillChangeLevel()) {
      auto skill = skillOf(level);
      // A level change brings its own experience, so the two values stay consistent without a
      // second change.
      skill->SetSkillExp(level->NewExp());
      skill->SetSkillLevel(level->NewLevel());
    }
  }
}

engine::Routine ApplyBuffersSync(std::shared_ptr<Kivra::SkillEffectInfo> info) {
  if (info) Me().BufferData->SetBufferData(info->SkillEffectList());
  co_return;
}

engine::Routine AddMasterBuffer(std::shared_ptr<Kivra::MasterInfo> masterInfo) {
  if (masterInfo) Me().BufferData->SetMasterBuffersData(*masterInfo);
  co_return;
}

engine::Routine ApplyMasterBuffersSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos) {
  // Workers are handled in list order, one routine each. The list is a parameter by value, so the
  // coroutine still has it after a pause.
  for (const auto& masterInfo : masterInfos) co_yield AddMasterBuffer(masterInfo);
}

}  // namespace Jobs
