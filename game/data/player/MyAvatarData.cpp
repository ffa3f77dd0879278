/*
 * Fills the player's data from the bags that the server sends. SetMyData takes the profile, social
 * data, missions, shops, pets and workers; SetMyAssetData takes money and stores; SetMyEventData
 * takes events and attendance; SetFromTownBag takes what belongs to one town. Most values are
 * replaced and not merged, so entries that are missing from a new bag disappear. Many members also
 * become new objects, and a pointer kept from before no longer follows the player's data.
 * SetMasterAppearence works on the workers that SetMyData creates, so it has to come after it. The
 * last two methods find the shop offers that open at login and report them to the server.
 */
#include "game/data/player/MyAvatarData.h"

#include "engine/platform/time/Clock.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/ItemCollectionData.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/avatar/VipData.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/events/MyGacha.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BufferData.h"
#include "game/data/town/production/FactorySkillData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/text/Locale.h"
#include "schema/design/Avatar.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"
#include "schema/design/Level.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Money.h"
#include "schema/wire/Pet.h"
#include "schema/wire/RoseEvent.h"
#include "schema/wire/Skill.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tutorial.h"

#include <algorithm>

// A group of achievements that is not shown to the player.
static constexpr std::int32_t kHiddenAchievements = 24;

// The stores start as empty objects and not as null pointers, because the count changes in
// ItemCounts and SetMyEventData use them without a check. The two first times hold the device's
// clock until SetMyEventData replaces them with server time. ShopFirstTime copies GiftFirstTime,
// so GiftFirstTime must stay declared before it in the class: members are initialized in the order
// of their declaration.
MyAvatarData::MyAvatarData(std::int64_t avatarID)
    : AvatarData(avatarID),
      Money(std::make_shared<AvatarMoneyData>()),
      Seed(std::make_shared<StorageStuffData>()),
      Stuff(std::make_shared<StorageStuffData>()),
      Furniture(std::make_shared<StorageFurnitureData>()),
      Ticket(std::make_shared<StorageTicketData>()),
      Artifact(std::make_shared<StorageArtifactData>()),
      Specialty(std::make_shared<StorageSpecialtyData>()),
      Facility(std::make_shared<StorageFacilityData>()),
      EventData(std::make_shared<AvatarEventData>()),
      GiftFirstTime(engine::Clock::LocalNow()),
      ShopFirstTime(GiftFirstTime) {}

MyAvatarData::~MyAvatarData() = default;

// Returns the first open tutorial of the main line of lessons, or nullptr if there is none. If no tutorial at all is
// open, returns an empty record.
static std::shared_ptr<Kivra::Tutorial> CurrentTutorial(const MyAvatarData::List<Kivra::Tutorial>& tutorials) {
  // The two results without a lesson differ: an empty record means that no tutorial is open, and
  // nullptr means that only others than the main lessons are. Callers have to be ready for the
  // null pointer.
  if (tutorials.empty()) return std::make_shared<Kivra::Tutorial>();
  const auto& table = *Designs().Tutorial;
  for (const auto& tutorial : tutorials) {
    auto tutorialRef = table.Item(tutorial->TutorialRef());
    // A tutorial without a design record is passed over. Among the main lessons the order of the
    // server's list decides.
    if (tutorialRef && tutorialRef->TutorialType() == 0) return tutorial;
  }
  return nullptr;
}

// The language check is a method of AnnouncementData, so an object is built for each announcement
// and dropped if it does not pass. The order of the server's list is kept.
static MyAvatarData::List<AnnouncementData> ForThisPlayer(const MyAvatarData::List<Kivra::AnnInfo>& announcements) {
  MyAvatarData::List<AnnouncementData> readable;
  for (const auto& announcement : announcements) {
    auto data = std::make_shared<AnnouncementData>(announcement);
    if (data->IsValidForUserLanguage()) readable.push_back(std::move(data));
  }
  return readable;
}

// Does not touch money or stores; these come from SetMyAssetData. Some values go to DataManager
// instead of this object, namely the chat channel and the pet.
void MyAvatarData::SetMyData(const Kivra::AvatarBag& bag) {
  auto& data = DataManager::Instance();

  // Profile and tutorial
  Greeting = bag.Greeting();
  LoginFreq = bag.LoginFreq();
  NicknameChangeCount = bag.NicknameChangeCount();
  OutfitOriginReplaced = bag.OutfitOriginReplaced();
  OutfitBeautyBoughtList = bag.OutfitBeautyBoughtList();
  LevelGuideRef = bag.LevelGuideRef();
  Prosperity = bag.FieldPoint();
  MyRank = bag.RankingRecord();
  TutorialList = bag.Tutorials();
  // Uses the list that was set just before, so the two lines must stay in this order.
  Tutorial = CurrentTutorial(TutorialList);
  // If the bag has no fame record, the title and points from before stay, and the changes below
  // are compared with that title.
  if (const auto& fame = bag.AvatarFame()) {
    FameRefID = fame->FameRef();
    FamePoint = fame->FamePoint();
  }
  FameChangeList = bag.FameChangeList();
  // Applied here and not when they are celebrated: that may be much later, and the player has newer points by then. For
  // the same reason, a change that the fame above already includes does not count.
  for (const auto& change : FameChangeList) {
    const auto& fame = change->FameChangeFame();
    // A change counts only if it starts from the current title. With title 3 and the changes 2 to
    // 3, 3 to 4 and 4 to 5, the first is skipped and the other two lead to title 5. Because each
    // step builds on the one before, the list has to run from old to new.
    if (!fame || fame->OldFameRef() != FameRefID.Value()) continue;
    FameRefID = fame->NewFameRef();
    FamePoint = fame->NewFamePoint();
  }

  // Friends, mail and messages
  GameFriendCount = bag.GameFriendCount();
  data.chatChannel = bag.ChatChannelRef();
  SnsInvitation = bag.SnsInvitation();
  CanBandInvitationCode = bag.CanBandInvitationCode();
  MailBox = std::make_shared<MailBoxData>(bag.AvatarMail());
  SocialMailBox = std::make_shared<SocialMailBoxData>(bag.AvatarSocialMail());
  BlackListItems = bag.BlackListItems();
  AnnouncementList = ForThisPlayer(bag.AvatarAnnInfoList());
  IsDisplayAnnouncementList = bag.IsDisplayAnnouncementList();
  PushItems = bag.PushItems();
  AvatarPreferences.clear();
  for (const auto& preference : bag.AvatarPreferenceList()) {
    // Preferences of a type that has no design record are ignored. Since the map was cleared, a
    // type that the bag does not mention has no entry at all.
    if (Designs().AvatarPreference->Item(preference->Type()))
      AvatarPreferences[preference->Type()] = preference->Active();
  }

  // Orders, missions, achievements and collections
  BoardOrder = std::make_shared<BoardOrderData>(bag.AvatarSpecialBoardOrder(), bag.BoardOrderItemList());
  MissionData = std::make_shared<MissionCenterData>(bag.DailyMission());
  Achievements = bag.AchievementList();
  // The hidden group is removed before the time stamp is touched, so the stamp stands for the list
  // as it is kept.
  std::erase_if(Achievements, [](const auto& achievement) { return achievement->GroupRef() == kHiddenAchievements; });
  AchievementUpdatedAt.Touch();
  ClothRecord = bag.ClothRecord();
  ClothCollection = bag.ClothCollection();
  ClothCollectionUpdatedAt.Touch();
  FurnitureRecord = bag.FurnitureRecord();
  FurnitureCollection = bag.FurnitureCollection();
  FurnitureCollectionUpdatedAt.Touch();
  ArtifactRecord = bag.ArtifactRecord();
  ItemCollection = std::make_shared<ItemCollectionData>(bag.ItemCountCollectionList());
  FishingGrade = bag.AvatarFishingGrade();
  SurveyList = bag.SurveyList();

  // Possessions, and the counters that refill with time
  ClothBagList = bag.ClothBagList();
  ClothCabinetItemList = bag.ClothCabinetItemList();
  // The equipment and the chips come from separate parts of the bag, and both are loaded into a
  // new object, so nothing of the old equipment remains.
  Equipment = std::make_shared<StorgeEquipmentData>();
  Equipment->InitEquipment(bag.EquipInfo());
  Equipment->InitEquipmentChip(bag.EquipFragmentInfo());
  ExpireBarn = bag.ExpireBarn();
  RandomBoxSlotCount = bag.RandomBoxSlotCount();
  TreasureBox = bag.TreasureBoxNew();
  OpenDrop = bag.IsOpenDrop();
  MyHandInfo = bag.HandInfo();
  EnergyInfo = std::make_shared<MyEnergyData>(bag.EnergyInfo());
  // Cleared first so that tokens the server no longer sends are gone. If a type appears twice, the
  // later token wins.
  TokenList.clear();
  for (const auto& token : bag.TokenList()) TokenList[token->TokenType()] = token;

  // Shops and events
  LastAdverts = bag.AdvertList();
  InterAdverts = bag.AdvertInterstitialList();
  SeasonShopEvents = bag.SeasonShopEventList();
  PetShopEventList = bag.PetShopEventList();
  ArtifactMixerEventList = bag.ArtifactMixerEventList();
  // A bag without a billing box gives an empty list, so readers of BillingBox need no check for a
  // missing box. The offer wall below is treated the same way.
  BillingBox = bag.BillingBox() ? bag.BillingBox()->BillingList() : List<Kivra::Billing>();
  OfferwallRewards = bag.OfferWallBox() ? bag.OfferWallBox()->OfferWallList() : List<Kivra::OfferWall>();
  WorldActionEvent = bag.WorldActionEvent();
  AvatarWorldActionEvent = bag.AvatarWorldActionEvent();
  WorldActionEventGoalAchieved = bag.WorldActionEventGoalAchieved();
  GachaList = GachaController::NewMyGachaList(bag.GachaNewChangeList());
  BattleTicketCfg = bag.BattleTicketCfg();
  BattleTicketGachaCfg = bag.BattleTicketGachaCfg();
  BattleTicketEventList = bag.BattleTicketEventList();
  // The leading colons are needed because the member has the same name as its class and hides it
  // here. The same holds for MasterData and BufferData below.
  VipData = std::make_shared<::VipData>();
  VipData->SetEquityChangeBase(bag.EquityChangeBase());
  LuckLvData(bag.AvatarLuckySystemLevel(), bag.AvatarLuckySystemPowderCount(), bag.LuckyPowderCfg(),
             bag.LuckySystemCfg(), bag.LuckyPowderEffectCfg());

  // Guild, pets, workers and production
  GuildPuzzle = bag.GuildPuzzle();
  GuildPuzzleToken = bag.GuildPuzzleToken();
  data.NewMyPet(bag.MyPet());
  SetPetItemData(bag.PetItemList());
  SetElfPetList(bag.ElfList());
  // Emptied before it is filled, since SetMyData may run more than once on the same object and
  // would otherwise append the skills again.
  FactorySkills.clear();
  for (const auto& skill : bag.FactorySkillList()) FactorySkills.push_back(std::make_shared<FactorySkillData>(*skill));
  MultiCollects = std::make_shared<MultiCollectData>(bag.MultiCollectList());
  // The worker object is created from the master list first; the food list and the work slots are
  // then set on that new object, so they must follow.
  MasterData = std::make_shared<::MasterData>(bag.AvatarMasterList());
  MasterData->SetAutoEatItemList(bag.AutoEatItemList());
  MasterData->SetWorkSlotData(bag.MasterWorkSlotChangeBase());
  // Gets the master list as well as the skill effects. If the bag has no effect info, an empty
  // list stands in for it.
  BufferData = std::make_shared<::BufferData>(
      bag.SkillEffectInfo() ? bag.SkillEffectInfo()->SkillEffectList() : List<Kivra::SkillEffect>(),
      bag.AvatarMasterList());
  WorshipStatueSBTParseList = bag.WorshipStatueSBTParseList();
}

// The list is taken by value and swapped in, so a caller can move its list here without a copy.
// The old skills are released together with the parameter.
void MyAvatarData::SetSkillData(List<Kivra::AvatarSkill> avatarSkillList) { AvatarSkills.swap(avatarSkillList); }

// The money object is kept and updated in place, while each store below becomes a new object. Code
// that holds on to a store has to fetch it again after this call, but a pointer to Money stays
// current.
void MyAvatarData::SetMyAssetData(const Kivra::AvatarBag& bag) {
  // A bag without money leaves the amounts as they are. The stores have no such check and are
  // replaced every time.
  if (const auto& money = bag.AvatarMoney()) {
    Money->SetCoin(money->Coin());
    Money->SetHeart(money->Heart());
    Money->SetCrystal(money->Crystal());
    Money->SetFreeCrystal(money->FreeCrystal());
    Money->SetPayCrystal(money->PayCrystal());
  }
  Seed = std::make_shared<StorageStuffData>(bag.Silo());
  Stuff = std::make_shared<StorageStuffData>(bag.Barn(), true);
  Furniture = std::make_shared<StorageFurnitureData>(bag.Furniture());
  Artifact = std::make_shared<StorageArtifactData>(bag.Artifact());
  Specialty = std::make_shared<StorageSpecialtyData>(bag.SpecialtyItemList());
  Ticket = std::make_shared<StorageTicketData>(bag.TicketList());
  LetterPaper = bag.LetterPaperInfo();
  WaterBucket = bag.FarmWaterBucketInfo();
  AquariumFeed = bag.AquariumFishFeedInfo();
  // The server sends at most one keepnet here, but the member is a list. Without a keepnet the
  // list is empty and holds no null entry.
  Keepnet.clear();
  if (bag.FishKeepnet()) Keepnet.push_back(bag.FishKeepnet());
  RandomBoxList = bag.RandomBoxList();
  ResetFX();
}

// Returns the items of the rose shop, with the number of each that the player has bought.
static MyAvatarData::List<RoseItemEventData> RoseItems(const Kivra::AvatarBag& bag) {
  MyAvatarData::List<RoseItemEventData> items;
  for (const auto& event : bag.RoseItemEventList()) items.push_back(std::make_shared<RoseItemEventData>(event));
  // The shop items and the player's purchases come in two lists and are joined by the number of
  // the event. Purchases for an event that is not in the shop list are skipped, and items without
  // purchases keep the values they were created with.
  for (const auto& progress : bag.AvatarRoseItemEventList()) {
    auto item = FindBy(items, &RoseItemEventData::RoseItemEventRefID, progress->RoseItemEventRef());
    if (!item) continue;
    item->BuyResetAt = progress->BuyResetAt();
    item->BuyCount = progress->BuyCount();
  }
  return items;
}

// Event lists and the player's progress in them are mostly stored side by side as they arrive.
// Only the rose shop is joined into one list. EventData is not replaced but updated, so it must
// exist already, which the constructor ensures.
void MyAvatarData::SetMyEventData(const Kivra::AvatarBag& bag) {
  Attendance = bag.AttendanceBasic();
  AvatarAttendance = bag.AvatarAttendanceBasic();
  AttendanceEvents = bag.AttendanceEventList();
  AvatarAttendanceEvents = bag.AvatarAttendanceEventList();
  // In a build for this locale the comeback and starter attendance are not taken from the bag, so
  // these three members keep the values they had.
  if (GameConfig::Build::Locale != Language::th) {
    AttendanceComebackEvent = bag.AttendanceComebackEvent();
    AvatarAttendanceComebackEvent = bag.AvatarAttendanceComebackEvent();
    AvatarAttendanceStarter = bag.AvatarAttendanceStarter();
  }
  PaymentFirstEvent = bag.PaymentFirstEvent();
  PaymentFirst = bag.PaymentFirst();
  PaymentEventList = bag.SaleItemList();
  SpecialItemEventList = bag.SpecialItemEventList();
  AvatarSpecialItemEventList = bag.AvatarSpecialItemEventList();
  MoneyAchieveEventList = bag.MoneyAchieveEventList();
  AvatarMoneyAchieveEventList = bag.AvatarMoneyAchieveEventList();
  GoalItemEventList = bag.GoalItemEventList();
  AvatarGoalItemEventList = bag.AvatarGoalItemEventList();
  GoalAchieveEventList = bag.GoalAchieveEventList();
  AvatarGoalAchieveEventList = bag.AvatarGoalAchieveEventList();
  AvatarLevelChanceShop = bag.AvatarLevelChanceShop();
  AvatarChanceShopList = bag.AvatarChanceShopList();
  LimitedItemEventList = bag.LimitedItemEventList();
  AvatarLimitedItemEventList = bag.AvatarLimitedItemEventList();
  PeriodItemEventList = bag.PeriodItemEventList();
  AvatarPeriodItemEventList = bag.AvatarPeriodItemEventList();
  LuckyBagEventList = bag.LuckyBagEventList();
  DailyItemEventList = bag.DailyItemEventList();
  AvatarDailyItemEventList = bag.AvatarDailyItemEventList();
  MonthItemEventList = bag.MonthItemEventList();
  AvatarMonthItemEventList = bag.AvatarMonthItemEventList();
  RoseItemEvents = RoseItems(bag);
  currencyShopInfo = bag.CurrencyShopInfo();
  // From here on both times are server times and no longer the device's clock that the constructor
  // used.
  GiftFirstTime = ShopFirstTime = ServerNow();
  // This is the next midnight in server time: at 14:20 on the 5th it becomes 0:00 on the 6th.
  EventData->NextDayAt = ServerNow().Date().AddDays(1);  // the servers have already opened today's rewards
  EventData->ResetEventData();
}

// MasterData is used without a check, so SetMyData has to run first.
void MyAvatarData::SetMasterAppearence() {
  for (const auto& master : MasterData->List) master->UpdateAppearence();
}

void MyAvatarData::SetFromTownBag(const Kivra::TownBag& townBag) {
  // The order board of the last town can no longer end a delivery that it was showing.
  ResetFromSwitchTown();

  // A town without a fish book gets an empty one, so FishGuidebook is not null after this call.
  FishGuidebook = townBag.FishBook() ? townBag.FishBook() : std::make_shared<Kivra::FishBook>();
  FishGuidebookUpdatedAt.Touch();

  // Built from scratch for each town, so facilities stored in the last town do not remain. The
  // capacity also belongs to the town.
  Facility = std::make_shared<StorageFacilityData>();
  Facility->Capacity = townBag.FacilityStorageCapacity();
  for (const auto& held : townBag.FacilityInvenList()) {
    auto id = held->FacilityRef();
    // A facility without a design record is logged and left out, so each stored entry has a valid
    // record. The rest of the list is still loaded.
    if (auto facilityRef = Designs().Facility->Item(id)) {
      // The entries are given the default town number, not one taken from the bag.
      Facility->Items[id] = std::make_shared<StorageFacilityItemData>(
          StorageFacilityItemData{id, held->Count(), std::move(facilityRef), GameConfig::Contents::TownRefID_Default});
    } else {
      DCon::LogError("facilityRef is null: facilityRefID={0}", id);
    }
  }
  // The stamp belongs to the new storage object, so it is touched after that object has been
  // filled.
  Facility->ChangedAt.Touch();
}

void MyAvatarData::ResetFromSwitchTown() {
  // The board is created in SetMyData and may not exist yet. Only the delivery in progress is
  // dropped; the orders on the board stay.
  if (BoardOrder) BoardOrder->DeliveringOrder = nullptr;
}

void MyAvatarData::SetPetItemData(const List<Kivra::PetItem>& petItems) {
  PetItemList.clear();
  for (const auto& pet : petItems) {
    // Indexing the map creates an empty entry for a new number, and only an empty entry is filled.
    // So if a number appears twice, the first pet item stays and the second is ignored, unlike
    // TokenList, where the last one wins.
    if (auto& item = PetItemList[pet->PetItemNo()]; !item) item = std::make_shared<PetItemData>(pet);
  }
}

// Follows the same rule as SetPetItemData: the old entries go, and the first elf with a given id
// stays.
void MyAvatarData::SetElfPetList(const List<Kivra::Elf>& datas) {
  ElfPetDic.clear();
  for (const auto& elf : datas) {
    if (auto& item = ElfPetDic[elf->Id()]; !item) item = std::make_shared<ElfPetData>(elf);
  }
}

// Hands the contents to the existing barn object instead of replacing it, so pointers to Stuff
// stay current, unlike after SetMyAssetData. The caller's object is given up and should not be
// read afterwards.
void MyAvatarData::SetStuffData(StorageStuffData&& fresh) { Stuff->TakeOver(std::move(fresh)); }

// Sends one request for each offer found. Nothing is recorded here, so what a later call sends
// depends on whether AvatarChanceShopList holds the offers by then.
void MyAvatarData::SendChanceShopEvenOpen() const {
  for (auto chanceShopRef : FindLoginChanceShops()) NetworkHelper::SendChanceShopOpenLogin(chanceShopRef);
}

std::vector<std::int32_t> MyAvatarData::FindLoginChanceShops() const {
  std::vector<std::int32_t> offers;
  // Read once, so that all offers are judged by the same moment.
  auto now = ServerNow();
  for (const auto& [id, offer] : Designs().ChanceShop->Records()) {
    // The start belongs to the period and the end does not: an offer from 10:00 to 12:00 is open
    // at 10:00 sharp and closed at 12:00 sharp.
    bool isOpen = offer->StartTime() <= now && offer->EndTime() > now;
    // An offer must be of the login kind, be open now and have a level limit that the player has
    // reached; a level equal to the limit is enough.
    if (offer->Action() != Kivra::Blueprint::ChanceShopAction::Login || !isOpen || Level < offer->LevLimit()) continue;
    // Offers that the player already holds are left out. The id is captured under a new name
    // because it comes from a structured binding, which a lambda could not capture directly before
    // C++20.
    bool isHeld = std::any_of(AvatarChanceShopList.begin(), AvatarChanceShopList.end(),
                              [key = id](const auto& held) { return held->SaleItemRef() == key; });
    if (!isHeld) offers.push_back(id);
  }
  return offers;
}
