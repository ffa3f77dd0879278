/*
 * Copies a skill's id and end time from the wire message and looks up the design by the same id.
 */
#include "game/data/town/production/FactorySkillData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"

FactorySkillData::FactorySkillData(const Kivra::FactorySkill& skill)
    : FactorySkillRefID(skill.SkillRef()),
      EndAt(skill.EndAt()),
      FactorySkillRef(Designs().FactorySkill->Item(skill.SkillRef())) {}
