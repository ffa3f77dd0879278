#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace VembrikSDK {

// With whose account the player signs in at the wallet service.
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
std::string_view NameOf(LoginProvider provider);

// What the service calls them. Nothing for what has no entry, such as Unknown.
namespace LoginProviderMap {
std::optional<std::string_view> IdentifierOf(LoginProvider provider);
std::optional<LoginProvider> ProviderOf(std::string_view identifier);
}  // namespace LoginProviderMap

}  // namespace VembrikSDK
