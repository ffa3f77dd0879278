#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/interaction/actions/SiteActions.h"

ActionState WarpActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::Warp));
}

// This also works while the player's character lies in a bed or sits on a seat.
void WarpActionSelect::Run() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (player && context->target()) CharacterHelper::PlayerActionEnter(*player, *context->target());
}
