#pragma once

#include "engine/thrift/RecordType.h"

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

// A game server for tests. It listens on this machine and answers each type of request as the test says. Other requests
// get no answer.
class GamePeer {
 public:
  using Record = engine::thrift::Record;

  GamePeer();
  ~GamePeer();
  int Port() const { return port_; }

  // Makes the client connect to this peer as its town server, as if the player had entered a town there. Returns when
  // the connection is made.
  void BecomeTownServer();

  // Sets the function that answers requests of this type. If it returns nullptr, no answer is sent. It runs on the
  // peer's own thread, where it may also send more records or hang up.
  template <class Request>
  void On(std::function<std::shared_ptr<Record>(const Request&)> answer) {
    std::lock_guard guard(lock_);
    answers_[Request::kRecordType.messageId] = [answer = std::move(answer)](const Record& request) {
      return answer(dynamic_cast<const Request&>(request));
    };
  }
  template <class Request>
  void Answer(std::shared_ptr<Record> answer) {
    On<Request>([answer](const Request&) { return answer; });
  }

  // Sends the record to the connected client.
  void Send(const Record& record);
  void SendBytes(std::string_view bytes);
  void HangUp();
  // Closes the connection and accepts no new ones.
  void Stop();

  // Returns the type names of all requests that have come.
  std::vector<std::string> Received() const;
  int ConnectionCount() const { return connections_; }

  static std::string Frame(std::string_view payload);
  static std::string Payload(const Record& record);

 private:
  void Serve();
  void Read(int connection);
  void Handle(std::string_view payload);

  mutable std::mutex lock_;
  std::map<std::int32_t, std::function<std::shared_ptr<Record>(const Record&)>> answers_;
  std::vector<std::string> received_;
  int connection_ = -1;
  std::atomic<int> connections_ = 0;
  std::atomic<bool> isStopped_ = false;
  int listener_ = -1;
  int port_ = 0;
  std::thread thread_;
};
