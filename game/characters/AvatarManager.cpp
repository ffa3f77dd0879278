#include "game/characters/AvatarManager.h"

#include "engine/platform/Log.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"

std::shared_ptr<MyAvatarData> AvatarManager::GetMyAvatar() const { return DataManager::Instance().MyAvatar; }

CharacterBase* AvatarManager::GetPlayerCharacter() const {
  auto me = GetMyAvatar();
  return me ? me->Character.Get() : nullptr;
}

std::shared_ptr<AvatarData> AvatarManager::FindNearestFriend() const {
  engine::Pending("AvatarManager.FindNearestFriend");
  return nullptr;
}

bool AvatarManager::HasAnybodyStandOn(const engine::SceneObject*) const {
  engine::Pending("AvatarManager.HasAnybodyStandOn");
  return false;
}

bool AvatarManager::IsGridOccupied(int, int) const {
  engine::Pending("AvatarManager.IsGridOccupied");
  return false;
}

void AvatarManager::ApplyQualitySetting() { engine::Pending("AvatarManager.ApplyQualitySetting"); }
bool AvatarManager::HasOnlineFriends() const {
  engine::Pending("AvatarManager.HasOnlineFriends");
  return false;
}

void AvatarManager::RemapAvatarID(const std::shared_ptr<MyAvatarData>&) {
  engine::Pending("AvatarManager.RemapAvatarID");
}
