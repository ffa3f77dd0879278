#pragma once

#include <cstdint>
#include <string>

// Empty for who is not known yet. NetworkHelper::SendAvatarPreview asks for them, and
// DataManager::SocialInfosChangedAt tells when they are.
std::string FindPlayerName(std::int64_t avatarID);
