#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/interaction/actions/SiteActions.h"

ActionState WarpActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, target.idType() == IdentifierType::Warp ? ActionState::RunAsDefault : ActionState::Unavailable);
}

// The warp does the rest when the character steps on it.
void WarpActionSelect::Run() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player || !context->target() || CharacterHelper::IsPropAttachedState(player->GetCurrentCharacterState())) return;
  player->MoveTo(context->target()->Position());
}
