// Tests that the player's data keeps what the servers send at a login and with a town.

#include "engine/platform/time/Clock.h"
#include "engine/thrift/Memory.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/text/Locale.h"
#include "schema/design/Avatar.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Energy.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Fish.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tutorial.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

#include <set>

namespace {

using engine::thrift::Kind;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FillingTest : public engine::EngineTest {
 protected:
  // The member avatar is built before this body runs, so the singleton gets a finished object.
  // Tests may therefore use avatar and DataManager's MyAvatar for the same player.
  FillingTest() { DataManager::Instance().MyAvatar = avatar; }
  // DataManager outlives the test, and without this the next test would find this player in it.
  ~FillingTest() override { DataManager::Instance().MyAvatar = nullptr; }

  // Fills the player's data in the same way as a login.
  void Fill(const Kivra::AvatarBag& bag) {
    avatar->SetMyData(bag);
    avatar->SetSkillData(bag.SkillList());
    avatar->SetMyAssetData(bag);
    avatar->SetMyEventData(bag);
    avatar->PondFishing = bag.AvatarPondFishing();
  }
  // The parsed bag is gone once this call returns, so whatever the tests look at afterwards must
  // be shared or copied by the player's data, not merely referred to.
  void Fill(const char* json) { Fill(*RecordOf<Kivra::AvatarBag>(json)); }

  std::shared_ptr<MyAvatarData> avatar = std::make_shared<MyAvatarData>(1);
};

// -- Every record of the bag is kept, or is in one of these lists.

// Records whose contents the player's data keeps in another form. The tests below check those.
constexpr const char* kMadeUse[] = {"AvatarMoney",
                                    "Furniture",
                                    "Artifact",
                                    "Barn",
                                    "Silo",
                                    "TicketList",
                                    "AvatarPreferenceList",
                                    "SpecialtyItemList",
                                    "AvatarFame",
                                    "AvatarMail",
                                    "BillingBox",
                                    "AvatarSocialMail",
                                    "OfferWallBox",
                                    "RoseItemEventList",
                                    "AvatarRoseItemEventList",
                                    "SkillEffectInfo",
                                    "EquipFragmentInfo",
                                    "EquipInfo",
                                    "BoardOrderItemList",
                                    "FactorySkillList",
                                    "GachaNewChangeList",
                                    "MultiCollectList",
                                    "PetItemList",
                                    "AvatarAnnInfoList",
                                    "MyPet"};
// Records that other classes read: the avatar's looks, quests, tokens to be packed, the season's pass, the weather.
constexpr const char* kOfOthers[] = {"Outfit",        "AvatarLevel",  "EventQuestList", "MainQuest",
                                     "TimeOrder",     "SideQuest",    "WillowOrder",    "MasterParseList",
                                     "LandParseList", "BoxParseList", "ElfParseList",   "BattleTicketInfo",
                                     "SBTParseList",  "GoldenSeed"};
// Records that the game no longer uses, or gets in another way.
constexpr const char* kUnused[] = {"Bingo",
                                   "RandomBox",
                                   "Tutorial",
                                   "Gacha",
                                   "SepcialtyBonusEventList",
                                   "ThemeShopEventList",
                                   "Guild",
                                   "OfferWallGuide",
                                   "GuildRace",
                                   "AvatarGuildRace",
                                   "AvatarGuildRaceToken",
                                   "RaceReward",
                                   "ThemeShopMileage",
                                   "ThemeShopDiscount",
                                   "NftItem",
                                   "BattleTicketGachaInfo"};

// Puts a new record into the field, or into its list or map. Returns nullptr if the field holds no records.
engine::thrift::Pointer* FillField(engine::thrift::Record& record, const engine::thrift::Field& field) {
  // The record description gives the field's distance in bytes from the start of the record, which
  // lets one function reach a field of whatever name. The casts below are right only if the kind
  // is checked first.
  auto* at = reinterpret_cast<std::byte*>(&record) + field.offset;
  const auto& type = field.type;
  if (type.kind == Kind::Record) {
    auto& pointer = engine::thrift::As<engine::thrift::Pointer>(at);
    pointer = type.Record().Make();
    // The address of the bag's own pointer is returned, not a copy, because a copy would raise the
    // use count that KeepsEveryRecord reads.
    return &pointer;
  }
  if (type.kind == Kind::List && type.element == Kind::Record) {
    auto& list = engine::thrift::As<engine::thrift::Records>(at);
    list.push_back(type.Element().Record().Make());
    // This address holds only as long as the list does not grow. One record is added per field, so
    // nothing moves it before the test reads it.
    return &list.back();
  }
  if (type.kind == Kind::Map) {
    // The cast takes it for granted that a map has text keys and records as values. A map of
    // another shape in the bag would be misread here.
    auto& map = engine::thrift::As<engine::OrderedMap<std::string, engine::thrift::Pointer>>(at);
    return &map.Add("DailyMission", type.Map().value.Record().Make());
  }
  // Numbers, texts and lists of them end here. The caller skips them, and TakesEveryPlainValue
  // covers them instead.
  return nullptr;
}

TEST_F(FillingTest, KeepsEveryRecord) {
  // The pointers in records lead into this bag, so it has to stay alive and unchanged until their
  // use counts are read.
  Kivra::AvatarBag bag;
  std::vector<std::pair<std::string, engine::thrift::Pointer*>> records;
  for (const auto& field : Kivra::AvatarBag::kRecordType.fields) {
    if (auto* record = FillField(bag, field)) records.emplace_back(field.name, record);
  }
  Fill(bag);

  std::set<std::string> dropped;
  for (const auto& [field, record] : records) {
    // A count of 1 means that the bag alone holds the record, so nobody has kept it. Records that
    // are unpacked or turned into another form also end with 1, which is why they need an entry in
    // kMadeUse.
    if (record->use_count() == 1) dropped.insert(field);
  }
  // Erasing a name that is not in the set does nothing, so a listed record may also be kept. What
  // is left over is a field that is neither kept nor listed, for instance a new one in the schema:
  // keep its record or add its name to the fitting list.
  for (const char* field : kMadeUse) dropped.erase(field);
  for (const char* field : kOfOthers) dropped.erase(field);
  for (const char* field : kUnused) dropped.erase(field);
  EXPECT_THAT(dropped, IsEmpty());

  // The use count says nothing about records kept in another form, so their results are checked
  // here. One record went into each list, hence the sizes of 1.
  EXPECT_EQ(avatar->BoardOrder->Orders.size(), 1u);
  EXPECT_EQ(avatar->FactorySkills.size(), 1u);
  EXPECT_EQ(avatar->GachaList.size(), 1u);
  EXPECT_EQ(avatar->PetItemList.size(), 1u);
  EXPECT_EQ(avatar->RoseItemEvents.size(), 1u);
  EXPECT_TRUE(DataManager::Instance().MyPet);
  EXPECT_TRUE(avatar->MailBox && avatar->SocialMailBox && avatar->MultiCollects && avatar->BufferData);
  TakeComplaints();  // complaints about the empty records
}

// All plain values of the bag that the player's data keeps.
constexpr const char* kPlainValues = R"({
      "GameFriendCount": 2, "Greeting": "Hello", "LoginFreq": "Rarely", "PaymentFirst": true, "NicknameChangeCount": 3,
      "ChatChannelRef": 4, "OutfitOriginReplaced": true, "OutfitBeautyBoughtList": [5, 6],
      "WorldActionEventGoalAchieved": true, "RandomBoxSlotCount": 7, "LevelGuideRef": 8, "AutoEatItemList": [9],
      "CanBandInvitationCode": true, "IsOpenDrop": true, "FieldPoint": 10, "PushItems": ["Crop", "Owl"],
      "AvatarLuckySystemLevel": 0, "AvatarLuckySystemPowderCount": 11, "IsDisplayAnnouncementList": true})";
// Plain values that other classes read (the avatar's looks, quests, invitations) or that the game does not use.
constexpr const char* kOtherPlainValues[] = {
    "Gender",  "Nickname", "CanEventQuestSyncAt", "TutorialFinishTime", "GuildCanJoinAt", "IsPaymentFirstCrystal",
    "WarnInfo"};

TEST_F(FillingTest, TakesEveryPlainValue) {
  std::set<std::string> plain, known(std::begin(kOtherPlainValues), std::end(kOtherPlainValues));
  for (const auto& field : Kivra::AvatarBag::kRecordType.fields) {
    // A list is judged by its elements, so a list of numbers such as AutoEatItemList counts as
    // plain, while a list of records belongs to KeepsEveryRecord.
    auto kind = field.type.kind == Kind::List ? field.type.element : field.type.kind;
    if (kind != Kind::Record && kind != Kind::Map) plain.insert(field.name);
  }
  auto values = nlohmann::ordered_json::parse(kPlainValues);
  for (const auto& [name, value] : values.items()) known.insert(name);
  // The sets must match both ways: a plain field that is new in the bag fails here, and so does a
  // listed name that the bag no longer has.
  EXPECT_EQ(plain, known);

  // The JSON that gave the names also gives the values, so a name added to it needs a check of its
  // own below.
  Fill(kPlainValues);
  EXPECT_EQ(avatar->GameFriendCount, 2);
  EXPECT_EQ(avatar->Greeting, "Hello");
  EXPECT_EQ(avatar->LoginFreq, Kivra::LoginFreq::Rarely);
  EXPECT_TRUE(avatar->PaymentFirst);
  EXPECT_EQ(avatar->NicknameChangeCount, 3);
  // Not all values land in the avatar under their own name: this one goes to DataManager, and
  // further down FieldPoint becomes Prosperity and the powder count becomes LuckLvData's Exp.
  EXPECT_EQ(DataManager::Instance().chatChannel, 4);
  EXPECT_TRUE(avatar->OutfitOriginReplaced);
  EXPECT_THAT(avatar->OutfitBeautyBoughtList, ElementsAre(5, 6));
  EXPECT_TRUE(avatar->WorldActionEventGoalAchieved);
  EXPECT_EQ(avatar->RandomBoxSlotCount, 7);
  EXPECT_EQ(avatar->LevelGuideRef, 8);
  EXPECT_THAT(avatar->MasterData->AutoEatItemList(), ElementsAre(9));
  EXPECT_TRUE(avatar->CanBandInvitationCode);
  EXPECT_TRUE(avatar->OpenDrop);
  EXPECT_EQ(avatar->Prosperity, 10);
  EXPECT_EQ(avatar->PushItems.size(), 2u);
  // Exp belongs to the class and not to this avatar, so the 11 is still there when the next test
  // starts.
  EXPECT_EQ(LuckLvData::Exp, 11);
  EXPECT_TRUE(avatar->IsDisplayAnnouncementList);
}

TEST_F(FillingTest, FillsTheStorages) {
  // Each ref used in the bag below has a row here. Fragment 6 names equipment 5 as the one it
  // belongs to.
  DesignTables tables{{"Stuff", R"({"7": {"Type": "Silo"}, "9": {"Type": "Barn"}})"},
                      {"Furniture", R"({"1": {}})"},
                      {"Artifact", R"({"2": {}})"},
                      {"Specialty", R"({"3": {}})"},
                      {"Ticket", R"({"4": {}})"},
                      {"Equipment", R"({"5": {}})"},
                      {"EquipmentFragment", R"({"6": {"EquipID": 5}})"}};
  // The counts differ from storage to storage, 10 for furniture up to 90 for the barn, so a value
  // that lands in the wrong place shows up.
  Fill(R"({
      "AvatarMoney": {"Coin": 1, "Heart": 2, "Crystal": 7, "FreeCrystal": 3, "PayCrystal": 4},
      "Silo": {"TypeCount": 70, "SiloItemList": [{"SiloItemRef": 7, "SiloItemCount": 70}]},
      "Barn": {"TypeCount": 90, "BarnItemList": [{"BarnItemRef": 9, "BarnItemCount": 90}]},
      "Furniture": {"FurnitureItemList": [{"FurnitureRef": 1, "ItemCount": 10}]},
      "Artifact": {"ArtifactItemList": [{"ArtifactRef": 2, "ItemCount": 20}]},
      "SpecialtyItemList": [{"SpecialtyRef": 3, "ItemCount": 30}], "TicketList": [{"TicketRef": 4, "Count": 40}],
      "EquipInfo": {"equipList": [{"Id": 50, "Ref": 5}]}, "EquipFragmentInfo": {"ItemList": [{"Ref": 6, "Count": 60}]},
      "AvatarFame": {"FameRef": 10, "FamePoint": 9}, "EnergyInfo": {"Energy": 13},
      "FameChangeList": [{"FameChangeFame": {"OldFameRef": 10, "NewFameRef": 11, "NewFamePoint": 12}}]})");
  EXPECT_EQ(avatar->Money->Coin(), 1);
  EXPECT_EQ(avatar->Money->Heart(), 2);
  EXPECT_EQ(avatar->Money->Crystal(), 7);
  // FxCoin is the amount on display. It has to equal the real one right after a login, with no
  // difference left to be played.
  EXPECT_EQ(avatar->Money->FxCoin.Value(), 1) << "the player sees what there is";
  // The silo's items are kept in Seed and the barn's in Stuff.
  EXPECT_EQ(avatar->Seed->FindItemByRefID(7), 70);
  EXPECT_EQ(avatar->Stuff->FindItemByRefID(9), 90);
  EXPECT_EQ(avatar->Stuff->FxTotalCount, 90);
  EXPECT_EQ(avatar->Furniture->FindItemByRefID(1), 10);
  EXPECT_EQ(avatar->Artifact->GetCount(2), 20);
  EXPECT_EQ(avatar->Specialty->GetCount(3), 30);
  EXPECT_EQ(avatar->Ticket->GetCount(4), 40);
  // A piece of equipment is found by its own Id, 50, and not by its Ref, 5. Fragments have no Id
  // and are found by Ref.
  EXPECT_TRUE(avatar->Equipment->FindEquipment(50));
  EXPECT_EQ(avatar->Equipment->FindEquipmentChip(6)->Data->Count(), 60);
  // The bag still has fame 10 with 9 points, and the change leads from 10 to 11. It is applied on
  // top, which gives fame 11 with 12 points.
  EXPECT_EQ(avatar->FameRefID.Value(), 11);
  EXPECT_EQ(avatar->FamePoint.Value(), 12);
  EXPECT_EQ(avatar->EnergyInfo->MyEnergy->Energy(), 13);
  // Now the bag itself is at fame 11, which no longer matches the change's old fame 10. Applying
  // the change again would set the points back from 20 to 12.
  Fill(R"({"AvatarFame": {"FameRef": 11, "FamePoint": 20},
           "FameChangeList": [{"FameChangeFame": {"OldFameRef": 10, "NewFameRef": 11, "NewFamePoint": 12}}]})");
  EXPECT_EQ(avatar->FamePoint.Value(), 20) << "more points were won after the change";

  // An empty bag shows the difference between the two kinds of data: missing money leaves the old
  // amount, while a missing barn empties the storage.
  Fill("{}");
  EXPECT_EQ(avatar->Money->Coin(), 1) << "money stays when the bag has none";
  EXPECT_THAT(avatar->Stuff->Items, IsEmpty());
}

// -- What is changed or left out when the data is filled

TEST_F(FillingTest, FindsTheOpenTutorial) {
  DesignTables tables{
      {"Tutorial", R"({"1": {"TutorialType": 1}, "2": {"TutorialType": 0}, "3": {"TutorialType": 0}})"}};
  Fill(R"({"Tutorials": [{"TutorialRef": 9}, {"TutorialRef": 1}, {"TutorialRef": 2}, {"TutorialRef": 3}]})");
  // Ref 9 has no row in the table and ref 1 has type 1, so the third entry, ref 2, is the first
  // that fits, and ref 3 comes too late. Tutorial shares the record with the list.
  EXPECT_EQ(avatar->Tutorial, avatar->TutorialList[2]);
  Fill(R"({"Tutorials": [{"TutorialRef": 1}]})");
  // A list without a tutorial of type 0 gives a null pointer, so whoever reads Tutorial has to
  // check it.
  EXPECT_FALSE(avatar->Tutorial);
  // The bag's single Tutorial field is not used: despite its ref 2 the result is an empty record
  // with ref 0. Without a list Tutorial is therefore not null, unlike in the case before.
  Fill(R"({"Tutorial": {"TutorialRef": 2}})");
  EXPECT_EQ(avatar->Tutorial->TutorialRef(), 0) << "an empty one for a player without any";
}

TEST_F(FillingTest, LeavesOutWhatThePlayerDoesNotSee) {
  // FriendAdd is the one preference that is both in this table and in the bag. PosyAdd has no row
  // and is left out, and LetterAdd is not added just because the table has it.
  DesignTables tables{{"AvatarPreference", R"({"LetterAdd": {}, "FriendAdd": {}})"}};
  Fill(R"({"AchievementList": [{"GroupRef": 24}, {"GroupRef": 1}, {"GroupRef": 24}],
           "AvatarPreferenceList": [{"Type": "FriendAdd", "Active": true}, {"Type": "PosyAdd", "Active": true}],
           "PetItemList": [{"PetItemNo": 1, "PetRef": 5}, {"PetItemNo": 1, "PetRef": 6}, {"PetItemNo": 2}],
           "ElfList": [{"Id": 3}, {"Id": 3}], "TokenList": [{"TokenType": "Lemur", "TokenCount": 2}]})");
  // Both achievements of group 24 are left out, which leaves one of three. The assertion stops the
  // test before an empty list is indexed.
  ASSERT_EQ(avatar->Achievements.size(), 1u);
  EXPECT_EQ(avatar->Achievements[0]->GroupRef(), 1);
  // The times are compared exactly, which works only while the clock stands still between Fill and
  // this line.
  EXPECT_EQ(avatar->AchievementUpdatedAt.Value(), engine::Clock::LocalNow());
  EXPECT_EQ(avatar->AvatarPreferences.size(), 1u);
  EXPECT_TRUE(avatar->AvatarPreferences.At(Kivra::Blueprint::AvatarPreferenceType::FriendAdd));
  // Two pets share number 1 and count once, so three records give two entries. In the same way the
  // two elves with Id 3 become one.
  EXPECT_EQ(avatar->PetItemList.size(), 2u);
  EXPECT_EQ(avatar->ElfPetDic.size(), 1u);
  EXPECT_EQ(avatar->TokenList.size(), 1u);

  // Lists that are missing from the bag are emptied, so nothing of the earlier login is carried
  // over.
  Fill("{}");
  EXPECT_THAT(avatar->AvatarPreferences, IsEmpty());
  EXPECT_THAT(avatar->PetItemList, IsEmpty());
  EXPECT_THAT(avatar->TokenList, IsEmpty());
}

TEST_F(FillingTest, PutsTheRoseShopTogether) {
  // The two lists are joined by RoseItemEventRef. Event 1 has no purchases of the player and
  // starts at 0, event 2 takes over the 5 and the reset time, and the purchases for 3 are dropped
  // because there is no such event.
  Fill(R"({"RoseItemEventList": [{"RoseItemEventRef": 1}, {"RoseItemEventRef": 2}],
           "AvatarRoseItemEventList": [{"RoseItemEventRef": 2, "BuyCount": 5, "BuyResetAt": "2026-01-02T00:00:00"},
                                       {"RoseItemEventRef": 3, "BuyCount": 9}]})");
  ASSERT_EQ(avatar->RoseItemEvents.size(), 2u);
  EXPECT_EQ(avatar->RoseItemEvents[0]->BuyCount.Value(), 0);
  EXPECT_EQ(avatar->RoseItemEvents[1]->BuyCount.Value(), 5);
  EXPECT_EQ(avatar->RoseItemEvents[1]->BuyResetAt, engine::DateTime(2026, 1, 2));
}

TEST_F(FillingTest, UnpacksTheBoxesOfPurchases) {
  Fill(R"({"BillingBox": {"BillingList": [{}, {}]}, "OfferWallBox": {"OfferWallList": [{}]}})");
  EXPECT_EQ(avatar->BillingBox.size(), 2u);
  EXPECT_EQ(avatar->OfferwallRewards.size(), 1u);
  // A box without a list and a box that is missing altogether have the same effect: the rewards of
  // the first login are gone.
  Fill(R"({"BillingBox": {}})");
  EXPECT_THAT(avatar->BillingBox, IsEmpty());
  EXPECT_THAT(avatar->OfferwallRewards, IsEmpty());
}

TEST_F(FillingTest, SomeAttendanceEventsAreNotForThailand) {
  const char* bag =
      R"({"AttendanceComebackEvent": {}, "AvatarAttendanceComebackEvent": {}, "AvatarAttendanceStarter": {}})";
  // The locale is read while the data is filled, so it has to be set before the call. It belongs
  // to the whole program, so it is put back before the checks.
  GameConfig::Build::Locale = Language::th;
  Fill(bag);
  GameConfig::Build::Locale = Language::System;
  EXPECT_FALSE(avatar->AttendanceComebackEvent || avatar->AvatarAttendanceComebackEvent ||
               avatar->AvatarAttendanceStarter);
  // The same bag and avatar now get all three events, which shows that the locale alone had kept
  // them out.
  Fill(bag);
  EXPECT_TRUE(avatar->AttendanceComebackEvent && avatar->AvatarAttendanceComebackEvent &&
              avatar->AvatarAttendanceStarter);
}

// -- Data that comes with a town

TEST_F(FillingTest, ATownBringsItsFacilities) {
  DesignTables tables{{"Facility", R"({"3": {}})"}};
  avatar->SetFromTownBag(*RecordOf<Kivra::TownBag>(R"({
      "FishBook": {"FishBookItemList": [{}]}, "FacilityStorageCapacity": 20,
      "FacilityInvenList": [{"FacilityRef": 3, "Count": 2}, {"FacilityRef": 4, "Count": 1}]})"));
  // Facility 4 has no row in the table and causes exactly one complaint, which is taken here as
  // expected. Facility 3 from the same list is still stored.
  EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("facilityRef is null: facilityRefID=4")));
  EXPECT_EQ(avatar->Facility->Capacity.Value(), 20);
  EXPECT_EQ(avatar->Facility->GetCount(3, 1), 2) << "they can be placed in the town itself";
  EXPECT_EQ(avatar->FishGuidebook->FishBookItemList().size(), 1u);
  EXPECT_EQ(avatar->FishGuidebookUpdatedAt.Value(), engine::Clock::LocalNow());

  // A town without these fields empties the facilities of the one before. FishGuidebook becomes an
  // empty book and not null, so the line below can read its list without a check.
  avatar->SetFromTownBag({});
  EXPECT_THAT(avatar->Facility->Items, IsEmpty());
  EXPECT_THAT(avatar->FishGuidebook->FishBookItemList(), IsEmpty());
}

}  // namespace
