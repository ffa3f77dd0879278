/*
 * Looks up the visitor's design once, when the object is built.
 */
#include "game/data/town/buildings/VisitorData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Npc.h"

VisitorData::VisitorData(std::int32_t npcRefID) : NpcRef(Designs().Npc->Item(npcRefID)) {}
