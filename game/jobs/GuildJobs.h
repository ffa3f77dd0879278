#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace Kivra {
class AssociationChatNoti;
}

// The player's guild.
namespace Jobs {

// As it is at the login. A player without a guild has an empty silo and barn of it.
engine::Routine ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag);
// Draws the guild's board in the town anew.
engine::Routine ChangeGuildIcon();

engine::Routine AssoicaStorageChange(Changes<Kivra::SiloChangeBase> siloChanges,
                                     Changes<Kivra::BarnChangeBase> barnChanges);
engine::Routine SetAssoicaStorageBarn(std::shared_ptr<Kivra::BarnInfo> barn);
engine::Routine SetMyPermission(std::vector<Kivra::AssociationPermission> permissions);
// Those that the player's grade possesses.
engine::Routine SetMyPermission(std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> infos);
engine::Routine SetScoreRankInfos(std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scores);
engine::Routine OpenAssoicaInfoPanel();
// Shows who has watered a plot of the guild.
engine::Routine SetWaterRecordInfos(std::vector<std::shared_ptr<Kivra::CommonAvatar>> avatars, std::int32_t farmNo);
engine::Routine ApplyAssociationChatChange(std::shared_ptr<Kivra::AssociationChatNoti> line);

}  // namespace Jobs
