#pragma once

#include <cstdint>
#include <string>

// The account that is signed in, and the device's country according to three sources.
struct AccountInfo {
  // Returns the account's number on the servers: `userID` times 10,000, or `userID` itself if it is too large for that.
  std::int64_t UserID() const;
  std::int64_t AvatarID() const { return UserID(); }
  // Also sends the push service's token of this device to the servers.
  void SetUserID(std::int64_t value);

  // Country codes in lower case.
  std::string DeviceCountryCode() const;
  std::string MccCountryCode() const;
  std::string IpCountryCode() const;
  void SetDeviceCountryCode(std::string value) { deviceCountryCode.swap(value); }
  void SetMccCountryCode(std::string value) { mccCountryCode.swap(value); }
  void SetIpCountryCode(std::string value) { ipCountryCode.swap(value); }
  std::string DeviceLanguage() const { return {}; }

  void Set(const AccountInfo& other);
  // Called when the player returns to the title screen.
  void Reset();

  std::string Nickname;
  std::int32_t Level = 0;
  std::int64_t LastAccessTime = 0;
  std::int32_t LoginCount = 0;

 private:
  std::int64_t userID = 0;
  std::string deviceCountryCode, mccCountryCode, ipCountryCode;
};
