/*
 * Builds a town's owner from the wire record. If the ID is that of the townsfolk's town, the
 * level, name and looks are then replaced with those of a character from the design data.
 */
#include "game/data/town/ResidentData.h"

#include "game/data/town/CharacterAppearenceData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"
#include "schema/wire/AvatarRegistration.h"
#include "schema/wire/Town.h"

ResidentData::ResidentData() = default;

ResidentData::ResidentData(const Kivra::Resident& resident)
    : ID(resident.AvatarId()),
      Level(resident.LevelPoint()),
      Nickname(resident.Nickname()),
      Greeting(resident.Greeting()),
      GameFriendCount(resident.GameFriendCount()),
      FollowerCount(resident.FollowerCount()),
      FameRefID(resident.FameRef()),
      PetRef(resident.PetRef()),
      GuildId(resident.GuildId()),
      GuildName(resident.GuildName()),
      GuildLv(resident.GuildLv()),
      Emblem(resident.Emblem()),
      Elf(resident.Elf()),
      Appearence(std::make_shared<CharacterAppearenceData>()) {
  if (resident.Outfit()) Appearence->CopyFrom(resident.Gender(), *resident.Outfit());
  // Stands outside the condition above, so the gender is set even when the record has no outfit.
  Appearence->Gender = resident.Gender();
  if (ID != GameConfig::Contents::NpcTownID) return;

  // Set before the character is looked up, so the fixed level applies even if its record is
  // missing; the name and looks then stay as received.
  Level = GameConfig::Contents::NpcTownOwnerLevel;
  auto npc = Designs().Npc->Item(GameConfig::Contents::NpcTownOwnerRefID);
  if (!npc) return;
  Nickname = BlueprintExtensions::L10N(npc)->ExtName();
  Appearence->Initialize();
  for (auto equipment : {npc->Hair(), npc->Face(), npc->Body(), npc->BodyAcc(), npc->HeadAcc()}) {
    Appearence->SetEquipment(equipment);
  }
  Appearence->SetHairColor(npc->HairColorID());
  Appearence->SetSkinColor(npc->SkinColorID());
}
