#pragma once

#include "sandbox/WebConnection.h"
#include "sandbox/wallet/ChainNode.h"
#include "sandbox/wallet/WalletService.h"

#include <string>

namespace sandbox {

class Servers;

// Everything that the game has on the web: the entry metadata, the asset archives, the entry point, the pictures, the
// wallet service and the chain.
class WebServer {
 public:
  explicit WebServer(Servers& servers) : servers_(servers), wallets_(servers), chain_(servers) {}

  // The addresses of the metadata, the entry point and the assets. A client has to know the first one, and is told the
  // others.
  std::string MetaUrl() const { return Url(kMeta); }
  std::string EntryUrl() const { return Url(kEntry); }
  std::string AssetUrl() const { return Url(kAssets); }

  WebAnswer Answer(const WebRequest& request);

 private:
  static constexpr const char* kMeta = "/Admin/version/query";
  static constexpr const char* kEntry = "/entry";
  static constexpr const char* kAssets = "/assets/";
  static constexpr const char* kImages = "/images/";

  std::string Url(const char* path) const;
  WebAnswer Find(const WebRequest& request);
  // Sends a picture. Also stores or removes a player's own.
  WebAnswer AnswerImage(const WebRequest& request, std::string_view name);
  WebAnswer TakePicture(const WebRequest& request, std::string_view avatarId);
  WebAnswer AnswerMeta(const WebRequest& request);
  WebAnswer AnswerEntry(const WebRequest& request);

  Servers& servers_;
  WalletService wallets_;
  ChainNode chain_;
};

}  // namespace sandbox
