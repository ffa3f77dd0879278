/*
 * Sends the requests about the guild puzzle and brings the local puzzle into line with the
 * answers. Joining stores the puzzle that came with the answer, leaving clears it, and both
 * changes are queued as jobs. If the server says that the player is no longer in the guild,
 * joining, leaving and laying a block show an alert.
 */
#include "game/net/requests/GuildPuzzleRequests.h"

#include "game/jobs/games/GuildPuzzleJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/GuildPuzzle.h"

namespace NetworkHelper {
namespace {

using PuzzleResult = Kivra::GuildPuzzleResult;

void TellOfExpulsion() { Alert("Alert_KickedOutFromGuild", AlertMessageType::Prohibition); }
void ForgetPuzzle() { JobHelper::Push(Jobs::SetGuildPuzzle(nullptr)); }

}  // namespace

Context SendGuildPuzzleJoin(std::int64_t guildID) {
  auto request = New<Kivra::GuildPuzzleJoinReq>();
  request->SetGuildId(guildID);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.AvatarGuildPuzzleChangeList());
    JobHelper::Push(Jobs::SetGuildPuzzle(ack.GuildPuzzle()));
    // The answer may come without a puzzle, which is logged as number 0.
    Log(&EventLogManager::OnGuildPuzzleJoin, guildID, ack.GuildPuzzle() ? ack.GuildPuzzle()->PuzzleNo() : 0);
  };
  return Ask<Kivra::GuildPuzzleJoinAck>(request, onSuccess)->OnCatch(PuzzleResult::KickedOutFromGuild, TellOfExpulsion);
}

Context SendGuildPuzzleLeave(std::int32_t puzzleNo, std::int64_t guildID) {
  auto request = New<Kivra::GuildPuzzleLeaveReq>();
  request->SetGuildId(guildID);
  request->SetPuzzleNo(puzzleNo);
  auto onSuccess = [=](auto& ack) {
    ForgetPuzzle();
    Log(&EventLogManager::OnGuildPuzzleLeave, guildID, puzzleNo, AssetArgs().Set(ack.GuildChangeList()));
  };
  // An expired puzzle is forgotten as after a successful leave, but nothing is logged.
  return Ask<Kivra::GuildPuzzleLeaveAck>(request, onSuccess)
      ->OnCatch(PuzzleResult::KickedOutFromGuild, TellOfExpulsion)
      ->OnCatch(PuzzleResult::ExpiredPuzzleNo, ForgetPuzzle);
}

Context SendAvatarGuildPuzzleTokenAdd(bool popupAdd) {
  auto request = New<Kivra::AvatarGuildPuzzleTokenAddReq>();
  return Ask<Kivra::AvatarGuildPuzzleTokenAddAck>(request, [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    // `popupAdd` is not part of the request; it only matters here, when the answer is applied.
    Apply(ack.AvatarGuildPuzzleChangeList(), popupAdd);
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnGuildPuzzleTokenAdd, assets);
  });
}

Context SendGuildPuzzleBlockAdd(std::int64_t guildID, std::int32_t puzzleNo, std::int16_t blockNo,
                                std::int32_t blockRef, engine::Vector2 position) {
  auto request = New<Kivra::GuildPuzzleBlockAddReq>();
  request->SetGuildId(guildID);
  request->SetPuzzleNo(puzzleNo);
  request->SetBlockNo(blockNo);
  request->SetBlockRef(blockRef);
  // Handles refusals as well, because they can bring puzzle changes that have to be applied. Only
  // an expulsion ends before that.
  auto onAnswer = [=](auto& ack) {
    if (ack.Result() == PuzzleResult::KickedOutFromGuild) return TellOfExpulsion();
    bool isLaid = ack.Result() == PuzzleResult::Success;
    // After a refusal `assets` stays empty, and the handler returns before the goal events and the
    // log.
    auto assets = isLaid ? Acquire(AssetsOf(ack), position) : AssetArgs();
    Apply(ack.AvatarGuildPuzzleChangeList(), ack.GuildPuzzleChangeList());
    if (!isLaid) return;
    Apply(ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
    Log(&EventLogManager::OnGuildPuzzleBlockAdd, guildID, puzzleNo, assets);
  };
  return WithAnswer<Kivra::GuildPuzzleBlockAddAck>(request, onAnswer)->NoAutoWarning();
}

}  // namespace NetworkHelper
