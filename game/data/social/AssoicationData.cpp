/*
 * Keeps the player's guild in step with the servers' answers and the player's own actions.
 * Membership hangs on the guild's number, which is read from MyAssociationInfo if that exists and
 * from AssociationBag otherwise, so the two have to change together. An applicant moves from the
 * list into decisions_ when the player decides. EndDecision() then either keeps the closed
 * decision, which filters later pages, or puts the applicant back.
 */
#include "game/data/social/AssoicationData.h"

#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/SaturatedSum.h"
#include "game/net/requests/AssociationRequests.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"

#include <algorithm>

using Kivra::AssociationGrade;
using Kivra::AssociationPermission;

namespace {

using People = std::vector<std::shared_ptr<Kivra::CommonAvatar>>;

bool Holds(const People& people, std::int64_t avatarId) {
  return std::ranges::any_of(people, [avatarId](const auto& one) { return one->AvatarId() == avatarId; });
}

}  // namespace

AssoicationData::AssoicationData()
    : AutoApproveQueryNoti(std::make_shared<Kivra::AssociationAutoApproveQueryNoti>()),
      AssociationBag(std::make_shared<Kivra::AssociationBag>()) {}

AssoicationData::~AssoicationData() = default;

std::int32_t AssoicationData::AssociationId() const {
  if (MyAssociationInfo) return MyAssociationInfo->AssociationId();
  return AssociationBag ? AssociationBag->AssociationId() : 0;
}

// Writes the number to both records, since AssociationId() would otherwise go on returning the old
// one from MyAssociationInfo.
void AssoicationData::SetAssociationId(std::int32_t value) {
  if (!AssociationBag) AssociationBag = std::make_shared<Kivra::AssociationBag>();
  AssociationBag->SetAssociationId(value);
  if (MyAssociationInfo) MyAssociationInfo->SetAssociationId(value);
}

void AssoicationData::Leave() {
  AssociationBag = std::make_shared<Kivra::AssociationBag>();
  MyPermissions.clear();
  PermissionDic = {};
  AssociaDetail = nullptr;
  // As long as this record exists, AssociationId() takes the number from it, so the player would
  // still seem to be in the guild.
  MyAssociationInfo = nullptr;
  MyAssociationMemberInfo = nullptr;
  AssociationApplyRecordNoti = nullptr;
  // Open decisions go too, so a late answer about the old guild finds nothing to end here and
  // changes no list.
  decisions_.clear();
  scoreRankInfos.clear();
  WaterAvatars.clear();
  // The stores are replaced by new objects rather than set to null, so code that holds AssSilo or
  // AssBarn from before keeps the old ones.
  AssSilo = std::make_shared<StorageStuffData>(std::shared_ptr<Kivra::SiloInfo>());
  AssBarn = std::make_shared<StorageStuffData>(std::shared_ptr<Kivra::BarnInfo>(), false);
}

// bag must not be null, because its stores are read at once. Leave() has to come first: it
// replaces the bag and the stores, and it removes the old MyAssociationInfo, so that the number
// now comes from the new bag.
void AssoicationData::Join(std::shared_ptr<Kivra::AssociationBag> bag) {
  Leave();
  AssociationBag = std::move(bag);
  AssBarn = std::make_shared<StorageStuffData>(AssociationBag->Barn(), false);
  AssSilo = std::make_shared<StorageStuffData>(AssociationBag->Silo());
}

AssociationGrade AssoicationData::AssociationGrade() const {
  // Before "::" C++ looks only for types and namespaces, so AssociationGrade::None means the enum
  // although this method has the same name.
  return AssociationBag ? AssociationBag->AssociationGrade() : AssociationGrade::None;
}

bool AssoicationData::IsChaitmenOrCoChairman() const {
  return AssociationGrade() == AssociationGrade::Chairman || AssociationGrade() == AssociationGrade::CoChairman;
}

// False as well while the member list has not arrived.
bool AssoicationData::HasCoChairman() const {
  return MyAssociationMemberInfo &&
         std::ranges::any_of(MyAssociationMemberInfo->AssociationMembers(),
                             [](const auto& member) { return member->Grade() == AssociationGrade::CoChairman; });
}

bool AssoicationData::IsPermission(AssociationPermission permission) const {
  return IsJoinAssoiac() && ISHaveRoot(permission);
}

bool AssoicationData::ISHaveRoot(AssociationPermission permission) const {
  return std::ranges::find(MyPermissions, permission) != MyPermissions.end();
}

bool AssoicationData::HasApply() const { return IsPermission(AssociationPermission::Apply) && !Applicants().empty(); }

void AssoicationData::SyncApplyData() {
  // Once the permission is certain, HasApply() only tells whether the list has entries.
  if (!IsPermission(AssociationPermission::Apply) || HasApply()) return;
  // Drops the closed decisions before the request. Otherwise AddApplicants() would leave out a
  // refused player who has applied again.
  ForgetApplicants();
  NetworkHelper::SendAssociationApplyRecordReq(AssociationId());
}

bool AssoicationData::HasMember(std::int64_t avatarId) const {
  return MyAssociationMemberInfo && Holds(MyAssociationMemberInfo->AssociationMembers(), avatarId);
}

void AssoicationData::SyncMembers() {
  if (IsJoinAssoiac() && !MyAssociationMemberInfo) NetworkHelper::SendAssociationDetailReq(AssociationId());
}

void AssoicationData::AddNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member) {
  // Takes off an entry with the same avatar first, so that adding a listed member again replaces
  // the entry and keeps the count: 10 becomes 9 and then 10 again.
  RemoveNewPeopleToGuild(member);
  if (AssociationApplyRecordNoti) {
    std::erase_if(AssociationApplyRecordNoti->ApplyAvatars(),
                  [&](const auto& applicant) { return applicant->AvatarId() == member->AvatarId(); });
  }
  if (MyAssociationMemberInfo) {
    // This is a copy, so the new member would be lost without the setter below.
    auto members = MyAssociationMemberInfo->AssociationMembers();
    members.push_back(member);
    MyAssociationMemberInfo->SetAssociationMembers(std::move(members));
  }
  if (MyAssociationInfo) MyAssociationInfo->SetMemberCount(SaturatedSum(MyAssociationInfo->MemberCount(), 1));
}

void AssoicationData::RemoveNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member) {
  if (!MyAssociationMemberInfo) return;
  auto members = MyAssociationMemberInfo->AssociationMembers();
  auto found =
      std::ranges::find_if(members, [&](const auto& candidate) { return candidate->AvatarId() == member->AvatarId(); });
  // The count falls only if the avatar was really on the list, so removing someone twice lowers it
  // once.
  if (found == members.end()) return;
  members.erase(found);
  MyAssociationMemberInfo->SetAssociationMembers(std::move(members));
  if (MyAssociationInfo) MyAssociationInfo->SetMemberCount(SaturatedSum(MyAssociationInfo->MemberCount(), -1));
}

const People& AssoicationData::Applicants() const {
  // The method returns a reference, so the empty list has to outlive the call.
  static const People nobody;
  return AssociationApplyRecordNoti ? AssociationApplyRecordNoti->ApplyAvatars() : nobody;
}

bool AssoicationData::IsApplicant(std::int64_t avatarId) const { return Holds(Applicants(), avatarId); }

void AssoicationData::AddApplicants(std::shared_ptr<Kivra::AssociationApplyRecordNoti> page) {
  // Starts from a copy of the known applicants, because the new page replaces the object that
  // holds them. With A and B listed and a decision about C stored, a page with B, C and D gives A,
  // B, D.
  People listed = Applicants();
  for (const auto& applicant : page->ApplyAvatars()) {
    auto isMeant = [&](const Decision& decision) { return decision.applicant->AvatarId() == applicant->AvatarId(); };
    // Closed decisions count here as well as open ones, since a page requested earlier can still
    // name a player who has been settled.
    if (!Holds(listed, applicant->AvatarId()) && std::ranges::none_of(decisions_, isMeant)) listed.push_back(applicant);
  }
  AssociationApplyRecordNoti = std::move(page);
  AssociationApplyRecordNoti->SetApplyAvatars(std::move(listed));
}

// Also forgets finished decisions, because a player who was refused may have applied again.
void AssoicationData::ForgetApplicants() {
  if (AssociationApplyRecordNoti) AssociationApplyRecordNoti->ApplyAvatars().clear();
  std::erase_if(decisions_, [](const Decision& decision) { return !decision.isOpen; });
}

void AssoicationData::DecideAboutApplicant(std::int64_t avatarId) {
  // Also guarantees that the list exists and that the search below finds an entry, because
  // Applicants() is empty without a list.
  if (!IsApplicant(avatarId)) return;
  People& listed = AssociationApplyRecordNoti->ApplyAvatars();
  auto place = std::ranges::find(listed, avatarId, [](const auto& one) { return one->AvatarId(); });
  // Stores the applicant and the index before the erase, which makes the iterator invalid.
  decisions_.push_back({*place, place - listed.begin()});
  listed.erase(place);
}

void AssoicationData::EndDecision(bool isSettled) {
  // New decisions are added at the end, so the first open one is the oldest. If X is closed and Y
  // and Z are open, this ends Y.
  EndDecision(std::ranges::find_if(decisions_, &Decision::isOpen), isSettled);
}

void AssoicationData::EndDecision(std::int64_t avatarId, bool isSettled) {
  auto isMeant = [avatarId](const Decision& decision) {
    // A closed decision about the same avatar may still be stored, so it has to be skipped.
    return decision.isOpen && decision.applicant->AvatarId() == avatarId;
  };
  EndDecision(std::ranges::find_if(decisions_, isMeant), isSettled);
}

void AssoicationData::EndDecision(std::vector<Decision>::iterator decision, bool isSettled) {
  // Both searches return end() when no open decision matches. The answer is then ignored.
  if (decision == decisions_.end()) return;
  decision->isOpen = false;
  // A settled decision stays stored to filter later pages, until ForgetApplicants() or Leave()
  // removes it.
  if (isSettled) return;
  // The copy is needed because the erase destroys the entry. With the decision gone, later pages
  // may list the applicant again.
  Decision undone = *decision;
  decisions_.erase(decision);
  if (!AssociationApplyRecordNoti) return;
  People& listed = AssociationApplyRecordNoti->ApplyAvatars();
  // The list may have become shorter in the meantime. A former index of 4 in a list of 2 becomes
  // 2, which is the end.
  listed.insert(listed.begin() + std::min(undone.place, std::ssize(listed)), undone.applicant);
  // Sent after the insertion, so that listeners already find the applicant on the list.
  ApplicantWaitsOn.Send();
}

std::string_view AssoicationData::GetJobTextKey(Kivra::AssociationGrade grade) {
  switch (grade) {
    case AssociationGrade::Chairman:
      return "Alliance_Desc_03";
    case AssociationGrade::CoChairman:
      return "Alliance_Desc_09";
    case AssociationGrade::R3:
      return "Alliance_Desc_10";
    case AssociationGrade::R2:
      return "Alliance_Desc_11";
    case AssociationGrade::R1:
      return "Alliance_Desc_12";
    default:
      return {};
  }
}

std::string AssoicationData::GetClanIconName() const {
  if (!IsJoinAssoiac()) return {};
  // The bag's icon goes first. MyAssociationInfo is the fallback when the bag has none.
  if (AssociationBag && !AssociationBag->SignIcon().empty()) return AssociationBag->SignIcon();
  return MyAssociationInfo ? MyAssociationInfo->SignIcon() : std::string();
}

std::string AssoicationData::GetClanSign() const {
  if (!IsJoinAssoiac()) return {};
  if (AssociationBag && !AssociationBag->Sign().empty()) return AssociationBag->Sign();
  return MyAssociationInfo ? MyAssociationInfo->Sign() : std::string();
}

bool AssoicationData::AssFarmState(const FarmData& farm) {
  // The crop must still be growing, and no helper may be recorded for the plot.
  return farm.HasCrop() && !farm.CanHarvest() && farm.HelperId == 0;
}
