#pragma once

#include <cstdint>
#include <string>

// Returns the player's name, or an empty string if it is not known yet. NetworkHelper::SendAvatarPreview requests it,
// and DataManager::SocialInfosChangedAt tells when it has come.
std::string FindPlayerName(std::int64_t avatarID);
