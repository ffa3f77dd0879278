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

// One of the game's servers, as far as a test needs it: it listens on this machine and answers each kind of request in
// the way that the test says. What it is not told to answer it keeps silent about.
class GamePeer {
 public:
  using Record = engine::thrift::Record;

  GamePeer();
  ~GamePeer();
  int Port() const { return port_; }

  // Has the client connect to it as its town server, and returns when they are connected.
  void BecomeTownServer();

  // What to answer; nothing for no answer. On the peer's own thread, where it may also send more or hang up.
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

  // To whoever is connected.
  void Send(const Record& record);
  void SendBytes(std::string_view bytes);
  void HangUp();
  // Nobody can connect any more.
  void Stop();

  // The requests that have come, by the names of their types.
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
