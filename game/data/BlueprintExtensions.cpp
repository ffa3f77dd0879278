/*
 * Finds the texts of a design record through the record's ID.
 */
#include "game/data/BlueprintExtensions.h"

#include "game/data/BlueprintStorage.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"

namespace BlueprintExtensions {

std::shared_ptr<Kivra::Blueprint::L10N::Npc> L10N(const std::shared_ptr<Kivra::Blueprint::Npc>& record) {
  auto& texts = BlueprintStorage::Instance().Tables.L10N.Npc;
  // A null record, a missing table and an unknown ID all lead to a new empty object, so callers
  // need no null check.
  auto found = record && texts ? texts->Item(record->ID()) : nullptr;
  return found ? found : std::make_shared<Kivra::Blueprint::L10N::Npc>();
}

}  // namespace BlueprintExtensions
