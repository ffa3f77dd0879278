/*
 * Binds notices that carry lists of changed things to the jobs that apply those lists.
 * RegisterChangeNotices gives On one small handler per notice type, and nearly all of them hand
 * the list to InTown, which makes the job and queues it for the town. A handler therefore changes
 * no game data itself: that happens when the queued job runs, and while no town is loaded the job
 * waits for one. Two notices differ: the outfit job needs the avatar before the list, and billing
 * queues a second job after the first.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/buildings/AquariumJobs.h"
#include "game/jobs/buildings/BeautyShopJobs.h"
#include "game/jobs/buildings/CraftShopJobs.h"
#include "game/jobs/buildings/DecoItemJobs.h"
#include "game/jobs/buildings/HouseJobs.h"
#include "game/jobs/buildings/LandmarkJobs.h"
#include "game/jobs/buildings/ShopJobs.h"
#include "game/jobs/buildings/WareHouseJobs.h"
#include "game/jobs/events/EventProgressJobs.h"
#include "game/jobs/field/BoatJobs.h"
#include "game/jobs/field/FacilityJobs.h"
#include "game/jobs/field/FieldDecoJobs.h"
#include "game/jobs/field/FriendGiftJobs.h"
#include "game/jobs/field/LetterJobs.h"
#include "game/jobs/field/NamePlateJobs.h"
#include "game/jobs/field/PackageJobs.h"
#include "game/jobs/field/SiteJobs.h"
#include "game/jobs/games/GuildPuzzleJobs.h"
#include "game/jobs/games/LadderGameJobs.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/jobs/people/ChatJobs.h"
#include "game/jobs/people/PeerJobs.h"
#include "game/jobs/player/BillingJobs.h"
#include "game/jobs/production/ArtifactMixerJobs.h"
#include "game/jobs/production/FactoryJobs.h"
#include "game/jobs/production/FactorySkinJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/production/SpecialtyMakerJobs.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/jobs/town/TownJobs.h"
#include "game/jobs/trade/ExchangeJobs.h"
#include "game/jobs/trade/RoadShopJobs.h"
#include "game/net/notices/Notices.h"
#include "game/net/requests/GiftBagRequests.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/ArtifactMixer.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Boat.h"
#include "schema/wire/BrandShop.h"
#include "schema/wire/Chat.h"
#include "schema/wire/CraftShop.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/FieldPet.h"
#include "schema/wire/FriendGift.h"
#include "schema/wire/GuildPuzzle.h"
#include "schema/wire/House.h"
#include "schema/wire/Interior.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LadderGame.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/NamePlate.h"
#include "schema/wire/Outfit.h"
#include "schema/wire/Package.h"
#include "schema/wire/Pet.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/Shop.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/ThemeShop.h"
#include "schema/wire/Town.h"
#include "schema/wire/Tree.h"
#include "schema/wire/WareHouse.h"

namespace PayloadJobDispatcher {

// Queues the job for the town (see JobHelper::PushTown), unless the list is empty.
template <class Change, class... More>
static void InTown(engine::Routine (*job)(Jobs::Changes<Change>, More...), const Jobs::Changes<Change>& changes,
                   std::type_identity_t<More>... more) {
  // The list is tested before job() is called, so an empty list does not even create a routine.
  // The types in More come from the job's signature alone, since type_identity_t keeps the extra
  // arguments out of deduction. A literal such as 0 or false is thus converted to whatever type
  // the job's parameter has. The job is called through a function pointer, which carries no
  // default arguments, so callers must write out a value for each parameter after the list.
  if (!changes.empty()) JobHelper::PushTown(job(changes, more...));
}

// To add a notice of the usual kind, write a job that takes the list as its first parameter and
// returns an engine::Routine, then bind it here through InTown. The element type of the notice's
// list must be the one that the job takes, or the template does not match and the line fails to
// compile.
void RegisterChangeNotices() {
  On<Kivra::OutfitChangeNoti>([](auto& n) {
    // InTown does not fit here, because it passes the list as the first argument and this job
    // takes the avatar's ID before it. Unlike in InTown, the routine is created before the test
    // for an empty list takes effect, since C++ evaluates both arguments before the call.
    JobHelper::PushTownIf(!n.OutfitChangeList().empty(), Jobs::SyncOutfitChange(n.AvatarId(), n.OutfitChangeList()));
  });
  // One notice makes at most one job, however long its list is: a notice with three changed houses
  // queues a single ApplyHouseChange that gets all three, and a notice with none queues nothing.
  On<Kivra::HouseChangeNoti>([](auto& n) { InTown(Jobs::ApplyHouseChange, n.HouseChangeList()); });
  On<Kivra::ShopChangeNoti>([](auto& n) { InTown(Jobs::ApplyShopChange, n.ShopChangeList()); });
  On<Kivra::WareHouseChangeNoti>([](auto& n) { InTown(Jobs::ApplyWareHouseChange, n.WareHouseChangeList()); });
  On<Kivra::AquariumChangeNoti>([](auto& n) { InTown(Jobs::ApplyAquariumChange, n.AquariumChangeList()); });
  On<Kivra::BeautyShopChangeNoti>([](auto& n) { InTown(Jobs::ApplyBeautyShopChange, n.BeautyShopChangeList()); });
  On<Kivra::CraftShopChangeNoti>([](auto& n) { InTown(Jobs::ApplyCraftShopChange, n.CraftShopChangeList()); });
  On<Kivra::LandmarkChangeNoti>([](auto& n) { InTown(Jobs::ApplyLandmarkChange, n.LandmarkChangeList()); });
  On<Kivra::RanchChangeNoti>([](auto& n) { InTown(Jobs::ApplyRanchChange, n.RanchChangeList()); });
  On<Kivra::LivestockChangeNoti>([](auto& n) { InTown(Jobs::ApplyLivestockChanges, n.LivestockChangeList()); });
  // The value after the list is the same for all notices of this type. It is chosen here and not
  // read from the notice, so other callers of the job may pass something else.
  On<Kivra::FarmChangeNoti>([](auto& n) { InTown(Jobs::ApplyFarmChange, n.FarmChangeList(), false); });
  On<Kivra::TreeChangeNoti>([](auto& n) { InTown(Jobs::ApplyTreeChange, n.TreeChangeList()); });
  On<Kivra::NamePlateChangeNoti>([](auto& n) { InTown(Jobs::ApplyNamePlateChange, n.NamePlateChangeList()); });
  On<Kivra::FieldDecoChangeNoti>([](auto& n) { InTown(Jobs::ApplyFieldDecoChange, n.FieldDecoChangeList()); });
  On<Kivra::FacilityChangeNoti>([](auto& n) { InTown(Jobs::ApplyFacilityChange, n.FacilityChangeList()); });
  On<Kivra::FactoryChangeNoti>([](auto& n) { InTown(Jobs::ApplyFactoryChange, n.FactoryChangeList(), 0); });
  On<Kivra::FactorySkinChangeNoti>([](auto& n) { InTown(Jobs::ApplyFactorySkinChange, n.FactorySkinChangeList()); });
  On<Kivra::SiteChangeNoti>([](auto& n) { InTown(Jobs::ApplySiteChange, n.SiteChangeList()); });
  On<Kivra::SpecialtyMakerChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplySpecialtyMakerChange, n.SpecialtyMakerChangeList()); });
  On<Kivra::LetterChangeNoti>([](auto& n) { InTown(Jobs::ApplyLetterChange, n.LetterChangeList()); });
  On<Kivra::PackageChangeNoti>([](auto& n) { InTown(Jobs::ApplyPackageChange, n.PackageChangeList()); });
  On<Kivra::FriendGiftChangeNoti>([](auto& n) { InTown(Jobs::ApplyFriendGiftChanges, n.FriendGiftChangeList()); });
  // Items, floors, wallpaper and partitions come in separate notices and are queued as separate
  // jobs. Nothing here ties them together, so none of these jobs may count on another having run.
  On<Kivra::DecoItemChangeNoti>([](auto& n) { InTown(Jobs::ApplyDecoItemChange, n.DecoItemChangeList(), true); });
  On<Kivra::LinoleumChangeNoti>([](auto& n) { InTown(Jobs::ApplyLinoleumChange, n.LinoleumChangeList()); });
  On<Kivra::WallPaperChangeNoti>([](auto& n) { InTown(Jobs::ApplyWallpaperChange, n.WallPaperChangeList()); });
  On<Kivra::PartitionChangeNoti>([](auto& n) { InTown(Jobs::ApplyPartitionChange, n.PartitionChangeList()); });
  On<Kivra::FieldPetChangeNoti>([](auto& n) { InTown(Jobs::ApplyFieldPetChange, n.FieldPetChangeList(), 0); });
  On<Kivra::MyPetChangeNoti>([](auto& n) { InTown(Jobs::ApplyMyPetNotiChange, n.MyPetChangeList()); });
  On<Kivra::ThemeShopExchangeChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyThemeShopExchangeChange, n.ThemeShopExchangeChangeList()); });
  On<Kivra::BrandThemeShopExchangeChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyBrandShopExchangeChangeList, n.BrandThemeShopExchangeChangeList()); });
  On<Kivra::PondFishingNoti>(
      [](auto& n) { InTown(Jobs::ApplyPondFishingContestChange, n.PondFishingContestChangeList(), true); });
  On<Kivra::RoadShopChangeNoti>([](auto& n) { InTown(Jobs::ApplyRoadShopChange, n.RoadShopChangeList()); });
  On<Kivra::BoatChangeNoti>([](auto& n) { InTown(Jobs::ApplyTownBoatChange, n.BoatChangeList()); });
  On<Kivra::LemurGameChangeNoti>([](auto& n) { InTown(Jobs::ApplyLemurGameChanges, n.LemurGameChangeList()); });
  On<Kivra::LadderGameChangeNoti>([](auto& n) { InTown(Jobs::ApplyLadderGameChange, n.LadderGameChangeList()); });
  On<Kivra::GuildPuzzleChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyGuildPuzzleChangeList, n.GuildPuzzleChangeList(), true); });
  On<Kivra::LimitedItemEventChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyLimitedItemEventChanges, n.LimitedItemEventChangeList()); });
  // Two jobs are queued, and the changes are pushed first, so that the requests after them are
  // made with the billing data already on its way into the game. The second job does not go
  // through InTown and is queued even when the list is empty.
  On<Kivra::BillingChangeNoti>([](auto& n) {
    InTown(Jobs::ApplyBillingChanges, n.BillingChangeList());
    // The list is copied into the closure because the job runs later, when the notice that n
    // refers to may be gone. Capturing n by reference would leave the job with a dangling
    // reference.
    JobHelper::PushTown([changes = n.BillingChangeList()] {
      NetworkHelper::DailyGidtIsSendReq(changes);
      NetworkHelper::MonthGidtIsSendReq(changes);
    });
  });
  On<Kivra::OfferWallChangeNoti>([](auto& n) { InTown(Jobs::ApplyOfferwallChange, n.OfferWallChangeList()); });
  // The status and the reward type belong to the notice as a whole, not to a single change, so
  // they are passed beside the list. They travel only with changes: if the list is empty, no job
  // is queued and both values are dropped.
  On<Kivra::ChatChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyChatChanges, n.ChatChangeList(), n.Status(), n.RewardType()); });
  On<Kivra::OneToOneChatChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyOneToOneChatChanges, n.OneToOneChatChangeList(), n.Status(), n.RewardType()); });
  On<Kivra::TownChangeNoti>([](auto& n) { InTown(Jobs::ApplyTownChange, n.TownChangeList()); });
  // The getter's odd spelling has to stay as it is here, because it must match the name that the
  // notice's type declares.
  On<Kivra::ArtifactMixerChangeNoti>(
      [](auto& n) { InTown(Jobs::ApplyArtifactMixerChanges, n.ArtifiactMixerChageList()); });
}

}  // namespace PayloadJobDispatcher
