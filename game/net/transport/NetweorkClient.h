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
// Requests are sent one at a time: the next one goes out when the answer to the previous one has been dealt with. So
// answers need no number; each belongs to the first request in the queue. Notices may arrive in between. Routes, which
// tell other players what this one does, are sent at once.
//
// All messages are handled on the main thread in the order of their arrival, even if the connection ends right after
// them.
class NetweorkClient : public INetClient {
 public:
  using MessageMap = std::unordered_map<std::int32_t, const engine::thrift::RecordType*>;
  using MessageHandler =
      std::function<void(const std::shared_ptr<engine::thrift::Record>&, const std::shared_ptr<IDisposable>& userData)>;
  // May be called on the network's thread, too.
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
  // Without a connection, drops the request and disposes of its user data.
  void Send(std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData) override;
  void SendRouteTo(const std::shared_ptr<Kivra::RouteBase>& route, P2POption option) override;
  // Notes whether the server takes long to answer, and closes the connection if it takes too long.
  void Update() override;
  void PrintStats() override {}

 private:
  struct MessageItem {
    std::shared_ptr<Kivra::ReqBase> Req;
    std::shared_ptr<IDisposable> UserData;
    bool IsSent = false;
  };
  // The requests of one connection. Every connection has its own queue, so that a late answer is not taken for the
  // answer to a newer request.
  using MessageQueue = std::deque<MessageItem>;

  // Data that the main thread and the network's thread share. Guarded by mqLock_.
  struct State {
    std::string serverAddr;  // as given to the latest Open()
    std::int32_t serverPort = 0;
    ConnectionState connState = ConnectionState::Disconnected;
    bool isOffline = false;
    std::shared_ptr<MessageQueue> msgQueue = std::make_shared<MessageQueue>();
    // The number of requests and connection attempts that are not answered yet, and since when the client has waited
    // for the next answer.
    int latencyCheckMsgCount = 0;
    engine::DateTime latencyCheckUpdatedAt;
    bool latencyWait = false, latencyAlert = false;
    bool msgSentNotRecv = false;
    engine::DateTime msgSentTime;

    void OnSend();
    void OnReceive();
  };

  // Messages that have arrived and wait for the main thread. They may outlive the client.
  struct Arrival {
    std::string payload;
    std::shared_ptr<MessageQueue> msgQueue;
  };
  struct Arrivals {
    std::mutex lock;
    std::vector<Arrival> list;
    NetweorkClient* client;  // used on the main thread only
  };

  // Called on the network's thread. OnServerLeave() may also be called on the thread that closes the connection.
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
  // Returns false if the request could not be encoded or sent, after reporting that. If the connection has just ended,
  // returns true.
  bool SendRequest(const Kivra::ReqBase& request);

  // Called when a connection begins or ends. Starts a new, empty queue, and disposes of the old queue's requests on the
  // main thread.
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
