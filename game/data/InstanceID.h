#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The kinds of things that the town and the data model hold.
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

// The kind's name as scene objects carry it; the number for what is no kind.
std::string ToString(IdentifierType type);

// Names one thing of the town or of the data model: its kind, its number within the kind, and its town where that
// matters.
struct InstanceID {
  IdentifierType idType = IdentifierType::Undefined;
  std::int64_t id = 0;
  std::int32_t idTown = 0;

  constexpr bool operator==(const InstanceID&) const = default;
};
