#pragma once

#include "engine/platform/net/Http.h"
#include "engine/routine/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift
namespace Kivra {
class ESEntryPointAck;
class NonceAck;
class WalletAddressAuthAck;
}  // namespace Kivra
class SystemResult;

// Asks the entry point, over the web, for what is needed before any other server can be reached: something to sign with
// the wallet, the avatar that belongs to the wallet, and the dispatch server for this player.
//
// Each of these is a routine that lasts until the answer has been dealt with, and never fails: how it went is the
// result. One at a time.
class EntryPointClient {
 public:
  EntryPointClient();

  // How the entry point is asked, whatever for.
  static engine::HttpRequest MakeRequest(const std::string& url, const engine::thrift::Record& record);

  engine::Routine RequestNonce(std::string url);
  engine::Routine RequestWalletAuth(std::string url);
  // For the way into that town; 0 is the player's own.
  engine::Routine RequestEntryServer(std::string url, std::int64_t townID);
  // Of the last exchange.
  const std::shared_ptr<SystemResult>& GetResult() const { return result_; }

 private:
  using Evaluation = std::function<void(const engine::HttpAnswer&)>;

  engine::Routine Exchange(std::string url, std::shared_ptr<engine::thrift::Record> request, Evaluation evaluate);
  // The answer as the record that is expected. Nothing when it says that it is another one; broken bytes throw.
  template <class Ack>
  static std::shared_ptr<Ack> Read(const engine::HttpAnswer& answer);
  // What both exchanges about the wallet have in common.
  template <class Ack>
  void EvaluateSignIn(const engine::HttpAnswer& answer, const char* errorLog, bool logsFailure,
                      const std::function<void(const Ack&)>& accept);
  void ResponseEntryServer(const engine::HttpAnswer& answer);
  void Accept(const Kivra::ESEntryPointAck& ack);

  std::string url_;
  std::shared_ptr<SystemResult> result_;
};
