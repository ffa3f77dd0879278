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

// The player's guild: its name, members and possessions, and the player's permissions in it. Also holds the latest
// answers to the requests of the guild screens.
class AssoicationData {
 public:
  AssoicationData();
  ~AssoicationData();

  // 0 if the player is in no guild. The number is stored in the guild's records and is lost when they are deleted.
  std::int32_t AssociationId() const;
  void SetAssociationId(std::int32_t value);
  bool IsJoinAssoiac() const { return AssociationId() != 0; }
  // Deletes the data of the guild that the player was in.
  void Leave();
  // Called when the player has joined a guild or founded one.
  void Join(std::shared_ptr<Kivra::AssociationBag> bag);

  Kivra::AssociationGrade AssociationGrade() const;
  bool IsChaitmenOrCoChairman() const;
  bool HasCoChairman() const;
  // Whether the player has this permission. False without a guild.
  bool IsPermission(Kivra::AssociationPermission permission) const;
  // Like IsPermission(), but does not check that the player is in a guild.
  bool ISHaveRoot(Kivra::AssociationPermission permission) const;

  // Whether there are applicants and the player may accept them.
  bool HasApply() const;
  // Requests the list of applicants if the player may accept them and none are known yet.
  void SyncApplyData();
  // Whether this avatar is in the player's guild. Always false until the servers have sent the members.
  bool HasMember(std::int64_t avatarId) const;
  // Requests the members if the player is in a guild and they are not known yet.
  void SyncMembers();
  // Add or remove a member. A new member is also removed from the applicants.
  void AddNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);
  void RemoveNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);

  // The players who have applied for the guild. The servers send them in pages. AddApplicants() leaves out those about
  // whom the player has already decided, because a page may have been requested before the decision.
  const std::vector<std::shared_ptr<Kivra::CommonAvatar>>& Applicants() const;
  bool IsApplicant(std::int64_t avatarId) const;
  void AddApplicants(std::shared_ptr<Kivra::AssociationApplyRecordNoti> page);
  void ForgetApplicants();
  // DecideAboutApplicant() removes an applicant from the list. Call EndDecision() after the servers' answer: without an
  // avatarId, it ends the oldest open decision. If isSettled is false, the applicant returns to the list.
  void DecideAboutApplicant(std::int64_t avatarId);
  void EndDecision(bool isSettled);
  void EndDecision(std::int64_t avatarId, bool isSettled);

  // Returns the key of the grade's title in the interface's texts. Empty for players who are not in the guild.
  static std::string_view GetJobTextKey(Kivra::AssociationGrade grade);
  std::string GetClanIconName() const;
  std::string GetClanSign() const;

  // Whether a plot of the guild's farm can be watered.
  static bool AssFarmState(const FarmData& farm);

  std::shared_ptr<Kivra::AssociationAutoApproveQueryNoti> AutoApproveQueryNoti;
  // The guilds that the last search has found, from all pages so far.
  std::shared_ptr<Kivra::AssociationQueryNoti> AssociaInfos;
  std::shared_ptr<Kivra::AssociationDetailNoti> AssociaDetail;  // the guild whose details arrived last
  bool IsOpenGuildPanel = false;
  static inline bool FirstUseAssData = false;  // the warnings that came with the sign-in have been checked
  bool SearchIng = false;
  std::int64_t queryFarmId = 0;  // the plot that the player is looking at
  std::shared_ptr<Kivra::AssociationBag> AssociationBag;
  std::vector<Kivra::AssociationPermission> MyPermissions;
  engine::OrderedMap<Kivra::AssociationGrade, std::shared_ptr<Kivra::AssociationPermissionChange>> PermissionDic;
  std::shared_ptr<Kivra::AssociationInfo> MyAssociationInfo;
  std::shared_ptr<Kivra::AssociationMemberInfo> MyAssociationMemberInfo;
  std::shared_ptr<StorageStuffData> AssSilo, AssBarn;
  std::shared_ptr<Kivra::AssociationApplyRecordNoti> AssociationApplyRecordNoti;
  std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scoreRankInfos;
  // The players who have watered the plot `queryFarmId`.
  std::vector<std::shared_ptr<Kivra::CommonAvatar>> WaterAvatars;

  // -- Stamps that change with the data
  engine::Stamp MembershipChangedAt;  // when the player joined or left a guild
  engine::Stamp DetailChangedAt;      // when the guild or its members changed
  engine::Stamp AssociationsFoundAt;
  engine::Stamp ApplicantsChangedAt;
  engine::Stamp PermissionsChangedAt;
  engine::Stamp AutoApproveChangedAt;
  engine::Stamp StoresChangedAt;
  engine::Stamp ScoresChangedAt;

  // -- Answers that only the requesting screen needs. They are sent as events and not stored.
  engine::Stream<> SearchFailed;      // a page of the search will not arrive
  engine::Stream<> ApplicantsFailed;  // a page of applicants will not arrive
  // The player's application has failed, for example because they left another guild too recently.
  engine::Stream<> ApplicationRefused;
  engine::Stream<> ApplicantsLetIn;   // other members have accepted applicants
  engine::Stream<> ApplicantWaitsOn;  // a decision has failed, so the applicant is on the list again
  // Sent after the player has put goods into the guild's stores or taken some out. False if that has failed.
  engine::Stream<bool> StoreOperationEnded;
  engine::Stream<std::shared_ptr<Kivra::AssociationStorageBarnItemDetailNoti>> BarnItemDetailTold;
  // Sent with a page of the stores' records, or with nullptr if the page will not arrive.
  engine::Stream<std::shared_ptr<Kivra::AssociationStorageItemQueryNoti>> StoreRecordsTold;
  engine::Stream<std::shared_ptr<Kivra::AssociationLrLandQueryNoti>> LrLandsTold;

 private:
  struct Decision {
    std::shared_ptr<Kivra::CommonAvatar> applicant;
    std::ptrdiff_t place;  // the applicant's former index in the list
    bool isOpen = true;
  };

  void EndDecision(std::vector<Decision>::iterator decision, bool isSettled);

  std::vector<Decision> decisions_;  // in the order in which the servers answer
};
