#pragma once

#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <utility>

enum class AssetChangeTypes : std::int32_t {
  Exp,
  Level,
  LevelAction,
  Coin,
  Crystal,
  Heart,
  StorageSiloCount,
  StorageBarnCount,
  TicketItemCount,
  SpecialtyItemCount,
  Guild,
  GuildRace,
  Equip
};

// A change of a value that the HUD shows. It becomes visible when the effect with the id `fxID` has ended.
struct AssetChangeBase {
  AssetChangeBase(std::int64_t fxID, AssetChangeTypes changeType) : fxID(fxID), changeType(changeType) {}
  virtual ~AssetChangeBase() = default;

  std::int64_t fxID;  // 0 if the change waits for no effect
  AssetChangeTypes changeType;
};

// A change that is described by a record of the kind that the servers send.
template <AssetChangeTypes kType, class Source>
struct AssetChangeOf : AssetChangeBase {
  AssetChangeOf(std::int64_t fxID, std::shared_ptr<Source> source)
      : AssetChangeBase(fxID, kType), changeSrc(std::move(source)) {}

  std::shared_ptr<Source> changeSrc;
};

using AssetChangeLevel = AssetChangeOf<AssetChangeTypes::Level, Kivra::AvatarLevelChangeLevel>;
using AssetChangeCoin = AssetChangeOf<AssetChangeTypes::Coin, Kivra::AvatarMoneyChangeCoin>;
using AssetChangeCrystal = AssetChangeOf<AssetChangeTypes::Crystal, Kivra::AvatarMoneyChangeCrystal>;
using AssetChangeHeart = AssetChangeOf<AssetChangeTypes::Heart, Kivra::AvatarMoneyChangeHeart>;
using AssetChangeSiloCount = AssetChangeOf<AssetChangeTypes::StorageSiloCount, Kivra::SiloItemChangeCount>;
using AssetChangeBarnCount = AssetChangeOf<AssetChangeTypes::StorageBarnCount, Kivra::BarnItemChangeCount>;
using AssetChangeTicketItemCount = AssetChangeOf<AssetChangeTypes::TicketItemCount, Kivra::TicketItemChangeCount>;
using AssetChangeSpecialtyItemCount =
    AssetChangeOf<AssetChangeTypes::SpecialtyItemCount, Kivra::SpecialtyItemChangeCount>;
using AssetChangeGuildExp = AssetChangeOf<AssetChangeTypes::Guild, Kivra::GuildChangeExp>;
using AssetChangeGuildRaceScore = AssetChangeOf<AssetChangeTypes::GuildRace, Kivra::GuildRaceChangeScore>;
using AssetChangeEquip = AssetChangeOf<AssetChangeTypes::Equip, Kivra::EquipItem>;

struct AssetChangeExp final : AssetChangeOf<AssetChangeTypes::Exp, Kivra::AvatarLevelChangeExp> {
  using AssetChangeOf::AssetChangeOf;

  std::int32_t level = 0;  // the change is shown only if the player still has this level
};

struct AssetChangeLevelAction final : AssetChangeBase {
  explicit AssetChangeLevelAction(std::int64_t fxID) : AssetChangeBase(fxID, AssetChangeTypes::LevelAction) {}

  Core::Func<bool> action;
};
