/*
 * Joins each type of change list to the job that applies it. The overload of Apply() is chosen at
 * compile time by the type of the list and passes it, with any further arguments, to Queue(),
 * which makes the job and pushes it to JobHelper. Nothing is changed in the game's data by Apply()
 * itself, so code that runs right after a call cannot count on the new state. The jobs are pushed
 * in the order of the calls.
 */
#include "game/net/requests/ApplyChanges.h"

#include "game/core/jobs/JobHelper.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/SocialJobs.h"
#include "game/jobs/buildings/AquariumJobs.h"
#include "game/jobs/buildings/BeautyShopJobs.h"
#include "game/jobs/buildings/CraftShopJobs.h"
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
#include "game/jobs/games/LemurGameJobs.h"
#include "game/jobs/games/PondFishingJobs.h"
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
#include "game/jobs/trade/ExchangeJobs.h"
#include "game/jobs/trade/GachaJobs.h"
#include "game/jobs/trade/RoadShopJobs.h"

namespace NetworkHelper {

// Change is deduced from the job as well as from the list, so a job paired with the wrong list
// does not compile. The same holds for More: the job's further parameters must be values of
// exactly the types passed here. A job that took a const std::string& would not match a
// std::string argument. Default arguments of the job itself are lost through the function pointer,
// so defaults belong to the declarations of Apply().
template <class Change, class... More>
static void Queue(engine::Routine (*job)(Changes<Change>, More...), const Changes<Change>& changes, More... more) {
  // An empty list makes no job at all, and then the further arguments have no effect either. The
  // job takes its list by value, so it gets a copy and does not depend on the list in the answer.
  // The further arguments are already copies of this function, so they can be moved on.
  if (!changes.empty()) JobHelper::Push(job(changes, std::move(more)...));
}

void Apply(const Changes<Kivra::AchievementChangeBase>& changes) { Queue(Jobs::ApplyAchievementChange, changes); }
// The town's list and the avatar's list of act buildings, further below, have separate jobs. An
// answer with both needs a call for each.
void Apply(const Changes<Kivra::ActBuildingChangeBase>& changes) { Queue(Jobs::ApplyWorShipActBuilding, changes); }
void Apply(const Changes<Kivra::AdvertChangeBase>& changes) { Queue(Jobs::ApplyAdvertChange, changes); }
void Apply(const Changes<Kivra::AdvertInterstitialChangeBase>& changes) {
  Queue(Jobs::ApplyAdvertInterstitialChange, changes);
}
void Apply(const Changes<Kivra::AnimalChangeBase>& changes) { Queue(Jobs::ApplyAnimalChange, changes); }
void Apply(const Changes<Kivra::AquariumChangeBase>& changes) { Queue(Jobs::ApplyAquariumChange, changes); }
void Apply(const Changes<Kivra::ArtifactMixerChangeBase>& changes) { Queue(Jobs::ApplyArtifactMixerChanges, changes); }
// The basic, comeback, event and starter lists of attendance are unrelated types with a job each.
// None of these overloads covers for another.
void Apply(const Changes<Kivra::AttendanceBasicChangeBase>& changes) { Queue(Jobs::ApplyAttendanceChanges, changes); }
void Apply(const Changes<Kivra::AttendanceComebackEventChangeBase>& changes) {
  Queue(Jobs::ApplyAttendanceComebackEventChanges, changes);
}
void Apply(const Changes<Kivra::AttendanceEventChangeBase>& changes) {
  Queue(Jobs::ApplyAttendanceEventChanges, changes);
}
void Apply(const Changes<Kivra::AttendanceStarterChangeBase>& changes) {
  Queue(Jobs::ApplyAttendanceStarterChanges, changes);
}
void Apply(const Changes<Kivra::AvatarActBuildingChangeBase>& changes) {
  Queue(Jobs::ApplyWorShipAvatarActBuilding, changes);
}
void Apply(const Changes<Kivra::AvatarFishingChangeBase>& changes) { Queue(Jobs::ApplyFishingChanges, changes); }
// The default of isPopupAddToken stands in the header only. C++ does not allow it to be repeated
// here, and the same goes for the other flags and numbers with defaults.
void Apply(const Changes<Kivra::AvatarGuildPuzzleChangeBase>& changes, bool isPopupAddToken) {
  Queue(Jobs::ApplyAvatarGuildPuzzle, changes, isPopupAddToken);
}
// AssetsOf() gathers this list too. An answer whose assets are acquired must not also pass its
// money here, or the same changes are handed on twice.
void Apply(const Changes<Kivra::AvatarMoneyChangeBase>& changes) { Queue(Jobs::ApplyAvatarMoneyChange, changes); }
void Apply(const Changes<Kivra::AvatarNicknameChangeBase>& changes) { Queue(Jobs::ApplyAvatarNicknameChange, changes); }
void Apply(const Changes<Kivra::AvatarTokenChangeBase>& changes) { Queue(Jobs::ApplyAvatarTokenChange, changes); }
void Apply(const Changes<Kivra::BeautyShopChangeBase>& changes) { Queue(Jobs::ApplyBeautyShopChange, changes); }
void Apply(const Changes<Kivra::BillingChangeBase>& changes) { Queue(Jobs::ApplyBillingChanges, changes); }
void Apply(const Changes<Kivra::BlockAvatarChangeBase>& changes) { Queue(Jobs::ApplyBlockAvatarChange, changes); }
void Apply(const Changes<Kivra::BoardOrderChangeBase>& changes) { Queue(Jobs::ApplyBoardOrderChanges, changes); }
void Apply(const Changes<Kivra::BoatChangeBase>& changes) { Queue(Jobs::ApplyTownBoatChange, changes); }
void Apply(const Changes<Kivra::BrandThemeShopExchangeChangeBase>& changes) {
  Queue(Jobs::ApplyBrandShopExchangeChangeList, changes);
}
void Apply(const Changes<Kivra::ChanceShopChangeBase>& changes) { Queue(Jobs::ApplyChanceShopChange, changes); }
// This list and the cabinet's below are also among those of AssetsOf(), so either call is only for
// an answer whose assets are not handled as a set.
void Apply(const Changes<Kivra::ClothBagChangeBase>& changes) { Queue(Jobs::ApplyClothBagItems, changes); }
void Apply(const Changes<Kivra::ClothCabinetChangeBase>& changes) { Queue(Jobs::ApplyClothCabinetItems, changes); }
void Apply(const Changes<Kivra::ClothCollectionChangeBase>& changes) {
  Queue(Jobs::ApplyClothCollectionChange, changes);
}
void Apply(const Changes<Kivra::CraftShopChangeBase>& changes) { Queue(Jobs::ApplyCraftShopChange, changes); }
// The flag reaches the job only along with changes: with an empty list, notiEvent makes no
// difference.
void Apply(const Changes<Kivra::DecoItemChangeBase>& changes, bool notiEvent) {
  Queue(Jobs::ApplyDecoItemChange, changes, notiEvent);
}
void Apply(const Changes<Kivra::ElfChangeBase>& changes) { Queue(Jobs::ApplyElfChange, changes); }
void Apply(const Changes<Kivra::EquipChangeBase>& changes) { Queue(Jobs::ApplyEquipmentChanged, changes); }
// The job speaks of chips where the schema speaks of fragments. Search for both words when
// changing how these are handled.
void Apply(const Changes<Kivra::EquipFragmentChangeBase>& changes) { Queue(Jobs::ApplyEquipmentChipChanged, changes); }
void Apply(const Changes<Kivra::FacilityChangeBase>& changes) { Queue(Jobs::ApplyFacilityChange, changes); }
void Apply(const Changes<Kivra::FacilityInvenChangeBase>& changes) { Queue(Jobs::ApplyFacilityInvenChange, changes); }
// The parameter's type does the conversion that Queue() would refuse. A caller may pass the int 7:
// it becomes a std::int64_t here, and so matches the job's parameter. Passed straight to Queue(),
// it would be deduced as int and clash with the job.
void Apply(const Changes<Kivra::FactoryChangeBase>& changes, std::int64_t skipProductID) {
  Queue(Jobs::ApplyFactoryChange, changes, skipProductID);
}
// The factory's skills and its skins, below, come in lists of their own. Applying the factory's
// list queues neither of these jobs.
void Apply(const Changes<Kivra::FactorySkillChangeBase>& changes) { Queue(Jobs::ApplyFactorySkillChange, changes); }
void Apply(const Changes<Kivra::FactorySkinChangeBase>& changes) { Queue(Jobs::ApplyFactorySkinChange, changes); }
// One flag goes with the whole list, not with a single farm. Farms that need different values of
// isRefreTutor have to come in separate calls.
void Apply(const Changes<Kivra::FarmChangeBase>& changes, bool isRefreTutor) {
  Queue(Jobs::ApplyFarmChange, changes, isRefreTutor);
}
void Apply(const Changes<Kivra::FieldDecoChangeBase>& changes) { Queue(Jobs::ApplyFieldDecoChange, changes); }
// The pets in the field and the player's own pets, under MyPetChangeBase, have separate jobs,
// though both take a foodRefID. An answer that changes both needs the number in both calls.
void Apply(const Changes<Kivra::FieldPetChangeBase>& changes, std::int32_t foodRefID) {
  Queue(Jobs::ApplyFieldPetChange, changes, foodRefID);
}
// The arguments go to the job in this order. Swapping them does not compile, because an enum class
// does not convert to or from an integer by itself.
void Apply(const Changes<Kivra::FieldPointChangeBase>& changes, std::int32_t artifactRefId,
           IdentifierType identifierType) {
  Queue(Jobs::ApplyTownFieldPointChanges, changes, artifactRefId, identifierType);
}
void Apply(const Changes<Kivra::FishBookChangeBase>& changes) { Queue(Jobs::ApplyFishGuideBookChange, changes); }
void Apply(const Changes<Kivra::FishKeepnetChangeBase>& changes) { Queue(Jobs::ApplyKeepnetChange, changes); }
// The nickname is copied into Queue() and moved from there into the job, so the caller's string
// need not outlive the call. The id and the name apply to the whole list, so the changes of
// several friends cannot be told apart by them.
void Apply(const Changes<Kivra::FriendChangeBase>& changes, std::int64_t friendId, std::string nickName) {
  Queue(Jobs::ApplyFriendChanges, changes, friendId, nickName);
}
void Apply(const Changes<Kivra::FriendGiftChangeBase>& changes) { Queue(Jobs::ApplyFriendGiftChanges, changes); }
// Only the collection is handled here. The furniture itself, FurnitureChangeBase, is an asset and
// comes through AssetsOf().
void Apply(const Changes<Kivra::FurnitureCollectionChangeBase>& changes) {
  Queue(Jobs::ApplyFurnitureCollectionChange, changes);
}
void Apply(const Changes<Kivra::GachaNewChangeBase>& changes) { Queue(Jobs::ApplyGachaList, changes); }
void Apply(const Changes<Kivra::GoalAchieveEventChangeBase>& changes) {
  Queue(Jobs::ApplyGoalAchieveEventChange, changes);
}
void Apply(const Changes<Kivra::GoalItemEventChangeBase>& changes) { Queue(Jobs::ApplyGoalItemEventChange, changes); }
// The guild's puzzle and the avatar's part in it are separate lists, each with a flag of its own:
// isNoti here, isPopupAddToken there.
void Apply(const Changes<Kivra::GuildPuzzleChangeBase>& changes, bool isNoti) {
  Queue(Jobs::ApplyGuildPuzzleChangeList, changes, isNoti);
}
void Apply(const Changes<Kivra::HouseChangeBase>& changes) { Queue(Jobs::ApplyHouseChange, changes); }
void Apply(const Changes<Kivra::ItemCountCollectionChangeBase>& changes) {
  Queue(Jobs::ApplyItemCountCollectionChange, changes);
}
void Apply(const Changes<Kivra::LadderGameChangeBase>& changes) { Queue(Jobs::ApplyLadderGameChange, changes); }
void Apply(const Changes<Kivra::LandmarkChangeBase>& changes) { Queue(Jobs::ApplyLandmarkChange, changes); }
void Apply(const Changes<Kivra::LemurGameChangeBase>& changes) { Queue(Jobs::ApplyLemurGameChanges, changes); }
void Apply(const Changes<Kivra::LetterChangeBase>& changes) { Queue(Jobs::ApplyLetterChange, changes); }
// Does not share a job with ChanceShopChangeBase. The two lists are different types, so one cannot
// slip into the other's overload.
void Apply(const Changes<Kivra::LevelChanceShopChangeBase>& changes) {
  Queue(Jobs::ApplyLevelChanceShopChange, changes);
}
void Apply(const Changes<Kivra::LimitedItemEventChangeBase>& changes) {
  Queue(Jobs::ApplyLimitedItemEventChanges, changes);
}
void Apply(const Changes<Kivra::LinoleumChangeBase>& changes) { Queue(Jobs::ApplyLinoleumChange, changes); }
void Apply(const Changes<Kivra::LivestockChangeBase>& changes) { Queue(Jobs::ApplyLivestockChanges, changes); }
void Apply(const Changes<Kivra::LuckyBagEventChangeBase>& changes) { Queue(Jobs::ApplyLuckyBagEventChanges, changes); }
void Apply(const Changes<Kivra::MoneyAchieveEventChangeBase>& changes) {
  Queue(Jobs::ApplyMoneyAchieveEventChanges, changes);
}
void Apply(const Changes<Kivra::MultiCollectChangeBase>& changes) { Queue(Jobs::ApplyMultiCollectChanges, changes); }
// See FieldPetChangeBase for the other list that takes a foodRefID. The number is passed on as it
// is, including the default 0.
void Apply(const Changes<Kivra::MyPetChangeBase>& changes, std::int32_t foodRefID) {
  Queue(Jobs::ApplyMyPetChange, changes, foodRefID);
}
void Apply(const Changes<Kivra::NamePlateChangeBase>& changes) { Queue(Jobs::ApplyNamePlateChange, changes); }
void Apply(const Changes<Kivra::NpcTownRoadShopChangeBase>& changes) { Queue(Jobs::ApplyNpcRoadShopChange, changes); }
void Apply(const Changes<Kivra::OfferWallChangeBase>& changes) { Queue(Jobs::ApplyOfferwallChange, changes); }
void Apply(const Changes<Kivra::OutfitChangeBase>& changes) { Queue(Jobs::ApplyAvatarOutfit, changes); }
void Apply(const Changes<Kivra::PackageChangeBase>& changes) { Queue(Jobs::ApplyPackageChange, changes); }
void Apply(const Changes<Kivra::PartitionChangeBase>& changes) { Queue(Jobs::ApplyPartitionChange, changes); }
void Apply(const Changes<Kivra::PaymentFirstEventChangeBase>& changes) {
  Queue(Jobs::ApplyPaymentFirstEventChanges, changes);
}
void Apply(const Changes<Kivra::PeriodItemEventChangeBase>& changes) {
  Queue(Jobs::ApplyPeriodItemEventChange, changes);
}
// Also gathered by AssetsOf(), like the money and the clothes above. For one answer, use one way
// or the other.
void Apply(const Changes<Kivra::PetItemChangeBase>& changes) { Queue(Jobs::ApplyPetItemChange, changes); }
void Apply(const Changes<Kivra::PondFishingChangeBase>& changes) { Queue(Jobs::ApplyPondFishingChanges, changes); }
// Only the contest has a notify flag. The list for the pond fishing itself, above, is applied
// without one.
void Apply(const Changes<Kivra::PondFishingContestChangeBase>& changes, bool notify) {
  Queue(Jobs::ApplyPondFishingContestChange, changes, notify);
}
void Apply(const Changes<Kivra::RanchChangeBase>& changes) { Queue(Jobs::ApplyRanchChange, changes); }
void Apply(const Changes<Kivra::RankingChangeBase>& changes) { Queue(Jobs::ApplyRankingChanges, changes); }
void Apply(const Changes<Kivra::RoadShopChangeBase>& changes) { Queue(Jobs::ApplyRoadShopChange, changes); }
void Apply(const Changes<Kivra::RoseItemEventChangeBase>& changes) { Queue(Jobs::ApplyRoseItemEventChanges, changes); }
void Apply(const Changes<Kivra::ShellfishChangeBase>& changes) { Queue(Jobs::ApplyShellfishChange, changes); }
void Apply(const Changes<Kivra::ShopChangeBase>& changes) { Queue(Jobs::ApplyShopChange, changes); }
void Apply(const Changes<Kivra::SiteChangeBase>& changes) { Queue(Jobs::ApplySiteChange, changes); }
void Apply(const Changes<Kivra::SpecialItemEventChangeBase>& changes) {
  Queue(Jobs::ApplySpecialItemEventChange, changes);
}
// This is the state of the makers. The specialties themselves, SpecialtyChangeBase, belong to the
// assets.
void Apply(const Changes<Kivra::SpecialtyMakerChangeBase>& changes) { Queue(Jobs::ApplySpecialtyMakerChange, changes); }
// The exchange of the brand's theme shop has its own list and job, so this call does not cover it.
void Apply(const Changes<Kivra::ThemeShopExchangeChangeBase>& changes) {
  Queue(Jobs::ApplyThemeShopExchangeChange, changes);
}
void Apply(const Changes<Kivra::TownChangeBase>& changes) { Queue(Jobs::ApplyTownChange, changes); }
void Apply(const Changes<Kivra::TreasureBoxNewChangeBase>& changes) { Queue(Jobs::ApplyTreasureBoxChanges, changes); }
void Apply(const Changes<Kivra::TreeChangeBase>& changes) { Queue(Jobs::ApplyTreeChange, changes); }
void Apply(const Changes<Kivra::WallPaperChangeBase>& changes) { Queue(Jobs::ApplyWallpaperChange, changes); }
void Apply(const Changes<Kivra::WareHouseChangeBase>& changes) { Queue(Jobs::ApplyWareHouseChange, changes); }
// To support a further list, add an overload like these and declare it in the header above the
// template for several lists, which otherwise cannot find it.
void Apply(const Changes<Kivra::WorldActionEventChangeBase>& changes) {
  Queue(Jobs::ApplyWorldActionEventChanges, changes);
}

}  // namespace NetworkHelper
