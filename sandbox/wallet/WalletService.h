#pragma once

#include "sandbox/WebConnection.h"

#include <map>
#include <optional>
#include <string>

namespace sandbox {

class Servers;

// The service at which players sign in with a wallet, on the web server's port: its pages for the browser, the tokens
// that their codes are worth, the identity pool, and the storage with the fragments of the players' keys. Who signs in
// only says who they are. Fragments and addresses are kept with the world, all else ends with the process.
class WalletService {
 public:
  explicit WalletService(Servers& servers) : servers_(servers) {}

  // Nothing for what belongs to others.
  std::optional<WebAnswer> Answer(const WebRequest& request);

 private:
  // A code waits to be changed for tokens, once.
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
  // Whose token that is. Throws for one that was not given here.
  std::string OwnerOf(const std::string& token) const;

  Servers& servers_;
  std::map<std::string, Code> codes_;
  std::map<std::string, std::string> tokens_;
  std::map<std::string, Credentials> credentials_;
  // Who may store which file.
  std::map<std::string, std::string> permits_;
};

}  // namespace sandbox
