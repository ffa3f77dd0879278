#pragma once

#include <cstdint>
#include <string>
#include <string_view>

enum class AlertMessageType : std::int32_t;

// What all screens with other players on them ask before they act, and what they say then. These tell the player why
// not.
namespace Friendship {

// Nobody travels to a town that has only just been begun.
bool CanBeVisited(std::int32_t level);
// There is room for another friend, and the player has not blocked them.
bool CanBeAdded(std::int64_t avatarID);
bool IsBlocked(std::int64_t avatarID);
// A text of the interface with a name in it.
void Tell(AlertMessageType type, std::string_view textID, const std::string& nickname);
// "12/100".
std::string FriendCount(std::string_view between);

}  // namespace Friendship
