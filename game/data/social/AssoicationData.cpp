#include "game/data/social/AssoicationData.h"

#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/SaturatedSum.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/world/fields/FarmController.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Avatar.h"

#include <algorithm>

using Kivra::AssociationGrade;
using Kivra::AssociationPermission;

AssoicationData::AssoicationData()
    : AutoApproveQueryNoti(std::make_shared<Kivra::AssociationAutoApproveQueryNoti>()),
      AssociationBag(std::make_shared<Kivra::AssociationBag>()) {}

AssoicationData::~AssoicationData() = default;

std::int32_t AssoicationData::AssociationId() const {
  if (MyAssociationInfo) return MyAssociationInfo->AssociationId();
  return AssociationBag ? AssociationBag->AssociationId() : 0;
}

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
  MyAssociationInfo = nullptr;
  MyAssociationMemberInfo = nullptr;
  AssociationApplyRecordNoti = nullptr;
  scoreRankInfos.clear();
  WaterAvatars.clear();
  AssSilo = std::make_shared<StorageStuffData>(std::shared_ptr<Kivra::SiloInfo>());
  AssBarn = std::make_shared<StorageStuffData>(std::shared_ptr<Kivra::BarnInfo>(), false);
}

void AssoicationData::Join(std::shared_ptr<Kivra::AssociationBag> bag) {
  Leave();
  AssociationBag = std::move(bag);
  AssBarn = std::make_shared<StorageStuffData>(AssociationBag->Barn(), false);
  AssSilo = std::make_shared<StorageStuffData>(AssociationBag->Silo());
}

AssociationGrade AssoicationData::AssociationGrade() const {
  return AssociationBag ? AssociationBag->AssociationGrade() : AssociationGrade::None;
}

bool AssoicationData::IsChaitmenOrCoChairman() const {
  return AssociationGrade() == AssociationGrade::Chairman || AssociationGrade() == AssociationGrade::CoChairman;
}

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

bool AssoicationData::HasApply() const {
  return IsPermission(AssociationPermission::Apply) && AssociationApplyRecordNoti &&
         !AssociationApplyRecordNoti->ApplyAvatars().empty();
}

void AssoicationData::SyncApplyData() const {
  if (IsPermission(AssociationPermission::Apply) && !HasApply()) {
    NetworkHelper::SendAssociationApplyRecordReq(AssociationId());
  }
}

void AssoicationData::AddNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member) {
  RemoveNewPeopleToGuild(member);
  if (MyAssociationMemberInfo) {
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
  if (found == members.end()) return;
  members.erase(found);
  MyAssociationMemberInfo->SetAssociationMembers(std::move(members));
  if (MyAssociationInfo) MyAssociationInfo->SetMemberCount(SaturatedSum(MyAssociationInfo->MemberCount(), -1));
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
  if (AssociationBag && !AssociationBag->SignIcon().empty()) return AssociationBag->SignIcon();
  return MyAssociationInfo ? MyAssociationInfo->SignIcon() : std::string();
}

std::string AssoicationData::GetClanSign() const {
  if (!IsJoinAssoiac()) return {};
  if (AssociationBag && !AssociationBag->Sign().empty()) return AssociationBag->Sign();
  return MyAssociationInfo ? MyAssociationInfo->Sign() : std::string();
}

bool AssoicationData::AssFarmState(const FarmController* farm) {
  return farm && farm->Data && farm->Data->HasCrop() && !farm->Data->CanHarvest() && farm->Data->HelperId == 0;
}
