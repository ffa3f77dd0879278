#pragma once

#include "schema/design/Forward.h"
#include "schema/text/Forward.h"

#include <memory>

// What belongs to a design record in other tables.
namespace BlueprintExtensions {

// Its texts in the player's language; empty ones when there are none.
std::shared_ptr<Kivra::Blueprint::L10N::Npc> L10N(const std::shared_ptr<Kivra::Blueprint::Npc>& record);

}  // namespace BlueprintExtensions
