#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/ServerTime.h"
#include "game/net/NetMessageContext.h"
#include "game/net/transport/INetClient.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

namespace engine::thrift {
struct RecordType;
}
class IAuthContext;
class JobRunner;
class SystemResult;
enum class SystemResultCode : std::int32_t;

// Where a server is.
struct VxNet_ServerAddr {
  std::string ip;
  std::int32_t port = 0;
  std::string ToString() const { return ip + ":" + std::to_string(port); }
};

// The client's connections: one with the dispatch server while a way into a town is sought, one with the town server
// while the player is there. All requests of the game go out through it, whatever arrives comes through it, and it
// knows what time it is at the servers.
class NetworkManager final : public ManagerBase<NetworkManager>, public IUpdatable {
 public:
  using Record = engine::thrift::Record;
  // The user data is the context of the request that the record answers, if it answers one.
  using MessageHandler =
      std::function<void(const std::shared_ptr<Record>&, const std::shared_ptr<IDisposable>& userData)>;

  NetworkManager();
  ~NetworkManager() override;

  // The time at the servers, in the time zone of this device.
  engine::DateTime Now() const;
  void UpdateServerTime(engine::DateTime serverNow);

  ConnectionState GetConnectionState(TSocketType server);
  bool IsOffline(TSocketType server);
  bool IsHighLatency(TSocketType server);

  void SetDispatchServerAddress(VxNet_ServerAddr address) { dsAddress_ = std::move(address); }
  void OpenDispatchServer();
  void CloseDispatchServer();
  void OpenTownServer(const std::string& address, std::int32_t port);
  // Says good-bye first.
  void CloseTownServer();
  // Whether the player stands in a town whose server is gone. Not behind the loading screen: on the way to another town
  // the line is closed on purpose.
  bool HasLostTownServer();

  // Nothing is sent, and nothing comes back, before the first connection.
  NetMessageContext::Pointer SendToDS(std::shared_ptr<Kivra::ReqBase> request);
  NetMessageContext::Pointer SendToTS(std::shared_ptr<Kivra::ReqBase> request);
  NetMessageContext::Pointer Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request);
  void Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData);
  // Tells the other players in the town.
  void SendRoute(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option);
  void SendRouteTo(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option);

  // Connect to a server, sign in there and watch the connection, on behalf of a context, until the sessions are
  // released. One session at a time.
  void BeginDSAuthSession(std::shared_ptr<IAuthContext> context);
  void BeginTSAuthSession(std::string address, std::int32_t port, std::shared_ptr<IAuthContext> context);
  // On the way from one town to another the server of the first has a say, too: the context hears when it is lost.
  void WatchTownServer(std::shared_ptr<IAuthContext> context);
  // The player stays on the town server.
  void ReleaseAuthSessions();
  void EndAuthSessions();
  std::shared_ptr<IAuthContext> GetAuthContext() const { return authContext_; }
  // Whether the player has been told already why the session's connection is gone.
  bool IsLossReported() const { return isLossReported_; }

  void Awake() override;
  void Update() override;
  void UnloadGame() override;
  void OnApplicationFocus(bool focus);
  void OnApplicationQuit();
  void PrintStats();

  // How far this device's clock, in UTC, is ahead of the servers'. Local time would jump with the summer time.
  engine::TimeSpan& Diff = AheadOfServers();
  // The servers' offset from UTC.
  std::int32_t DiffSeconds = 0;
  // Who deals with what arrives without having been asked for, and with errors.
  std::unordered_map<const engine::thrift::RecordType*, MessageHandler> MessageHandlers;

 private:
  void Initialize();
  void RegisterTypes();
  INetClient& Client(TSocketType server);

  void OnReceivedMessage(const std::shared_ptr<Record>& record, const std::shared_ptr<IDisposable>& userData);
  void OnException(std::shared_ptr<SystemResult> result);

  void StartSession(engine::Routine session, std::shared_ptr<IAuthContext> context);
  void StopSession();
  engine::Routine DSAuthSession(std::shared_ptr<IAuthContext> context);
  engine::Routine TSWatch(std::shared_ptr<IAuthContext> context);
  engine::Routine TSAuthSession(std::string address, std::int32_t port, std::shared_ptr<IAuthContext> context);
  // Lasts until the connection is lost, and what came before that has been dealt with.
  engine::Routine WatchConnection(TSocketType server);

  std::unique_ptr<INetClient> netClients_[2];
  std::unordered_map<std::int32_t, const engine::thrift::RecordType*> messageIDToType_;
  engine::DateTime serverNow_;  // by the server's last word
  double toldAt_ = 0;           // when it was that time, in seconds of real time
  engine::DateTime tsByeTime_;
  VxNet_ServerAddr dsAddress_;
  bool initialized_ = false;
  bool isTownServerCalled_ = false;  // since the title
  engine::Ref<JobRunner> runner_;
  std::shared_ptr<IAuthContext> authContext_;
  std::atomic<bool> isLossReported_ = false;
};
