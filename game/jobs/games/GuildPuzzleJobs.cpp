/*
 * Applies changes to the guild puzzle held in Me(). SetGuildPuzzle() stores the shared object, and
 * ApplyGuildPuzzleChangeList() then edits that same object in place, so puzzle changes are dropped
 * while none is stored. The player's token lives beside the puzzle and is updated whether or not
 * there is one.
 */
#include "game/jobs/games/GuildPuzzleJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/GuildPuzzle.h"

namespace Jobs {
namespace {

using Member = Kivra::GuildPuzzleMember;

// The member's count rises even if the block number is already listed, while the list keeps each
// number added here once. If two members add block 7, both counts go up and 7 appears a single
// time.
void AddBlock(Kivra::GuildPuzzle& puzzle, const Kivra::GuildPuzzleChangeBlockAdd& block) {
  if (auto member = FindBy(puzzle.MemberList(), &Member::MemberId, block.MemberId()))
    member->SetMemberBlockCount(member->MemberBlockCount() + 1);
  if (std::ranges::count(puzzle.BlockNoList(), block.BlockNo()) == 0) puzzle.BlockNoList().push_back(block.BlockNo());
  Me().PuzzleBoardChanged = true;
}

}  // namespace

engine::Routine SetGuildPuzzle(std::shared_ptr<Kivra::GuildPuzzle> guildPuzzle) {
  Me().GuildPuzzle = guildPuzzle;
  co_return;
}

engine::Routine ApplyGuildPuzzleChangeList(Changes<Kivra::GuildPuzzleChangeBase> changes, bool isNoti) {
  auto puzzle = Me().GuildPuzzle;
  if (!puzzle) co_return;
  // Also rejects changes for another puzzle, which may arrive after the stored one has been
  // replaced.
  auto counts = [&](const auto& change) {
    return change.PuzzleNo() == puzzle->PuzzleNo() &&
           !(isNoti && change.MemberId() == DataManager::Instance().MyAvatarID);
  };
  for (const auto& change : changes) {
    if (const auto& block = change->GuildPuzzleChangeBlockAdd()) {
      if (counts(*block)) AddBlock(*puzzle, *block);
    } else if (const auto& member = change->GuildPuzzleChangeMemberAdd()) {
      if (!counts(*member) || puzzle->PuzzleState() == Kivra::GuildPuzzleState::Completed) continue;
      FindOrAdd(puzzle->MemberList(), &Member::MemberId, &Member::SetMemberId, member->MemberId());
    } else if (const auto& state = change->GuildPuzzleChangeState()) {
      // State changes skip the `isNoti` filter; only the puzzle number has to match.
      if (state->PuzzleNo() == puzzle->PuzzleNo()) puzzle->SetPuzzleState(state->PuzzlState());
    }
  }
}

engine::Routine ApplyAvatarGuildPuzzle(Changes<Kivra::AvatarGuildPuzzleChangeBase> changes, bool /*isPopupAddToken*/) {
  for (const auto& change : changes) {
    const auto& told = change->AvatarGuildPuzzleChangeToken();
    if (!told) continue;
    Kivra::AvatarGuildPuzzleToken& token = Ensure(Me().GuildPuzzleToken);
    // The count is the new total, not a difference, so applying the same change twice does no
    // harm.
    token.SetTokenCount(told->TokenCount());
    token.SetTokenLastUpdateAt(told->TokenLastUpdateAt());
  }
  co_return;
}

}  // namespace Jobs
