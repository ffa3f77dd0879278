#pragma once

#include "engine/thrift/RecordType.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// A client that does what a test tells it, word by word. What takes longer than some seconds throws.
class ScriptedClient {
 public:
  explicit ScriptedClient(std::uint16_t port);
  ~ScriptedClient();
  ScriptedClient(const ScriptedClient&) = delete;

  void Write(std::string_view bytes);
  // So many bytes, or fewer when the server hangs up before.
  std::string Read(std::size_t length);
  bool HasHungUp() { return Read(1).empty(); }

  // To a game server: the record in its frame.
  void Send(const engine::thrift::Record& record);
  // The next record that comes.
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

// One exchange with a web server.
WebReply AskWeb(std::uint16_t port, const std::string& method, const std::string& path, const std::string& headers = "",
                const std::string& body = "");

// A record to the entry point. Gives the answer, or null when there is none.
std::shared_ptr<engine::thrift::Record> AskEntryPoint(std::uint16_t port, const engine::thrift::Record& request);
template <class Ack>
std::shared_ptr<Ack> AskEntryPoint(std::uint16_t port, const engine::thrift::Record& request) {
  return std::dynamic_pointer_cast<Ack>(AskEntryPoint(port, request));
}
