/*
 * Handles the servers' notices about guilds: membership, members' rights, the guild's stores and
 * its fields. RegisAssociaNoti binds the handlers, which check the notice's result, write the news
 * into the state behind Guild(), and then tell the screens through Touch() or Send(). Work for the
 * jobs, the UI or the town is pushed to JobHelper and runs later, so those closures hold copies,
 * not references to the notice. Joining, leaving and a change of the player's grade go through
 * Change(), which holds them back until a town is ready.
 */
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/work/UIStateCropHarvest.h"
#include "game/jobs/GuildJobs.h"
#include "game/jobs/Lists.h"
#include "game/net/notices/Notices.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/AssociationStorage.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Barn.h"

#include <algorithm>

namespace PayloadJobDispatcher {
namespace guild {
namespace {

using NetworkHelper::Alert;
using NetworkHelper::ApplyAssets;
using Result = Kivra::AssociationResult;

bool IsOpen(std::string_view widgetID) { return WidgetManager::Instance().Find(widgetID); }

// For notices whose failure needs no reaction: any result but Success is dropped without a log
// entry or a message. Use On directly where a failure must end a wait or be told to the player.
template <class Notice, class Handler>
void OnSuccess(Handler handler) {
  On<Notice>([handler](Notice& notice) {
    // decltype names the result enum of this very notice, so the template also works for notices
    // whose enum is not AssociationResult. Result() has to return by value, because a reference
    // type has no ::Success.
    if (notice.Result() == decltype(notice.Result())::Success) handler(notice);
  });
}

// Returns whether the result is Success, and logs any other result under the notice's name. The
// player is told nothing.
bool SucceededOrLogged(Result result, std::string_view notice) {
  if (result != Result::Success) Core::Debug::LogError(fmt::format("{} Result={}", notice, NameText(result)));
  return result == Result::Success;
}

// Shows a message for the three errors that have one. Other failures also return false, but
// silently, so a caller that needs a message for them must show it itself.
bool SucceededOrTold(Result result) {
  if (result == Result::AssociationCreateNameError) Alert("Alliance_Desc_33");
  if (result == Result::AssociationCreateChairmanIdError) Alert("Alliance_Desc_35");
  if (result == Result::AssociationCreateMoneyError) Alert("Alliance_Desc_34");
  return result == Result::Success;
}

// Runs `change`, which is news about what the servers describe when the player arrives in a town. While no town is
// loaded, it waits for the next one: the description on the way there may be older, and would replace the news.
void Change(Core::Action<> change) {
  // The closure may run now or much later, so it must own what it uses: callers capture by value,
  // never a reference to the notice.
  GameManager::IsTownJobReady() ? change() : JobHelper::PushTown(std::move(change));
}

void RefreshBoard() {
  // Without a ground there is no board to redraw, so the call does nothing.
  if (Ground* ground = GameManager::Scene->GetGround()) ground->ChangeGuildBoardValue();
}

// Puts the guilds that were found earlier in front of those of the new page.
void AddPage(std::vector<std::shared_ptr<Kivra::AssociationInfo>>& found,
             const std::vector<std::shared_ptr<Kivra::AssociationInfo>>& earlier) {
  // With A and B found earlier and C on the new page, the result is A, B, C. Duplicates are kept.
  // The two lists must be different vectors, because a vector cannot insert a range of its own
  // elements.
  found.insert(found.begin(), earlier.begin(), earlier.end());
}

void AddMembers(const std::vector<std::shared_ptr<Kivra::CommonAvatar>>& members) {
  // Also used for members whose data has changed, so AddNewPeopleToGuild is called for people who
  // may already be in the guild.
  for (const auto& member : members) Guild().AddNewPeopleToGuild(member);
}

// Leaves the permissions as they are if the map has no entry for the player's grade, or only a
// null one. The grade is read from Guild(), so it must be up to date before this is called.
template <class Map>
void TakePermissionsOfMyGrade(const Map& byGrade) {
  if (auto* mine = byGrade.Find(Guild().AssociationGrade()); mine && *mine)
    JobHelper::Push(Jobs::SetMyPermission((*mine)->AssociationPermissions()));
}

// ---- Joining and leaving a guild

void Enter(const std::shared_ptr<Kivra::AssociationBag>& bag) {
  // The bag must not be null. Both ways here, creating a guild and being accepted into one, test
  // it first.
  Guild().Join(bag);
  JobHelper::Push(Jobs::SetMyPermission(bag->AssociationPermissions()));
}

// Tells the guild screens that the player has joined or left a guild. Also tells the HUD, which shows the guild's
// contest.
void TellOfMembership() {
  Guild().MembershipChangedAt.Touch();
  HudNews::View = true;
}

void OnCreate(Kivra::AssociationCreateNoti& n) {
  // Comes before the result is checked, so that a failed creation also removes the lock.
  WidgetManager::Instance().Destroy("Pay Lock Widget");
  if (!SucceededOrTold(n.Result()) || !n.AssociationBag()) return;
  Enter(n.AssociationBag());
  Guild().MyAssociationInfo = n.AssociationInfo();
  Guild().MyAssociationMemberInfo = n.AssociationMemberInfo();
  // Builds a first description from what the notice brings, so that the screens have one without
  // asking the server. The next AssociationDetailNoti replaces it as a whole.
  Guild().AssociaDetail = std::make_shared<Kivra::AssociationDetailNoti>();
  Guild().AssociaDetail->SetAssociationInfo(n.AssociationInfo());
  Guild().AssociaDetail->SetAssociationMemberInfo(n.AssociationMemberInfo());
  ApplyAssets(AssetArgs().Set(n.MoneyChangeList()));
  // Pushed after the job for the permissions that Enter() has queued, so the screens hear of the
  // membership behind it.
  JobHelper::Push(TellOfMembership);
  RefreshBoard();
}

void JoinAfterApplying(const std::shared_ptr<Kivra::AssociationBag>& bag) {
  Enter(bag);
  RefreshBoard();
  JobHelper::Push([] {
    // Closes only guild screens, where the player may still be looking for a guild. The news does not disturb
    // anything else that they do.
    UIManager::Instance().CloseAllGuildViews();
    TellOfMembership();
  });
  JobHelper::PushUI(true, [] {
    // This is a later job, so membership is checked again: if the player is no longer in a guild
    // by then, the success screen must not open.
    if (!Guild().IsJoinAssoiac()) return;
    UIManager::Instance().ChangeToGUIView("Association/GuildCreateSucccess Widget", GUIViewOption::Default);
  });
}

void OnApply(Kivra::AssociationApplyNoti& n) {
  if (n.Result() == Result::AssociationApplyTimeError) {
    engine::TimeSpan left = n.ExpiredApplyTime() - ServerNow();
    // The hours are the total, not the hours of the day: 1 day, 2 hours and 5 minutes left gives
    // "26h5m". The cast cuts off the fraction, which the minutes then show.
    std::string time = fmt::format("{}h{}m", static_cast<std::int64_t>(left.TotalHours()), left.Minutes());
    WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                              StringUtil::GetUIString("Alliance_Desc_41", time));
  }
  if (n.Result() != Result::Success) {
    // A time error gets here too, after its message, so the screen that waits for the answer hears
    // of that refusal as well.
    Guild().ApplicationRefused.Send();
  } else if (n.AuditStatus() == Kivra::AuditStatus::Pass && n.AssociationBag()) {
    // Runs only when the application has passed at once. A successful application that still
    // awaits a decision changes nothing here.
    Change([bag = n.AssociationBag()] { JoinAfterApplying(bag); });
  }
}

// The common end of quitting, dissolving the guild and being kicked out. The guild's state is
// cleared first and the screens are told last, so that they find no membership when they look.
void Leave() {
  DataManager& data = DataManager::Instance();
  Guild().Leave();
  data.AssociationChat->Clear();  // the next guild's chat begins empty
  // A player who stands on the guild's land has to leave it along with the guild.
  if (data.IsInAllianceTown()) {
    WidgetManager::Instance().Hide("Association/FetchWidget");
    SceneHelper::LeaveTown(data.MyAvatarID, false);
  }
  UIManager::Instance().CloseAllGuildViews();
  RefreshBoard();
  TellOfMembership();
}

void OnQuery(Kivra::AssociationQueryNoti& n) {
  // Reset before the result is checked, because a failed search has ended too.
  Guild().SearchIng = false;
  if (n.Result() != Result::Success) return Guild().SearchFailed.Send();
  auto found = std::make_shared<Kivra::AssociationQueryNoti>(n);
  // Pages pile up: 20 guilds from before and 10 in this notice give a list of 30. A new search
  // must therefore start with AssociaInfos empty, or the old results stay in front.
  if (Guild().AssociaInfos) AddPage(found->AssociationInfos(), Guild().AssociaInfos->AssociationInfos());
  Guild().AssociaInfos = found;
  Guild().AssociationsFoundAt.Touch();
}

void OnDetail(Kivra::AssociationDetailNoti& n) {
  // Reads the flag and clears it in one step, even if the result is a failure. The wish to open
  // the panel thus holds for one answer, and details fetched later for other reasons do not open
  // it.
  bool opensPanel = std::exchange(Guild().IsOpenGuildPanel, false);
  if (!SucceededOrTold(n.Result())) return;
  Guild().AssociaDetail = std::make_shared<Kivra::AssociationDetailNoti>(n);
  Guild().MyAssociationInfo = n.AssociationInfo();
  Guild().MyAssociationMemberInfo = n.AssociationMemberInfo();
  if (opensPanel && !IsOpen("Association/GuildInfo Widget")) JobHelper::PushTown(Jobs::OpenAssoicaInfoPanel());
  Guild().DetailChangedAt.Touch();
  RefreshBoard();
}

void RegisterMembership() {
  On<Kivra::AssociationCreateNoti>(OnCreate);
  On<Kivra::AssociationApplyNoti>(OnApply);
  On<Kivra::AssociationQueryNoti>(OnQuery);
  On<Kivra::AssociationDetailNoti>(OnDetail);
  On<Kivra::AssociationQuitNoti>([](auto& n) {
    if (SucceededOrLogged(n.Result(), "AssociationQuitNoti")) Change(Leave);
  });
  OnSuccess<Kivra::AssociationDissolveNoti>([](auto&) { Change(Leave); });
  OnSuccess<Kivra::AssociationMemberKickNoti>([](auto&) { Change(Leave); });
  OnSuccess<Kivra::AssociationInfoChangeNoti>([](auto& n) {
    // The guild's info is kept in two places, which must agree. If no detail has been loaded,
    // there is no second copy to update.
    Guild().MyAssociationInfo = n.AssociationInfo();
    if (Guild().AssociaDetail) Guild().AssociaDetail->SetAssociationInfo(n.AssociationInfo());
  });
  On<Kivra::AssociationAnnouncementNoti>([](auto& n) {
    // The player already sees the text that they wrote. After a refusal, the guild's present text replaces it.
    if (n.Result() != Result::Success) NetworkHelper::SendAssociationDetailReq(Guild().AssociationId());
  });
  OnSuccess<Kivra::AssociationChatNoti>([](auto& n) {
    JobHelper::Push(Jobs::ApplyAssociationChatChange(std::make_shared<Kivra::AssociationChatNoti>(n)));
  });
}

// ---- Members and their rights

void OnApplyAudit(Kivra::AssociationApplyAuditNoti& n) {
  bool isJudged = n.Result() == Result::Success, isFull = n.AuditStatus() == Kivra::AuditStatus::Max;
  // The application may be gone, because the applicant has withdrawn it or another leader has decided first.
  bool isGone = n.Result() == Result::AssociationApplyAuditError;
  // A decision counts as settled if the server accepted it and the guild had room, or if the
  // application is gone. Success with Max gives false and the message that follows,
  // AssociationApplyAuditError gives true, and any other error gives false without a message.
  Guild().EndDecision(isJudged ? !isFull : isGone);
  if (isGone) Alert("Alliance_Applicant_Gone");
  if (!isJudged) return;
  if (isFull) return Alert("Alliance_Desc_53");
  // A decision that lets nobody in leaves the list of members as it is, so there is nothing to
  // announce.
  if (n.PassAvatars().empty()) return;
  AddMembers(n.PassAvatars());
  Guild().DetailChangedAt.Touch();
  HudNews::View = true;
}

void OnApplyRecord(Kivra::AssociationApplyRecordNoti& n) {
  if (n.Result() != Result::Success) return Guild().ApplicantsFailed.Send();
  Guild().AddApplicants(std::make_shared<Kivra::AssociationApplyRecordNoti>(n));
  Guild().ApplicantsChangedAt.Touch();
  HudNews::View = true;
}

void OnMemberChange(Kivra::AssociationMemberChangeNoti& n) {
  // Asked before AddMembers(), while the applicants are still as they were before this notice.
  bool hasAnotherLetIn = std::ranges::any_of(n.AddAssociationMembers(),
                                             [](const auto& one) { return Guild().IsApplicant(one->AvatarId()); });
  AddMembers(n.AddAssociationMembers());
  if (hasAnotherLetIn) Guild().ApplicantsLetIn.Send();
  // The order decides if someone is in several lists: a member both added and removed ends up
  // removed, while one in the last list is added again.
  for (const auto& member : n.RemoveAssociationMembers()) Guild().RemoveNewPeopleToGuild(member);
  AddMembers(n.ChangeAssociationMembers());
  Guild().DetailChangedAt.Touch();
  if (Guild().PermissionDic.empty()) {
    static std::weak_ptr<NetMessageContext> asked;  // more members may change before the answer comes
    // The weak pointer watches the running request without keeping it alive. It starts out
    // expired, so the first change asks; further changes ask again only once the request's context
    // is gone. If no context is returned, it stays expired and the next change tries again.
    if (asked.expired()) asked = NetworkHelper::SendAssociationPermissionQueryReq(Guild().AssociationId());
  } else {
    // The player's own grade may be among the changes, so the permissions are looked up again in
    // the stored map.
    TakePermissionsOfMyGrade(Guild().PermissionDic);
  }
}

void OnGradeChange(const Kivra::AssociationMemberGradeChangeNoti& n) {
  Kivra::AssociationBag& bag = Jobs::Ensure(Guild().AssociationBag);
  bag.SetAssociationGrade(n.AssociationGrade());
  bag.SetAssociationPermissions(n.AssociationPermissions());
  // The guild's ID is read when the job runs, not when it is pushed.
  JobHelper::Push([] { NetworkHelper::SendAssociationDetailReq(Guild().AssociationId()); });
  JobHelper::Push(Jobs::SetMyPermission(n.AssociationPermissions()));
  Guild().PermissionsChangedAt.Touch();
}

void OnPermissionChange(Kivra::AssociationPermissionChangeNoti& n) {
  for (const auto& [grade, change] : n.PermissionDic()) {
    // Changes go only into a map that is already filled. A few grades in an empty map would make
    // it look loaded, and OnMemberChange() would no longer ask for the whole of it.
    if (!Guild().PermissionDic.empty()) Guild().PermissionDic[grade] = change;
    if (!change || grade != Guild().AssociationGrade()) continue;
    for (const auto& info : change->AssociationPermissions()) {
      if (info->IsPossess())
        Jobs::Ensure(Guild().AssociationBag).AssociationPermissions().push_back(info->Permission());
    }
  }
  // Uses the notice's map and not the stored one, which may still be empty.
  TakePermissionsOfMyGrade(n.PermissionDic());
}

void RegisterMembers() {
  On<Kivra::AssociationApplyAuditNoti>(OnApplyAudit);
  On<Kivra::AssociationApplyRecordNoti>(OnApplyRecord);
  OnSuccess<Kivra::AssociationMemberChangeNoti>(OnMemberChange);
  // The notice is copied into the closure, which may wait for a town. The copy is const there,
  // which is why OnGradeChange() takes a const reference.
  OnSuccess<Kivra::AssociationMemberGradeChangeNoti>([](auto& n) { Change([n] { OnGradeChange(n); }); });
  OnSuccess<Kivra::AssociationPermissionChangeNoti>(OnPermissionChange);
  OnSuccess<Kivra::AssociationPermissionQueryNoti>([](auto& n) {
    // This answer replaces the whole map, whereas a permission change only overwrites single
    // grades.
    Guild().PermissionDic = n.PermissionDic();
    TakePermissionsOfMyGrade(n.PermissionDic());
    Guild().PermissionsChangedAt.Touch();
  });
  OnSuccess<Kivra::AssociationPermissionEditNoti>([](auto&) { Guild().DetailChangedAt.Touch(); });
  On<Kivra::AssociationMemberGradeNoti>([](auto& n) { SucceededOrLogged(n.Result(), "OnAssociationMemberGradeNoti"); });
  OnSuccess<Kivra::AssociationAutoApproveQueryNoti>([](auto& n) {
    Guild().AutoApproveQueryNoti = std::make_shared<Kivra::AssociationAutoApproveQueryNoti>(n);
    Guild().AutoApproveChangedAt.Touch();
  });
  OnSuccess<Kivra::AssociationAutoApproveEditNoti>([](auto& n) {
    AddMembers(n.ApplyAvatars());
    if (!n.ApplyAvatars().empty()) Guild().ApplicantsLetIn.Send();
  });
  OnSuccess<Kivra::AssociationMemberScoreQueryNoti>(
      [](auto& n) { JobHelper::Push(Jobs::SetScoreRankInfos(n.ScoreRankInfos())); });
}

// ---- Stores and fields

// Changes the player's own stores after the player has put goods into the guild's stores or taken goods out.
template <class Notice>
void ChangeOwnStores(const Notice& n, std::string_view name) {
  bool hasSucceeded = SucceededOrLogged(n.Result(), name);
  if (hasSucceeded) ApplyAssets(AssetArgs().Set(n.SiloChangeList()).Set(n.BarnChangeList()));
  // Sent after a failure too, with false, so that a screen waiting for the operation does not wait
  // forever.
  JobHelper::Push([hasSucceeded] { Guild().StoreOperationEnded.Send(hasSucceeded); });
}

template <class Notice>
void ChangeGuildStores(const Notice& n) {
  // Works for any notice that has both lists, so changes to the stores and work on the fields
  // share this way.
  JobHelper::PushTown(Jobs::AssoicaStorageChange(n.AssociationSiloChangeList(), n.AssociationBarnChangeList()));
}

void RegisterStores() {
  On<Kivra::AssociationStorageItemAddNoti>([](auto& n) { ChangeOwnStores(n, "AssociationStorageItemAddNoti"); });
  On<Kivra::AssociationStorageItemRemoveNoti>([](auto& n) { ChangeOwnStores(n, "AssociationStorageItemRemoveNoti"); });
  On<Kivra::AssociationStorageItemChangeNoti>([](auto& n) {
    if (SucceededOrLogged(n.Result(), "AssociationStorageItemChangeNoti")) ChangeGuildStores(n);
  });
  On<Kivra::AssociationBarnNoti>([](auto& n) {
    // News of another guild's barn is ignored. The IDs are compared now, not when the job runs.
    JobHelper::PushIf(n.AssociationId() == Guild().AssociationId(), Jobs::SetAssoicaStorageBarn(n.Barn()));
  });
  OnSuccess<Kivra::AssociationStorageBarnItemDetailNoti>([](auto& n) {
    Guild().BarnItemDetailTold.Send(std::make_shared<Kivra::AssociationStorageBarnItemDetailNoti>(n));
  });
  On<Kivra::AssociationStorageItemQueryNoti>([](auto& n) {
    bool hasSucceeded = n.Result() == Result::Success;
    // A null pointer stands for failure, so listeners must test for it before they read the
    // records.
    Guild().StoreRecordsTold.Send(hasSucceeded ? std::make_shared<Kivra::AssociationStorageItemQueryNoti>(n) : nullptr);
  });
}

bool IsOnGuildLand() { return DataManager::Instance().IsInAllianceTown(); }

void OnCropCollect(Kivra::AssociationFarmCropCollectNoti& n) {
  if (!IsOnGuildLand()) return;
  if (n.Result() == Result::Success) {
    NetworkHelper::Apply(n.AssociationFarmChangeList());
    ChangeGuildStores(n);
  }
  // Runs after a failure as well, so that the harvest in progress can go on. The cast gives null
  // if the player is in another UI state, and then nothing is called.
  if (auto harvest = std::dynamic_pointer_cast<UIStateCropHarvest>(UIManager::Instance().GetUIStateBase())) {
    harvest->GuildCropHarvest();
  }
}

void RegisterFields() {
  On<Kivra::AssociationFarmCropCollectNoti>(OnCropCollect);
  OnSuccess<Kivra::AssociationFarmCropAddNoti>([](auto& n) {
    if (!IsOnGuildLand()) return;
    NetworkHelper::Apply(n.AssociationFarmChangeList());
    ChangeGuildStores(n);
  });
  OnSuccess<Kivra::AssociationFarmCropWaterChangeNoti>([](auto& n) {
    // Away from the guild's land the change is dropped, not kept for later.
    if (IsOnGuildLand()) NetworkHelper::Apply(n.AssociationFarmChangeList());
  });
  OnSuccess<Kivra::AssociationFarmCropWaterNoti>([](auto& n) { NetworkHelper::Apply(n.AssociationFarmChangeList()); });
  OnSuccess<Kivra::AssociationFarmFinishHackNoti>([](auto& n) { NetworkHelper::Apply(n.AssociationFarmChangeList()); });
  OnSuccess<Kivra::AssociationFarmCropWaterRecordNoti>([](auto& n) {
    if (IsOnGuildLand()) JobHelper::Push(Jobs::SetWaterRecordInfos(n.WaterAvatars(), n.FarmNo()));
  });
  OnSuccess<Kivra::AssociationLrLandQueryNoti>(
      [](auto& n) { Guild().LrLandsTold.Send(std::make_shared<Kivra::AssociationLrLandQueryNoti>(n)); });
  On<Kivra::AssociationLrLandAdditionChangeNoti>([](auto& n) {
    Kivra::AssociationBag& bag = Jobs::Ensure(Guild().AssociationBag);
    // The new percentages replace the old ones and are not added to them.
    bag.SetAdditionPercent(n.AdditionPercent());
    bag.SetShortenTimePercent(n.ShortenTimePercent());
  });
}

}  // namespace
}  // namespace guild

// No notice type occurs in two of these groups, so their order does not matter.
void RegisAssociaNoti() {
  guild::RegisterMembership();
  guild::RegisterMembers();
  guild::RegisterStores();
  guild::RegisterFields();
}

}  // namespace PayloadJobDispatcher
