#pragma once

#include "game/data/avatar/LoginProvider.h"

#include <optional>
#include <string_view>

namespace VembrikSDK {

std::string_view NameOf(LoginProvider provider);

// Converts between providers and the service's names for them. Returns an empty optional if there is no entry, such as
// for Unknown.
namespace LoginProviderMap {
std::optional<std::string_view> IdentifierOf(LoginProvider provider);
std::optional<LoginProvider> ProviderOf(std::string_view identifier);
}  // namespace LoginProviderMap

}  // namespace VembrikSDK
