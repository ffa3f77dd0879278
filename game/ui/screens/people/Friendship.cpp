/*
 * Compares levels and friend counts with limits from the design constants, and looks avatars up
 * among the blocked ones. A failed check shows its alert before it returns, so a caller can simply
 * stop and should not call it just to query a state. IsBlocked() is the silent check.
 */
#include "game/ui/screens/people/Friendship.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/design/Constant.h"

#include <fmt/format.h>

#include <algorithm>

using Kivra::Blueprint::ConstantType;

bool Friendship::CanBeVisited(std::int32_t level) {
  // The limit itself is not enough: with a limit of 5, level 5 is refused and level 6 is accepted.
  bool isSettled = level > ConstantOf(ConstantType::TownVisitLevelLimitMin);
  if (!isSettled) WidgetManager::Instance().Alert(AlertMessageType::Info, "Aert_NotEnough_Level");
  return isSettled;
}

bool Friendship::CanBeAdded(std::int64_t avatarID) {
  // Only the first fault is reported, so a full friend list hides that the avatar is blocked.
  const char* fault = Me().GameFriendCount >= ConstantOf(ConstantType::GameFriendCountMax) ? "Alert_FriendCountMax"
                      : IsBlocked(avatarID)                                                ? "Blacklist_Reminder_01"
                                                                                           : nullptr;
  if (fault) WidgetManager::Instance().Alert(AlertMessageType::Prohibition, fault);
  return !fault;
}

bool Friendship::IsBlocked(std::int64_t avatarID) {
  return std::ranges::count(DataManager::Instance().BlockedAvatars, avatarID) > 0;
}

void Friendship::Tell(AlertMessageType type, std::string_view textID, const std::string& nickname) {
  WidgetManager::Instance().AlertWithString(type, FillIn(StringUtil::GetUIString(textID), {nickname}));
}

std::string Friendship::FriendCount(std::string_view between) {
  return fmt::format("{}{}{}", Me().GameFriendCount, between, ConstantOf(ConstantType::GameFriendCountMax));
}
