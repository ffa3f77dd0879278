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

// Asks the entry point, a web server, for what the client needs before it can reach any other server: a nonce to sign
// with the wallet, the avatar that belongs to the wallet, and the address of the dispatch server.
//
// Each request is a routine that ends when the answer has been dealt with. It never throws: GetResult() tells whether
// it succeeded. Only one may run at a time.
class EntryPointClient {
 public:
  EntryPointClient();

  // Returns the HTTP request that carries the record to the entry point.
  static engine::HttpRequest MakeRequest(const std::string& url, const engine::thrift::Record& record);

  engine::Routine RequestNonce(std::string url);
  engine::Routine RequestWalletAuth(std::string url);
  // Asks for the address of the dispatch server that leads into the town `townID`. 0 means the player's own town.
  engine::Routine RequestEntryServer(std::string url, std::int64_t townID);
  // Returns the result of the latest request.
  const std::shared_ptr<SystemResult>& GetResult() const { return result_; }

 private:
  using Evaluation = std::function<void(const engine::HttpAnswer&)>;

  engine::Routine Exchange(std::string url, std::shared_ptr<engine::thrift::Record> request, Evaluation evaluate);
  // Returns the answer as an `Ack`, or nullptr if its header names another record. Throws if the bytes are broken.
  template <class Ack>
  static std::shared_ptr<Ack> Read(const engine::HttpAnswer& answer);
  // Evaluates the answer to a request for the nonce or the avatar. Calls `accept` with the answer if it is valid.
  template <class Ack>
  void EvaluateSignIn(const engine::HttpAnswer& answer, const char* errorLog, bool logsFailure,
                      const std::function<void(const Ack&)>& accept);
  void ResponseEntryServer(const engine::HttpAnswer& answer);
  void Accept(const Kivra::ESEntryPointAck& ack);

  std::string url_;
  std::shared_ptr<SystemResult> result_;
};
