#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/net/transport/INetClient.h"
#include "game/net/transport/NcsClient.h"

#include <deque>
#include <functional>
#include <mutex>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift
class SystemResult;
enum class SystemResultCode : std::int32_t;

// The session with one of the game's servers.
//
// Requests go out one at a time: the next one leaves when the answer to the first has been dealt with. So an answer
// needs no number, it belongs to the request at the head of the queue. Notifications come in between, and routes, which
// tell other players what this one does, go out at once.
//
// Everything that arrives is dealt with on the main thread, in the order of its arrival, also when the connection ends
// right behind it.
class NetweorkClient : public INetClient {
 public:
  using MessageMap = std::unordered_map<std::int32_t, const engine::thrift::RecordType*>;
  using MessageHandler =
      std::function<void(const std::shared_ptr<engine::thrift::Record>&, const std::shared_ptr<IDisposable>& userData)>;
  // Called on the network's thread as well.
  using ExceptionHandler = std::function<void(std::shared_ptr<SystemResult>)>;

  NetweorkClient(const MessageMap& messageMap, MessageHandler messageHandler, ExceptionHandler exceptionHandler);
  ~NetweorkClient() override;

  ConnectionState GetConnectionState() const override;
  bool IsOffline() const override;
  bool IsHighLatency() const override;
  void Open(const std::string& address, std::int32_t port) override;
  void Close() override;
  void DropArrivals() override;
  void Quit() override;
  void OnApplicationFocus(bool /*focus*/) override {}
  // Without a connection the request is dropped, and its user data disposed of.
  void Send(std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData) override;
  void SendRouteTo(const std::shared_ptr<Kivra::RouteBase>& route, P2POption option) override;
  // Looks after what takes too long.
  void Update() override;
  void PrintStats() override {}

 private:
  struct MessageItem {
    std::shared_ptr<Kivra::ReqBase> Req;
    std::shared_ptr<IDisposable> UserData;
    bool IsSent = false;
  };
  // The requests of one connection. The next connection has a queue of its own, so that a late answer finds its request
  // or none.
  using MessageQueue = std::deque<MessageItem>;

  // What both threads touch.
  struct State {
    std::string serverAddr;  // of the latest Open
    std::int32_t serverPort = 0;
    ConnectionState connState = ConnectionState::Disconnected;
    bool isOffline = false;
    std::shared_ptr<MessageQueue> msgQueue = std::make_shared<MessageQueue>();
    // How many exchanges have begun and not ended, an attempt to connect among them, and when one last did.
    int latencyCheckMsgCount = 0;
    engine::DateTime latencyCheckUpdatedAt;
    bool latencyWait = false, latencyAlert = false;
    bool msgSentNotRecv = false;
    engine::DateTime msgSentTime;

    void OnSend();
    void OnReceive();
  };

  // What has arrived and waits for the main thread. It may outlive the client.
  struct Arrival {
    std::string payload;
    std::shared_ptr<MessageQueue> msgQueue;
  };
  struct Arrivals {
    std::mutex lock;
    std::vector<Arrival> list;
    NetweorkClient* client;  // the main thread's own
  };

  // On the network's thread.
  void OnServerJoin();
  void OnServerLeave();
  void OnError(const std::error_code& error);
  void OnPayload(std::string payload);

  void HandleArrivals();
  void HandleUserMessage(const Arrival& arrival);
  std::shared_ptr<engine::thrift::Record> Decode(std::string_view payload);
  void HandleAnswer(const std::shared_ptr<engine::thrift::Record>& record,
                    const std::shared_ptr<MessageQueue>& msgQueue);
  void Tell(const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>& userData);

  void InternalSendQueue();
  // False when it could not be encoded or sent; that is reported.
  bool SendRequest(const Kivra::ReqBase& request);

  // Begins or ends a connection: its queue is new and empty, and those who wait in the old one are told on the main
  // thread.
  void Enter(ConnectionState connState);
  void FailToConnect();
  void Report(SystemResultCode code, std::string log = {}, std::exception_ptr exception = {});

  const MessageMap& messageMap_;
  const MessageHandler messageHandler_;
  const ExceptionHandler exceptionHandler_;
  const std::shared_ptr<Arrivals> arrivals_ = std::make_shared<Arrivals>();

  mutable std::mutex mqLock_;
  State state_;
  bool hasQuit_ = false;
  NcsClient conn_;
};
