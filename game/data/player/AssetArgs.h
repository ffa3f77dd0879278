/*
 * Gathers lists of changes and effect numbers through chained calls, each of which returns the
 * same object. The overloads of Set are told apart by the type of change in the list, so the
 * caller need not name the field. Every list passes through one private helper, which stores it
 * and remembers whether anything was in it. Effect numbers and the basket are kept beside the
 * lists and do not count as content.
 */
#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class AssetBasketData;

// The changes in a server's answer to the player's level, money and possessions. The code that handles the answer
// collects them here and passes them to the job that shows and applies them:
//
//   NetworkHelper::Acquire(AssetArgs().Set(ack->LevelChangeList()).Set(ack->SiloChangeList()));
class AssetArgs {
 public:
  template <class Change>
  using List = std::vector<std::shared_ptr<Change>>;

  static AssetArgs New() { return {}; }

  // The lists are taken by value, so the caller's own list stays intact unless it is moved in.
  // Setting the same type of change twice replaces the first list instead of adding to it.
  AssetArgs& Set(List<Kivra::AvatarLevelChangeBase> list) { return Keep(Level, list); }
  AssetArgs& Set(List<Kivra::AvatarMoneyChangeBase> list) { return Keep(Money, list); }
  AssetArgs& Set(List<Kivra::FameChangeBase> list) { return Keep(Fame, list); }
  AssetArgs& Set(List<Kivra::SiloChangeBase> list) { return Keep(Silos, list); }
  AssetArgs& Set(List<Kivra::BarnChangeBase> list) { return Keep(Barns, list); }
  AssetArgs& Set(List<Kivra::ClothCabinetChangeBase> list) { return Keep(ClothCabinets, list); }
  AssetArgs& Set(List<Kivra::FurnitureChangeBase> list) { return Keep(Furnitures, list); }
  AssetArgs& Set(List<Kivra::ArtifactChangeBase> list) { return Keep(Artifacts, list); }
  AssetArgs& Set(List<Kivra::SpecialtyChangeBase> list) { return Keep(Specialties, list); }
  AssetArgs& Set(List<Kivra::TicketChangeBase> list) { return Keep(Tickets, list); }
  AssetArgs& Set(List<Kivra::SkillChangeBase> list) { return Keep(Skills, list); }
  AssetArgs& Set(List<Kivra::ClothBagChangeBase> list) { return Keep(ClothBags, list); }
  AssetArgs& Set(List<Kivra::PetItemChangeBase> list) { return Keep(PetItems, list); }
  AssetArgs& Set(List<Kivra::GuildChangeBase> list) { return Keep(Guilds, list); }
  AssetArgs& Set(List<Kivra::GuildRaceChangeBase> list) { return Keep(GuildRace, list); }
  AssetArgs& Set(List<Kivra::EquipChangeBase> list) { return Keep(EquipChangeItems, list); }
  AssetArgs& Set(List<Kivra::EquipFragmentChangeBase> list) { return Keep(EquipFragmentChangeItems, list); }
  AssetArgs& Set(List<Kivra::AvatarActBuildingChangeBase> list) { return Keep(avatarActBuilding, list); }
  // Sets the gains and losses that the player has already been shown.
  AssetArgs& Set(std::shared_ptr<AssetBasketData> basket) {
    // The basket leaves `notEmpty` alone, so an object with only a basket still counts as empty.
    AssetBasket.swap(basket);
    return *this;
  }

  // Set the number of an effect that the caller has already started. The displayed amount changes when that effect
  // ends.
  AssetArgs& SetExpFxID(std::int64_t id) { return Keep(ExpFxID, id); }
  AssetArgs& SetCrystalFxID(std::int64_t id) { return Keep(CrystalFxID, id); }
  AssetArgs& SetCoinFxID(std::int64_t id) { return Keep(CoinFxID, id); }
  AssetArgs& SetHeartFxID(std::int64_t id) { return Keep(HeartFxID, id); }
  AssetArgs& SetBarnFxID(std::int64_t id) { return Keep(BarnFxID, id); }
  AssetArgs& SetSiloFxID(std::int64_t id) { return Keep(SiloFxID, id); }
  AssetArgs& SetTicketFxID(std::int64_t id) { return Keep(TicketFxID, id); }
  AssetArgs& SetQuiptFxID(std::int64_t id) { return Keep(QuiptFxID, id); }
  AssetArgs& SetSpecialtyFxID(std::int64_t id) { return Keep(SpecialtyFxID, id); }
  AssetArgs& SetGuildExpFxID(std::int64_t id) { return Keep(GuildExpFxID, id); }
  AssetArgs& SetGuildRaceScoreFxID(std::int64_t id) { return Keep(GuildRaceScoreFxID, id); }

  // Whether all lists that were set were empty.
  bool IsEmpty() const { return !notEmpty; }

  // Null unless a basket was set.
  std::shared_ptr<AssetBasketData> AssetBasket;
  List<Kivra::AvatarLevelChangeBase> Level;
  List<Kivra::AvatarMoneyChangeBase> Money;
  List<Kivra::FameChangeBase> Fame;
  List<Kivra::SiloChangeBase> Silos;
  List<Kivra::BarnChangeBase> Barns;
  List<Kivra::ClothCabinetChangeBase> ClothCabinets;
  List<Kivra::FurnitureChangeBase> Furnitures;
  List<Kivra::ArtifactChangeBase> Artifacts;
  List<Kivra::SpecialtyChangeBase> Specialties;
  List<Kivra::TicketChangeBase> Tickets;
  List<Kivra::SkillChangeBase> Skills;
  List<Kivra::ClothBagChangeBase> ClothBags;
  List<Kivra::PetItemChangeBase> PetItems;
  List<Kivra::GuildChangeBase> Guilds;
  List<Kivra::GuildRaceChangeBase> GuildRace;
  List<Kivra::EquipChangeBase> EquipChangeItems;
  List<Kivra::EquipFragmentChangeBase> EquipFragmentChangeItems;
  List<Kivra::AvatarActBuildingChangeBase> avatarActBuilding;

  // An effect number stays 0 until its setter is called.
  std::int64_t ExpFxID = 0, CrystalFxID = 0, CoinFxID = 0, HeartFxID = 0, BarnFxID = 0, SiloFxID = 0, TicketFxID = 0,
               QuiptFxID = 0, SpecialtyFxID = 0, GuildExpFxID = 0, GuildRaceScoreFxID = 0;

 private:
  // Chosen for lists, while the overload below takes the effect numbers.
  template <class Change>
  AssetArgs& Keep(List<Change>& field, List<Change>& list) {
    // Must run before the swap, because afterwards `list` holds the field's former contents. The
    // flag is never reset: after a list of two silo changes and then an empty one, Silos is empty
    // but IsEmpty() still returns false.
    notEmpty |= !list.empty();
    field.swap(list);
    return *this;
  }
  // Does not touch `notEmpty`, so an effect number alone does not make the object count as filled.
  AssetArgs& Keep(std::int64_t& field, std::int64_t id) {
    field = id;
    return *this;
  }

  // Lets IsEmpty() answer without looking through all the lists. It only follows the setters, so a
  // list filled directly through its public field is not noticed.
  bool notEmpty = false;
};
