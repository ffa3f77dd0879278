#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace Kivra {
class AssociationChatNoti;
}

// Jobs for the player's guild.
namespace Jobs {

// Sets all data of the guild. For a player without a guild, the guild's silo and barn are empty.
engine::Routine ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag);
// Redraws the guild's board in the town.
engine::Routine ChangeGuildIcon();

engine::Routine AssoicaStorageChange(Changes<Kivra::SiloChangeBase> siloChanges,
                                     Changes<Kivra::BarnChangeBase> barnChanges);
engine::Routine SetAssoicaStorageBarn(std::shared_ptr<Kivra::BarnInfo> barn);
engine::Routine SetMyPermission(std::vector<Kivra::AssociationPermission> permissions);
// Sets the player's permissions to those of their grade.
engine::Routine SetMyPermission(std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> infos);
engine::Routine SetScoreRankInfos(std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scores);
engine::Routine OpenAssoicaInfoPanel();
// Shows who has watered plot `farmNo` of the guild.
engine::Routine SetWaterRecordInfos(std::vector<std::shared_ptr<Kivra::CommonAvatar>> avatars, std::int32_t farmNo);
engine::Routine ApplyAssociationChatChange(std::shared_ptr<Kivra::AssociationChatNoti> line);

}  // namespace Jobs
