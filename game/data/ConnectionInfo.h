#pragma once

#include <cstdint>
#include <string>

// Addresses of the servers to which the entry point has assigned this client.
struct ConnectionInfo {
  std::string DispatchUrl;
  std::int32_t DispatchPort = 0;
  std::string TownUrl;
  std::int32_t TownPort = 0;
  std::string ProfileImageDownloadUrl, ProfileImageUploadUrl, GameImageDownloadUrl;
  std::int32_t GlobalSessionKey = 0;
};
