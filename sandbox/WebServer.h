#pragma once

#include "sandbox/WebConnection.h"
#include "sandbox/wallet/ChainNode.h"
#include "sandbox/wallet/WalletService.h"

#include <string>

namespace sandbox {

class Servers;

// What the operators have on the web: the entry metadata, the asset archives, the entry point, the wallet service and
// the chain.
class WebServer {
 public:
  explicit WebServer(Servers& servers) : servers_(servers), wallets_(servers), chain_(servers) {}

  // Each server's address, as the metadata tells them or as a client must know it from the start.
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
  // Lands and banners have pictures in the world's folder, and so have some faces. Players put up their own.
  WebAnswer AnswerImage(const WebRequest& request, std::string_view name);
  WebAnswer TakePicture(const WebRequest& request, std::string_view avatarId);
  WebAnswer AnswerMeta(const WebRequest& request);
  WebAnswer AnswerEntry(const WebRequest& request);

  Servers& servers_;
  WalletService wallets_;
  ChainNode chain_;
};

}  // namespace sandbox
