/*
 * Keeps the player's looks, tokens and announcements in step with the server. The avatar's
 * Appearence holds the looks: ChangeOutfit() edits them, ShareAppearance() copies them to the
 * other places that show the player, and DressPlayerAsStored() brings the character in the scene
 * into line with them. ApplyAvatarOutfit() does the first two and does not dress the character
 * itself. The remaining jobs write straight into the avatar's data.
 */
#include "game/jobs/player/ProfileJobs.h"

#include "engine/platform/log/Log.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/SocialData.h"
#include "game/data/town/ResidentData.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Money.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Outfit.h"

namespace Jobs {

// Takes any change with these four getters, here the beauty and the origin change. Hair and face
// are put on like equipment, while the colors have setters of their own.
template <class Change>
static void SetFeatures(CharacterAppearenceData& look, const Change& change) {
  look.SetEquipment(change.HairRef());
  look.SetHairColor(change.HairColorRef());
  look.SetEquipment(change.FaceRef());
  look.SetSkinColor(change.SkinColorRef());
}

// Puts the accessory on, or takes off the one that is worn now if `equipmentRef` is 0.
static void SetAccessory(CharacterAppearenceData& look, EquipmentSocket socket, std::int32_t equipmentRef) {
  if (equipmentRef != 0) return look.SetEquipment(equipmentRef);
  // A costume that also covers this place stays on.
  auto worn = look.GetEquipmentBySocket(socket, true);
  if (worn && worn != look.GetEquipmentBySocket(EquipmentSocket::Body, true)) look.UnsetEquipment(worn);
}

void ChangeOutfit(CharacterAppearenceData& look, const Changes<Kivra::OutfitChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& beauty = change->OutfitChangeBeauty()) {
      SetFeatures(look, *beauty);
    } else if (const auto& basic = change->OutfitChangeBasic()) {
      // The body must come first, because SetAccessory() compares an accessory with what is worn
      // there. If the new costume also covers the head and HeadAccRef is 0, it is recognized as
      // the costume and stays on.
      look.SetEquipment(basic->BodyRef());
      SetAccessory(look, EquipmentSocket::BodyAcc, basic->BodyAccRef());
      SetAccessory(look, EquipmentSocket::HeadAcc, basic->HeadAccRef());
    } else if (const auto& origin = change->OutfitChangeOrigin()) {
      // Of the three kinds, only this one changes the gender. It leaves body and accessories
      // alone.
      look.Gender = origin->Gender();
      SetFeatures(look, *origin);
    }
  }
}

void ShareAppearance() {
  DataManager& data = DataManager::Instance();
  const MyAvatarData& me = Me();
  // The town may belong to somebody else, whose looks must not be overwritten with the player's.
  if (data.Resident && data.Resident->ID == me.ID) data.Resident->Appearence = me.Appearence;
  auto profile = DictionaryExtensions::GetOrNull(data.SocialInfos, me.ID);
  if (!profile || !profile->AvatarInfo) return;
  profile->AvatarInfo->SetGender(me.Appearence->Gender);
  profile->AvatarInfo->SetOutfit(me.Appearence->GetAvatarOutfit());
}

void DressPlayerAsStored() {
  const auto& me = DataManager::Instance().MyAvatar;
  // There may be no avatar yet, or no character for it, and then there is nothing to dress.
  CharacterBase* character = me ? me->Character.Get() : nullptr;
  if (!character) return;
  // Noted before ResetGender(), because afterwards the comparison could no longer tell that the
  // gender was changed. A character that keeps its gender also keeps its current animation.
  bool hasNewGender = character->Gender != me->Appearence->Gender;
  if (hasNewGender) character->ResetGender(me->Appearence->Gender);
  CharacterHelper::ApplyOutfit(*me->Appearence, character);
  if (hasNewGender) character->ResetAnim();
}

engine::Routine ApplyAvatarOutfit(Changes<Kivra::OutfitChangeBase> changes) {
  ChangeOutfit(*Me().Appearence, changes);
  ShareAppearance();
  co_return;
}

engine::Routine ApplyAvatarNicknameChange(Changes<Kivra::AvatarNicknameChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& count = change->AvatarNicknameChangeCount())
      Me().NicknameChangeCount = count->NewNicknameChangeCount();
  }
  co_return;
}

engine::Routine ApplyBeautyBougthChange(std::vector<std::int32_t> newBoughtList) {
  auto& bought = Me().OutfitBeautyBoughtList;
  // Appends without looking for duplicates, so the argument should hold only new purchases and not
  // the full list.
  bought.insert(bought.end(), newBoughtList.begin(), newBoughtList.end());
  co_return;
}

engine::Routine ApplyAvatarTokenChange(Changes<Kivra::AvatarTokenChangeBase> changes) {
  for (const auto& change : changes) {
    const auto& count = change->AvatarTokenChangeCount();
    // Find() gives a pointer to the entry in the list, which is itself a pointer. That is why it
    // is dereferenced twice below.
    auto* token = count ? Me().TokenList.Find(count->TokenType()) : nullptr;
    if (!token) continue;
    (*token)->SetTokenCount(count->TokenCount());
    (*token)->SetTokenLastUpdateAt(count->TokenLastUpdateAt());
  }
  co_return;
}

engine::Routine ApplyNewAvatarAnnInfo(std::shared_ptr<Kivra::AnnInfo> info) {
  if (!info) co_return;
  auto announcement = std::make_shared<AnnouncementData>(info);
  // The check needs the wrapped data, so the object is made first. An announcement that is turned
  // down sets no icon and tells no observers.
  if (!announcement->IsValidForUserLanguage()) co_return;
  Me().AnnouncementList.push_back(announcement);
  HudNews::NewIcon = true;
  Me().AnnouncementsChangedAt.Touch();
  co_return;
}

}  // namespace Jobs
