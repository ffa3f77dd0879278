#pragma once

#include "sandbox/WebConnection.h"

#include <map>
#include <optional>
#include <string>

namespace sandbox {

class Servers;

// The service at which players sign in with a wallet, on the web server's port. It has pages for the browser, exchanges
// their codes for tokens, and has an identity pool and the storage with the fragments of the players' keys. Users only
// say who they are, without a password. Fragments and addresses are kept with the world; all else ends with the
// process.
class WalletService {
 public:
  explicit WalletService(Servers& servers) : servers_(servers) {}

  // Returns an empty optional if the request is for another service.
  std::optional<WebAnswer> Answer(const WebRequest& request);

 private:
  // A code that can be exchanged for tokens once.
  struct Code {
    std::string User, Client, Address, Challenge;
  };
  struct Credentials {
    std::string User, SecretKey, SessionToken;
  };

  WebAnswer ShowSignIn(const WebRequest& request);
  WebAnswer Authorize(const WebRequest& request);
  WebAnswer Leave(const WebRequest& request);
  WebAnswer GiveTokens(const WebRequest& request);
  WebAnswer TellUser(const WebRequest& request);
  WebAnswer Identify(const WebRequest& request);
  WebAnswer Bind(const WebRequest& request);
  WebAnswer Store(const WebRequest& request);
  WebAnswer Load(const WebRequest& request);

  WebAnswer Refuse(int status, const std::string& error);
  // Returns the user who has this token. Throws if the service has not given it out.
  std::string OwnerOf(const std::string& token) const;

  Servers& servers_;
  std::map<std::string, Code> codes_;
  std::map<std::string, std::string> tokens_;
  std::map<std::string, Credentials> credentials_;
  // The file that each permit allows its bearer to store.
  std::map<std::string, std::string> permits_;
};

}  // namespace sandbox
