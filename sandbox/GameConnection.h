#pragma once

#include "sandbox/Caller.h"
#include "sandbox/Connection.h"

#include <optional>
#include <string>
#include <string_view>

namespace sandbox {

// A client's connection to the dispatch server or the town server: records in frames, one request at a time.
class GameConnection final : public Connection {
 public:
  GameConnection(asio::ip::tcp::socket socket, Servers& servers, const Answers& answers);

  using Connection::Send;
  void Send(const engine::thrift::Record& record);
  // The same, but what comes of a request follows its answer.
  void Notify(const engine::thrift::Record& record);

 protected:
  std::size_t Take(std::string_view bytes) override;
  void OnClosed() override;

 private:
  void TakePayload(std::string_view payload);
  void SendLate(std::string bytes, double seconds);

  const Answers& answers_;
  Caller caller_;
  // Among what has just come there was a request.
  bool isAsking_ = false;
  // The last request got no answer.
  bool wasSilent_ = false;
  // While an answer is being made: the frames that are to follow it.
  std::optional<std::string> following_;
  // An answer that waits for the agenda, and what has come up since.
  std::optional<std::string> late_;
};

// The record as it travels, with its number, in its frame.
std::string Frame(const engine::thrift::Record& record);

}  // namespace sandbox
