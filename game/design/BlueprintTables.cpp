/*
 * Keeps the one list of tables that each of the two structs has, and uses it to create the tables.
 * Members() wraps every table field in a TableMember, through which code can handle tables of
 * different types in the same way. The constructors go through that list to put an empty table
 * into each field, and BlueprintStorage::Load() passes the same list to TableReader to have the
 * tables filled. A field that is not listed would be neither created nor loaded, so a
 * static_assert in each Members() compares the length of the list with the size of the struct.
 */
#include "game/design/BlueprintTables.h"

#include "game/design/TableReader.h"
#include "schema/design/Achievement.h"
#include "schema/design/Activity.h"
#include "schema/design/Advert.h"
#include "schema/design/Animal.h"
#include "schema/design/Artifact.h"
#include "schema/design/Attendance.h"
#include "schema/design/Avatar.h"
#include "schema/design/BattleTicket.h"
#include "schema/design/Billing.h"
#include "schema/design/Boat.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"
#include "schema/design/Clothing.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/DailyMission.h"
#include "schema/design/Elf.h"
#include "schema/design/Event.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Furniture.h"
#include "schema/design/Gacha.h"
#include "schema/design/Guide.h"
#include "schema/design/Land.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Lucky.h"
#include "schema/design/Mail.h"
#include "schema/design/Master.h"
#include "schema/design/MiniGame.h"
#include "schema/design/Npc.h"
#include "schema/design/Order.h"
#include "schema/design/Pet.h"
#include "schema/design/Quest.h"
#include "schema/design/RandomBox.h"
#include "schema/design/Ranking.h"
#include "schema/design/Shop.h"
#include "schema/design/Skill.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/design/Town.h"
#include "schema/text/Event.h"
#include "schema/text/Interface.h"
#include "schema/text/Item.h"
#include "schema/text/Quest.h"
#include "schema/text/World.h"

// Leaves no field null, so a lookup in a table that has not been loaded finds nothing instead of
// following a null pointer. Code such as BlueprintStorage::Prepare() relies on this and uses the
// tables without checking them.
L10NBlueprintTables::L10NBlueprintTables() {
  // The members are bound as const, yet SetEmpty() changes the struct: a TableMember stands for a
  // field that lies outside it. The temporary vector lives until the loop ends.
  for (const TableMember& member : Members()) member.SetEmpty();
}

// The result refers to the fields of this object, so it must not be used after the object is gone.
// Load() therefore asks its local tables for their members and moves the tables away only after
// both reads are done.
std::vector<TableMember> L10NBlueprintTables::Members() {
  // An array rather than a vector, because its length is known at compile time and the
  // static_assert below needs that. The entries follow the order of the fields in the header,
  // which makes the two lists easy to compare.
  TableMember members[] = {Achievement,
                           Animal,
                           Aquarium,
                           Artifact,
                           AttendanceStarter,
                           BeautyShop,
                           ChanceShop,
                           ChatChannel,
                           ClothCollection,
                           ContentShortCut,
                           CraftShop,
                           Crop,
                           DailyMissionLine,
                           Dialog,
                           Emotion,
                           Equipment,
                           Facility,
                           Factory,
                           FactorySkin,
                           Fame,
                           FAQ,
                           FAQGroup,
                           Farm,
                           Fish,
                           Furniture,
                           FurnitureCollection,
                           GameInfoImage,
                           House,
                           Laboratory,
                           Landmark,
                           LevelChanceShop,
                           Livestock,
                           LocalPushString,
                           Mail,
                           MainQuestString,
                           EventQuestString,
                           Npc,
                           QuestGuide,
                           Ranch,
                           Shellfish,
                           Shop,
                           SideQuestString,
                           Site,
                           SlotBuilding,
                           SocialMail,
                           Specialty,
                           Stuff,
                           TargetAction,
                           Ticket,
                           TimeOrder,
                           TimeOrderString,
                           Town,
                           WillowOrder,
                           WillowOrderString,
                           Tree,
                           UIString,
                           WareHouse,
                           SkillV2,
                           EquipmentFragment,
                           UserEnergy,
                           Deck,
                           CardBag,
                           ActivityBuilding};
  // The struct consists of shared pointers only, so its size divided by the size of one pointer is
  // the number of tables. Where a shared pointer takes 16 bytes, the 63 tables make 1008 bytes; a
  // 64th field that is not listed makes 1024, and the build stops. Only sizes are compared, not
  // names, so list each field exactly once, and put nothing but tables into the struct.
  static_assert(sizeof(L10NBlueprintTables) == std::size(members) * sizeof(Table<void>), "A table is missing here");
  // Copies the TableMember entries out of the local array. The tables themselves are not copied.
  return {std::begin(members), std::end(members)};
}

// L10N has its own constructor, which has already run when this body starts, so both the design
// tables and their texts exist once a BlueprintTables has been created.
BlueprintTables::BlueprintTables() {
  for (const TableMember& member : Members()) member.SetEmpty();
}

// Leaves out L10N on purpose: the texts are read from a folder of their own, named after the
// language, in a second LoadTables() call. Listed here, they would be looked for among the design
// tables.
std::vector<TableMember> BlueprintTables::Members() {
  // The same scheme as for the texts: a new design table needs its field in the header, its entry
  // here, and the include that defines its type, since the header only has forward declarations.
  TableMember members[] = {Achievement,
                           ActionPermit,
                           Advert,
                           AdvertInterstitial,
                           Animal,
                           AnimalRewardSeq,
                           Aquarium,
                           Artifact,
                           ArtifactMixer,
                           ArtifactMixerSlot,
                           AttendanceStarter,
                           AttendanceStarterDay,
                           AvatarMakeItem,
                           AvatarPreference,
                           BeautyShop,
                           BoardCost,
                           Boat,
                           BoatOrderReward,
                           ChanceShop,
                           ChatChannel,
                           ClothCollection,
                           Coin,
                           CoinPack,
                           Constant,
                           ContentShortCut,
                           ContentShortCutCategory,
                           CraftShop,
                           CraftDesign,
                           Crop,
                           Crystal,
                           DailyMissionLine,
                           DailyMissionStep,
                           Emotion,
                           Equipment,
                           FacialExpr,
                           Facility,
                           FactoryRecipe,
                           Factory,
                           FactorySkin,
                           FactorySkill,
                           Fame,
                           FamePaymentBonus,
                           FAQ,
                           Farm,
                           FarmQty,
                           FieldSlot,
                           FishingFloat,
                           Fish,
                           FishGrade,
                           Furniture,
                           FurnitureCollection,
                           GameInfoImage,
                           Tutorial,
                           HairColor,
                           HeartShop,
                           House,
                           ItemCountCollection,
                           LadderGameSlot,
                           LadderGameFee,
                           Landmark,
                           LandCrop,
                           LandTree,
                           LandFactoryRecipe,
                           LandLivestock,
                           LemurGem,
                           LemurScoreReward,
                           LevelChanceShop,
                           Livestock,
                           LocalPush,
                           Npc,
                           QuestShortCut,
                           Mail,
                           MainQuest,
                           MultiCollect,
                           MultiShop,
                           EventQuest,
                           PaymentProduct,
                           PetHouse,
                           PondFishingReward,
                           Preset,
                           Ranch,
                           Shellfish,
                           ShopSchedule,
                           Shop,
                           Site,
                           SideQuest,
                           SkinColor,
                           SkinShop,
                           SocialMail,
                           Specialty,
                           Stuff,
                           TargetAction,
                           Ticket,
                           TicketShopItem,
                           TimeCost,
                           TimeOrder,
                           TimeOrderSwitch,
                           TimeOrderExtend,
                           TipIconOrder,
                           TreasureBox,
                           TreasureBoxReward,
                           Tree,
                           UIEvent,
                           Url,
                           UserLevel,
                           WareHouse,
                           Weather,
                           Token,
                           Town,
                           WillowOrder,
                           WillowOrderExtend,
                           LuckyPowderEffect,
                           MasterRarity,
                           MasterLevel,
                           SkillV2,
                           SkillV2Effect,
                           MissionType,
                           LuckyPowder,
                           EquipmentFragment,
                           LandSkill,
                           LandElfSkill,
                           UserEnergy,
                           ElfFood,
                           ElfLevel,
                           WrapBox,
                           WrapBoxBulk,
                           Deck,
                           CardBag,
                           CardBagContent,
                           Equity,
                           LandRelation,
                           LandBuilding,
                           InvitationReward,
                           FishingGrade,
                           ElfSize,
                           BattleTicket,
                           BattleTicketGacha,
                           ActivityBuilding,
                           StarCropWatering,
                           ExchangableBarnItem,
                           IndividualRankingReward};
  // Here the texts have to be added, because L10N lies inside the struct but not in the list. With
  // shared pointers of 16 bytes, 141 tables make 2256 bytes, and the 1008 bytes of L10N bring the
  // struct to 3264. A new text table changes both sides by the same amount, so it is checked only
  // by the assertion in L10NBlueprintTables::Members().
  static_assert(sizeof(BlueprintTables) == std::size(members) * sizeof(Table<void>) + sizeof(L10N),
                "A table is missing here");
  return {std::begin(members), std::end(members)};
}
