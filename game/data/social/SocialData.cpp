/*
 * Builds the preview of another player from the town data that is already loaded, and keeps its
 * friend flag current. Each SetAvatarPreview() starts with a new preview object, while
 * ChangeSocialRelation() changes the existing one in place. NextExpiry() only computes a time from
 * a design constant; storing it in CacheExpireAt is left to the caller.
 */
#include "game/data/social/SocialData.h"

#include "game/data/DataManager.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Constant.h"
#include "schema/wire/Avatar.h"

engine::DateTime SocialData::NextExpiry() {
  auto minutes = ConstantOf(Kivra::Blueprint::ConstantType::SocialInfoCacheMinute);
  return ServerNow().AddMinutes(minutes);
}

void SocialData::SetAvatarPreview(const std::shared_ptr<ResidentData>& residentData, const std::shared_ptr<HouseData>&,
                                  std::int32_t, std::int32_t) {
  const auto& town = DataManager::Instance().Town;
  AvatarInfo = std::make_shared<Kivra::AvatarPreview>();
  if (residentData) {
    AvatarId = residentData->ID;
    AvatarInfo->SetGender(residentData->Appearence->Gender);
    AvatarInfo->SetOutfit(residentData->Appearence->GetAvatarOutfit());
    AvatarInfo->SetLevelPoint(static_cast<std::int16_t>(residentData->Level));
    AvatarInfo->SetGameFriendCount(residentData->GameFriendCount);
    AvatarInfo->SetFollowerCount(residentData->FollowerCount);
    AvatarInfo->SetGreeting(residentData->Greeting);
    AvatarInfo->SetNickname(residentData->Nickname);
    if (town) AvatarInfo->SetTownId(town->ID);
    AvatarInfo->SetFameRef(residentData->FameRefID.Value());
    AvatarInfo->SetPetRef(residentData->PetRef);
    AvatarInfo->SetGuildId(residentData->GuildId);
    AvatarInfo->SetGuildName(residentData->GuildName);
    AvatarInfo->SetGuildLv(residentData->GuildLv);
    AvatarInfo->SetEmblem(residentData->Emblem);
    AvatarInfo->SetElf(residentData->Elf);
  }
  // The relation comes from the town and not from the resident, so it is set even if there is no
  // resident.
  if (town) AvatarInfo->SetRelation(town->AvatarRelation.Value());
}

void SocialData::ChangeSocialRelation(bool addAction, std::int32_t, std::int32_t, Kivra::AvatarRelation) {
  if (!AvatarInfo) return;
  constexpr int kFriend = static_cast<int>(Kivra::AvatarRelation::Friend);
  int relation = static_cast<int>(AvatarInfo->Relation());
  // The relation is a set of bits, and only the Friend bit changes here. If Friend were 1 and the
  // relation 2, adding would give 3, and removing would give 2 again. Repeating either action
  // changes nothing.
  AvatarInfo->SetRelation(static_cast<Kivra::AvatarRelation>(addAction ? relation | kFriend : relation & ~kFriend));
}
