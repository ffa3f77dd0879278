/*
 * Converts the stored account number to the servers' form and gives out the country codes in lower
 * case. Set() and Reset() change the account's fields but leave the countries as they are.
 */
#include "game/data/AccountInfo.h"

#include "engine/platform/formats/Ascii.h"
#include "game/net/requests/AccountRequests.h"

#include <limits>

std::int64_t AccountInfo::UserID() const {
  constexpr std::int64_t kLong = 1'000'000'000'000'000'000, kFactor = 10'000;
  // The limits are checked by division, so the product cannot overflow: 123 becomes 1,230,000,
  // while 922,337,203,685,478 is returned unchanged.
  bool fits = userID <= std::numeric_limits<std::int64_t>::max() / kFactor &&
              userID >= std::numeric_limits<std::int64_t>::min() / kFactor;
  return userID < kLong && fits ? userID * kFactor : userID;
}

void AccountInfo::SetUserID(std::int64_t value) {
  userID = value;
  NetworkHelper::SendFireBaseToken();
}

std::string AccountInfo::DeviceCountryCode() const { return engine::Ascii::ToLower(deviceCountryCode); }
std::string AccountInfo::MccCountryCode() const { return engine::Ascii::ToLower(mccCountryCode); }
std::string AccountInfo::IpCountryCode() const { return engine::Ascii::ToLower(ipCountryCode); }

void AccountInfo::Set(const AccountInfo& other) {
  // Written directly, so unlike SetUserID() this sends no token.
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
