#pragma once

#include "game/wallet/library/Vembrik.h"

#include <string>

// The service's own pages, on which players sign in and out in a browser.
namespace VembrikSDK::HostedLogin {

// The application keeps the verifier to itself and shows the page only the challenge, its hash (RFC 7636). Whoever
// then learns the code cannot use it.
struct PkceOutput {
  std::string verifier, challenge;
};
// Of these bytes, or of random ones.
PkceOutput PkceCode(std::string bytes = {});

VembrikSDKGetLoginUrlOutput GetLoginUrl(const VembrikSDKConfig& config, const VembrikSDKGetLoginUrlInput& input);
// The servers that know the player lead on from one to the next.
VembrikSDKGetLogoutUrlOutput GetLogoutUrl(const VembrikSDKConfig& config, const VembrikSDKGetLogoutUrlInput& input);
VembrikSDKParseSignInErrorOutput ParseSignInError(const VembrikSDKParseSignInErrorInput& input);

}  // namespace VembrikSDK::HostedLogin
