#pragma once

#include "engine/thrift/RecordType.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// A client that sends and receives exactly what a test says. Throws if the server takes longer than some seconds.
class ScriptedClient {
 public:
  explicit ScriptedClient(std::uint16_t port);
  ~ScriptedClient();
  ScriptedClient(const ScriptedClient&) = delete;

  void Write(std::string_view bytes);
  // Reads this many bytes, or fewer if the server hangs up before.
  std::string Read(std::size_t length);
  bool HasHungUp() { return Read(1).empty(); }

  // Sends the record to a game server, in its frame.
  void Send(const engine::thrift::Record& record);
  // Waits for the next record and returns it.
  std::shared_ptr<engine::thrift::Record> Receive();
  template <class Ack>
  std::shared_ptr<Ack> Ask(const engine::thrift::Record& request) {
    Send(request);
    return std::dynamic_pointer_cast<Ack>(Receive());
  }

 private:
  int socket_;
};

struct WebReply {
  int Status = 0;
  std::string Head, Body;
};

// Sends one request to a web server and returns the reply.
WebReply AskWeb(std::uint16_t port, const std::string& method, const std::string& path, const std::string& headers = "",
                const std::string& body = "");

// Sends a record to the entry point. Returns the answer, or nullptr if there is none.
std::shared_ptr<engine::thrift::Record> AskEntryPoint(std::uint16_t port, const engine::thrift::Record& request);
template <class Ack>
std::shared_ptr<Ack> AskEntryPoint(std::uint16_t port, const engine::thrift::Record& request) {
  return std::dynamic_pointer_cast<Ack>(AskEntryPoint(port, request));
}
