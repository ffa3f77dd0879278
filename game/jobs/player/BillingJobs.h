#pragma once

#include "game/jobs/Changes.h"

// Jobs for the stock box, which holds what the player has bought, or earned with an offer, and has not collected yet.
namespace Jobs {

// A billing change may contain both a removal and an addition.
engine::Routine ApplyBillingChanges(Changes<Kivra::BillingChangeBase> changes);
engine::Routine ApplyOfferwallChange(Changes<Kivra::OfferWallChangeBase> changes);

}  // namespace Jobs
