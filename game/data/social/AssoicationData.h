#pragma once

#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class FarmController;
class StorageStuffData;

// The player's guild: what it is called, who is in it, what it owns, and what the player may do there. And what the
// guild screens have asked for last.
class AssoicationData {
 public:
  AssoicationData();
  ~AssoicationData();

  // 0 without a guild.
  std::int32_t AssociationId() const;
  void SetAssociationId(std::int32_t value);
  bool IsJoinAssoiac() const { return AssociationId() != 0; }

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
  void SyncApplyData() const;
  void AddNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);
  void RemoveNewPeopleToGuild(const std::shared_ptr<Kivra::CommonAvatar>& member);

  // The key of a grade's title among the texts of the interface; empty for who is none of the guild.
  static std::string_view GetJobTextKey(Kivra::AssociationGrade grade);
  std::string GetClanIconName() const;
  std::string GetClanSign() const;

  // Whether a plot of the guild's farm could do with water.
  static bool AssFarmState(const FarmController* farm);

  std::shared_ptr<Kivra::AssociationAutoApproveQueryNoti> AutoApproveQueryNoti;
  std::shared_ptr<Kivra::AssociationQueryNoti> AssociaInfos;    // found last
  std::shared_ptr<Kivra::AssociationDetailNoti> AssociaDetail;  // looked at last
  bool IsOpenGuildPanel = false;
  static inline bool FirstUseAssData = false;  // the warnings that came with it have been looked at
  bool SearchIng = false;
  std::int32_t associationId = 0;  // while there is no MyAssociationInfo
  std::int64_t queryFarmId = 0;    // the plot that is looked at
  std::shared_ptr<Kivra::AssociationBag> AssociationBag;
  std::vector<Kivra::AssociationPermission> MyPermissions;
  engine::OrderedMap<Kivra::AssociationGrade, std::shared_ptr<Kivra::AssociationPermissionChange>> PermissionDic;
  std::shared_ptr<Kivra::AssociationInfo> MyAssociationInfo;
  std::shared_ptr<Kivra::AssociationMemberInfo> MyAssociationMemberInfo;
  std::shared_ptr<StorageStuffData> AssSilo, AssBarn;
  std::shared_ptr<Kivra::AssociationApplyRecordNoti> AssociationApplyRecordNoti;
  bool IsFirstJoin = true;  // in no guild yet since the game was started
  std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scoreRankInfos;
};
