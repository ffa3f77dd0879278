/*
 * Feeds the jobs that apply changes from the servers with records that are only partly filled, and
 * checks that none of them throws or crashes. The records are not written by hand: HollowValue and
 * HollowRecord build them from the field lists of the schema, down to a chosen depth. Hollow goes
 * through the members of one type of change, and the Feed helpers connect it to jobs of different
 * shapes. All jobs run one after another in the same played town, so each one also meets what the
 * earlier ones have left there.
 */
#include "engine/thrift/RecordType.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/NonAssetArgs.h"
#include "game/data/player/AssetArgs.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/NoticeJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/SocialJobs.h"
#include "game/jobs/buildings/AquariumJobs.h"
#include "game/jobs/buildings/BeautyShopJobs.h"
#include "game/jobs/buildings/DecoItemJobs.h"
#include "game/jobs/buildings/HouseJobs.h"
#include "game/jobs/buildings/LandmarkJobs.h"
#include "game/jobs/buildings/ShopJobs.h"
#include "game/jobs/buildings/WareHouseJobs.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "game/jobs/events/AttendanceJobs.h"
#include "game/jobs/events/EventProgressJobs.h"
#include "game/jobs/field/AnimalJobs.h"
#include "game/jobs/field/BoatJobs.h"
#include "game/jobs/field/FacilityJobs.h"
#include "game/jobs/field/FieldDecoJobs.h"
#include "game/jobs/field/FriendGiftJobs.h"
#include "game/jobs/field/LetterJobs.h"
#include "game/jobs/field/NamePlateJobs.h"
#include "game/jobs/field/PackageJobs.h"
#include "game/jobs/field/ShellfishJobs.h"
#include "game/jobs/field/SiteJobs.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/jobs/games/GuildPuzzleJobs.h"
#include "game/jobs/games/LadderGameJobs.h"
#include "game/jobs/games/RankingJobs.h"
#include "game/jobs/player/AchievementJobs.h"
#include "game/jobs/player/BillingJobs.h"
#include "game/jobs/player/BoardOrderJobs.h"
#include "game/jobs/player/EquipmentJobs.h"
#include "game/jobs/player/FishingJobs.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/jobs/player/WardrobeJobs.h"
#include "game/jobs/production/ArtifactMixerJobs.h"
#include "game/jobs/production/FactoryJobs.h"
#include "game/jobs/production/FactorySkinJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/MultiCollectJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/production/SpecialtyMakerJobs.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/jobs/town/TownJobs.h"
#include "game/jobs/trade/AdvertJobs.h"
#include "game/jobs/trade/ChanceShopJobs.h"
#include "game/jobs/trade/GachaJobs.h"
#include "game/jobs/trade/RoadShopJobs.h"
#include "sandbox/Json.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/ActivityBuilding.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Animal.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/ArtifactMixer.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Barn.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Boat.h"
#include "schema/wire/ChanceShop.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/DailyMission.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/FieldPet.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Friend.h"
#include "schema/wire/FriendGift.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Gacha.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/GuildPuzzle.h"
#include "schema/wire/House.h"
#include "schema/wire/Interior.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LadderGame.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Level.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/LuckyBag.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Money.h"
#include "schema/wire/NamePlate.h"
#include "schema/wire/Notice.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/OrderBoard.h"
#include "schema/wire/Outfit.h"
#include "schema/wire/Package.h"
#include "schema/wire/Pet.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/Quest.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Ranking.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/RoseEvent.h"
#include "schema/wire/Shellfish.h"
#include "schema/wire/Shop.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Skill.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/Town.h"
#include "schema/wire/TreasureBox.h"
#include "schema/wire/Tree.h"
#include "schema/wire/WareHouse.h"
#include "schema/wire/WillowOrder.h"
#include "schema/wire/WorldActionEvent.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using sandbox::Json;

// Declared ahead because the two functions call each other: a record needs values for its fields,
// and a value may itself be a record.
Json HollowRecord(const RecordType& type, int number, int depth);

// Returns a value for the field; null for records that lie deeper than `depth`.
Json HollowValue(const ValueType& type, int number, int depth) {
  // All integers get the same number, so every reference inside a record points to the same number
  // too: 1 or 77.
  if (type.kind == Kind::I16 || type.kind == Kind::I32 || type.kind == Kind::I64) return number;
  // Only records use up depth. At depth 0 a record falls through to the lines below and comes out
  // as null.
  if (depth > 0 && type.kind == Kind::Record) return HollowRecord(type.Record(), number, depth - 1);
  // A list holds one item and passes the depth on unchanged. Other kinds, such as text, have no
  // value here and stay null.
  Json item = type.kind == Kind::List ? HollowValue(type.Element(), number, depth) : Json();
  // A list whose item would be null is left out altogether, not sent empty. With number 77, a list
  // of integers becomes [77], and a list of texts becomes null.
  return item.is_null() ? item : Json::array({item});
}

Json HollowRecord(const RecordType& type, int number, int depth) {
  Json record = Json::object();
  for (const auto& field : type.fields) {
    // Null means that the field is missing from the record. A record without integers can
    // therefore come out as {}, which differs from one that is not there at all.
    if (Json value = HollowValue(field.type, number, depth); !value.is_null()) record[field.name] = value;
  }
  return record;
}

// Applies each member of the change alone, with none, some or all of its inner records: first for a thing that the town
// has (1), then for one without a design (77). Before each, the first member is applied, which usually adds the thing.
template <class Change, class Job>
void Hollow(Job job) {
  // Builds a change with this single member set, or with none if the member has no value, and runs
  // the job on it.
  auto tell = [&](const engine::thrift::Field& member, int number, int depth) {
    Json fields = Json::object();
    if (Json value = HollowValue(member.type, number, depth); !value.is_null()) fields[member.name] = value;
    // Logged before the job runs: a crash cannot be caught by EXPECT_NO_THROW, and the last line
    // of the log then shows which record caused it.
    engine::Log("hollow: {}", fields.dump());
    // The record has been made from Change's own record type, so the static cast meets the right
    // class.
    auto change = std::static_pointer_cast<Change>(sandbox::MakeRecord(Change::kRecordType, fields));
    EXPECT_NO_THROW(JobHelper::Run(job(Jobs::Changes<Change>{change}))) << fields;
  };
  // Each member is told at three depths for both numbers, with the first member before it: a
  // change with three members makes 2 × 3 × 3 × 2 = 36 runs.
  for (int number : {1, 77}) {
    // Depth 1 gives the member itself but none of the records inside it, depth 2 adds one layer of
    // them, and depth 4 adds three.
    for (int depth : {1, 2, 4}) {
      for (const auto& member : Change::kRecordType.fields) {
        // Told again before each member, because the member before may have removed the thing. It
        // stands inside the loop, so a type without fields never gets here.
        tell(Change::kRecordType.fields[0], number, depth);
        tell(member, number, depth);
      }
    }
  }
}

class HollowChanges : public PlayedTown {
 protected:
  // Change and the further parameters are deduced from the job's signature alone. type_identity_t
  // keeps the values out of the deduction, so a plain 1 or "" is converted to whatever type the
  // job takes instead of clashing with it.
  template <class Change, class... More>
  void Feed(engine::Routine (*job)(Jobs::Changes<Change>, More...), std::type_identity_t<More>... more) {
    // Hollow runs the job many times over, so the further arguments are passed as they are and not
    // moved away in the first run.
    Hollow<Change>([&](auto changes) { return job(changes, more...); });
    // Gives the town a moment to act on what the changes have left, so that trouble in its updates
    // shows up close to the job that caused it.
    Pass(0.05);
  }
  // For jobs that take nothing but the changes. The fold over the comma runs them strictly in the
  // order given.
  template <class... Job>
  void FeedAll(Job... jobs) {
    (Feed(jobs), ...);
  }
  // Possessions travel inside AssetArgs, so Set picks the place by the type of the change, and the
  // types have to be named by the caller. All of them go through AcquireAssets first and then, in
  // a second round, through ApplyAssets.
  template <class... Change>
  void FeedPossessions() {
    (Hollow<Change>([](auto changes) { return Jobs::AcquireAssets({}, AssetArgs().Set(changes), false); }), ...);
    (Hollow<Change>([](auto changes) { return Jobs::ApplyAssets(AssetArgs().Set(changes)); }), ...);
  }
  // The same for changes that travel in NonAssetArgs, which have only one job to go through.
  template <class... Change>
  void FeedErrands() {
    (Hollow<Change>([](auto changes) { return Jobs::ApplyNonAssets(NonAssetArgs().Set(changes)); }), ...);
  }
};

TEST_F(HollowChanges, NeitherCrashNorThrow) {
  using namespace Jobs;
  Enter();
  // The changes numbered 1 are meant for things that exist, so the town has to be loaded before
  // the first one is applied.
  WaitForAnswer("TownLoadFinishedReq");
  FeedErrands<Kivra::MailChangeBase, Kivra::SocialMailChangeBase, Kivra::MainQuestChangeBase,
              Kivra::SideQuestChangeBase, Kivra::EventQuestChangeBase, Kivra::TimeOrderChangeBase,
              Kivra::WillowOrderChangeBase, Kivra::DailyMissionChangeBase>();
  // A new job that takes only a list of changes can simply be added here; its type of change is
  // found from its signature.
  FeedAll(ApplyMoneyAchieveEventChanges, ApplyRealTimeNoticeChanges, ApplyMyPetNotiChange, ApplyElfChange,
          ApplyFBFriendChanges, ApplyBlockAvatarChange, ApplyAquariumChange, ApplyBeautyShopChange, ApplyHouseChange,
          ApplyLinoleumChange, ApplyWallpaperChange, ApplyPartitionChange, ApplyLandmarkChange, ApplyShopChange,
          ApplyWareHouseChange, ApplyWorShipActBuilding, ApplyWorShipAvatarActBuilding, ApplyAttendanceChanges,
          ApplyAttendanceEventChanges, ApplyAttendanceComebackEventChanges, ApplyAttendanceStarterChanges,
          ApplyGoalItemEventChange, ApplyGoalAchieveEventChange, ApplySpecialItemEventChange,
          ApplyPaymentFirstEventChanges, ApplyPeriodItemEventChange, ApplyWorldActionEventChanges,
          ApplyLimitedItemEventChanges, ApplyLuckyBagEventChanges, ApplyAnimalChange, ApplyTownBoatChange,
          ApplyFacilityChange, ApplyFacilityInvenChange, ApplyFieldDecoChange, ApplyFriendGiftChanges,
          ApplyLetterChange, ApplyNamePlateChange, ApplyPackageChange, ApplyShellfishChange, ApplySiteChange,
          ApplyTreasureBoxChanges, ApplyLadderGameChange, ApplyRankingChanges, ApplyAchievementChange,
          ApplyRoseItemEventChanges, ApplyItemCountCollectionChange, ApplyBillingChanges, ApplyOfferwallChange,
          ApplyBoardOrderChanges, ApplyEquipmentChanged, ApplyEquipmentChipChanged, ApplyKeepnetChange,
          ApplyFishGuideBookChange, ApplyPondFishingChanges, ApplyFishingChanges, ApplyAvatarOutfit,
          ApplyAvatarNicknameChange, ApplyAvatarTokenChange, ApplyClothBagItems, ApplyClothCabinetItems,
          ApplyClothCollectionChange, ApplyFurnitureCollectionChange, ApplyArtifactMixerChanges, ApplyFactorySkinChange,
          ApplyFactorySkillChange, ApplyMultiCollectChanges, ApplyRanchChange, ApplyLivestockChanges,
          ApplySpecialtyMakerChange, ApplyTreeChange, ApplyTownChange, ApplyAdvertChange, ApplyChanceShopChange,
          ApplyLevelChanceShopChange, ApplyGachaList, ApplyRoadShopChange, ApplyNpcRoadShopChange);
  // These jobs need further arguments, so they cannot go through FeedAll. The same values are used
  // for all runs of a job.
  Feed(ApplyFieldPetChange, 1);
  Feed(ApplyMyPetChange, 1);
  Feed(ApplyFriendChanges, 1, "");
  Feed(ApplyDecoItemChange, true);
  Feed(ApplyGuildPuzzleChangeList, true);
  Feed(ApplyAvatarGuildPuzzle, true);
  Feed(ApplyFactoryChange, 1);
  Feed(ApplyFarmChange, true);
  Feed(ApplyTownFieldPointChanges, 1, IdentifierType::FieldDeco);
  FeedPossessions<Kivra::AvatarLevelChangeBase, Kivra::AvatarMoneyChangeBase, Kivra::FameChangeBase,
                  Kivra::SiloChangeBase, Kivra::BarnChangeBase, Kivra::ClothCabinetChangeBase,
                  Kivra::FurnitureChangeBase, Kivra::ArtifactChangeBase, Kivra::SpecialtyChangeBase,
                  Kivra::TicketChangeBase, Kivra::SkillChangeBase, Kivra::ClothBagChangeBase, Kivra::PetItemChangeBase,
                  Kivra::EquipChangeBase, Kivra::EquipFragmentChangeBase, Kivra::AvatarActBuildingChangeBase>();
  // Work that the last jobs have put off still runs inside the test and not during its teardown.
  Pass(3);
  TakeComplaints();  // complaints about missing designs and looks
}

}  // namespace
