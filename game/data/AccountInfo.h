#pragma once

#include <cstdint>
#include <string>

// The account that is signed in, and where the device is.
struct AccountInfo {
  // The servers know an account by a longer number than the one that it was given.
  std::int64_t UserID() const;
  std::int64_t AvatarID() const { return UserID(); }
  // Also lets the push service know whose device this is.
  void SetUserID(std::int64_t value);

  // In small letters.
  std::string DeviceCountryCode() const;
  std::string MccCountryCode() const;
  std::string IpCountryCode() const;
  void SetDeviceCountryCode(std::string value) { deviceCountryCode.swap(value); }
  void SetMccCountryCode(std::string value) { mccCountryCode.swap(value); }
  void SetIpCountryCode(std::string value) { ipCountryCode.swap(value); }
  std::string DeviceLanguage() const { return {}; }

  void Set(const AccountInfo& other);
  // Nobody is signed in any more.
  void Reset();

  std::string Nickname;
  std::int32_t Level = 0;
  std::int64_t LastAccessTime = 0;
  std::int32_t LoginCount = 0;

 private:
  std::int64_t userID = 0;
  std::string deviceCountryCode, mccCountryCode, ipCountryCode;
};
