/*
 * Converts object kinds to names and back, and gives an InstanceID its hash and its text.
 */
#include "game/foundation/grid/InstanceID.h"

#include "engine/scene/EnumTable.h"

// These names are not in the header because nearly every file includes that.
namespace names {
// Repeats the kinds of IdentifierType in the same order; a kind added there needs its name here
// too.
ENUM_NAMES(IdentifierType, Undefined, Avatar, Npc, Tree, Site, Shellfish, House, Shop, WareHouse, Aquarium, BeautyShop,
           Landmark, PrepareBuilding, HouseInterior, ShopInterior, BuildingInterior, AquariumInterior,
           BeautyShopInterior, Farm, Ranch, FieldDeco, Factory, Letter, Prop, Processor, Furniture, Creature, Animal,
           Livestock, Fish, FishFlock, FishingSpot, PondFish, WildFish, WildFishFlock, AquaFish, AquaFishGroup, Item,
           Display, FactoryProduct, PostBox, HotAirBallon, OrderBoard, RoadShop, Tent, Roulette, BrokenBridge,
           AquariumTank, Pond, PondFishing, AquariumTool, TownSign, AquariumFeed, DeliveryPot, DeliveryDragon, Warp,
           SpecialtyMaker, Package, WallPaper, Linoleum, Partition, Mannequin, NamePlate, Facility, FameStatue,
           CraftShop, CraftShopInterior, CraftMaking, CraftEvolution, CraftDismantle, IPStore, FieldPet, MyPet,
           PetHouse, PuzzleBoard, GuildHouse, AchievementStatue, BrandPet, DailyGift, GlobalEventStatue,
           GuildRaceLandingPort, TreasureBox, LemurGem, ArtifactMixer, MasterWorkHouse, LandSkill, Master, ElfPet,
           LetterAdvert, Packing, GuildBoard, AllianceWarehouse, AllianceMeetingRoom, AllianceActivity, WorShipStatue)
}  // namespace names

// Without the names:: prefix this function would call itself.
std::string ToString(IdentifierType type) { return names::ToString(type); }
bool Parse(std::string_view name, IdentifierType& type) { return names::Parse(name, type); }

std::int32_t InstanceID::GetHashCode() const {
  auto kind = static_cast<std::uint16_t>(idType);
  // The remainder keeps the shift below 32, as a 32-bit shift requires. Farm(12) has kind 18, so
  // its sum is 30; town 0 shifts it by 24 and town 8 by 0. Ranch(11) in the same town has the same
  // hash, and only operator== tells them apart.
  auto shift = (static_cast<std::uint32_t>(idTown) + 24) % 32;
  return static_cast<std::int32_t>((kind + static_cast<std::uint32_t>(id)) << shift);
}

// The leading :: reaches the free function, which the member of the same name hides.
std::string InstanceID::ToString() const { return ::ToString(idType) + "(" + std::to_string(id) + ")"; }
