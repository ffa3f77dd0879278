#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// The kinds of objects in the town and in the data model.
enum class IdentifierType : std::int32_t {
  Undefined,
  Avatar,
  Npc,
  Tree,
  Site,
  Shellfish,
  House,
  Shop,
  WareHouse,
  Aquarium,
  BeautyShop,
  Landmark,
  PrepareBuilding,
  HouseInterior,
  ShopInterior,
  BuildingInterior,
  AquariumInterior,
  BeautyShopInterior,
  Farm,
  Ranch,
  FieldDeco,
  Factory,
  Letter,
  Prop,
  Processor,
  Furniture,
  Creature,
  Animal,
  Livestock,
  Fish,
  FishFlock,
  FishingSpot,
  PondFish,
  WildFish,
  WildFishFlock,
  AquaFish,
  AquaFishGroup,
  Item,
  Display,
  FactoryProduct,
  PostBox,
  HotAirBallon,
  OrderBoard,
  RoadShop,
  Tent,
  Roulette,
  BrokenBridge,
  AquariumTank,
  Pond,
  PondFishing,
  AquariumTool,
  TownSign,
  AquariumFeed,
  DeliveryPot,
  DeliveryDragon,
  Warp,
  SpecialtyMaker,
  Package,
  WallPaper,
  Linoleum,
  Partition,
  Mannequin,
  NamePlate,
  Facility,
  FameStatue,
  CraftShop,
  CraftShopInterior,
  CraftMaking,
  CraftEvolution,
  CraftDismantle,
  IPStore,
  FieldPet,
  MyPet,
  PetHouse,
  PuzzleBoard,
  GuildHouse,
  AchievementStatue,
  BrandPet,
  DailyGift,
  GlobalEventStatue,
  GuildRaceLandingPort,
  TreasureBox,
  LemurGem,
  ArtifactMixer,
  MasterWorkHouse,
  LandSkill,
  Master,
  ElfPet,
  LetterAdvert,
  Packing,
  GuildBoard,
  AllianceWarehouse,
  AllianceMeetingRoom,
  AllianceActivity,
  WorShipStatue
};

// Returns the kind's name, or the number if there is no such kind. The names of scene objects contain it.
std::string ToString(IdentifierType type);
// Finds a kind by its name. Returns false if there is none.
bool Parse(std::string_view name, IdentifierType& type);

// Identifies one object of the town or of the data model by its kind, its number within the kind and, for kinds that
// belong to a town, the town.
struct InstanceID {
  static const InstanceID InvalidID;
  static constexpr std::int64_t Invalid = 0;

  IdentifierType idType = IdentifierType::Undefined;
  std::int64_t id = 0;
  std::int32_t idTown = 0;

  constexpr IdentifierType Type() const { return idType; }
  constexpr std::int64_t No() const { return id; }
  constexpr std::int32_t Town() const { return idTown; }

  constexpr bool operator==(const InstanceID&) const = default;
  std::int32_t GetHashCode() const;
  // Returns the kind and the number: "Farm(12)".
  std::string ToString() const;
};

inline constexpr InstanceID InstanceID::InvalidID{};

template <>
struct std::hash<InstanceID> {
  std::size_t operator()(const InstanceID& id) const { return static_cast<std::uint32_t>(id.GetHashCode()); }
};
