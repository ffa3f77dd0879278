#pragma once

#include "game/jobs/Changes.h"

// Jobs for the skins and skills that workshops can be given.
namespace Jobs {

engine::Routine ApplyFactorySkinChange(Changes<Kivra::FactorySkinChangeBase> changes);
engine::Routine ApplyFactorySkillChange(Changes<Kivra::FactorySkillChangeBase> changes);

}  // namespace Jobs
