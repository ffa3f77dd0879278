/*
 * Declares the two sets of tables that the game's design data consists of: the design tables, and
 * inside them the tables with their texts in one language. Every table is held by a shared
 * pointer, so copying a set copies pointers and both copies then share the same tables. Moving a
 * set, as BlueprintStorage::SetTables() does, leaves null pointers behind, and the source must not
 * be read afterwards. Other code usually gets at the tables through BlueprintStorage::Tables or
 * Designs(). To add a table, declare its field here and list it in the Members() function of the
 * same struct.
 */
#pragma once

#include "schema/design/Forward.h"
#include "schema/text/Forward.h"

#include <memory>
#include <vector>

// Declaring it is enough for the return types below, and it keeps the table reader out of every
// file that only looks up records. Code that calls Members() needs the full type, which is why
// BlueprintTables.cpp and BlueprintStorage.cpp include TableReader.h.
struct TableMember;

// The texts of the design tables in one language.
struct L10NBlueprintTables {
  // A shared pointer can be declared, copied and destroyed while its type is only
  // forward-declared, so this header does not need the full schema. To look something up in a
  // table, a file has to include the schema header that defines it. All these pointers are
  // expected to have the same size, as the assertion in Members() counts the fields by it.
  template <class T>
  using Table = std::shared_ptr<T>;

  // Creates empty tables.
  L10NBlueprintTables();
  // Not const, since the entries give write access to the fields. It therefore cannot be called
  // through Designs(), which returns a const reference.
  std::vector<TableMember> Members();

  // Many fields have the same name as a design table, so the struct they are reached through makes
  // the difference: Tables.Achievement is the design, Tables.L10N.Achievement its texts.
  Table<Kivra::Blueprint::L10N::AchievementTable> Achievement;
  Table<Kivra::Blueprint::L10N::AnimalTable> Animal;
  Table<Kivra::Blueprint::L10N::AquariumTable> Aquarium;
  Table<Kivra::Blueprint::L10N::ArtifactTable> Artifact;
  Table<Kivra::Blueprint::L10N::AttendanceStarterTable> AttendanceStarter;
  Table<Kivra::Blueprint::L10N::BeautyShopTable> BeautyShop;
  Table<Kivra::Blueprint::L10N::ChanceShopTable> ChanceShop;
  Table<Kivra::Blueprint::L10N::ChatChannelTable> ChatChannel;
  Table<Kivra::Blueprint::L10N::ClothCollectionTable> ClothCollection;
  Table<Kivra::Blueprint::L10N::ContentShortCutTable> ContentShortCut;
  Table<Kivra::Blueprint::L10N::CraftShopTable> CraftShop;
  Table<Kivra::Blueprint::L10N::CropTable> Crop;
  Table<Kivra::Blueprint::L10N::DailyMissionLineTable> DailyMissionLine;
  // Has no design table of the same name, so it is found only under L10N. FAQGroup, Laboratory,
  // QuestGuide and SlotBuilding below are further examples.
  Table<Kivra::Blueprint::L10N::DialogTable> Dialog;
  Table<Kivra::Blueprint::L10N::EmotionTable> Emotion;
  Table<Kivra::Blueprint::L10N::EquipmentTable> Equipment;
  Table<Kivra::Blueprint::L10N::FacilityTable> Facility;
  Table<Kivra::Blueprint::L10N::FactoryTable> Factory;
  Table<Kivra::Blueprint::L10N::FactorySkinTable> FactorySkin;
  Table<Kivra::Blueprint::L10N::FameTable> Fame;
  Table<Kivra::Blueprint::L10N::FAQTable> FAQ;
  Table<Kivra::Blueprint::L10N::FAQGroupTable> FAQGroup;
  Table<Kivra::Blueprint::L10N::FarmTable> Farm;
  Table<Kivra::Blueprint::L10N::FishTable> Fish;
  Table<Kivra::Blueprint::L10N::FurnitureTable> Furniture;
  Table<Kivra::Blueprint::L10N::FurnitureCollectionTable> FurnitureCollection;
  Table<Kivra::Blueprint::L10N::GameInfoImageTable> GameInfoImage;
  Table<Kivra::Blueprint::L10N::HouseTable> House;
  Table<Kivra::Blueprint::L10N::LaboratoryTable> Laboratory;
  Table<Kivra::Blueprint::L10N::LandmarkTable> Landmark;
  Table<Kivra::Blueprint::L10N::LevelChanceShopTable> LevelChanceShop;
  Table<Kivra::Blueprint::L10N::LivestockTable> Livestock;
  Table<Kivra::Blueprint::L10N::LocalPushStringTable> LocalPushString;
  Table<Kivra::Blueprint::L10N::MailTable> Mail;
  // The texts of the main, side and event quests have String in their names, while the design
  // tables are called MainQuest, SideQuest and EventQuest.
  Table<Kivra::Blueprint::L10N::MainQuestStringTable> MainQuestString;
  Table<Kivra::Blueprint::L10N::EventQuestStringTable> EventQuestString;
  Table<Kivra::Blueprint::L10N::NpcTable> Npc;
  Table<Kivra::Blueprint::L10N::QuestGuideTable> QuestGuide;
  Table<Kivra::Blueprint::L10N::RanchTable> Ranch;
  Table<Kivra::Blueprint::L10N::ShellfishTable> Shellfish;
  Table<Kivra::Blueprint::L10N::ShopTable> Shop;
  Table<Kivra::Blueprint::L10N::SideQuestStringTable> SideQuestString;
  Table<Kivra::Blueprint::L10N::SiteTable> Site;
  Table<Kivra::Blueprint::L10N::SlotBuildingTable> SlotBuilding;
  Table<Kivra::Blueprint::L10N::SocialMailTable> SocialMail;
  Table<Kivra::Blueprint::L10N::SpecialtyTable> Specialty;
  Table<Kivra::Blueprint::L10N::StuffTable> Stuff;
  Table<Kivra::Blueprint::L10N::TargetActionTable> TargetAction;
  Table<Kivra::Blueprint::L10N::TicketTable> Ticket;
  Table<Kivra::Blueprint::L10N::TimeOrderTable> TimeOrder;
  Table<Kivra::Blueprint::L10N::TimeOrderStringTable> TimeOrderString;
  Table<Kivra::Blueprint::L10N::TownTable> Town;
  Table<Kivra::Blueprint::L10N::WillowOrderTable> WillowOrder;
  Table<Kivra::Blueprint::L10N::WillowOrderStringTable> WillowOrderString;
  Table<Kivra::Blueprint::L10N::TreeTable> Tree;
  // Read by BlueprintStorage::GetUIString(), which also deals with missing keys and with the time
  // before the tables are loaded. A direct Item() call has to handle nullptr itself.
  Table<Kivra::Blueprint::L10N::UIStringTable> UIString;
  Table<Kivra::Blueprint::L10N::WareHouseTable> WareHouse;
  Table<Kivra::Blueprint::L10N::SkillV2Table> SkillV2;
  Table<Kivra::Blueprint::L10N::EquipmentFragmentTable> EquipmentFragment;
  Table<Kivra::Blueprint::L10N::UserEnergyTable> UserEnergy;
  Table<Kivra::Blueprint::L10N::DeckTable> Deck;
  Table<Kivra::Blueprint::L10N::CardBagTable> CardBag;
  Table<Kivra::Blueprint::L10N::ActivityBuildingTable> ActivityBuilding;
};

// The design tables that are downloaded: everything that the game's designers decide, from the price of a seed to the
// size of a fish. Item() returns the record with a key, or nullptr: Tables.Crop->Item(50001). Records() are in the
// order in which the designers wrote them.
struct BlueprintTables {
  // Repeated here because the alias in L10NBlueprintTables belongs to that struct and is not
  // visible in this one.
  template <class T>
  using Table = std::shared_ptr<T>;

  // Creates empty tables.
  BlueprintTables();
  // Lists the design tables without the texts, which L10N.Members() lists.
  std::vector<TableMember> Members();

  Table<Kivra::Blueprint::AchievementTable> Achievement;
  // An action can have several records that differ in Param(). GetActionPermitLevel() takes the
  // first of them, so their order matters, while GetActionPermit() asks for an exact Param().
  Table<Kivra::Blueprint::ActionPermitTable> ActionPermit;
  Table<Kivra::Blueprint::AdvertTable> Advert;
  Table<Kivra::Blueprint::AdvertInterstitialTable> AdvertInterstitial;
  Table<Kivra::Blueprint::AnimalTable> Animal;
  Table<Kivra::Blueprint::AnimalRewardSeqTable> AnimalRewardSeq;
  Table<Kivra::Blueprint::AquariumTable> Aquarium;
  Table<Kivra::Blueprint::ArtifactTable> Artifact;
  Table<Kivra::Blueprint::ArtifactMixerTable> ArtifactMixer;
  Table<Kivra::Blueprint::ArtifactMixerSlotTable> ArtifactMixerSlot;
  Table<Kivra::Blueprint::AttendanceStarterTable> AttendanceStarter;
  Table<Kivra::Blueprint::AttendanceStarterDayTable> AttendanceStarterDay;
  Table<Kivra::Blueprint::AvatarMakeItemTable> AvatarMakeItem;
  Table<Kivra::Blueprint::AvatarPreferenceTable> AvatarPreference;
  Table<Kivra::Blueprint::BeautyShopTable> BeautyShop;
  // The field is called BoardCost but its type is BoardOrderCostTable, so search for both names.
  Table<Kivra::Blueprint::BoardOrderCostTable> BoardCost;
  Table<Kivra::Blueprint::BoatTable> Boat;
  Table<Kivra::Blueprint::BoatOrderRewardTable> BoatOrderReward;
  Table<Kivra::Blueprint::ChanceShopTable> ChanceShop;
  Table<Kivra::Blueprint::ChatChannelTable> ChatChannel;
  Table<Kivra::Blueprint::ClothCollectionTable> ClothCollection;
  Table<Kivra::Blueprint::CoinTable> Coin;
  Table<Kivra::Blueprint::CoinPackTable> CoinPack;
  // The values are texts, and BlueprintStorage caches them once they are parsed. Anyone who
  // changes this table without SetTables() has to call ClearConstantCache(), or the old numbers
  // stay in use.
  Table<Kivra::Blueprint::ConstantTable> Constant;
  Table<Kivra::Blueprint::ContentShortCutTable> ContentShortCut;
  Table<Kivra::Blueprint::ContentShortCutCategoryTable> ContentShortCutCategory;
  Table<Kivra::Blueprint::CraftShopTable> CraftShop;
  Table<Kivra::Blueprint::CraftDesignTable> CraftDesign;
  Table<Kivra::Blueprint::CropTable> Crop;
  Table<Kivra::Blueprint::CrystalTable> Crystal;
  Table<Kivra::Blueprint::DailyMissionLineTable> DailyMissionLine;
  Table<Kivra::Blueprint::DailyMissionStepTable> DailyMissionStep;
  Table<Kivra::Blueprint::EmotionTable> Emotion;
  Table<Kivra::Blueprint::EquipmentTable> Equipment;
  // A record with ReferenceID() 0 is the look that GetFacialExpr() falls back on when a face has
  // none of its own for the expression.
  Table<Kivra::Blueprint::FacialExprTable> FacialExpr;
  Table<Kivra::Blueprint::FacilityTable> Facility;
  Table<Kivra::Blueprint::FactoryRecipeTable> FactoryRecipe;
  // Prepare() turns the two level limits into steps. The first is always paid in coins, the second
  // in crystals if CrystalPrice2() is above 0.
  Table<Kivra::Blueprint::FactoryTable> Factory;
  Table<Kivra::Blueprint::FactorySkinTable> FactorySkin;
  Table<Kivra::Blueprint::FactorySkillTable> FactorySkill;
  Table<Kivra::Blueprint::FameTable> Fame;
  Table<Kivra::Blueprint::FamePaymentBonusTable> FamePaymentBonus;
  Table<Kivra::Blueprint::FAQTable> FAQ;
  Table<Kivra::Blueprint::FarmTable> Farm;
  Table<Kivra::Blueprint::FarmQtyTable> FarmQty;
  Table<Kivra::Blueprint::FieldSlotTable> FieldSlot;
  Table<Kivra::Blueprint::FishingFloatTable> FishingFloat;
  Table<Kivra::Blueprint::FishTable> Fish;
  Table<Kivra::Blueprint::FishGradeTable> FishGrade;
  Table<Kivra::Blueprint::FurnitureTable> Furniture;
  Table<Kivra::Blueprint::FurnitureCollectionTable> FurnitureCollection;
  Table<Kivra::Blueprint::GameInfoImageTable> GameInfoImage;
  Table<Kivra::Blueprint::TutorialTable> Tutorial;
  Table<Kivra::Blueprint::HairColorTable> HairColor;
  Table<Kivra::Blueprint::HeartShopTable> HeartShop;
  Table<Kivra::Blueprint::HouseTable> House;
  Table<Kivra::Blueprint::ItemCountCollectionTable> ItemCountCollection;
  Table<Kivra::Blueprint::LadderGameSlotTable> LadderGameSlot;
  Table<Kivra::Blueprint::LadderGameFeeTable> LadderGameFee;
  Table<Kivra::Blueprint::LandmarkTable> Landmark;
  Table<Kivra::Blueprint::LandCropTable> LandCrop;
  Table<Kivra::Blueprint::LandTreeTable> LandTree;
  Table<Kivra::Blueprint::LandFactoryRecipeTable> LandFactoryRecipe;
  Table<Kivra::Blueprint::LandLivestockTable> LandLivestock;
  Table<Kivra::Blueprint::LemurGemTable> LemurGem;
  Table<Kivra::Blueprint::LemurScoreRewardTable> LemurScoreReward;
  Table<Kivra::Blueprint::LevelChanceShopTable> LevelChanceShop;
  Table<Kivra::Blueprint::LivestockTable> Livestock;
  Table<Kivra::Blueprint::LocalPushTable> LocalPush;
  Table<Kivra::Blueprint::NpcTable> Npc;
  Table<Kivra::Blueprint::QuestShortCutTable> QuestShortCut;
  Table<Kivra::Blueprint::MailTable> Mail;
  Table<Kivra::Blueprint::MainQuestTable> MainQuest;
  Table<Kivra::Blueprint::MultiCollectTable> MultiCollect;
  Table<Kivra::Blueprint::MultiShopTable> MultiShop;
  Table<Kivra::Blueprint::EventQuestTable> EventQuest;
  Table<Kivra::Blueprint::PaymentProductTable> PaymentProduct;
  Table<Kivra::Blueprint::PetHouseTable> PetHouse;
  Table<Kivra::Blueprint::PondFishingRewardTable> PondFishingReward;
  Table<Kivra::Blueprint::PresetTable> Preset;
  // Has three level limits, of which the third is always paid in crystals. A limit of 0 stands for
  // a step that does not exist.
  Table<Kivra::Blueprint::RanchTable> Ranch;
  Table<Kivra::Blueprint::ShellfishTable> Shellfish;
  Table<Kivra::Blueprint::ShopScheduleTable> ShopSchedule;
  Table<Kivra::Blueprint::ShopTable> Shop;
  Table<Kivra::Blueprint::SiteTable> Site;
  Table<Kivra::Blueprint::SideQuestTable> SideQuest;
  Table<Kivra::Blueprint::SkinColorTable> SkinColor;
  Table<Kivra::Blueprint::SkinShopTable> SkinShop;
  Table<Kivra::Blueprint::SocialMailTable> SocialMail;
  // A record is one level of one grade in a group. GetNextGradeSpecialty() expects the levels of a
  // grade to be listed before the next grade begins.
  Table<Kivra::Blueprint::SpecialtyTable> Specialty;
  Table<Kivra::Blueprint::StuffTable> Stuff;
  Table<Kivra::Blueprint::TargetActionTable> TargetAction;
  Table<Kivra::Blueprint::TicketTable> Ticket;
  Table<Kivra::Blueprint::TicketShopItemTable> TicketShopItem;
  Table<Kivra::Blueprint::TimeCostTable> TimeCost;
  Table<Kivra::Blueprint::TimeOrderTable> TimeOrder;
  Table<Kivra::Blueprint::TimeOrderSwitchTable> TimeOrderSwitch;
  Table<Kivra::Blueprint::TimeOrderExtendTable> TimeOrderExtend;
  Table<Kivra::Blueprint::TipIconOrderTable> TipIconOrder;
  Table<Kivra::Blueprint::TreasureBoxTable> TreasureBox;
  Table<Kivra::Blueprint::TreasureBoxRewardTable> TreasureBoxReward;
  Table<Kivra::Blueprint::TreeTable> Tree;
  Table<Kivra::Blueprint::UIEventTable> UIEvent;
  // The order of the records sets their priority, since the lookups return the first match. A
  // record with languages is not matched by country.
  Table<Kivra::Blueprint::UrlTable> Url;
  Table<Kivra::Blueprint::UserLevelTable> UserLevel;
  // Holds the grades of both the silo and the barn, told apart by Type(), so a search by grade
  // alone could return the wrong building.
  Table<Kivra::Blueprint::WareHouseTable> WareHouse;
  Table<Kivra::Blueprint::WeatherTable> Weather;
  Table<Kivra::Blueprint::TokenTable> Token;
  Table<Kivra::Blueprint::TownTable> Town;
  Table<Kivra::Blueprint::WillowOrderTable> WillowOrder;
  Table<Kivra::Blueprint::WillowOrderExtendTable> WillowOrderExtend;
  Table<Kivra::Blueprint::LuckyPowderEffectTable> LuckyPowderEffect;
  Table<Kivra::Blueprint::MasterRarityTable> MasterRarity;
  Table<Kivra::Blueprint::MasterLevelTable> MasterLevel;
  Table<Kivra::Blueprint::SkillV2Table> SkillV2;
  Table<Kivra::Blueprint::SkillV2EffectTable> SkillV2Effect;
  Table<Kivra::Blueprint::MissionTypeTable> MissionType;
  Table<Kivra::Blueprint::LuckyPowderTable> LuckyPowder;
  Table<Kivra::Blueprint::EquipmentFragmentTable> EquipmentFragment;
  Table<Kivra::Blueprint::LandSkillTable> LandSkill;
  Table<Kivra::Blueprint::LandElfSkillTable> LandElfSkill;
  Table<Kivra::Blueprint::UserEnergyTable> UserEnergy;
  Table<Kivra::Blueprint::ElfFoodTable> ElfFood;
  Table<Kivra::Blueprint::ElfLevelTable> ElfLevel;
  Table<Kivra::Blueprint::WrapBoxTable> WrapBox;
  Table<Kivra::Blueprint::WrapBoxBulkTable> WrapBoxBulk;
  Table<Kivra::Blueprint::DeckTable> Deck;
  Table<Kivra::Blueprint::CardBagTable> CardBag;
  Table<Kivra::Blueprint::CardBagContentTable> CardBagContent;
  Table<Kivra::Blueprint::EquityTable> Equity;
  Table<Kivra::Blueprint::LandRelationTable> LandRelation;
  Table<Kivra::Blueprint::LandBuildingTable> LandBuilding;
  Table<Kivra::Blueprint::InvitationRewardTable> InvitationReward;
  Table<Kivra::Blueprint::FishingGradeTable> FishingGrade;
  Table<Kivra::Blueprint::ElfSizeTable> ElfSize;
  Table<Kivra::Blueprint::BattleTicketTable> BattleTicket;
  Table<Kivra::Blueprint::BattleTicketGachaTable> BattleTicketGacha;
  Table<Kivra::Blueprint::ActivityBuildingTable> ActivityBuilding;
  Table<Kivra::Blueprint::StarCropWateringTable> StarCropWatering;
  Table<Kivra::Blueprint::ExchangableBarnItemTable> ExchangableBarnItem;
  // The last of the design tables. A field added after it also needs an entry in Members(), or the
  // assertion there stops the build.
  Table<Kivra::Blueprint::IndividualRankingRewardTable> IndividualRankingReward;

  // Part of this struct so that SetTables() replaces designs and texts in one move, and neither is
  // ever combined with an older version of the other.
  L10NBlueprintTables L10N;
};
