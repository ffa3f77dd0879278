/*
 * Registers handlers for news about the player, visitors and the service. RegisterPlayerNotices
 * runs four groups and then silences six further types. Some handlers write to the player's data
 * at once, others queue a job, and those that need the town use the town variants of the push. On
 * passes a notice by reference for the length of the call, so whatever a job needs later is copied
 * or shared into it.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/MasterJobs.h"
#include "game/jobs/NoticeJobs.h"
#include "game/jobs/SocialJobs.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/jobs/games/RankingJobs.h"
#include "game/jobs/people/ChatJobs.h"
#include "game/jobs/people/PeerJobs.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/net/notices/Notices.h"
#include "game/net/requests/RequestFrame.h"
#include "game/net/requests/SessionRequests.h"
#include "game/services/PackingManager.h"
#include "schema/design/Crop.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Energy.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Gacha.h"
#include "schema/wire/Guild.h"
#include "schema/wire/GuildRace.h"
#include "schema/wire/GuildRaceOrder.h"
#include "schema/wire/Invitation.h"
#include "schema/wire/Mail.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Skill.h"
#include "schema/wire/Town.h"
#include "schema/wire/TreasureBox.h"

namespace GoldenSeedChangeWeather {

// A notice without a golden seed leaves the weather as it is.
static void GoldenSeedChangeWeatherNoti(const Kivra::Blueprint::GoldenSeedChangeWeatherNoti& notice) {
  if (notice.GoldenSeed()) NetworkHelper::SetWeather(*notice.GoldenSeed());
}

}  // namespace GoldenSeedChangeWeather

namespace PayloadJobDispatcher {
namespace {

void RegisterQueuedNews() {
  // An empty list queues nothing; the maintenance notice below follows the same rule.
  On<Kivra::RealTimeNoticeChangeNoti>([](auto& n) {
    const auto& changes = n.RealTimeNoticeChangeList();
    JobHelper::PushIf(!changes.empty(), Jobs::ApplyRealTimeNoticeChanges(changes));
  });
  On<Kivra::MaintenanceChangeNoti>([](auto& n) {
    const auto& changes = n.MaintenanceChangeList();
    JobHelper::PushIf(!changes.empty(), Jobs::ApplyMaintenanceChange(changes));
  });
  On<Kivra::Announcement>([](auto& n) { JobHelper::Push(Jobs::ApplyNewAvatarAnnInfo(n.AnnInfo())); });
  On<Kivra::ClientActivityDataReload>([](auto& n) { JobHelper::Push(Jobs::UpdateActivity(n.Activities())); });
  On<Kivra::MailChangeNoti>([](auto& n) {
    JobHelper::PushTown(Jobs::ApplyNonAssets(NonAssetArgs().Set(engine::Vector2(), n.MailChangeList())));
  });
  // An empty friend list skips just the first job. The mission changes and the last job are queued
  // in any case.
  On<Kivra::FriendChangeNoti>([](auto& n) {
    JobHelper::PushTownIf(!n.FriendChangeList().empty(), Jobs::ApplyFriendChanges(n.FriendChangeList(), 0, ""));
    JobHelper::PushTown(Jobs::ApplyNonAssets(NonAssetArgs().Set(n.DailyMissionChangeList())));
    JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  });
  On<Kivra::SkillEffectNoti>(
      [](auto& n) { JobHelper::PushIf(n.SkillEffectInfo(), Jobs::ApplyBuffersSync(n.SkillEffectInfo())); });
  On<Kivra::DropStarNoti>(
      [](auto& n) { JobHelper::PushIf(n.DropStarInfo(), Jobs::ApplyDropStarInfo(n.DropStarInfo())); });
}

// Calls the handler with the player's data. Ignores the notice if nobody is signed in.
template <class Notice, class Handler>
void OnPlayer(Handler handler) {
  // The avatar is looked up anew for each notice, so a handler registered before the sign-in works
  // afterwards. Both references are meant for the duration of the call; a handler must not keep
  // them for a job.
  On<Notice>([handler](Notice& notice) {
    if (auto me = DataManager::Instance().MyAvatar) handler(*me, notice);
  });
}

void RegisterValues() {
  OnPlayer<Kivra::IsOpenDropNoti>([](auto& me, auto& n) { me.OpenDrop = n.IsOpenDrop(); });
  OnPlayer<Kivra::AvatarBoomChangeNoti>([](auto& me, auto& n) { me.Prosperity = n.FieldPoint(); });
  On<Kivra::TreasureBoxNewNoti>([](auto& n) {
    // The box is stored first, because ApplyTreasureBox takes no argument. The job captures the
    // box itself, since the notice is gone when it runs.
    JobHelper::PushTown([box = n.TreasureBoxNew()] {
      Me().TreasureBox = box;
      Jobs::ApplyTreasureBox();
    });
  });
  // The avatar is not used, but OnPlayer still makes sure that the barn is left alone while nobody
  // is signed in.
  OnPlayer<Kivra::BarnItemUpdateNoti>([](auto&, auto& n) { Jobs::RenewBarn(n.Barn()); });
  // The ranking is kept in DataManager and not in the avatar, so this needs no signed-in player.
  On<Kivra::ClientIndividualRankingDataReload>(
      [](auto& n) { DataManager::Instance().CurrentIndividualRanking = n.CurrentIndividualRanking(); });
  On<Kivra::Blueprint::GoldenSeedChangeWeatherNoti>(
      [](auto& n) { GoldenSeedChangeWeather::GoldenSeedChangeWeatherNoti(n); });
}

void RegisterVisitors() {
  On<Kivra::TownRoomJoinNoti>([](auto& n) {
    JobHelper::Run(Jobs::TownRoomJoin(n.AvatarId()));
    JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  });
  // The departure is pushed before the check of masters and visits, so that the check is queued
  // behind it.
  On<Kivra::TownRoomLeaveNoti>([](auto& n) {
    JobHelper::PushTown(Jobs::TownRoomLeave(n.AvatarId()));
    JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  });
}

// Missing info counts as a failure. The success value is taken from the return type of Result(),
// which lets one function serve different result enums; that getter must return its enum by value,
// because `::Success` can't be applied to a reference.
template <class Info>
bool HasSucceeded(const std::shared_ptr<Info>& info) {
  return info && info->Result() == decltype(info->Result())::Success;
}

void RegisterScreenNews() {
  // A question that is open on the screen stays there: it is about another token, because the player agreed to pack
  // this one long ago.
  On<Kivra::ItemPackNoti>([](auto& n) {
    // After a failed packing neither timestamp moves, so nothing that compares them sees a change.
    if (!HasSucceeded(n.ItemPackInfo())) return;
    PackingManager::Instance().TokensChangedAt.Touch();
    PackingManager::Instance().TokensOutdatedAt.Touch();
  });
  On<Kivra::ItemUnPackNoti>([](auto& n) {
    const auto& info = n.ItemUnpackInfo();
    if (!HasSucceeded(info)) return;
    // Sharing `info` keeps the three change lists alive until the goods are added in the town job.
    JobHelper::PushTown([info] {
      NetworkHelper::Acquire(
          AssetArgs().Set(info->SiloChangeList()).Set(info->BarnChangeList()).Set(info->TicketChangeList()));
    });
    // Touched right away, without waiting for the job above. Unlike packing, unpacking leaves
    // TokensChangedAt alone.
    PackingManager::Instance().TokensOutdatedAt.Touch();
  });
  On<Kivra::GachaNewNoti>([](auto& n) {
    // The data keeps a pointer to the notice, so it needs a copy with a lifetime of its own. A
    // later notice replaces the former one.
    JobHelper::Push(
        [notice = std::make_shared<Kivra::GachaNewNoti>(n)] { DataManager::Instance().gachaNewInfo = notice; });
  });
}

// Ignores these notices. Without a handler they would be logged as unknown.
template <class... Notice>
void Ignore() {
  (On<Notice>([](auto&) {}), ...);
}

}  // namespace

// On keeps one handler per record type, so a type ignored here must not also be registered by an
// earlier group: Ignore runs last and would replace that handler.
void RegisterPlayerNotices() {
  RegisterQueuedNews();
  RegisterValues();
  RegisterVisitors();
  RegisterScreenNews();
  Ignore<Kivra::TimeCheckNoti, Kivra::GuildChangeNoti, Kivra::GuildChatChangeNoti, Kivra::GuildRaceChangeNoti,
         Kivra::GuildRaceOrderChangeNoti, Kivra::AvatarEnergyNotify>();
}

}  // namespace PayloadJobDispatcher
