#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kivra {
class AssociationApplyRecordNoti;
class AssociationAutoApproveQueryNoti;
class AssociationDetailNoti;
class AssociationLrLandQueryNoti;
class AssociationQueryNoti;
class AssociationStorageBarnItemDetailNoti;
class AssociationStorageItemQueryNoti;
}  // namespace Kivra
class FarmData;
class StorageStuffData;

// The player's guild: what it is called, who is in it, what it owns, and what the player may do there. And what the
// guild screens have asked for last.
class AssoicationData {
 public:
  AssoicationData();
  ~AssoicationData();

  // 0 without a guild. It stands in the guild's own records, and goes with them.
  std::int32_t AssociationId() const;
  void SetAssociationId(std::int32_t value);
  bool IsJoinAssoiac() const { return AssociationId() != 0; }
  // The player is in no guild any more, and all that is known of the former one is forgotten.
  void Leave();
  // The player is in this one now.
  void Join(std::shared_ptr<Kivra::AssociationBag> bag);

  Kivra::AssociationGrade AssociationGrade() const;
  bool IsChaitmenOrCoChairman() const;
  bool HasCoChairman() const;
  // What the player may do; nothing without a guild.
  bool IsPermission(Kivra::AssociationPermission permission) const;
  // The same, whether there is a guild or not.
  bool ISHaveRoot(Kivra::AssociationPermission permission) const;

  // Whether somebody wants to join and the player may let them.
  bool HasApply() const;
  // Asks the server who wants to join, when that is the player's business and nobody is known yet.
  void SyncApplyData();
  // Whether somebody is in the player's guild; nobody is before the servers have told.
  bool HasMember(std::int64_t avatarId) const;
  // Asks the server who is in, when the player is in a guild and nobody is known yet.
  void SyncMembers();
  // Who is in does not apply any more.
  void AddNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);
  void RemoveNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);

  // Who wants to join, page by page. Who was decided about stays off the list, also when a page still names them that
  // was asked for before.
  const std::vector<std::shared_ptr<Kivra::CommonAvatar>>& Applicants() const;
  bool IsApplicant(std::int64_t avatarId) const;
  void AddApplicants(std::shared_ptr<Kivra::AssociationApplyRecordNoti> page);
  void ForgetApplicants();
  // Takes them off the list, until the guild has answered: to the oldest decision, or about this one.
  void DecideAboutApplicant(std::int64_t avatarId);
  void EndDecision(bool isSettled);
  void EndDecision(std::int64_t avatarId, bool isSettled);

  // The key of a grade's title among the texts of the interface; empty for who is none of the guild.
  static std::string_view GetJobTextKey(Kivra::AssociationGrade grade);
  std::string GetClanIconName() const;
  std::string GetClanSign() const;

  // Whether a plot of the guild's farm could do with water.
  static bool AssFarmState(const FarmData& farm);

  std::shared_ptr<Kivra::AssociationAutoApproveQueryNoti> AutoApproveQueryNoti;
  std::shared_ptr<Kivra::AssociationQueryNoti> AssociaInfos;    // found last, all pages that have come
  std::shared_ptr<Kivra::AssociationDetailNoti> AssociaDetail;  // looked at last
  bool IsOpenGuildPanel = false;
  static inline bool FirstUseAssData = false;  // the warnings that came with it have been looked at
  bool SearchIng = false;
  std::int64_t queryFarmId = 0;  // the plot that is looked at
  std::shared_ptr<Kivra::AssociationBag> AssociationBag;
  std::vector<Kivra::AssociationPermission> MyPermissions;
  engine::OrderedMap<Kivra::AssociationGrade, std::shared_ptr<Kivra::AssociationPermissionChange>> PermissionDic;
  std::shared_ptr<Kivra::AssociationInfo> MyAssociationInfo;
  std::shared_ptr<Kivra::AssociationMemberInfo> MyAssociationMemberInfo;
  std::shared_ptr<StorageStuffData> AssSilo, AssBarn;
  std::shared_ptr<Kivra::AssociationApplyRecordNoti> AssociationApplyRecordNoti;
  std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scoreRankInfos;
  std::vector<std::shared_ptr<Kivra::CommonAvatar>> WaterAvatars;  // who has watered the plot that is looked at

  // -- What has changed.
  engine::Stamp MembershipChangedAt;  // the player has joined or left
  engine::Stamp DetailChangedAt;      // the guild and its members
  engine::Stamp AssociationsFoundAt;
  engine::Stamp ApplicantsChangedAt;
  engine::Stamp PermissionsChangedAt;
  engine::Stamp AutoApproveChangedAt;
  engine::Stamp StoresChangedAt;
  engine::Stamp ScoresChangedAt;

  // -- What only the screen that has asked shows: the answer comes as news, and nobody keeps it.
  engine::Stream<> SearchFailed;        // no page will come
  engine::Stream<> ApplicantsFailed;    // the same
  engine::Stream<> ApplicationRefused;  // the player has left a guild too lately
  engine::Stream<> ApplicantsLetIn;     // not by the player
  engine::Stream<> ApplicantWaitsOn;    // the guild did not follow
  // The player's own gift to the stores or withdrawal is over; whether it has succeeded.
  engine::Stream<bool> StoreOperationEnded;
  engine::Stream<std::shared_ptr<Kivra::AssociationStorageBarnItemDetailNoti>> BarnItemDetailTold;
  // Nothing when no page will come.
  engine::Stream<std::shared_ptr<Kivra::AssociationStorageItemQueryNoti>> StoreRecordsTold;
  engine::Stream<std::shared_ptr<Kivra::AssociationLrLandQueryNoti>> LrLandsTold;

 private:
  struct Decision {
    std::shared_ptr<Kivra::CommonAvatar> applicant;
    std::ptrdiff_t place;  // in the list
    bool isOpen = true;
  };

  void EndDecision(std::vector<Decision>::iterator decision, bool isSettled);

  std::vector<Decision> decisions_;  // in the order in which the guild answers
};
