#pragma once

#include "sandbox/Caller.h"
#include "sandbox/Connection.h"

#include <optional>
#include <string>
#include <string_view>

namespace sandbox {

// A client's connection to the dispatch server or the town server. It carries records in frames, and one request at a
// time.
class GameConnection final : public Connection {
 public:
  GameConnection(asio::ip::tcp::socket socket, Servers& servers, const Answers& answers);

  using Connection::Send;
  void Send(const engine::thrift::Record& record);
  // Like Send, but while a request is handled the notification waits until after its answer.
  void Notify(const engine::thrift::Record& record);

 protected:
  std::size_t Take(std::string_view bytes) override;
  void OnClosed() override;

 private:
  void TakePayload(std::string_view payload);
  void SendLate(std::string bytes, double seconds);

  const Answers& answers_;
  Caller caller_;
  // Whether a request has been found in the bytes that have just come.
  bool isAsking_ = false;
  // Whether the last request was left without an answer, as a test can ask for.
  bool wasSilent_ = false;
  // The frames to send after the answer that is being made. Empty optional if none is being made.
  std::optional<std::string> following_;
  // A delayed answer, and the frames that have to follow it. Empty optional if no answer is delayed.
  std::optional<std::string> late_;
};

// Returns the record as it is sent: in a frame, with its number.
std::string Frame(const engine::thrift::Record& record);

}  // namespace sandbox
