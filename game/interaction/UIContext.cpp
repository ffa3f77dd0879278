/*
 * Answers questions about a touched object at the moment they are asked, so a stored context can
 * outlive the object, and refreshes the count of an item or ticket that a button shows.
 */
#include "game/interaction/UIContext.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Stuff.h"

// Without an identity the result is Undefined, so callers can compare types without a null check.
IdentifierType InputTarget::idType() const { return identity ? identity->ID().idType : IdentifierType::Undefined; }

engine::SceneObject* UIContextActionButton::target() const { return inputTarget.target.Get(); }
Identity* UIContextActionButton::identity() const { return inputTarget.identity.Get(); }

void UIContextItemChooseButton::UpdateItemQty() {
  const MyAvatarData& me = Me();
  // Barn items are looked up in Stuff, all other types in Seed.
  mineQty = (stuffType == Kivra::Blueprint::StuffType::Barn ? me.Stuff : me.Seed)->FindItemByRefID(itemRefID);
}

void UIContextTicketChooseButton::UpdateItemQty() { mineQty = Me().Ticket->GetCount(ticketRefID); }
