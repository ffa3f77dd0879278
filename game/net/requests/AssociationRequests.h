#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include "engine/platform/time/DateTime.h"

// Requests about guilds. The answer only accepts or refuses a request. What has changed follows as a notice
// (GuildNotices.cpp), and screens learn of it from AssoicationData. `onRefused` is called if the request is refused or
// not answered.
namespace NetworkHelper {

Context CreateAssoication(std::string name, std::string tagText, std::string signIcon, std::string currencyType,
                          std::int32_t currencyCount);
Context AssociationQuery(std::string name);
// This AssociationQuery() fetches a page of the guilds that match `name`. Sends nothing while another page is awaited.
Context AssociationQuery(std::string name, std::int32_t page, std::int32_t count);
Context SendAssociationDetailReq(std::int32_t associationId);
Context AssociationApplyReq(std::int32_t associationId, std::int64_t avatarId, Core::Action<> onRefused = {});
Context SendAssociationWithdrawApplyReq(std::int32_t associationId, std::int64_t avatarId,
                                        Core::Action<> onRefused = {});
Context SendAssociationQuitReq(std::int32_t associationId, std::int64_t avatarId);
Context SendAssociationDissolveReq(std::int32_t associationId);
// Fetches a page of the players who want to join the guild.
Context SendAssociationApplyRecordReq(std::int32_t associationId, std::int32_t page = 1, std::int32_t num = 10,
                                      Core::Action<> onRefused = {});
// SendAssociationApplyAuditReq() accepts or rejects an applicant. It calls `onRefused` with true if there is no such
// applicant any more.
Context SendAssociationApplyAuditReq(std::int32_t associationId, std::int64_t avatarId, Kivra::AuditStatus auditStatus,
                                     Kivra::AssociationGrade grade, Core::Action<bool> onRefused = {});
Context SendAssociationAutoApproveQueryReq(std::int32_t associationId);
Context SendAssociationAutoApproveEditReq(std::int32_t associationId, std::int32_t minLevel, std::int32_t minBoom,
                                          bool levelAllowed, bool boomAllowed);
// The next three requests are about the members' grades, and what members of each grade may do.
Context SendAssociationPermissionQueryReq(std::int32_t associationId);
Context SendAssociationPermissionEditReq(std::int32_t associationId,
                                         std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> permissions);
Context SendAssociationMemberGradeReq(std::int32_t associationId, std::int64_t avatarId, Kivra::AssociationGrade grade);
Context AssociationMemberScoreQuery(std::int32_t associationId);
Context SendAssociationAnnouncementReq(std::int32_t associationId, std::string announcement,
                                       Core::Action<> onRefused = {});
Context AssociationChatReq(std::string message);
// The next five requests are about the guild's barn and silo.
Context SeedAssociationStorage();
Context AssociationStorageItemAdd(std::int32_t associationId, Kivra::WarehouseType warehouseType, std::int32_t itemId,
                                  std::int32_t num);
Context AssociationStorageItemRemove(std::int32_t associationId, Kivra::WarehouseType warehouseType,
                                     std::int32_t itemId, std::int32_t num);
Context AssociationStorageBarnItemDetail(std::int32_t itemId, std::int32_t associationId);
Context SendAssociationStorageItemQueryReq(std::int32_t associationId, std::int32_t page, std::int32_t size,
                                           engine::DateTime start, engine::DateTime end, Core::Action<> onRefused = {});
// Fetches the members' lands that help the guild's fields.
Context AssociationLrLandQuery(std::int32_t associationId, std::int32_t page, std::int32_t pageSize);
// Fetches who has watered a plot of the guild's land.
Context SendGuildFarmCropWaterRecordReq(std::int32_t farmNo, std::int32_t associationId);

}  // namespace NetworkHelper
