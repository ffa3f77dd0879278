#include "game/data/AccountInfo.h"

#include "game/net/requests/AccountRequests.h"

#include <limits>

static std::string InSmallLetters(std::string code) {
  for (char& letter : code) {
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  }
  return code;
}

std::int64_t AccountInfo::UserID() const {
  constexpr std::int64_t kLong = 1'000'000'000'000'000'000, kFactor = 10'000;
  bool fits = userID <= std::numeric_limits<std::int64_t>::max() / kFactor &&
              userID >= std::numeric_limits<std::int64_t>::min() / kFactor;
  return userID < kLong && fits ? userID * kFactor : userID;
}

void AccountInfo::SetUserID(std::int64_t value) {
  userID = value;
  NetworkHelper::SendFireBaseToken();
}

std::string AccountInfo::DeviceCountryCode() const { return InSmallLetters(deviceCountryCode); }
std::string AccountInfo::MccCountryCode() const { return InSmallLetters(mccCountryCode); }
std::string AccountInfo::IpCountryCode() const { return InSmallLetters(ipCountryCode); }

void AccountInfo::Set(const AccountInfo& other) {
  userID = other.userID;
  Nickname = other.Nickname;
  Level = other.Level;
  LastAccessTime = other.LastAccessTime;
}

void AccountInfo::Reset() {
  userID = 0;
  Nickname.clear();
  Level = 0;
}
