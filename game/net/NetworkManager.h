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

struct VxNet_ServerAddr {
  std::string ip;
  std::int32_t port = 0;
  std::string ToString() const { return ip + ":" + std::to_string(port); }
};

// The client's connections: to the dispatch server while the player is on the way into a town, and to the town server
// while the player is there. Sends the game's requests to them, receives their messages, and knows the servers' time.
class NetworkManager final : public ManagerBase<NetworkManager>, public IUpdatable {
 public:
  using Record = engine::thrift::Record;
  // `userData` is the context of the request that the record answers, or nullptr if it answers none.
  using MessageHandler =
      std::function<void(const std::shared_ptr<Record>&, const std::shared_ptr<IDisposable>& userData)>;

  NetworkManager();
  ~NetworkManager() override;

  // Now() returns the present time in the servers' time zone.
  engine::DateTime Now() const;
  void UpdateServerTime(engine::DateTime serverNow);

  ConnectionState GetConnectionState(TSocketType server);
  bool IsOffline(TSocketType server);
  bool IsHighLatency(TSocketType server);

  void SetDispatchServerAddress(VxNet_ServerAddr address) { dsAddress_ = std::move(address); }
  void OpenDispatchServer();
  void CloseDispatchServer();
  void OpenTownServer(const std::string& address, std::int32_t port);
  // Tells the server that the player leaves, then closes the connection.
  void CloseTownServer();
  // Called when a town server has let the player in. IsInTown() is true from then on until CloseTownServer(), even if
  // the connection is lost meanwhile.
  void SetInTown() { isInTown_ = true; }
  bool IsInTown() const { return isInTown_; }
  // Returns whether the town scene is shown without a connection to a town server. Always false behind the loading
  // screen, because the connection is closed on purpose on the way to another town.
  bool HasLostTownServer();

  // Before the first connection, requests are dropped and nullptr is returned instead of a context.
  NetMessageContext::Pointer SendToDS(std::shared_ptr<Kivra::ReqBase> request);
  NetMessageContext::Pointer SendToTS(std::shared_ptr<Kivra::ReqBase> request);
  NetMessageContext::Pointer Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request);
  void Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData);
  // Sends a route, which tells the other players in the town what the player does.
  void SendRoute(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option);
  void SendRouteTo(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option);

  // Starts a session: connects to a server, signs in there, and tells the context when the connection is lost. The
  // session lasts until it is released or the next one starts.
  void BeginDSAuthSession(std::shared_ptr<IAuthContext> context);
  void BeginTSAuthSession(std::string address, std::int32_t port, std::shared_ptr<IAuthContext> context);
  // From now on, tells the context when the connection to the town server is lost, not that to the dispatch server.
  // Called on the way to another town, when the server of the present town still has to hand the player over.
  void WatchTownServer(std::shared_ptr<IAuthContext> context);
  // ReleaseAuthSessions() ends the session, but leaves the player connected to the town server.
  void ReleaseAuthSessions();
  void EndAuthSessions();
  std::shared_ptr<IAuthContext> GetAuthContext() const { return authContext_; }
  // Returns whether the player has already been told why the session's connection is lost.
  bool IsLossReported() const { return isLossReported_; }

  void Awake() override;
  void Update() override;
  void UnloadGame() override;
  void OnApplicationFocus(bool focus);
  void OnApplicationQuit();
  void PrintStats();

  // This device's time in UTC minus Now(), so it includes the servers' offset from UTC. The device's local time is not
  // used, because that jumps with daylight saving time.
  engine::TimeSpan& Diff = AheadOfServers();
  // The servers' offset from UTC, in seconds.
  std::int32_t DiffSeconds = 0;
  // Handlers for errors and for messages that answer no request, by the type of the record.
  std::unordered_map<const engine::thrift::RecordType*, MessageHandler> MessageHandlers;

 private:
  void Initialize();
  void RegisterTypes();
  INetClient& Client(TSocketType server);

  void OnReceivedMessage(const std::shared_ptr<Record>& record, const std::shared_ptr<IDisposable>& userData);
  void OnException(TSocketType server, std::shared_ptr<SystemResult> result);

  void StartSession(engine::Routine session, std::shared_ptr<IAuthContext> context);
  void StopSession();
  engine::Routine DSAuthSession(std::shared_ptr<IAuthContext> context);
  engine::Routine TSWatch(std::shared_ptr<IAuthContext> context);
  engine::Routine TSAuthSession(std::string address, std::int32_t port, std::shared_ptr<IAuthContext> context);
  // Ends after the connection is lost, when the jobs of the last messages have run or the jobs are paused.
  engine::Routine WatchConnection(TSocketType server);

  std::unique_ptr<INetClient> netClients_[2];
  std::unordered_map<std::int32_t, const engine::thrift::RecordType*> messageIDToType_;
  engine::DateTime serverNow_;  // the time that the server told last
  double toldAt_ = 0;           // when the server told it, in seconds of real time
  engine::DateTime tsByeTime_;
  VxNet_ServerAddr dsAddress_;
  bool initialized_ = false;
  bool isTownServerCalled_ = false;  // whether a town server was called since the title screen
  engine::Ref<JobRunner> runner_;
  std::shared_ptr<IAuthContext> authContext_;
  std::atomic<bool> isInTown_ = false;
  std::atomic<bool> isLossReported_ = false;
};
