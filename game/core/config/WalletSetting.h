#pragma once

#include <array>
#include <string>

// A blockchain for tests, and an account on it whose tokens developers burn.
struct TestChainSetting {
  std::string rpc, privateKey, contract;
};

// The addresses of the wallet service, and this application's identifiers there. There is one setting for real users
// and one for tests. If `domain` is empty and the client plays on the sandbox, the sandbox's wallet service is used.
struct WalletSetting {
  std::string domain, clientId, userPoolId, identityPoolId, cognitoRegion;
  // Each bucket stores one of the two fragments of a player's key.
  std::array<std::string, 2> buckets;
  std::string apiEndpoint;
  // The identity server's address for signing out: "https://id.example.com/oauth2/logout?client_id=...".
  std::string fusionauthUrl;
  // The page on which players choose how to sign in.
  std::string commonUiBaseUrl;
  // The server for signing in by e-mail, and its name for the wallet service.
  std::string emailAuthDomain, emailAuthRealm;
  std::string termsOfServiceUrl, privacyPolicyUrl;
  // Addresses of the identity pool and the buckets. If they are empty, those of the cloud are used.
  std::string identityUrl, storageUrl;
  // Addresses on this device to which the browser returns.
  std::string redirectUri = "http://127.0.0.1:3000/", logoutUri = "http://127.0.0.1:3000";
};
