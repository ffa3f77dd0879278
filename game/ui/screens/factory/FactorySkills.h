#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Texture;
}

// Skills of factories. Their pictures and texts are found by the name of the skill's type.
namespace FactorySkills {

using Skill = Kivra::Blueprint::FactorySkill;

// Returns the skills that this kind of factory can have.
std::vector<std::shared_ptr<Skill>> Of(std::int32_t factoryRefID);
std::string TypeName(const Skill& skill);
// `part` is "Title", "Desc1" or "Desc2".
std::string Text(const Skill& skill, std::string_view part);
std::shared_ptr<engine::Texture> Icon(const Skill& skill, bool isLit);

}  // namespace FactorySkills
