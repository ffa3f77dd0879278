#pragma once

#include "game/data/avatar/LoginProvider.h"

#include <optional>
#include <string_view>

namespace VembrikSDK {

std::string_view NameOf(LoginProvider provider);

// What the service calls them. Nothing for what has no entry, such as Unknown.
namespace LoginProviderMap {
std::optional<std::string_view> IdentifierOf(LoginProvider provider);
std::optional<LoginProvider> ProviderOf(std::string_view identifier);
}  // namespace LoginProviderMap

}  // namespace VembrikSDK
