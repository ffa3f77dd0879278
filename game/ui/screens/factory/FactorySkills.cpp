/*
 * Picks a factory's skills from the design data and builds the keys of their texts and pictures
 * from the name of the type.
 */
#include "game/ui/screens/factory/FactorySkills.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/design/Factory.h"

#include <fmt/format.h>

std::vector<std::shared_ptr<FactorySkills::Skill>> FactorySkills::Of(std::int32_t factoryRefID) {
  std::vector<std::shared_ptr<Skill>> skills;
  for (const auto& [id, skill] : Designs().FactorySkill->Records()) {
    if (skill->Factory() == factoryRefID) skills.push_back(skill);
  }
  return skills;
}

// The name is part of the text keys and of the picture names, so renaming a type means renaming
// both.
std::string FactorySkills::TypeName(const Skill& skill) { return std::string(NameOf(skill.Type())); }

std::string FactorySkills::Text(const Skill& skill, std::string_view part) {
  // For a type named "X", the part "Title" gives the key "Factory_X_Title".
  return StringUtil::GetUIString(fmt::format("Factory_{}_{}", TypeName(skill), part));
}

std::shared_ptr<engine::Texture> FactorySkills::Icon(const Skill& skill, bool isLit) {
  return ResourceHelper::GetItemIconTextureByName(TypeName(skill) + (isLit ? "_on" : "_off"));
}
