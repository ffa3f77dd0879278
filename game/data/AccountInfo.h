#pragma once

#include <cstdint>
#include <string>

// The account that is signed in. (The beginning of it.)
struct AccountInfo {
  std::int64_t UserID = 0;
  std::string DeviceCountryCode, MccCountryCode, IpCountryCode, DeviceLanguage;
};
