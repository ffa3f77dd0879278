/*
 * Links a field slot to the design record of the site that the slot refers to.
 */
#include "game/data/town/SiteData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"

SiteData::SiteData(const Kivra::Blueprint::FieldSlot& slot)
    : SlotId(slot.ID()), SiteRef(Designs().Site->Item(slot.ReferenceID())) {}
