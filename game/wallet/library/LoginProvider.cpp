/*
 * Translates login providers to the wallet service's identifiers and back, searching one table in
 * both directions. The names from NameOf() come from a separate list and differ from the
 * identifiers: Apple is "Apple" there, but "SignInWithApple" for the service.
 */
#include "game/wallet/library/LoginProvider.h"

#include <algorithm>
#include <utility>

namespace VembrikSDK {

// Two providers have the name "torvane-keycloak". ProviderOf() returns the first of them.
static constexpr std::pair<LoginProvider, std::string_view> kLoginProviders[] = {
    {LoginProvider::Twitter, "twitter"},
    {LoginProvider::Google, "Google"},
    {LoginProvider::Line, "line"},
    {LoginProvider::Apple, "SignInWithApple"},
    {LoginProvider::Facebook, "Facebook"},
    {LoginProvider::Torvane, "torvane-keycloak"},
    {LoginProvider::TorvaneDev, "torvane-keycloak"},
    {LoginProvider::TorvaneStg, "torvane-keycloak-stg"},
    {LoginProvider::VembrikId, "vembrikid"},
};

std::string_view NameOf(LoginProvider provider) {
  // The provider's number is the index, so the order here must follow the enum's values. A number
  // past the end gives an empty name.
  constexpr std::string_view kNames[] = {"Twitter", "Google",     "Line",       "Apple",     "Facebook",
                                         "Torvane", "TorvaneDev", "TorvaneStg", "VembrikId", "Unknown"};
  auto number = static_cast<std::size_t>(provider);
  return number < std::size(kNames) ? kNames[number] : "";
}

std::optional<std::string_view> LoginProviderMap::IdentifierOf(LoginProvider provider) {
  const auto* found = std::ranges::find(kLoginProviders, provider, &std::pair<LoginProvider, std::string_view>::first);
  if (found == std::end(kLoginProviders)) return std::nullopt;
  return found->second;
}

// Upper and lower case matter: "Google" is found, "google" is not. TorvaneDev does not survive a
// round trip, since its identifier leads back to Torvane.
std::optional<LoginProvider> LoginProviderMap::ProviderOf(std::string_view identifier) {
  const auto* found =
      std::ranges::find(kLoginProviders, identifier, &std::pair<LoginProvider, std::string_view>::second);
  if (found == std::end(kLoginProviders)) return std::nullopt;
  return found->first;
}

}  // namespace VembrikSDK
