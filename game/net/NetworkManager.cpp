/*
 * Runs the game's two server connections, DS and TS, and the sign-in sessions on them.
 * Initialize() creates both clients; sending, updating and closing do nothing before that. A
 * request travels with a NetMessageContext as its user data, and OnReceivedMessage() hands the
 * answer back to that context or, for other messages, to MessageHandlers. The sessions are
 * routines on one runner: starting one stops the one before, and each watches its connection until
 * it is lost and then tells its IAuthContext.
 */
#include "game/net/NetworkManager.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobManager.h"
#include "game/core/jobs/JobRunner.h"
#include "game/core/jobs/LambdaJob.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/ConnectionInfo.h"
#include "game/data/SystemResult.h"
#include "game/data/log/EventLogNames.h"
#include "game/foundation/Debug.h"
#include "game/net/requests/SessionRequests.h"
#include "game/net/signin/IAuthContext.h"
#include "game/net/transport/MessageHash.h"
#include "game/net/transport/NetStats.h"
#include "game/net/transport/TownNetClient.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/Registry.h"
#include "schema/wire/Login.h"

#include <algorithm>
#include <stdexcept>

namespace Clock = engine::Clock;
namespace Network = GameConfig::Network;
using engine::thrift::RecordType;
using engine::thrift::Role;

namespace {

// Seconds between two checks of a connection.
constexpr double kLookInterval = 0.1;
// Seconds between a good-bye to the town server and the next sign-in, because the server needs a moment.
constexpr double kPauseAfterBye = 0.6, kShortestPause = 0.1;

}  // namespace

NetworkManager::NetworkManager() = default;
NetworkManager::~NetworkManager() = default;

engine::DateTime NetworkManager::Now() const { return ServerNow(); }

// Stores the server's time together with the real-time reading at which it came, so that a later
// time can be computed from the time elapsed. Diff is the device's clock minus the server's:
// 12:00:10 here against 12:00:00 there gives ten seconds.
void NetworkManager::UpdateServerTime(engine::DateTime serverNow) {
  serverNow_ = serverNow;
  toldAt_ = Clock::RealTime();
  Diff = Clock::UtcNow() - serverNow;
}

// The flag is set last, so if registering the types throws, the next call tries again.
void NetworkManager::Initialize() {
  if (initialized_) return;
  RegisterTypes();
  auto onMessage = [this](auto& record, auto& userData) { OnReceivedMessage(record, userData); };
  auto onException = [this](TSocketType server) {
    return [this, server](std::shared_ptr<SystemResult> result) { OnException(server, std::move(result)); };
  };
  netClients_[0] = std::make_unique<NetweorkClient>(messageIDToType_, onMessage, onException(TSocketType::DS));
  netClients_[1] = std::make_unique<TownNetClient>(messageIDToType_, onMessage, onException(TSocketType::TS));
  // Counts as a good-bye, so a town sign-in within 0.6 seconds of this point also waits.
  tsByeTime_ = Clock::UtcNow();
  initialized_ = true;
}

void NetworkManager::RegisterTypes() {
  // Needed for a second try: entries left from a failed one would be taken for duplicates.
  messageIDToType_.clear();
  for (const RecordType* type : Kivra::ArrivingTypes()) {
    // An arriving message is recognised by its id alone, so two types with one id could not be
    // told apart.
    if (!messageIDToType_.try_emplace(MessageHash::ToId(*type), type).second) {
      throw std::logic_error("Another message has the same id: " + std::string(type->name));
    }
  }
  if (!Network::EnableNetStats) return;
  for (const RecordType* type : Kivra::AllRecordTypes()) {
    if (type->role != Role::Data && type->role != Role::Table) NetStats::RegisterType(*type);
  }
}

// Creates the clients on first use. The enum's value is the index, so DS must be 0 and TS 1 to
// match Initialize().
INetClient& NetworkManager::Client(TSocketType server) {
  Initialize();
  return *netClients_[static_cast<int>(server)];
}

// These queries go through Client() and so create the clients if there are none yet.
ConnectionState NetworkManager::GetConnectionState(TSocketType server) { return Client(server).GetConnectionState(); }
bool NetworkManager::IsOffline(TSocketType server) { return Client(server).IsOffline(); }
bool NetworkManager::IsHighLatency(TSocketType server) { return Client(server).IsHighLatency(); }

void NetworkManager::OpenDispatchServer() { Client(TSocketType::DS).Open(dsAddress_.ip, dsAddress_.port); }

void NetworkManager::CloseDispatchServer() {
  // Without this test, Client() would create both clients just to close one.
  if (initialized_) Client(TSocketType::DS).Close();
}

void NetworkManager::OpenTownServer(const std::string& address, std::int32_t port) {
  isTownServerCalled_ = true;
  Client(TSocketType::TS).Open(address, port);
}

// Says good-bye only on a live connection and notes the time, from which TSAuthSession() works out
// its pause.
void NetworkManager::CloseTownServer() {
  isInTown_ = false;
  if (!initialized_) return;
  INetClient& client = Client(TSocketType::TS);
  if (client.GetConnectionState() == ConnectionState::Connected) {
    NetworkHelper::SendTSAccountBye();
    tsByeTime_ = Clock::UtcNow();
    // Gives the client a turn between the good-bye and the close; the next frame's Update() would
    // come after the connection is closed.
    client.Update();
  }
  client.Close();
}

// A closed connection counts as lost only if the town server was opened since the last unload, the
// town is showing and no scene change is under way.
bool NetworkManager::HasLostTownServer() {
  return isTownServerCalled_ && GameManager::IsTownScene() && !SceneHelper::FindSceneTransition() &&
         GetConnectionState(TSocketType::TS) == ConnectionState::Disconnected;
}

NetMessageContext::Pointer NetworkManager::SendToDS(std::shared_ptr<Kivra::ReqBase> request) {
  return Send(TSocketType::DS, std::move(request));
}

NetMessageContext::Pointer NetworkManager::SendToTS(std::shared_ptr<Kivra::ReqBase> request) {
  return Send(TSocketType::TS, std::move(request));
}

// Returns nullptr before Initialize(), so callers may chain handlers only after it. The returned
// context is the one that travels with the request.
NetMessageContext::Pointer NetworkManager::Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request) {
  if (!initialized_) return nullptr;
  // The name is read here because the request is moved away below.
  EventLogManager::Instance().SetSceneData(EventKeys::NetSend, request->GetRecordType().name);
  auto context = std::make_shared<NetMessageContext>();
  Client(server).Send(std::move(request), context);
  return context;
}

void NetworkManager::Send(TSocketType server, std::shared_ptr<Kivra::ReqBase> request,
                          std::shared_ptr<IDisposable> userData) {
  if (initialized_) Client(server).Send(std::move(request), std::move(userData));
}

void NetworkManager::SendRoute(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option) {
  SendRouteTo(server, route, option);
}

void NetworkManager::SendRouteTo(TSocketType server, const std::shared_ptr<Kivra::RouteBase>& route, P2POption option) {
  if (initialized_) Client(server).SendRouteTo(route, option);
}

void NetworkManager::OnReceivedMessage(const std::shared_ptr<Record>& record,
                                       const std::shared_ptr<IDisposable>& userData) {
  const RecordType& type = record->GetRecordType();
  auto context = std::dynamic_pointer_cast<NetMessageContext>(userData);
  // Types are compared by the address of their static record type, which is also the key of
  // MessageHandlers. An ErrorAck never reaches Run(), even as the answer to a request: it goes to
  // the general handlers, and the context is only disposed.
  bool isError = &type == &Kivra::ErrorAck::kRecordType;
  if (context && !isError) {
    if (auto ack = std::dynamic_pointer_cast<Kivra::TSAccountAuthAck>(record)) {
      // The answer tells the server's time, even if it refuses the sign-in.
      if (ack->isset.ServerTime) UpdateServerTime(ack->ServerTime());
      if (ack->isset.seconds) DiffSeconds = ack->seconds();
    }
    return context->Run(record);
  }

  auto found = MessageHandlers.find(&type);
  if (found != MessageHandlers.end()) {
    found->second(record, userData);
  } else if (!GameManager::EntryMeta->CompatibilityMode) {
    DCon::LogError("No payload event handler: Type={}", type.name);
  }
  // Ends the request without an answer, which releases its guards and drops its handlers.
  if (context) context->Dispose();
}

void NetworkManager::OnException(TSocketType server, std::shared_ptr<SystemResult> result) {
  using enum SystemResultCode;
  SystemResultCode code = result->ResultCode;
  // Only these three codes mean a lost connection. During a stay in town, such a loss on DS is
  // passed over, while one on TS is marked and shown. Other codes are shown for either server.
  if (code == Network_NetweorkError || code == Network_NotResponding || code == Network_ConnectionFailed) {
    if (server == TSocketType::DS && isInTown_) return;  // the context tells the player, who stays in the town
    isLossReported_ = true;
  }
  SysJobManager::Instance().Enqueue(
      [result] { UIManager::Instance().ProcessSystemResult(result, UIManager::ResultAction::Default); });
}

// ---- The sessions of the sign-in

void NetworkManager::BeginDSAuthSession(std::shared_ptr<IAuthContext> context) {
  // Stopped first, so that the former session cannot report a disconnection to its own context.
  StopSession();
  StartSession(DSAuthSession(context), context);
}

void NetworkManager::BeginTSAuthSession(std::string address, std::int32_t port, std::shared_ptr<IAuthContext> context) {
  GameManager::Connection->TownUrl = address;
  GameManager::Connection->TownPort = port;
  // The session must stop before the connections close. Its watch would otherwise see the close as
  // a loss and tell the old context. CloseTownServer() may also renew the good-bye time, which the
  // new session reads.
  StopSession();
  CloseDispatchServer();
  CloseTownServer();
  StartSession(TSAuthSession(std::move(address), port, context), context);
}

// Replaces the running routine but leaves authContext_ as it is. The runner must exist already;
// StartSession() creates it through Awake().
void NetworkManager::WatchTownServer(std::shared_ptr<IAuthContext> context) {
  runner_->StopAllRoutines();
  runner_->StartRoutine(TSWatch(std::move(context)));
}

// Leaves the town connection open, whereas EndAuthSessions() closes it too.
void NetworkManager::ReleaseAuthSessions() {
  StopSession();
  CloseDispatchServer();
}

void NetworkManager::EndAuthSessions() {
  ReleaseAuthSessions();
  CloseTownServer();
}

void NetworkManager::StopSession() {
  // There is no runner until the first session starts.
  if (runner_) runner_->StopAllRoutines();
  authContext_ = nullptr;
}

void NetworkManager::StartSession(engine::Routine session, std::shared_ptr<IAuthContext> context) {
  Awake();
  authContext_ = std::move(context);
  isLossReported_ = false;
  runner_->StartRoutine(std::move(session));
}

engine::Routine NetworkManager::DSAuthSession(std::shared_ptr<IAuthContext> context) {
  double begin = Clock::RealTime();
  if (GetConnectionState(TSocketType::DS) == ConnectionState::Disconnected) OpenDispatchServer();
  co_yield nullptr;  // a server nearby is connected by the next frame
  ConnectionState state;
  while ((state = GetConnectionState(TSocketType::DS)) == ConnectionState::Connecting) {
    if (Clock::RealTime() - begin > Network::SocketTimeOutSecond) {
      // The loop looks at the state again right after the close, without a wait. Any state other
      // than Connecting ends it, and one that is not Connected leads to the failure below.
      CloseDispatchServer();
    } else {
      co_yield engine::WaitForRealSeconds(kLookInterval);
    }
  }
  if (state == ConnectionState::Connected) {
    NetworkHelper::SendAuth(context);
  } else {
    OnException(TSocketType::DS, SystemResult::New(SystemResultCode::Network_ConnectionFailed));
  }
  // Also reached after a failed connection, so the context is told of the disconnection in that
  // case too.
  co_yield WatchConnection(TSocketType::DS);
  context->OnDSDisconnected();
}

engine::Routine NetworkManager::TSAuthSession(std::string address, std::int32_t port,
                                              std::shared_ptr<IAuthContext> context) {
  // Works out what is left of the pause. A good-bye 0.2 seconds ago leaves 0.4 seconds to wait;
  // one 0.55 seconds ago leaves 0.05, which is raised to 0.1. If the clock was set back by 30
  // seconds, the result of about 30.6 is cut to 0.6.
  double sinceBye = (Clock::UtcNow() - tsByeTime_).TotalSeconds();
  if (sinceBye <= kPauseAfterBye) {
    // Clamped, because the device's clock may have been set back since the good-bye.
    co_yield engine::WaitForRealSeconds(std::clamp(kPauseAfterBye - sinceBye, kShortestPause, kPauseAfterBye));
  }
  double begin = Clock::RealTime();
  if (GetConnectionState(TSocketType::TS) == ConnectionState::Disconnected) OpenTownServer(address, port);
  co_yield nullptr;
  ConnectionState state;
  while ((state = GetConnectionState(TSocketType::TS)) == ConnectionState::Connecting) {
    if (Clock::RealTime() - begin > Network::SocketTimeOutSecond) {
      OnException(TSocketType::TS, SystemResult::New(SystemResultCode::Network_ConnectionFailed));
      // Ends before the watch begins, so after a timeout the context gets no OnTSDisconnected()
      // from here.
      co_return;
    }
    co_yield engine::WaitForSeconds(kLookInterval);
  }
  if (state == ConnectionState::Connected) NetworkHelper::SendTSAccountAuth(context);
  co_yield TSWatch(context);
}

// Shared by the end of TSAuthSession() and by WatchTownServer(), which needs no new sign-in.
engine::Routine NetworkManager::TSWatch(std::shared_ptr<IAuthContext> context) {
  co_yield WatchConnection(TSocketType::TS);
  context->OnTSDisconnected();
}

// Checks the state every 0.1 seconds and returns once the connection is gone and the jobs queued
// before that have had their turn.
engine::Routine NetworkManager::WatchConnection(TSocketType server) {
  while (GetConnectionState(server) != ConnectionState::Disconnected) {
    if (server == TSocketType::DS) {
      co_yield engine::WaitForRealSeconds(kLookInterval);
    } else {
      co_yield engine::WaitForSeconds(kLookInterval);
    }
  }
  // The last answers may still wait to be handled, and one of them may end the session.
  co_yield nullptr;
  // Waits for an empty job at the end of the queue. The queue releases the job when it has run or when the queue is
  // cleared.
  auto last = std::make_shared<LambdaJob>([] {});
  std::weak_ptr<LambdaJob> waiting = last;
  // Moved, because a strong pointer kept in this routine would stop `waiting` from expiring. A
  // paused queue ends the wait too, since the job might not run for as long as the pause lasts.
  JobManager::Instance().Enqueue(std::move(last), true);
  while (!waiting.expired() && !JobManager::Instance().IsPaused()) co_yield nullptr;
}

// ---- Start, frames and end of the game

void NetworkManager::Awake() {
  // Later calls keep the first runner, so all sessions share it.
  if (runner_) return;
  auto* object = engine::SceneObject::New("Net");
  GameManager::Scene->AttachRunner(object);
  runner_ = object->AddComponent<JobRunner>();
}

void NetworkManager::Update() {
  if (!initialized_) return;
  for (auto& client : netClients_) client->Update();
}

void NetworkManager::UnloadGame() {
  // Cleared even without clients, so that HasLostTownServer() does not report the close below as a
  // loss.
  isTownServerCalled_ = isInTown_ = false;
  if (!initialized_) return;
  for (auto& client : netClients_) {
    client->Close();
    // Messages that have arrived but are not yet handled must not reach the handlers after the
    // unload. The clients themselves are kept for the next connection.
    client->DropArrivals();
  }
}

// Does the same whether the focus is gained or lost. If the server said 12:00 at real time 100,
// then at real time 400 the time becomes 12:05, whatever the device's clock shows.
void NetworkManager::OnApplicationFocus(bool focus) {
  if (!initialized_) return;
  // The device's clock may have been changed while the game was in the background. Until the server tells the time
  // again, it is computed from the time that the server told last, so that the player can harvest what has ripened
  // meanwhile.
  if (serverNow_ != engine::DateTime()) UpdateServerTime(serverNow_.AddSeconds(Clock::RealTime() - toldAt_));
  // Not during a sign-in: its answer tells the time anyway, and a server refuses this request before the player is
  // signed in.
  if (!authContext_) NetworkHelper::SendServerTime();
  for (auto& client : netClients_) client->OnApplicationFocus(focus);
}

void NetworkManager::OnApplicationQuit() {
  if (!initialized_) return;
  for (auto& client : netClients_) client->Quit();
}

void NetworkManager::PrintStats() {
  if (!initialized_) return;
  for (auto& client : netClients_) client->PrintStats();
}
