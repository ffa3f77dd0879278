#pragma once

#include <cstdint>
#include <string>

// The servers that the start assigned to this client.
struct ConnectionInfo {
  std::string DispatchUrl;
  std::int32_t DispatchPort = 0;
  std::string TownUrl;
  std::int32_t TownPort = 0;
  std::string ProfileImageDownloadUrl, ProfileImageUploadUrl, GameImageDownloadUrl;
  std::int32_t GlobalSessionKey = 0;
};
