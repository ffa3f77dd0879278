#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/interaction/actions/SiteActions.h"

ActionState WarpActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, target.idType() == IdentifierType::Warp ? ActionState::RunAsDefault : ActionState::Unavailable);
}

// Also out of a bed or off a seat. The warp does the rest when the character steps on it.
void WarpActionSelect::Run() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (player && context->target()) player->MoveTo(context->target()->Position());
}
