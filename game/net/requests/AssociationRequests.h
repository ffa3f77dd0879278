#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include "engine/platform/DateTime.h"

// Guilds. The answers only say yes or no: what was asked for follows as a notification (GuildNotices.cpp).
namespace NetworkHelper {

void CreateAssoication(std::string name, std::string tagText, std::string signIcon, std::string currencyType,
                       std::int32_t currencyCount);
void AssociationQuery(std::string name);
// Not sent while another page is on its way.
void AssociationQuery(std::string name, std::int32_t page, std::int32_t count);
void SendAssociationDetailReq(std::int32_t associationId);
void AssociationApplyReq(std::int32_t associationId, std::int64_t avatarId);
void SendAssociationWithdrawApplyReq(std::int32_t associationId, std::int64_t avatarId);
void SendAssociationQuitReq(std::int32_t associationId, std::int64_t avatarId);
void SendAssociationDissolveReq(std::int32_t associationId);
// Who wants to join, and whom the guild lets in.
void SendAssociationApplyRecordReq(std::int32_t associationId, std::int32_t page = 1, std::int32_t num = 10);
void SendAssociationApplyAuditReq(std::int32_t associationId, std::int64_t avatarId, Kivra::AuditStatus auditStatus,
                                  Kivra::AssociationGrade grade);
void SendAssociationAutoApproveQueryReq(std::int32_t associationId);
void SendAssociationAutoApproveEditReq(std::int32_t associationId, std::int32_t minLevel, std::int32_t minBoom,
                                       bool levelAllowed, bool boomAllowed);
// What each grade may do, and who has which.
void SendAssociationPermissionQueryReq(std::int32_t associationId);
void SendAssociationPermissionEditReq(std::int32_t associationId,
                                      std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> permissions);
void SendAssociationMemberGradeReq(std::int32_t associationId, std::int64_t avatarId, Kivra::AssociationGrade grade);
void AssociationMemberScoreQuery(std::int32_t associationId);
void SendAssociationAnnouncementReq(std::int32_t associationId, std::string announcement);
void AssociationChatReq(std::string message);
// The guild's barn and silo.
void SeedAssociationStorage();
void AssociationStorageItemAdd(std::int32_t associationId, Kivra::WarehouseType warehouseType, std::int32_t itemId,
                               std::int32_t num);
void AssociationStorageItemRemove(std::int32_t associationId, Kivra::WarehouseType warehouseType, std::int32_t itemId,
                                  std::int32_t num);
void AssociationStorageBarnItemDetail(std::int32_t itemId, std::int32_t associationId);
void SendAssociationStorageItemQueryReq(std::int32_t associationId, std::int32_t page, std::int32_t size,
                                        engine::DateTime start, engine::DateTime end);
// The members' lands that help the guild's fields.
void AssociationLrLandQuery(std::int32_t associationId, std::int32_t page, std::int32_t pageSize);
// Who has watered a plot of the guild's land.
void SendGuildFarmCropWaterRecordReq(std::int32_t farmNo, std::int32_t associationId);

}  // namespace NetworkHelper
