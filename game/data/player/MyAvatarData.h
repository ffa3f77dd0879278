#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "game/data/avatar/AvatarData.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine::thrift {
struct RecordType;
}
class AnnouncementData;
class AvatarEventData;
class AvatarMoneyData;
class BoardOrderData;
class BufferData;
class ElfPetData;
enum class ElfPetFollowTarget;
class FactorySkillData;
class ItemCollectionData;
class MailBoxData;
class MasterData;
class MissionCenterData;
class MultiCollectData;
class MyGacha;
class PetItemData;
class RoseItemEventData;
class SocialMailBoxData;
class StorageArtifactData;
class StorageFacilityData;
class StorageFurnitureData;
class StorageSpecialtyData;
class StorageStuffData;
class StorageTicketData;
class StorgeEquipmentData;
class VipData;
struct MyEnergyData;

// The avatar of the signed-in player, and what belongs to the player and not to a town: money and possessions, mail,
// orders and missions, collections, events and the progress in them.
//
// Most members are the servers' records, which the jobs edit when changes arrive. A screen that shows a record observes
// the stamp next to it and then reads the record again.
class MyAvatarData final : public AvatarData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  // Something that the player has received.
  struct AssetAcquisition {
    // The type of the item's design record, such as Blueprint::Crop.
    const engine::thrift::RecordType* blueprintType = nullptr;
    std::int32_t refID = 0;
    std::int64_t count = 0;
    std::int64_t storageCount = 0;  // the new total in the store, if known
  };

  explicit MyAvatarData(std::int64_t avatarID);
  ~MyAvatarData() override;

  // -- Filling
  // After a login, the servers send the player's data in a bag. The first four functions are then called in this order.
  // Most data that is missing in the bag is cleared.
  void SetMyData(const Kivra::AvatarBag& bag);
  void SetSkillData(List<Kivra::AvatarSkill> avatarSkillList);
  void SetMyAssetData(const Kivra::AvatarBag& bag);
  void SetMyEventData(const Kivra::AvatarBag& bag);
  // Dresses the player's workers. Call this after the four functions above.
  void SetMasterAppearence();
  // SetFromTownBag() is called when the player enters a town, ResetFromSwitchTown() when they go to another land of it.
  void SetFromTownBag(const Kivra::TownBag& townBag);
  void ResetFromSwitchTown();
  void SetPetItemData(const List<Kivra::PetItem>& petItems);
  void SetElfPetList(const List<Kivra::Elf>& datas);
  // Replaces the contents of the barn. The object stays the same, because the town's props and open screens observe it.
  void SetStuffData(StorageStuffData&& fresh);
  // Whether the player's level is still so low that event pop-ups and offers to take pictures are not shown.
  bool IsNewcomer() const { return Level <= 5; }
  // Asks the servers to open the offers that come with a login, except those that the player already has.
  void SendChanceShopEvenOpen() const;
  std::vector<std::int32_t> FindLoginChanceShops() const;

  // -- Counters that refill with time
  // Each of these functions adds the units that have become due and returns the counter. The first three add at most
  // one unit in each call.
  std::int32_t UpdateToken(Kivra::Blueprint::TokenType tokenType);
  std::shared_ptr<Kivra::FarmWaterBucketInfo> UpdateWaterBucket();
  std::shared_ptr<Kivra::AquariumFishFeedInfo> UpdateAquariumFeed();
  std::shared_ptr<Kivra::LetterPaperInfo> UpdateLetterPaper();
  std::shared_ptr<Kivra::AvatarPondFishing> UpdatePondFishingToken();

  // -- Fishing
  std::int32_t GetFishingGrade() const;
  // Returns the number of tickets that the player can collect for fish they have caught.
  std::int32_t GetUncollectedFishingGradeRewardTicketCount() const;

  // -- Period items: one purchase brings a reward at fixed intervals, for a limited number of times.
  bool IsSalePeriodItem(std::int32_t saleItemId) const;
  bool CanBuyPeriodItem(std::int32_t saleItemId) const;
  engine::DateTime GetNextItemGetAt(std::int32_t saleItemId) const;
  std::int32_t GetPeriodItemRemainDays(std::int32_t saleItemId) const;
  bool CanCollect(std::int32_t saleItemId) const;

  // -- Collections
  // These tell whether the player has ever had an item or all items of a collection, and whether the reward of a
  // complete collection can be collected.
  bool CheckExistClothItem(std::int32_t clothID) const;
  bool CheckExistFurnitureItem(std::int32_t furnitureID) const;
  bool CheckExistClothCollectionItem(const Kivra::Blueprint::ClothCollection& collection) const;
  bool CheckExistFurnitureCollectionItem(const Kivra::Blueprint::FurnitureCollection& collection) const;
  bool EnableRewardClothCollection() const;
  bool EnableRewardFurnitureCollection() const;

  // -- Clothes
  std::int32_t GetEquipmentCountInClothBag(std::int32_t equipmentRefID) const;
  std::int32_t GetEquipmentCountInClothCabinet(std::int32_t equipmentRefID) const;
  // Whether the player can take `itemCount` more pieces out of the mail. Always true: the server refuses what does not
  // fit.
  bool IsEnableAddClothBag(std::int32_t itemRef, std::int32_t itemCount) const;

  // -- Offers and notices
  bool IsExistSpecialItemAdPaper() const;
  std::shared_ptr<Kivra::SpecialItemEvent> GetSpecialAdItem() const;
  bool IsSupportedSurvey() const;
  std::shared_ptr<Kivra::SeasonShopEvent> FindOpenedSeasonEvent() const;
  bool IsNewAnnouncement() const;

  // -- Other queries
  // Returns the number in the barn or, if that is 0, the number in the silo.
  std::int64_t GetStuffCount(std::int32_t stuffRefID) const;
  // Returns the elf that follows the player or the worker `masterId`, or nullptr.
  std::shared_ptr<ElfPetData> GetElfPetByFollowTarget(ElfPetFollowTarget followTarget, std::int64_t masterId) const;
  // Sets the displayed amounts to the real ones.
  void ResetFX();

  // Money and possessions
  std::shared_ptr<AvatarMoneyData> Money;
  std::shared_ptr<StorageStuffData> Seed;   // the silo
  std::shared_ptr<StorageStuffData> Stuff;  // the barn
  std::shared_ptr<StorageFurnitureData> Furniture;
  std::shared_ptr<StorageTicketData> Ticket;
  std::shared_ptr<StorageArtifactData> Artifact;
  std::shared_ptr<StorageSpecialtyData> Specialty;
  std::shared_ptr<StorageFacilityData> Facility;  // of the town that is shown
  std::shared_ptr<StorgeEquipmentData> Equipment;
  List<Kivra::RandomBox> RandomBoxList;
  std::int32_t RandomBoxSlotCount = 0;
  List<Kivra::FishKeepnet> Keepnet;
  List<Kivra::BarnItem> ExpireBarn;  // expired goods, about which the player is still to be told
  List<Kivra::ClothBag> ClothBagList;
  List<Kivra::ClothCabinetItem> ClothCabinetItemList;

  // Counters that refill with time
  std::shared_ptr<Kivra::LetterPaperInfo> LetterPaper;
  std::shared_ptr<Kivra::FarmWaterBucketInfo> WaterBucket;
  std::shared_ptr<Kivra::AquariumFishFeedInfo> AquariumFeed;
  std::shared_ptr<Kivra::AvatarPondFishing> PondFishing;
  std::shared_ptr<Kivra::AvatarSpecialtyMakerHandInfo> MyHandInfo;
  engine::OrderedMap<Kivra::Blueprint::TokenType, std::shared_ptr<Kivra::AvatarToken>> TokenList;
  std::shared_ptr<Kivra::AvatarGuildPuzzleToken> GuildPuzzleToken;
  std::shared_ptr<MyEnergyData> EnergyInfo;

  // Friends, mail and messages
  std::shared_ptr<MailBoxData> MailBox;
  std::shared_ptr<SocialMailBoxData> SocialMailBox;
  std::int16_t GameFriendCount = 0;
  std::string Greeting;
  std::shared_ptr<Kivra::SnsInvitation> SnsInvitation;
  engine::Stamp SnsInvitationChangedAt;
  engine::OrderedMap<Kivra::Blueprint::AvatarPreferenceType, bool> AvatarPreferences;
  std::vector<Kivra::PushItemNotice> PushItems;
  List<Kivra::AvatarBlackListItem> BlackListItems;
  List<AnnouncementData> AnnouncementList;
  engine::Stamp AnnouncementsChangedAt;
  bool IsDisplayAnnouncementList = false;
  bool CanBandInvitationCode = false;
  List<Kivra::FameChangeBase> FameChangeList;  // still to be shown to the player
  std::shared_ptr<Kivra::RankingRecord> MyRank;

  // Fishing
  std::shared_ptr<Kivra::AvatarFishingGrade> FishingGrade;
  std::shared_ptr<Kivra::FishBook> FishGuidebook;
  bool FishGuidebookNewFish = false;
  bool FishGuidebookNewRecord = false;
  engine::Stamp FishGuidebookUpdatedAt;

  // Tutorial and profile
  std::shared_ptr<Kivra::Tutorial> Tutorial;
  List<Kivra::Tutorial> TutorialList;
  std::int16_t NicknameChangeCount = 0;
  bool OutfitOriginReplaced = false;
  Kivra::LoginFreq LoginFreq{};
  std::int32_t LevelGuideRef = 0;
  std::vector<std::int32_t> OutfitBeautyBoughtList;
  List<Kivra::AvatarSkill> AvatarSkills;

  // Orders, missions, achievements and collections
  std::shared_ptr<BoardOrderData> BoardOrder;
  std::shared_ptr<MissionCenterData> MissionData;
  List<Kivra::Achievement> Achievements;
  engine::Stamp AchievementUpdatedAt;
  List<Kivra::Survey> SurveyList;
  std::shared_ptr<Kivra::ClothRecord> ClothRecord;
  std::shared_ptr<Kivra::ClothCollection> ClothCollection;
  engine::Stamp ClothCollectionUpdatedAt;
  std::shared_ptr<Kivra::FurnitureRecord> FurnitureRecord;
  std::shared_ptr<Kivra::FurnitureCollection> FurnitureCollection;
  engine::Stamp FurnitureCollectionUpdatedAt;
  std::shared_ptr<Kivra::ArtifactRecord> ArtifactRecord;
  std::shared_ptr<ItemCollectionData> ItemCollection;

  // Events, shops and adverts. The types that begin with "Avatar" hold the player's progress.
  std::shared_ptr<AvatarEventData> EventData;
  std::shared_ptr<Kivra::AttendanceBasic> Attendance;
  std::shared_ptr<Kivra::AvatarAttendanceBasic> AvatarAttendance;
  List<Kivra::AttendanceEvent> AttendanceEvents;
  List<Kivra::AvatarAttendanceEvent> AvatarAttendanceEvents;
  std::shared_ptr<Kivra::AttendanceComebackEvent> AttendanceComebackEvent;
  std::shared_ptr<Kivra::AvatarAttendanceComebackEvent> AvatarAttendanceComebackEvent;
  std::shared_ptr<Kivra::AvatarAttendanceStarter> AvatarAttendanceStarter;
  std::shared_ptr<Kivra::PaymentFirstEvent> PaymentFirstEvent;
  bool PaymentFirst = false;
  List<Kivra::SaleItem> PaymentEventList;
  List<Kivra::SpecialItemEvent> SpecialItemEventList;
  List<Kivra::AvatarSpecialItemEvent> AvatarSpecialItemEventList;
  List<Kivra::MoneyAchieveEvent> MoneyAchieveEventList;
  List<Kivra::AvatarMoneyAchieveEvent> AvatarMoneyAchieveEventList;
  List<Kivra::GoalItemEvent> GoalItemEventList;
  List<Kivra::AvatarGoalItemEvent> AvatarGoalItemEventList;
  List<Kivra::GoalAchieveEvent> GoalAchieveEventList;
  List<Kivra::AvatarGoalAchieveEvent> AvatarGoalAchieveEventList;
  std::shared_ptr<Kivra::AvatarLevelChanceShop> AvatarLevelChanceShop;
  List<Kivra::AvatarChanceShop> AvatarChanceShopList;
  engine::Stamp ChanceShopsChangedAt;
  List<Kivra::LimitedItemEvent> LimitedItemEventList;
  List<Kivra::AvatarLimitedItemEvent> AvatarLimitedItemEventList;
  engine::Stamp LimitedItemsChangedAt;
  List<Kivra::PeriodItemEvent> PeriodItemEventList;
  List<Kivra::AvatarPeriodItemEvent> AvatarPeriodItemEventList;
  List<Kivra::LuckyBagEvent> LuckyBagEventList;
  List<Kivra::DailyItemEvent> DailyItemEventList;
  List<Kivra::AvatarDailyItemEvent> AvatarDailyItemEventList;
  List<Kivra::MonthItemEvent> MonthItemEventList;
  List<Kivra::AvatarMonthItemEvent> AvatarMonthItemEventList;
  List<RoseItemEventData> RoseItemEvents;
  std::shared_ptr<Kivra::CurrencyShopInfo> currencyShopInfo;
  engine::Stamp CurrencyShopChangedAt;
  List<Kivra::BattleTicketCfg> BattleTicketCfg;
  List<Kivra::BattleTicketGachaCfg> BattleTicketGachaCfg;
  List<Kivra::BattleTicketEvent> BattleTicketEventList;
  // When gifts and goods were last requested for a new day, by the servers' clock.
  engine::DateTime GiftFirstTime, ShopFirstTime;
  List<Kivra::SeasonShopEvent> SeasonShopEvents;
  List<Kivra::ArtifactMixerEvent> ArtifactMixerEventList;
  List<Kivra::PetShopEvent> PetShopEventList;
  List<Kivra::Billing> BillingBox;  // purchases that the player has not collected yet
  engine::Stamp BillingChangedAt;
  List<Kivra::OfferWall> OfferwallRewards;  // rewards that the player has not collected yet
  List<Kivra::Advert> LastAdverts;
  engine::Stamp AdvertsChangedAt;
  List<Kivra::AdvertInterstitial> InterAdverts;
  std::shared_ptr<Kivra::WorldActionEvent> WorldActionEvent;
  std::shared_ptr<Kivra::AvatarWorldActionEvent> AvatarWorldActionEvent;
  bool WorldActionEventGoalAchieved = false;
  std::shared_ptr<Kivra::TreasureBoxNew> TreasureBox;
  std::shared_ptr<Kivra::DropStarInfo> DropStarInfo;
  bool OpenDrop = false;
  std::int32_t Prosperity = 0;

  // Guild, pets, workers and production
  std::shared_ptr<Kivra::GuildPuzzle> GuildPuzzle;
  bool PuzzleBoardChanged = false;
  engine::OrderedMap<std::int32_t, std::shared_ptr<PetItemData>> PetItemList;
  engine::OrderedMap<std::int64_t, std::shared_ptr<ElfPetData>> ElfPetDic;
  List<MyGacha> GachaList;
  engine::Stamp GachaChangedAt;  // changes with the prices and the contents of the draws
  List<FactorySkillData> FactorySkills;
  std::shared_ptr<MultiCollectData> MultiCollects;
  std::shared_ptr<::MasterData> MasterData;
  std::shared_ptr<::BufferData> BufferData;
  std::shared_ptr<::VipData> VipData;
  List<Kivra::WorshipStatueSBTParse> WorshipStatueSBTParseList;
};
