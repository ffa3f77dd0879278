#pragma once

#include "game/jobs/Changes.h"

// The stock box: what the player has bought, or earned with an offer, and has yet to collect.
namespace Jobs {

// One record may remove and add.
engine::Routine ApplyBillingChanges(Changes<Kivra::BillingChangeBase> changes);
engine::Routine ApplyOfferwallChange(Changes<Kivra::OfferWallChangeBase> changes);

}  // namespace Jobs
