/*
 * Records an action's offer: its state, the reason for a disabled button and, if it is available,
 * the touched target.
 */
#include "game/interaction/TargetActionBase.h"

void TargetActionBase::SetState(ActionState newState, ActionInactiveReason reason) {
  state = newState;
  // Written together with the state, so an old reason such as NotEnoughLevel does not outlive it.
  inactiveReason = reason;
}

ActionState TargetActionBase::Offer(const InputTarget& target, ActionState offer, ActionInactiveReason reason) {
  SetState(offer, reason);
  if (offer != ActionState::Unavailable) context = std::make_shared<UIContextActionButton>(target);
  return state;
}

ActionState TargetActionBase::OfferFromLevel(const InputTarget& target, std::int32_t level) {
  levLimit = level;
  return Offer(target, ActionState::Inactive, ActionInactiveReason::NotEnoughLevel);
}
