/*
 * Builds the descriptions, targets and sprite names of skills from the design tables. A skill
 * lists the ids of its effects; GetSkillDesc and GetSkillEffectTargets follow them in order
 * through RequireSkill and RequireEffect, which throw for an unknown id. IsSameSkillName works on
 * plain text alone.
 */
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/text/FillIn.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Skill.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

using Kivra::Blueprint::LevelAffectType;
using Kivra::Blueprint::SkillEffectObject;
using Kivra::Blueprint::SkillEffectType;
using Kivra::Blueprint::SkillV2;
using Kivra::Blueprint::SkillV2Effect;

namespace {

template <class Table>
auto Require(const std::shared_ptr<Table>& table, int id, std::string_view what) {
  if (auto record = table->Item(id)) return record;
  throw std::out_of_range(fmt::format("There is no {} {}", what, id));
}

std::shared_ptr<SkillV2> RequireSkill(int id) { return Require(Designs().SkillV2, id, "skill"); }
std::shared_ptr<SkillV2Effect> RequireEffect(int id) {
  return Require(Designs().SkillV2Effect, id, "effect of a skill");
}

// Returns the name of the goods that the effect applies to, or an empty string if it applies to everything.
std::string TargetName(const SkillV2Effect& effect) {
  if (effect.EffectObject() == SkillEffectObject::All) return "";
  // An empty list of objects, or one that begins with 0, counts as everything too.
  if (effect.EffectObjectId().empty() || effect.EffectObjectId().front() == 0) return "";
  int id = effect.StuffNameID();
  if (auto stuff = Designs().Stuff->Item(id)) {
    return BlueprintExtensions::L10N(stuff)->ExtName();
  }
  DCon::LogError("There is no stuff {}, which an effect of a skill names.", id);
  return std::to_string(id);
}

}  // namespace

namespace GUIUtil {

std::string GetSkillDesc(int skillID, int level) {
  auto skill = RequireSkill(skillID);
  std::vector<std::string> values;
  for (int effectID : skill->Effects()) {
    auto effect = RequireEffect(effectID);
    int base = skill->LevelAffect() == LevelAffectType::Value ? effect->EffectValue() : effect->Prob();
    // Each effect adds two values, its target's name and then its number, so the second effect has
    // places 2 and 3, counted from 0. An empty name is added as well, or the later values would
    // move up. With a base of 500, level 3 and a level value of 50, the number is 6.5.
    values.push_back(TargetName(*effect));
    values.push_back(ToNumberString((base + static_cast<double>(level) * skill->LevelValue()) / 100, "F2"));
  }
  return FillIn(BlueprintExtensions::L10N(skill)->Desc(), values);
}

std::string GetEffectDesc(int effectID, int& value) {
  auto effect = RequireEffect(effectID);
  value = effect->EffectValue();
  return effect->Desc();
}

void GetSkillEffectTargets(int skillID, std::vector<int>& targets, std::vector<SkillEffectType>& types) {
  targets.clear();
  types.clear();
  for (int effectID : RequireSkill(skillID)->Effects()) {
    auto effect = RequireEffect(effectID);
    // The targets of all effects go into one list, while each effect adds exactly one type, so an
    // index in `targets` need not match one in `types`.
    targets.insert(targets.end(), effect->EffectObjectId().begin(), effect->EffectObjectId().end());
    types.push_back(effect->EffectType());
  }
}

std::string GetSkillEffectTypeSpriteName(SkillEffectType type) { return fmt::format("Main_{}", NameOf(type)); }

bool IsSameSkillName(std::string_view names, std::string_view name) {
  // The parts between commas are compared whole, spaces included, so "12,345" contains "345" but
  // not "34". `start` may equal the size, so an empty part after a last comma counts as well.
  for (std::size_t start = 0; start <= names.size();) {
    std::size_t end = std::min(names.find(',', start), names.size());
    if (names.substr(start, end - start) == name) return true;
    start = end + 1;
  }
  return false;
}

}  // namespace GUIUtil
