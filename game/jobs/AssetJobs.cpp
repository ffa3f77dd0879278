/*
 * Carries changes reported by the server into the player's data and queues the effects that show
 * them. ApplyAssets() and ApplyNonAssets() take a whole bundle and hand each list to the function
 * for its kind; the other functions also work alone. Most of the work goes through
 * AssetChangesetManager, where data is applied first and the effect queued after it. The routines
 * contain no co_await, so each runs through in one go once started.
 */
#include "game/jobs/AssetJobs.h"

#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/jobs/MailJobs.h"
#include "game/jobs/MissionJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/people/QuestJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/net/requests/LevelRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/fame/FameEffectWidget.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Fame.h"

namespace Jobs {

// Takes the bundle by value, so the lists live in the coroutine's own frame and do not depend on
// the caller.
engine::Routine ApplyAssets(AssetArgs assets) {
  AssetChangesetManager& changeset = AssetChangesetManager::Instance();
  ApplyAvatarLevelChange(assets.Level, assets.ExpFxID);
  ApplyAvatarMoneyChange(assets.Money, assets.CoinFxID, assets.CrystalFxID, assets.HeartFxID);
  ApplyFameChange(assets.Fame);
  // Two calls, because silo and barn have separate effect IDs here while ApplyStorageChange() uses
  // one ID for both.
  ApplyStorageChange(assets.Silos, {}, assets.SiloFxID);
  ApplyStorageChange({}, assets.Barns, assets.BarnFxID);
  changeset.ApplyFurniture(assets.Furnitures);
  changeset.ApplyTicket(assets.Tickets);
  changeset.EnqueueTicketFX(assets.Tickets, assets.TicketFxID);
  changeset.ApplyArtifact(assets.Artifacts);
  changeset.ApplySpecialty(assets.Specialties);
  changeset.EnqueueSpecialtyFX(assets.Specialties, assets.SpecialtyFxID);
  changeset.ApplyClothBag(assets.ClothBags);
  changeset.ApplyClosetCabinet(assets.ClothCabinets);
  ApplySkillChange(assets.Skills);
  // This is a routine of its own. It is handed to JobHelper and not awaited, so the next line does
  // not rely on its being finished.
  if (!assets.PetItems.empty()) JobHelper::Run(ApplyPetItemChange(assets.PetItems));
  changeset.ApplyavatarActBuilding(assets.avatarActBuilding);
  co_return;
}

engine::Routine ApplyNonAssets(NonAssetArgs changes) {
  if (!changes.Mail.empty()) {
    // MailFxStartAt is optional and is only dereferenced when set. Without a starting point the
    // mail is applied with no position for an effect.
    changes.MailFxStartAt ? AcquireMail(*changes.MailFxStartAt, changes.Mail) : ApplyMailChange(changes.Mail);
  }
  if (!changes.SocialMail.empty()) ApplySocialMailChange(changes.SocialMail);
  if (!changes.MainQuest.empty()) ApplyQuestChanges(changes.MainQuest, changes.CallByDialog);
  if (!changes.SideQuest.empty()) ApplyQuestChanges(changes.SideQuest, changes.CallByDialog);
  if (!changes.EventQuest.empty()) ApplyQuestChanges(changes.EventQuest);
  if (!changes.TimeOrder.empty()) ApplyTimeOrderChanges(changes.TimeOrder);
  if (!changes.WillowOrder.empty()) ApplyWillowOrderChanges(changes.WillowOrder);
  if (!changes.DailyMission.empty()) ApplyDailyMissionChange(changes.DailyMission);
  co_return;
}

void ApplyAvatarLevelChange(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int64_t expFxID) {
  if (changes.empty()) return;
  DataManager& data = DataManager::Instance();
  MyAvatarData& me = Me();
  // me.RewardLevel would be wrong here: it lags behind on a visit, and the gauge would not move.
  std::int32_t levelBefore = me.Level;
  AssetChangesetManager::Instance().ApplyLevel(changes);
  AssetChangesetManager::Instance().EnqueueLevelFX(levelBefore, changes, expFxID);
  // Rewards are requested only in the player's own town, which is why RewardLevel can stay behind
  // Level during a visit.
  if (data.IsInMyTown()) NetworkHelper::SendLevelRewardCollect(me.RewardLevel, me.Level);
}

// Variant for callers that need a routine. It owns its list and passes 0 for the three effect IDs.
engine::Routine ApplyAvatarMoneyChange(Changes<Kivra::AvatarMoneyChangeBase> changes) {
  ApplyAvatarMoneyChange(changes, 0, 0, 0);
  co_return;
}

void ApplyAvatarMoneyChange(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int64_t coinFxID,
                            std::int64_t crystalFxID, std::int64_t heartFxID) {
  if (changes.empty()) return;
  AssetChangesetManager::Instance().ApplyMoney(changes);
  AssetChangesetManager::Instance().EnqueueMoneyFX(changes, coinFxID, crystalFxID, heartFxID);
}

// Either list may be empty, as in the calls from ApplyAssets(), which fill one and leave the other
// blank.
void ApplyStorageChange(const Changes<Kivra::SiloChangeBase>& silo, const Changes<Kivra::BarnChangeBase>& barn,
                        std::int64_t storageFxID) {
  AssetChangesetManager& changeset = AssetChangesetManager::Instance();
  changeset.ApplySilo(silo);
  changeset.EnqueueSiloFX(silo, storageFxID);
  changeset.ApplyBarn(barn);
  changeset.EnqueueBarnFX(barn, storageFxID);
}

void ApplyFameChange(const Changes<Kivra::FameChangeBase>& changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    if (const auto& fame = change->FameChangeFame()) {
      me.FamePoint = fame->NewFamePoint();
      me.FameRefID = fame->NewFameRef();
      // The points are stored in any case, but the widget and the ranking news need a new rank.
      // From reference 3 to 3 only the data changes; from 3 to 4 the widget also appears and is
      // told the old reference 3.
      if (fame->NewFameRef() == fame->OldFameRef()) continue;
      WidgetManager::Instance().Show<FameEffectWidget>([&](FameEffectWidget* widget) {
        if (widget) widget->oldFameRef = fame->OldFameRef();
      });
      HudNews::FameRanking = true;
    } else if (const auto& point = change->FameChangePoint()) {
      me.FamePoint = point->NewFamePoint();
    }
  }
}

// Only queues effects; no guild data is changed here.
void ApplyGuildChange(const Changes<Kivra::GuildChangeBase>& guild, const Changes<Kivra::GuildRaceChangeBase>& race,
                      std::int64_t guildFxID, std::int64_t raceFxID) {
  AssetChangesetManager::Instance().EnqueueGuildFX(guild, guildFxID);
  AssetChangesetManager::Instance().EnqueueGuildRaceFX(race, raceFxID);
}

engine::Routine TryApplyStorgeFullTips() {
  MyAvatarData& me = Me();
  // Shows one message at most, and the silo comes first: with silo and barn both full, only the
  // silo is reported. The comparison is >= so that a stock above its capacity counts as full too.
  if (me.Seed->TotalCount() >= me.Seed->Capacity()) {
    UIManager::Instance().StorageFullOnGUI(Kivra::Blueprint::StuffType::Silo);
  } else if (me.Stuff->TotalCount() >= me.Stuff->Capacity()) {
    UIManager::Instance().StorageFullOnGUI(Kivra::Blueprint::StuffType::Barn);
  }
  co_return;
}

void RenewBarn(const std::shared_ptr<Kivra::BarnInfo>& barn) {
  // Without barn information the present stock is kept. Otherwise the whole store is replaced, not
  // merged.
  if (barn) Me().SetStuffData(StorageStuffData(barn, true));
}

engine::Routine ApplyBarnItemSync(std::shared_ptr<Kivra::BarnInfo> barn) {
  RenewBarn(barn);
  // Comes after the renewal, so that the new time stamp goes with the new stock. It is touched
  // even if no barn information arrived.
  StorageStuffData::StoresRenewedAt.Touch();
  co_return;
}

engine::Routine ApplyBarnItemDetailGetSync(std::int32_t barnItemRef,
                                           std::vector<std::shared_ptr<Kivra::BarnDetailItem>> details) {
  // The lambda copies the number and the list, so it does not need this routine's frame, which is
  // finished at co_return.
  WidgetManager::Instance().TryWith<TooltipStorageItem>([=](TooltipStorageItem* tooltip) {
    // By now the tooltip may show another item.
    if (tooltip->RefID() == barnItemRef) tooltip->SetBarnDetailList(details);
  });
  co_return;
}

}  // namespace Jobs
