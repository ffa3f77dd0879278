#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

// Requests about the puzzle that the members of a guild solve together.
namespace NetworkHelper {

Context SendGuildPuzzleJoin(std::int64_t guildID);
Context SendGuildPuzzleLeave(std::int32_t puzzleNo, std::int64_t guildID);
Context SendAvatarGuildPuzzleTokenAdd(bool popupAdd);
// Puts a piece into the puzzle. After a refusal, the answer brings the puzzle's true state.
Context SendGuildPuzzleBlockAdd(std::int64_t guildID, std::int32_t puzzleNo, std::int16_t blockNo,
                                std::int32_t blockRef, engine::Vector2 position);

}  // namespace NetworkHelper
