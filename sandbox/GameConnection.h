#pragma once

#include "sandbox/Caller.h"
#include "sandbox/Connection.h"

#include <chrono>
#include <string>
#include <string_view>

namespace sandbox {

// A client's connection to the dispatch server or the town server: records in frames, one request at a time.
class GameConnection final : public Connection {
 public:
  GameConnection(asio::ip::tcp::socket socket, Operators& operators, const Answers& answers);

  using Connection::Send;
  void Send(const engine::thrift::Record& record);

 protected:
  std::size_t Take(std::string_view bytes) override;

 private:
  void TakePayload(std::string_view payload);

  const Answers& answers_;
  Caller caller_;
  // Among what has just come there was a request.
  bool isAsking_ = false;
  // When the last answer goes out.
  bool wasSilent_ = false;
};

// The record as it travels, with its number, in its frame.
std::string Frame(const engine::thrift::Record& record);

}  // namespace sandbox
