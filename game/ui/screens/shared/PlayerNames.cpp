/*
 * Looks up a name by ID, from the player's own data for the own ID and from the known social data
 * for others.
 */
#include "game/ui/screens/shared/PlayerNames.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/SocialData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/wire/Avatar.h"

std::string FindPlayerName(std::int64_t avatarID) {
  const DataManager& game = DataManager::Instance();
  if (avatarID == game.MyAvatarID) return Me().Nickname.Value();
  auto known = DictionaryExtensions::GetOrNull(game.SocialInfos, avatarID);
  // Both a missing entry and an entry without AvatarInfo give the empty string.
  return known && known->AvatarInfo ? known->AvatarInfo->Nickname() : "";
}
