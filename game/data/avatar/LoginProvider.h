#pragma once

#include <cstdint>

namespace VembrikSDK {

// The provider of the account with which the player signs in to the wallet service.
enum class LoginProvider : std::int32_t {
  Twitter = 0,
  Google = 1,
  Line = 2,
  Apple = 3,
  Facebook = 4,
  Torvane = 5,
  TorvaneDev = 6,
  TorvaneStg = 7,
  VembrikId = 8,
  Unknown = 9
};

}  // namespace VembrikSDK
