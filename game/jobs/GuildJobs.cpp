/*
 * Applies what the server says about the player's guild to the shared object behind Guild().
 * ApplyMyAssoicaData() sets everything, including the silo and barn that the storage jobs later
 * edit in place or replace. Jobs that change the stores or scores also touch a time stamp, by
 * which others can notice the change. The two jobs that open a screen do so only while the UI is
 * in its basic state.
 */
#include "game/jobs/GuildJobs.h"

#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"

engine::Routine Jobs::ApplyMyAssoicaData(std::shared_ptr<Kivra::AssociationBag> bag) {
  AssoicationData& guild = Guild();
  // Compares with the guild known so far, so this has to come before the new bag is stored. Going
  // from guild 7 to 0, or from 0 to 7, calls Leave(). Getting guild 7 again does not.
  if (bag->AssociationId() != guild.AssociationId()) guild.Leave();
  guild.AssociationBag = bag;
  // The player may have left the last town before the guild's panel opened. It must not open by itself later.
  guild.IsOpenGuildPanel = false;
  // An id of 0 means no guild. Both stores are created even then, so AssoicaStorageChange() finds
  // objects to work on.
  bool isMember = bag->AssociationId() != 0;
  guild.AssBarn = std::make_shared<StorageStuffData>(isMember ? bag->Barn() : nullptr, false);
  guild.AssSilo = std::make_shared<StorageStuffData>(isMember ? bag->Silo() : nullptr);
  guild.MyPermissions = bag->AssociationPermissions();
  guild.SyncApplyData();
  co_return;
}

engine::Routine Jobs::ChangeGuildIcon() {
  co_yield engine::WaitForSeconds(1);
  // Looks up the ground only after the wait, because the scene may have changed in that second.
  if (Ground* ground = GameManager::Scene->GetGround()) ground->ChangeGuildBoardValue();
}

static void AssoicaStorageSilosChange(AssoicationData& guild, const Jobs::Changes<Kivra::SiloChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& count = change->SiloItemChangeCount()) {
      DataHelper::ChangeAssoicaSiloCount(guild, *count);
    } else if (const auto& size = change->SiloChangeCapacity()) {
      // The record holds the new total and not the difference. After capacities of 100 and then
      // 150, the silo holds 150, so the records must be applied in their order.
      guild.AssSilo->SetWareHouseRef(size->SiloWareHouseRef());
      guild.AssSilo->SetCapacity(size->SiloCapacity());
    }
  }
}

static void AssoicaStorageBarnChange(AssoicationData& guild, const Jobs::Changes<Kivra::BarnChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& count = change->BarnItemChangeCount()) {
      DataHelper::ChangeAssoicaBarnCount(guild, *count);
    } else if (const auto& size = change->BarnChangeCapacity()) {
      guild.AssBarn->SetWareHouseRef(size->BarnWareHouseRef());
      guild.AssBarn->SetCapacity(size->BarnCapacity());
    }
  }
}

engine::Routine Jobs::AssoicaStorageChange(Changes<Kivra::SiloChangeBase> siloChanges,
                                           Changes<Kivra::BarnChangeBase> barnChanges) {
  AssoicationData& guild = Guild();
  // The stores don't exist until the guild's data has been applied. Changes that come earlier are
  // dropped for both stores, even if only one is missing.
  if (!guild.AssSilo || !guild.AssBarn) co_return;
  AssoicaStorageSilosChange(guild, siloChanges);
  AssoicaStorageBarnChange(guild, barnChanges);
  // Touched once after both stores are updated, so that nobody is told of a half-applied change.
  // It is touched even if both lists were empty.
  guild.StoresChangedAt.Touch();
}

engine::Routine Jobs::SetAssoicaStorageBarn(std::shared_ptr<Kivra::BarnInfo> barn) {
  // Without a barn the old one stays, but the time stamp is touched all the same.
  if (barn) Guild().AssBarn = std::make_shared<StorageStuffData>(barn, false);
  Guild().StoresChangedAt.Touch();
  co_return;
}

engine::Routine Jobs::SetMyPermission(std::vector<Kivra::AssociationPermission> permissions) {
  // This list is already the player's own and replaces the old one as a whole.
  Guild().MyPermissions = std::move(permissions);
  co_return;
}

engine::Routine Jobs::SetMyPermission(std::vector<std::shared_ptr<Kivra::AssociationPermissionInfo>> infos) {
  AssoicationData& guild = Guild();
  guild.MyPermissions.clear();
  for (const auto& info : infos) {
    // The list covers several grades and also names permissions that a grade lacks. For a player
    // of grade 2, an entry for grade 2 that is possessed is kept, while one for grade 3, or one
    // not possessed, is skipped. The player's grade must therefore be up to date before this runs.
    if (info->Grade() == guild.AssociationGrade() && info->IsPossess())
      guild.MyPermissions.push_back(info->Permission());
  }
  co_return;
}

engine::Routine Jobs::SetScoreRankInfos(std::vector<std::shared_ptr<Kivra::ScoreRankInfo>> scores) {
  Guild().scoreRankInfos = std::move(scores);
  Guild().ScoresChangedAt.Touch();
  co_return;
}

// Opens the screen that the player has asked for, unless the player has turned to something else since.
static void OpenUnlessBusy(std::string_view screen) {
  // In any other state the request is dropped and not kept for later.
  if (UIManager::Instance().IsBasicState()) UIManager::Instance().ChangeToGUIView(screen, GUIViewOption::Default);
}

engine::Routine Jobs::OpenAssoicaInfoPanel() {
  OpenUnlessBusy("Association/GuildInfo Widget");
  co_return;
}

engine::Routine Jobs::SetWaterRecordInfos(std::vector<std::shared_ptr<Kivra::CommonAvatar>> avatars,
                                          std::int32_t farmNo) {
  // Both fields are set before the screen opens, so that it finds the new plot and its avatars.
  // They are set even if the screen stays closed.
  Guild().queryFarmId = farmNo;
  Guild().WaterAvatars = std::move(avatars);
  OpenUnlessBusy("Association/Guild Other Water Info");
  co_return;
}

engine::Routine Jobs::ApplyAssociationChatChange(std::shared_ptr<Kivra::AssociationChatNoti> line) {
  DialogManager::Instance().ChattingNormal(
      line->SenderId(), line->Nickname(), line->LevelPoint(), line->Message(), ChatType::Association, ServerNow(),
      static_cast<std::int32_t>(line->Status()), static_cast<std::int32_t>(line->RewardType()));
  // A line can arrive while the data still shows no guild. The earliest possible time then marks
  // the stored chat as never updated.
  if (!Guild().IsJoinAssoiac()) DataManager::Instance().AssociationChat->UpdatedAt = engine::DateTime::MinValue();
  co_return;
}
