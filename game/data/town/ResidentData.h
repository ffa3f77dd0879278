/*
 * Keeps the profile of a town's owner, either copied from a wire record or left at its defaults.
 */
#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

class CharacterAppearenceData;

// The owner of the shown town. The townsfolk's town is owned by one of them.
class ResidentData {
 public:
  ResidentData();
  explicit ResidentData(const Kivra::Resident& resident);
  void ChangeNickname(std::string nickname) { Nickname.swap(nickname); }
  // 0 means no guild. Without the first test, a viewer and an owner who both have none would count
  // as members of the same guild.
  bool IsOurGuildMember(std::int64_t guildId) const { return guildId != 0 && GuildId == guildId; }

  std::int64_t ID = 0;
  std::int32_t Level = 0;
  std::string Nickname, Greeting;
  std::int16_t GameFriendCount = 0, FollowerCount = 0;
  engine::ReactiveValue<std::int32_t> FameRefID;
  std::int32_t PetRef = 0;
  std::int64_t GuildId = 0;
  std::string GuildName;
  std::int16_t GuildLv = 0;
  std::shared_ptr<Kivra::GuildEmblem> Emblem;
  std::shared_ptr<Kivra::Elf> Elf;
  // Null after the default constructor; the other constructor creates it.
  std::shared_ptr<CharacterAppearenceData> Appearence;
};
