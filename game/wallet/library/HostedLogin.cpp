/*
 * Builds the browser addresses for signing in and out by joining strings, and reads the reason for
 * a failed sign-in from an address. It sends no requests and keeps no state. With PKCE,
 * GetLoginUrl() returns the verifier beside the address, and the caller has to keep it until the
 * sign-in code is exchanged, because the address holds only the challenge.
 */
#include "game/wallet/library/HostedLogin.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/Random.h"
#include "engine/platform/net/Url.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/Util.h"

#include <algorithm>

namespace Url = engine::Url;

namespace VembrikSDK {

static constexpr std::size_t kVerifierBytes = 16;

HostedLogin::PkceOutput HostedLogin::PkceCode(std::string bytes) {
  if (bytes.empty()) bytes = engine::SecureRandom(kVerifierBytes);
  std::string verifier = engine::Hash::ToBase64Url(bytes);
  // S256 hashes the verifier's text, not the raw `bytes`. The server repeats this calculation to
  // compare the two.
  return {verifier, engine::Hash::ToBase64Url(engine::Hash::Sha256(verifier))};
}

VembrikSDKGetLoginUrlOutput HostedLogin::GetLoginUrl(const VembrikSDKConfig& config,
                                                     const VembrikSDKGetLoginUrlInput& input) {
  const std::string& domain = config.envConfig.domain;
  if (domain.empty() || config.clientId.empty() || config.redirectUri.empty()) throw NotEnoughParameterException();
  VembrikSDKGetLoginUrlOutput output;
  output.url = Util::AddressOfHost(domain) + "/oauth2/authorize?client_id=" + config.clientId +
               "&response_type=code&scope=email+openid+phone&redirect_uri=" + Url::Escape(config.redirectUri);
  // A missing provider counts as Unknown, which has no identifier, so the address then names no
  // provider.
  if (auto name = LoginProviderMap::IdentifierOf(input.identityProvider.value_or(LoginProvider::Unknown))) {
    output.url += "&identity_provider=" + std::string(*name);
  }
  if (input.enablePkce) {
    PkceOutput pkce = PkceCode();
    output.url += "&code_challenge=" + pkce.challenge + "&code_challenge_method=S256";
    output.codeVerifier = pkce.verifier;
  }
  return output;
}

VembrikSDKGetLogoutUrlOutput HostedLogin::GetLogoutUrl(const VembrikSDKConfig& config,
                                                       const VembrikSDKGetLogoutUrlInput& input) {
  const VembrikSDKEnvConfig& service = config.envConfig;
  if (service.domain.empty() || config.clientId.empty()) throw ConfigException();
  std::string url =
      Util::AddressOfHost(service.domain) + "/logout?client_id=" + config.clientId + "&response_type=code";
  // The caller's `logoutUri` takes precedence over the configured `redirectUri`; without either,
  // there is no address to return to.
  if (!input.logoutUri.empty()) {
    url += "&logout_uri=" + Url::Escape(input.logoutUri);
  } else if (!config.redirectUri.empty()) {
    url += "&redirect_uri=" + Url::Escape(config.redirectUri);
  } else {
    throw ConfigException("redirect uri or logout uri is required");
  }
  // Each step wraps the whole address so far as an escaped parameter, so the one added last is
  // visited first: with both flags, Keycloak, then FusionAuth, then the service's own logout. The
  // parameter is joined with "&", so both configured addresses must already contain a "?".
  if (input.logoutFusionAuth && !service.fusionauthUrl.empty()) {
    url = service.fusionauthUrl + "&post_logout_redirect_uri=" + Url::Escape(url);
  }
  if (input.logoutKeycloak && !service.keycloakLogoutUrl.empty()) {
    url = service.keycloakLogoutUrl + "&post_logout_redirect_uri=" + Url::Escape(url);
  }
  return {url};
}

VembrikSDKParseSignInErrorOutput HostedLogin::ParseSignInError(const VembrikSDKParseSignInErrorInput& input) {
  auto address = Url::Parse(input.url);
  if (!address) throw ParseFailException("Cannot parse given url.");
  auto text = Url::FindRaw(address->Query, "error_description");
  if (!text) {
    // The description of an error is optional.
    if (Url::FindRaw(address->Query, "error")) return {SignInError::UNKNOWN_ERROR};
    throw ParseFailException("Please provide valid url with query parameter");
  }
  std::string description(*text);
  // Queries may write a space as "+". "User+is+not+enabled" has to become "User is not enabled"
  // before the searches below can match.
  std::ranges::replace(description, '+', ' ');
  auto tells = [&](const char* reason) { return description.find(reason) != description.npos; };
  if (tells("User is not enabled")) return {SignInError::USER_BANNED};
  if (tells("PreSignUp failed with error email not registered")) return {SignInError::NO_EMAIL};
  return {SignInError::UNKNOWN_ERROR};
}

}  // namespace VembrikSDK
