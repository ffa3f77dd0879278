#pragma once

#include "game/jobs/Changes.h"

// The looks and the skills that factories can be given.
namespace Jobs {

engine::Routine ApplyFactorySkinChange(Changes<Kivra::FactorySkinChangeBase> changes);
engine::Routine ApplyFactorySkillChange(Changes<Kivra::FactorySkillChangeBase> changes);

}  // namespace Jobs
