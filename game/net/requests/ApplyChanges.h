/*
 * Declares how the change lists of an answer are handed to the game: one overload of Apply() for
 * each supported list type, and a template that takes several lists at once. A handler passes the
 * lists straight from its answer, and a type without an overload is refused by the compiler. The
 * template calls the single overloads one after the other, so further arguments such as flags can
 * be given only in a call for one list.
 */
#pragma once

#include "game/jobs/Changes.h"

#include <string>

// Declared with its underlying type, so that it can be passed by value without its definition. The
// definition has to name the same type, std::int32_t, or the two conflict.
enum class IdentifierType : std::int32_t;

namespace NetworkHelper {

using Jobs::Changes;

// Queues the job that applies a change list of an answer, unless the list is empty. Further arguments are passed to the
// job. For the lists in AssetsOf(ack) use Acquire() or ApplyAssets() instead, for those in NonAssetsOf(ack)
// ApplyNonAssets().
void Apply(const Changes<Kivra::AchievementChangeBase>& changes);
void Apply(const Changes<Kivra::ActBuildingChangeBase>& changes);
void Apply(const Changes<Kivra::AdvertChangeBase>& changes);
void Apply(const Changes<Kivra::AdvertInterstitialChangeBase>& changes);
void Apply(const Changes<Kivra::AnimalChangeBase>& changes);
void Apply(const Changes<Kivra::AquariumChangeBase>& changes);
void Apply(const Changes<Kivra::ArtifactMixerChangeBase>& changes);
void Apply(const Changes<Kivra::AttendanceBasicChangeBase>& changes);
void Apply(const Changes<Kivra::AttendanceComebackEventChangeBase>& changes);
void Apply(const Changes<Kivra::AttendanceEventChangeBase>& changes);
void Apply(const Changes<Kivra::AttendanceStarterChangeBase>& changes);
void Apply(const Changes<Kivra::AvatarActBuildingChangeBase>& changes);
void Apply(const Changes<Kivra::AvatarFishingChangeBase>& changes);
// Without the flag, the job gets false. This is also what a call with several lists passes.
void Apply(const Changes<Kivra::AvatarGuildPuzzleChangeBase>& changes, bool isPopupAddToken = false);
// One of four lists declared here that AssetsOf() gathers as well. The others are
// ClothBagChangeBase, ClothCabinetChangeBase and PetItemChangeBase.
void Apply(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
void Apply(const Changes<Kivra::AvatarNicknameChangeBase>& changes);
void Apply(const Changes<Kivra::AvatarTokenChangeBase>& changes);
void Apply(const Changes<Kivra::BeautyShopChangeBase>& changes);
void Apply(const Changes<Kivra::BillingChangeBase>& changes);
void Apply(const Changes<Kivra::BlockAvatarChangeBase>& changes);
void Apply(const Changes<Kivra::BoardOrderChangeBase>& changes);
void Apply(const Changes<Kivra::BoatChangeBase>& changes);
void Apply(const Changes<Kivra::BrandThemeShopExchangeChangeBase>& changes);
void Apply(const Changes<Kivra::ChanceShopChangeBase>& changes);
void Apply(const Changes<Kivra::ClothBagChangeBase>& changes);
void Apply(const Changes<Kivra::ClothCabinetChangeBase>& changes);
void Apply(const Changes<Kivra::ClothCollectionChangeBase>& changes);
void Apply(const Changes<Kivra::CraftShopChangeBase>& changes);
// To pass true for notiEvent, call this overload by itself, apart from the answer's other lists.
void Apply(const Changes<Kivra::DecoItemChangeBase>& changes, bool notiEvent = false);
void Apply(const Changes<Kivra::ElfChangeBase>& changes);
void Apply(const Changes<Kivra::EquipChangeBase>& changes);
void Apply(const Changes<Kivra::EquipFragmentChangeBase>& changes);
void Apply(const Changes<Kivra::FacilityChangeBase>& changes);
void Apply(const Changes<Kivra::FacilityInvenChangeBase>& changes);
// A call without the second argument passes 0 to the job as skipProductID.
void Apply(const Changes<Kivra::FactoryChangeBase>& changes, std::int64_t skipProductID = 0);
void Apply(const Changes<Kivra::FactorySkillChangeBase>& changes);
void Apply(const Changes<Kivra::FactorySkinChangeBase>& changes);
void Apply(const Changes<Kivra::FarmChangeBase>& changes, bool isRefreTutor = false);
void Apply(const Changes<Kivra::FieldDecoChangeBase>& changes);
void Apply(const Changes<Kivra::FieldPetChangeBase>& changes, std::int32_t foodRefID = 0);
// Has no defaults, so it cannot take part in a call with several lists: the template passes
// nothing but the list, and that would not compile.
void Apply(const Changes<Kivra::FieldPointChangeBase>& changes, std::int32_t artifactRefId,
           IdentifierType identifierType);
void Apply(const Changes<Kivra::FishBookChangeBase>& changes);
void Apply(const Changes<Kivra::FishKeepnetChangeBase>& changes);
// Needs its own call too, as the friend's id and nickname have no defaults. The nickname is taken
// by value, so a temporary string will do.
void Apply(const Changes<Kivra::FriendChangeBase>& changes, std::int64_t friendId, std::string nickName);
void Apply(const Changes<Kivra::FriendGiftChangeBase>& changes);
void Apply(const Changes<Kivra::FurnitureCollectionChangeBase>& changes);
void Apply(const Changes<Kivra::GachaNewChangeBase>& changes);
void Apply(const Changes<Kivra::GoalAchieveEventChangeBase>& changes);
void Apply(const Changes<Kivra::GoalItemEventChangeBase>& changes);
void Apply(const Changes<Kivra::GuildPuzzleChangeBase>& changes, bool isNoti = false);
void Apply(const Changes<Kivra::HouseChangeBase>& changes);
void Apply(const Changes<Kivra::ItemCountCollectionChangeBase>& changes);
void Apply(const Changes<Kivra::LadderGameChangeBase>& changes);
void Apply(const Changes<Kivra::LandmarkChangeBase>& changes);
void Apply(const Changes<Kivra::LemurGameChangeBase>& changes);
void Apply(const Changes<Kivra::LetterChangeBase>& changes);
void Apply(const Changes<Kivra::LevelChanceShopChangeBase>& changes);
void Apply(const Changes<Kivra::LimitedItemEventChangeBase>& changes);
void Apply(const Changes<Kivra::LinoleumChangeBase>& changes);
void Apply(const Changes<Kivra::LivestockChangeBase>& changes);
void Apply(const Changes<Kivra::LuckyBagEventChangeBase>& changes);
void Apply(const Changes<Kivra::MoneyAchieveEventChangeBase>& changes);
void Apply(const Changes<Kivra::MultiCollectChangeBase>& changes);
// The default foodRefID is 0, as for FieldPetChangeBase. When both lists come with a food, give
// the number in both calls.
void Apply(const Changes<Kivra::MyPetChangeBase>& changes, std::int32_t foodRefID = 0);
void Apply(const Changes<Kivra::NamePlateChangeBase>& changes);
void Apply(const Changes<Kivra::NpcTownRoadShopChangeBase>& changes);
void Apply(const Changes<Kivra::OfferWallChangeBase>& changes);
void Apply(const Changes<Kivra::OutfitChangeBase>& changes);
void Apply(const Changes<Kivra::PackageChangeBase>& changes);
void Apply(const Changes<Kivra::PartitionChangeBase>& changes);
void Apply(const Changes<Kivra::PaymentFirstEventChangeBase>& changes);
void Apply(const Changes<Kivra::PeriodItemEventChangeBase>& changes);
void Apply(const Changes<Kivra::PetItemChangeBase>& changes);
void Apply(const Changes<Kivra::PondFishingChangeBase>& changes);
// The flag is false unless the caller asks for it, so a contest list among several is applied with
// notify off.
void Apply(const Changes<Kivra::PondFishingContestChangeBase>& changes, bool notify = false);
void Apply(const Changes<Kivra::RanchChangeBase>& changes);
void Apply(const Changes<Kivra::RankingChangeBase>& changes);
void Apply(const Changes<Kivra::RoadShopChangeBase>& changes);
void Apply(const Changes<Kivra::RoseItemEventChangeBase>& changes);
void Apply(const Changes<Kivra::ShellfishChangeBase>& changes);
void Apply(const Changes<Kivra::ShopChangeBase>& changes);
void Apply(const Changes<Kivra::SiteChangeBase>& changes);
void Apply(const Changes<Kivra::SpecialItemEventChangeBase>& changes);
void Apply(const Changes<Kivra::SpecialtyMakerChangeBase>& changes);
void Apply(const Changes<Kivra::ThemeShopExchangeChangeBase>& changes);
void Apply(const Changes<Kivra::TownChangeBase>& changes);
void Apply(const Changes<Kivra::TreasureBoxNewChangeBase>& changes);
void Apply(const Changes<Kivra::TreeChangeBase>& changes);
void Apply(const Changes<Kivra::WallPaperChangeBase>& changes);
void Apply(const Changes<Kivra::WareHouseChangeBase>& changes);
void Apply(const Changes<Kivra::WorldActionEventChangeBase>& changes);

// Applies several lists, in the order of the arguments.
template <class First, class Second, class... Rest>
void Apply(const Changes<First>& first, const Changes<Second>& second, const Changes<Rest>&... rest) {
  // Each list goes to its overload above, with the defaults for any further parameters.
  // Apply(town, farm, tree) queues up to three jobs in that order, and an empty list among them is
  // skipped without stopping the rest. The overloads must be declared before this template: the
  // lists' types belong to Kivra, so a later overload in NetworkHelper would not be found when the
  // template is instantiated.
  Apply(first);
  // Two named lists are required, so that a call with one list can never choose this template and
  // call itself. The fold below runs from left to right and does nothing if there are no more
  // lists.
  Apply(second);
  (Apply(rest), ...);
}

}  // namespace NetworkHelper
