#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

// The puzzle that the members of a guild lay together.
namespace NetworkHelper {

Context SendGuildPuzzleJoin(std::int64_t guildID);
Context SendGuildPuzzleLeave(std::int32_t puzzleNo, std::int64_t guildID);
Context SendAvatarGuildPuzzleTokenAdd(bool popupAdd);
// A refusal brings the board as it really is.
Context SendGuildPuzzleBlockAdd(std::int64_t guildID, std::int32_t puzzleNo, std::int16_t blockNo,
                                std::int32_t blockRef, engine::Vector2 position);

}  // namespace NetworkHelper
