#pragma once

#include <array>
#include <string>

// A chain for trials, and an account there whose tokens developers burn.
struct TestChainSetting {
  std::string rpc, privateKey, contract;
};

// Where the wallet service is, and how this application is known there. There is one for its real users and one for
// trials. Without a domain it is that of the sandbox, if the client plays on one.
struct WalletSetting {
  std::string domain, clientId, userPoolId, identityPoolId, cognitoRegion;
  // Each keeps one of the two fragments of a player's key.
  std::array<std::string, 2> buckets;
  std::string apiEndpoint;
  // Where its identity server signs players out: "https://id.example.com/oauth2/logout?client_id=...".
  std::string fusionauthUrl;
  // The page on which players choose how to sign in.
  std::string commonUiBaseUrl;
  // The server that signs them in by letter, and what it calls the service.
  std::string emailAuthDomain, emailAuthRealm;
  std::string termsOfServiceUrl, privacyPolicyUrl;
  // The identity pool and the buckets, when they are not in the cloud.
  std::string identityUrl, storageUrl;
  // To which the browser comes back: this device.
  std::string redirectUri = "http://127.0.0.1:3000/", logoutUri = "http://127.0.0.1:3000";
};
