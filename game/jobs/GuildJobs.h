#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>

// The player's guild.
namespace Jobs {

// As it is at the login. A player without a guild has an empty silo and barn of it.
engine::Routine ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag);
// Draws the guild's board in the town anew.
engine::Routine ChangeGuildIcon();

}  // namespace Jobs
