/*
 * Keeps the town's LadderGameData in step with the server and derives the tip icon from it.
 * PrepareLadderGame() installs the game and subscribes to whatever decides if the player can join,
 * collect a reward or renew; ApplyLadderGameChange() writes incoming changes into the same object,
 * whose observers then react. Both need a current town, because they dereference it without a
 * check. The subscriptions are handed to the game through AddTo(), and the game is uninstalled
 * when the town scene is deactivated.
 */
#include "game/jobs/games/LadderGameJobs.h"

#include "engine/platform/log/Log.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/TipIconManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/design/Building.h"
#include "schema/design/MiniGame.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/LadderGame.h"

#include <algorithm>

// Given to Install() as a callback when the town is not the player's own, so the permission is
// asked for when the game needs it, not once at the start.
static bool IsInvited() { return DataManager::Instance().Town->LadderGame->HasPermission(); }

// Some games are only for the owner's friends or guild. Checks again whether the player can join when the player may
// have become a friend or a member.
static void FollowCompany(LadderGameData& game) {
  const DataManager& data = DataManager::Instance();
  game.AddTo(game.PlayerTarget.Subscribe([&](auto) {
    // A game for the guild can only be judged with the member list at hand, so the list is synced
    // once the target becomes Guild.
    if (game.Invites(Kivra::LadderGamePlayerTarget::Guild)) data.AssoicationData->SyncMembers();
  }));
  // These two observers just mark the result as outdated; they don't work out the answer
  // themselves. The first reacts to news about the guild, the second to a new relation with the
  // town's owner.
  game.AddTo(data.AssoicationData->DetailChangedAt.Subscribe([&game] { game.CanJoinIsDirty = true; }));
  game.AddTo(data.Town->AvatarRelation.Subscribe([&game] { game.CanJoinIsDirty = true; }));
}

// Returns whether the town has a landmark that is more than a ruin, because the game is played there.
static bool HasPlace() {
  return std::ranges::any_of(DataManager::Instance().Buildings, [](const auto& building) {
    // The cast gives null for other kinds of building, and a landmark may have no design yet, so
    // both are checked before Dummy() is called.
    auto* landmark = dynamic_cast<LandmarkData*>(building.second.get());
    return landmark && landmark->LandmarkRef && !landmark->LandmarkRef->Dummy();
  });
}

static void ShowTip(bool isUseful) {
  auto& tips = TipIconManager::Instance();
  // The landmark is looked up at each call, but only if there is something to do. Without a
  // landmark the tip is hidden even when the player could join.
  if (isUseful && HasPlace()) return tips.Show(TipIconType::LadderGame);
  tips.Hide(TipIconType::LadderGame);
}

static void Prepare(LadderGameData& game) {
  DataManager& data = DataManager::Instance();
  // In the player's own town an empty function is passed instead of a permission check, and
  // FollowCompany() isn't needed either.
  game.Install(data.MyAvatarID, data.IsInMyTown() ? std::function<bool()>() : IsInvited);
  if (!data.IsInMyTown()) FollowCompany(game);
  // One true value out of the three is enough. If joining becomes impossible while a reward is
  // waiting, the result stays true and the tip remains.
  auto canDoAnything = game.CanJoin.CombineLatest(
      [](bool join, bool reward, bool renew) { return join || reward || renew; }, game.CanReward, game.CanRenew);
  game.AddTo(canDoAnything.Subscribe(ShowTip));
  game.AddTo(GameManager::TownScenePhase.Subscribe([&game](TownScenePhase phase) {
    if (phase == TownScenePhase::Unactivated) game.Uninstall();
  }));
}

engine::Routine Jobs::PrepareLadderGame() {
  Prepare(*DataManager::Instance().Town->LadderGame);
  co_return;
}

// Builds a complete game from the change, so that opening goes through Set() just like a game that
// arrives whole in LadderGameChangeAdd.
static void OpenLadderGame(LadderGameData& game, const Kivra::LadderGameChangeOpen& open) {
  Kivra::LadderGame opened;
  opened.SetGameSeed(open.GameSeed());
  opened.SetGameState(open.GameState());
  opened.SetSlotCount(open.SlotCount());
  opened.SetPlayerTarget(open.PlayerTarget());
  opened.SetFeeRef(open.FeeRef());
  opened.SetFeeItemCount(open.FeeItemCount());
  opened.SetCommissionCollected(open.CommissionCollected());
  opened.SetSlotList(open.SlotList());
  // The change doesn't carry these two values. They are copied from the present game before Set()
  // is called, otherwise the defaults of the new object would take their place.
  opened.SetCanOpenAt(game.CanOpenAt.Value());
  opened.SetMaxSlotCount(game.MaxSlotCount.Value());
  game.Set(opened);
}

static void JoinLadderGame(LadderGameData& game, const Kivra::LadderGameChangeJoin& join) {
  // The slot is filled before the checks below, which concern only the alert. A slot number that
  // isn't found is ignored.
  if (auto slot = FindBy(game.Slots, &LadderGameSlot::SlotNo, join.SlotNo())) slot->PlayerID = join.PlayerId();
  auto* player = AvatarManager::Instance().Avatars.Find(join.PlayerId());
  auto& widgets = WidgetManager::Instance();
  // No alert if the player has no avatar here to take the nickname from, if it is the player on
  // this device, or if the ladder widget is open.
  if (!player || join.PlayerId() == DataManager::Instance().MyAvatarID || widgets.IsActive("LadderWidget")) return;
  widgets.AlertWithString(AlertMessageType::Info,
                          StringUtil::GetUIString("ladder_alert_new_joined", (*player)->Nickname.Value()));
}

static std::string NameOfLadderFee(std::int32_t feeRef) {
  using Kind = Kivra::Blueprint::LadderGameFeeItemType;
  auto& tables = Designs();
  auto fee = tables.LadderGameFee->Item(feeRef);
  if (fee && fee->ItemType() == Kind::Crystal) return StringUtil::GetUIString("Crystal");
  // A ticket takes two more lookups: the fee's item ID leads to the ticket, and the ticket to its
  // texts. A miss at one step makes the following ones null, so the last line needs a single
  // check.
  auto ticket = fee && fee->ItemType() == Kind::Ticket ? tables.Ticket->Item(fee->ItemID()) : nullptr;
  auto words = ticket ? BlueprintExtensions::L10N(ticket) : nullptr;
  return words ? words->ExtName() : "";
}

static void AdvertiseLadderGame(const Kivra::LadderGameChangeNotice& notice) {
  // The change brings only the fee's reference and count; the chat line is put together on this
  // device.
  std::string line = StringUtil::GetUIString("ladder_chat_message", NameOfLadderFee(notice.FeeRef()),
                                             ToNumberString(notice.FeeItemCount()));
  DialogManager::Instance().ChattingNormal(notice.SenderId(), notice.Nickname(), notice.LevelPoint(), line,
                                           ChatType::LADDERGAME, ServerNow());
}

engine::Routine Jobs::ApplyLadderGameChange(Changes<Kivra::LadderGameChangeBase> changes) {
  LadderGameData& game = *DataManager::Instance().Town->LadderGame;
  for (const auto& change : changes) {
    // The branches exclude each other, so one entry of the list is handled as one kind of change.
    // Entries are applied in list order, and a later one sees what the earlier ones have set.
    if (const auto& add = change->LadderGameChangeAdd()) {
      if (add->LadderGame()) game.Set(*add->LadderGame());
    } else if (const auto& slots = change->LadderGameChangeSlotCount()) {
      game.MaxSlotCount = slots->MaxSlotCount();
    } else if (const auto& open = change->LadderGameChangeOpen()) {
      OpenLadderGame(game, *open);
    } else if (const auto& join = change->LadderGameChangeJoin()) {
      JoinLadderGame(game, *join);
    } else if (const auto& close = change->LadderGameChangeClose()) {
      // The time comes before the state, so observers of the state already find the new opening
      // time.
      game.CanOpenAt = close->CanOpenAt();
      game.GameState = close->GameState();
    } else if (const auto& commission = change->LadderGameChangeCommissionCollect()) {
      game.CommissionCollected = commission->CommissionCollected();
    } else if (const auto& reward = change->LadderGameChangeRewardCollect()) {
      if (auto slot = FindBy(game.Slots, &LadderGameSlot::SlotNo, reward->SlotNo()))
        slot->Rewarded = reward->RewardCollected();
    } else if (const auto& next = change->LadderGameChangeCanOpenAt()) {
      game.CanOpenAt = next->CanOpenAt();
    } else if (const auto& notice = change->LadderGameChangeNotice()) {
      AdvertiseLadderGame(*notice);
    } else if (const auto& sent = change->LadderGameChangeNoticeSendAt()) {
      game.NoticeCanSendAt = sent->NoticeCanSendAt();
    }
  }
  co_return;
}
