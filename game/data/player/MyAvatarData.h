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

// The avatar of the player who is signed in, and everything that belongs to the player and not to one of the towns:
// money and possessions, mail, orders and missions, collections, the events and what the player has reached in them.
//
// The servers' records are kept as they came, and the jobs that apply later changes edit them. Whoever shows something
// watches the change stamp next to it, and then reads anew.
class MyAvatarData final : public AvatarData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  // Something that the player has got.
  struct AssetAcquisition {
    const engine::thrift::RecordType* blueprintType = nullptr;  // of its design record, such as Blueprint::Crop
    std::int32_t refID = 0;
    std::int64_t count = 0;
    std::int64_t storageCount = 0;  // all there is in its warehouse now, when that is known
  };

  explicit MyAvatarData(std::int64_t avatarID);
  ~MyAvatarData() override;

  // -- Filling. The player's bag comes with each login visit; the first four are called in this order. What the bag
  // leaves out is empty afterwards.
  void SetMyData(const Kivra::AvatarBag& bag);
  void SetSkillData(List<Kivra::AvatarSkill> avatarSkillList);
  void SetMyAssetData(const Kivra::AvatarBag& bag);
  void SetMyEventData(const Kivra::AvatarBag& bag);
  // Dresses the workers, once everything is there.
  void SetMasterAppearence();
  // With every town: either a new one came in a bag, or the old one is entered again.
  void SetFromTownBag(const Kivra::TownBag& townBag);
  void ResetFromSwitchTown();
  void SetPetItemData(const List<Kivra::PetItem>& petItems);
  void SetElfPetList(const List<Kivra::Elf>& datas);
  // The barn stays the same object, which the town's props and open screens watch.
  void SetStuffData(StorageStuffData&& fresh);
  // Has enough to look at without events, offers and pictures.
  bool IsNewcomer() const { return Level <= 5; }
  // Has the offers opened that come with a login and that the player does not have yet.
  void SendChanceShopEvenOpen() const;
  std::vector<std::int32_t> FindLoginChanceShops() const;

  // -- Counters that grow back with time. Each operation adds what has come since, at most one for some: those are
  // asked again and again.
  std::int32_t UpdateToken(Kivra::Blueprint::TokenType tokenType);
  std::shared_ptr<Kivra::FarmWaterBucketInfo> UpdateWaterBucket();
  std::shared_ptr<Kivra::AquariumFishFeedInfo> UpdateAquariumFeed();
  std::shared_ptr<Kivra::LetterPaperInfo> UpdateLetterPaper();
  std::shared_ptr<Kivra::AvatarPondFishing> UpdatePondFishingToken();

  // -- Fishing
  std::int32_t GetFishingGrade() const;
  // The tickets that wait to be collected for what was caught.
  std::int32_t GetUncollectedFishingGradeRewardTicketCount() const;

  // -- Period items: bought once, they bring something every so many minutes, so many times.
  bool IsSalePeriodItem(std::int32_t saleItemId) const;
  bool CanBuyPeriodItem(std::int32_t saleItemId) const;
  engine::DateTime GetNextItemGetAt(std::int32_t saleItemId) const;
  std::int32_t GetPeriodItemRemainDays(std::int32_t saleItemId) const;
  bool CanCollect(std::int32_t saleItemId) const;

  // -- Collections: whether the player has ever had an item, or all of a collection; and whether a full one waits for
  // its reward.
  bool CheckExistClothItem(std::int32_t clothID) const;
  bool CheckExistFurnitureItem(std::int32_t furnitureID) const;
  bool CheckExistClothCollectionItem(const Kivra::Blueprint::ClothCollection& collection) const;
  bool CheckExistFurnitureCollectionItem(const Kivra::Blueprint::FurnitureCollection& collection) const;
  bool EnableRewardClothCollection() const;
  bool EnableRewardFurnitureCollection() const;

  // -- Clothes
  std::int32_t GetEquipmentCountInClothBag(std::int32_t equipmentRefID) const;
  std::int32_t GetEquipmentCountInClothCabinet(std::int32_t equipmentRefID) const;
  // Whether so many more pieces may come out of the mail. The server refuses what does not fit.
  bool IsEnableAddClothBag(std::int32_t itemRef, std::int32_t itemCount) const;

  // -- Offers and notices
  bool IsExistSpecialItemAdPaper() const;
  std::shared_ptr<Kivra::SpecialItemEvent> GetSpecialAdItem() const;
  bool IsSupportedSurvey() const;
  std::shared_ptr<Kivra::SeasonShopEvent> FindOpenedSeasonEvent() const;
  bool IsNewAnnouncement() const;

  // -- And else
  // In the barn, or else in the silo.
  std::int64_t GetStuffCount(std::int32_t stuffRefID) const;
  // The elf that follows the player or a worker.
  std::shared_ptr<ElfPetData> GetElfPetByFollowTarget(ElfPetFollowTarget followTarget, std::int64_t masterId) const;
  // Lets everything that is shown be what it really is.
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
  List<Kivra::BarnItem> ExpireBarn;  // to be told to the player
  List<Kivra::ClothBag> ClothBagList;
  List<Kivra::ClothCabinetItem> ClothCabinetItemList;

  // Counters that grow back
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
  List<Kivra::FameChangeBase> FameChangeList;  // to be shown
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

  // Events, shops and adverts: what there is, and next to it how far the player is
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
  // When the events came; in the servers' time, as soon as they have.
  engine::DateTime GiftFirstTime, ShopFirstTime;
  List<Kivra::SeasonShopEvent> SeasonShopEvents;
  List<Kivra::ArtifactMixerEvent> ArtifactMixerEventList;
  List<Kivra::PetShopEvent> PetShopEventList;
  List<Kivra::Billing> BillingBox;  // bought, to be collected
  engine::Stamp BillingChangedAt;
  List<Kivra::OfferWall> OfferwallRewards;  // earned, to be collected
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
  engine::Stamp GachaChangedAt;  // what a draw costs and offers
  List<FactorySkillData> FactorySkills;
  std::shared_ptr<MultiCollectData> MultiCollects;
  std::shared_ptr<::MasterData> MasterData;
  std::shared_ptr<::BufferData> BufferData;
  std::shared_ptr<::VipData> VipData;
  List<Kivra::WorshipStatueSBTParse> WorshipStatueSBTParseList;
};
