#pragma once

#include "game/wallet/library/Vembrik.h"

#include <string>

// Addresses of the wallet service's own pages, on which players sign in and out in a browser.
namespace VembrikSDK::HostedLogin {

// The application keeps `verifier` secret and shows the page only `challenge`, its hash (RFC 7636). So somebody who
// intercepts the sign-in code cannot use it.
struct PkceOutput {
  std::string verifier, challenge;
};
// Makes a verifier from these bytes, or from random ones if `bytes` is empty, and its challenge.
PkceOutput PkceCode(std::string bytes = {});

VembrikSDKGetLoginUrlOutput GetLoginUrl(const VembrikSDKConfig& config, const VembrikSDKGetLoginUrlInput& input);
// Returns the address that signs the player out. It leads through the identity servers that `input` names, which sign
// the player out, too.
VembrikSDKGetLogoutUrlOutput GetLogoutUrl(const VembrikSDKConfig& config, const VembrikSDKGetLogoutUrlInput& input);
VembrikSDKParseSignInErrorOutput ParseSignInError(const VembrikSDKParseSignInErrorInput& input);

}  // namespace VembrikSDK::HostedLogin
