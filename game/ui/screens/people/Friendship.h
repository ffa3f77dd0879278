#pragma once

#include <cstdint>
#include <string>
#include <string_view>

enum class AlertMessageType : std::int32_t;

// Checks and texts that all screens with other players share. CanBeVisited() and CanBeAdded() tell the player the
// reason if they return false.
namespace Friendship {

// Returns false if the town's owner has not reached the level from which towns can be visited.
bool CanBeVisited(std::int32_t level);
// Returns false if the player has too many friends or has blocked this avatar.
bool CanBeAdded(std::int64_t avatarID);
bool IsBlocked(std::int64_t avatarID);
// Shows this text of the interface, with the nickname filled in.
void Tell(AlertMessageType type, std::string_view textID, const std::string& nickname);
// Returns the number of friends and its limit, such as "12/100", with `between` in the middle.
std::string FriendCount(std::string_view between);

}  // namespace Friendship
