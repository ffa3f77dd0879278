/*
 * Runs the session with a server over one connection, with one request under way at a time. Send()
 * queues a request and InternalSendQueue() sends the head; its answer removes it and lets the next
 * one go, while routes bypass the queue. OnPayload() collects arrivals on the network's thread,
 * and HandleArrivals() decodes and hands them out on the main thread. mqLock_ guards state_, and
 * arrivals_ has its own lock. Enter() installs a new queue at each change it makes, so comparing
 * queue pointers tells whether an arrival still belongs to the current connection.
 */
#include "game/net/transport/NetweorkClient.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/reactive/Scheduler.h"
#include "engine/thrift/RecordType.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/SystemResult.h"
#include "game/foundation/Debug.h"
#include "game/net/transport/MessageHash.h"
#include "game/net/transport/NetStats.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/services/log/EventLogManager.h"
#include "schema/wire/Roles.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Network = GameConfig::Network;
using engine::thrift::Record;
using engine::thrift::RecordType;
using engine::thrift::Role;

namespace {

constexpr std::size_t kIdLength = 4;
// How long a late answer may still arrive after the game comes back from the background.
constexpr double kSecondsAfterFocus = 5;

// Returns the record's bytes with its message id in front.
std::string BuildPayload(const Record& record) {
  std::string payload;
  auto id = static_cast<std::uint32_t>(MessageHash::ToId(record.GetRecordType()));
  // Low byte first, the order in which ReadId() puts the id together again.
  for (int shift = 0; shift < 32; shift += 8) payload += static_cast<char>(id >> shift);
  ProtocolSerializerFactory::Create()->Serialize(payload, record);
  return payload;
}

// The payload must hold at least kIdLength bytes; Decode() checks that before calling.
std::int32_t ReadId(std::string_view payload) {
  std::uint32_t id = 0;
  for (int i = 3; i >= 0; i--) id = id << 8 | static_cast<unsigned char>(payload[i]);
  return static_cast<std::int32_t>(id);
}

}  // namespace

// Call with mqLock_ held. The clock starts with the first message that waits; further ones don't
// restart it, or steady sending would hide a server that has stopped answering.
void NetweorkClient::State::OnSend() {
  if (latencyCheckMsgCount++ == 0) latencyCheckUpdatedAt = engine::Clock::UtcNow();
}

// Call with mqLock_ held. Restarts the clock for the messages still waiting: with three sent at
// seconds 0, 1 and 2 and an answer at second 5, two remain and their wait counts from 5. The count
// stops at 0, since Enter() may have reset it in between.
void NetweorkClient::State::OnReceive() {
  latencyCheckMsgCount = std::max(latencyCheckMsgCount - 1, 0);
  latencyCheckUpdatedAt = engine::Clock::UtcNow();
}

NetweorkClient::NetweorkClient(const MessageMap& messageMap, MessageHandler messageHandler,
                               ExceptionHandler exceptionHandler)
    : messageMap_(messageMap),
      messageHandler_(std::move(messageHandler)),
      exceptionHandler_(std::move(exceptionHandler)) {
  // Tasks posted to the main thread hold arrivals_ rather than this client, and reach the client
  // through this pointer.
  arrivals_->client = this;
  conn_.OnConnectedHandler = [this] { OnServerJoin(); };
  conn_.OnDisconnectedHandler = [this] { OnServerLeave(); };
  conn_.OnErrorHandler = [this](const std::error_code& error) { OnError(error); };
  conn_.OnReceivedHandler = [this](std::string payload) { OnPayload(std::move(payload)); };
}

// Turns tasks that are still posted into no-ops. They read the pointer on the main thread without
// a lock, so the client must be destroyed there too.
NetweorkClient::~NetweorkClient() { arrivals_->client = nullptr; }

ConnectionState NetweorkClient::GetConnectionState() const {
  std::lock_guard guard(mqLock_);
  return state_.connState;
}

// True after a connection that was lost before it could be used. Otherwise a closed session does
// not count as offline, and an open or starting one does if an answer is long overdue or too many
// requests have piled up.
bool NetweorkClient::IsOffline() const {
  std::lock_guard guard(mqLock_);
  if (state_.isOffline) return true;
  if (state_.connState == ConnectionState::Disconnected) return false;
  return state_.latencyAlert || static_cast<int>(state_.msgQueue->size()) >= Network::PendingMsgCountForBadNetwork;
}

bool NetweorkClient::IsHighLatency() const {
  std::lock_guard guard(mqLock_);
  return state_.connState != ConnectionState::Disconnected && state_.latencyWait;
}

void NetweorkClient::Open(const std::string& address, std::int32_t port) {
  ConnectionState before = GetConnectionState();
  if (before == ConnectionState::Connecting) return NCon::LogWarning("[Open] Leave, waiting");
  if (before == ConnectionState::Connected) return NCon::LogWarning("[Open] Leave, already opened");
  NCon::LogWarning("[OpenTownServer] Connect to town server, ip:{}, port:{}", address, port);
  // Must come before the block below, because Enter() resets the latency count that OnSend() then
  // raises to 1. The attempt itself thus counts as a message waiting for an answer, and a slow
  // connection shows as high latency.
  Enter(ConnectionState::Connecting);
  {
    std::lock_guard guard(mqLock_);
    state_.serverAddr = address;
    state_.serverPort = port;
    state_.isOffline = false;
    state_.OnSend();  // before Connect(), which may be done before this thread goes on
  }

  bool isStarted = false;
  try {
    // After Quit() no connection is started, and the call takes the same failure path as a refused
    // or throwing Connect().
    isStarted = !hasQuit_ && conn_.Connect(address, port);
  } catch (const std::exception& exception) {
    EventLogManager::Instance().OnDotNetException(exception, "NetweorkClient.Open");
  }
  if (isStarted) return;
  Enter(ConnectionState::Disconnected);
  FailToConnect();
}

void NetweorkClient::FailToConnect() {
  std::string line;
  {
    // The scope ends before Report(), which locks mqLock_ itself.
    std::lock_guard guard(mqLock_);
    line = fmt::format("[Open] Leave, cannot connect to town server, ip:{}, port:{}", state_.serverAddr,
                       state_.serverPort);
  }
  NCon::LogError(line);
  DCon::LogWarning("NetworkFailed");
  Report(SystemResultCode::Network_ConnectionFailed, line);
}

void NetweorkClient::Close() {
  if (GetConnectionState() != ConnectionState::Disconnected) {
    conn_.Disconnect();
    // Disconnect() may have run OnServerLeave() on this thread already. Entering twice does no
    // harm: the second call finds an empty queue.
    Enter(ConnectionState::Disconnected);
  }
  std::lock_guard guard(mqLock_);
  // Cleared even if the session was closed already, so that an earlier failure no longer shows as
  // offline.
  state_.isOffline = false;
}

void NetweorkClient::DropArrivals() {
  std::lock_guard guard(arrivals_->lock);
  arrivals_->list.clear();
}

void NetweorkClient::Quit() {
  // Set before disconnecting, so that an Open() that follows the disconnection can't start a new
  // connection.
  hasQuit_ = true;
  conn_.Disconnect();
  Enter(ConnectionState::Disconnected);
}

// ---- The network's thread

void NetweorkClient::OnServerJoin() {
  // The connection may be gone again by the time this runs; then the attempt counts as failed. On
  // success the state is changed directly, without Enter(), and OnReceive() settles the OnSend()
  // from Open().
  if (conn_.IsConnected()) {
    std::lock_guard guard(mqLock_);
    state_.connState = ConnectionState::Connected;
    state_.isOffline = false;
    state_.OnReceive();
    return;
  }
  Enter(ConnectionState::Disconnected);
  {
    std::lock_guard guard(mqLock_);
    // Enter() leaves isOffline as it is, so it is set separately.
    state_.isOffline = true;
  }
  DCon::LogWarning("NetworkFailed");
  Report(SystemResultCode::Network_ConnectionFailed);
}

void NetweorkClient::OnServerLeave() {
  NCon::LogWarning("[OnServerLeave] Enter");
  Enter(ConnectionState::Disconnected);
  NCon::Log("[OnServerLeave] Leave");
}

// Logs and reports but leaves the connection state alone; OnServerLeave() changes that when the
// connection ends.
void NetweorkClient::OnError(const std::error_code& error) {
  if (!conn_.HasAddress()) return FailToConnect();  // the server's name has no address
  std::string line = fmt::format("[OnError] error:{}", error.message());
  NCon::LogError(line);
  Report(SystemResultCode::Network_NetweorkError, line);
}

void NetweorkClient::OnPayload(std::string payload) {
  std::shared_ptr<MessageQueue> msgQueue;
  {
    std::lock_guard guard(mqLock_);
    // Remembers the queue that was current when the payload came in. The main thread may handle it
    // after a reconnect, when state_.msgQueue is another one.
    msgQueue = state_.msgQueue;
  }
  {
    std::lock_guard guard(arrivals_->lock);
    arrivals_->list.push_back({std::move(payload), std::move(msgQueue)});
    // Only the payload that finds the list empty posts a task. If three arrive before the main
    // thread takes the list, one task handles all three.
    if (arrivals_->list.size() > 1) return;  // the main thread is told already
  }
  engine::MainThread::Post([arrivals = arrivals_] {
    auto handle = [arrivals] {
      if (arrivals->client) arrivals->client->HandleArrivals();
    };
    // With a delay, payloads that arrive before it is over join the same batch.
    if (Network::MessageAckDelayInSec <= 0) return handle();
    engine::Scheduler::MainThread().Schedule(Network::MessageAckDelayInSec, handle).ForTheProcess();
  });
}

// ---- The main thread

void NetweorkClient::HandleArrivals() {
  std::vector<Arrival> list;
  {
    std::lock_guard guard(arrivals_->lock);
    // Takes the whole batch and leaves an empty list, so that handlers run without the lock and
    // the next payload posts a new task.
    list.swap(arrivals_->list);
  }
  for (Arrival& arrival : list) HandleUserMessage(arrival);
}

void NetweorkClient::HandleUserMessage(const Arrival& arrival) {
  // A large payload is only logged; it is still decoded and handled.
  if (arrival.payload.size() > Network::PayloadWarningThresholdSize) {
    engine::LogError("PayloadIsTooLarge, {} bytes", arrival.payload.size());
  }
  std::shared_ptr<Record> record = Decode(arrival.payload);
  if (!record) return;
  // Answers are matched with the waiting request. Everything else goes straight to the handler,
  // without user data, and does not move the queue.
  if (record->GetRecordType().role == Role::Answer) {
    HandleAnswer(record, arrival.msgQueue);
  } else {
    Tell(record, nullptr);
  }
}

// Returns nullptr if the message is broken or its type is unknown. Reports that, but not an unknown type in
// compatibility mode.
std::shared_ptr<Record> NetweorkClient::Decode(std::string_view payload) {
  const RecordType* type = nullptr;
  std::int32_t id = 0;
  if (payload.size() >= kIdLength) {
    id = ReadId(payload);
    auto found = messageMap_.find(id);
    if (found != messageMap_.end()) type = found->second;
    if (!type && GameManager::EntryMeta->CompatibilityMode) return nullptr;
    if (!type) {
      std::string line = fmt::format("[OnReceived] Leave, unknown message, msgid:{}", id);
      NCon::LogError(line);
      Report(SystemResultCode::Network_UnknownMessage, line);
      return nullptr;
    }
  }
  try {
    // Thrown to share the reporting below. A payload of fewer than four bytes gets here without a
    // type and is reported with id 0 and an empty type name.
    if (!type) throw std::length_error("A payload without a message id");
    std::string_view body = payload.substr(kIdLength);
    std::shared_ptr<Record> record = ProtocolSerializerFactory::Create()->Deserialize(*type, body);
    // Counted only after decoding has succeeded. The size includes the message id.
    if (Network::EnableNetStats) NetStats::LogReceive(*type, static_cast<std::int32_t>(payload.size()));
    return record;
  } catch (const std::exception&) {
    std::string line =
        fmt::format("[OnReceived] Leave, cannot deserialize message, msgid:{}, msgtype:{}", id, type ? type->name : "");
    NCon::LogError(line);
    Report(SystemResultCode::Network_DeserialzationFailed, line, std::current_exception());
    return nullptr;
  }
}

// Gives the answer to the first request in the queue, whatever the answer's type is.
void NetweorkClient::HandleAnswer(const std::shared_ptr<Record>& record,
                                  const std::shared_ptr<MessageQueue>& msgQueue) {
  MessageItem head;
  {
    std::lock_guard guard(mqLock_);
    // An answer from an earlier connection must not touch the counters of the current one.
    if (msgQueue == state_.msgQueue) {
      state_.OnReceive();
      state_.msgSentNotRecv = false;  // before the handler, which may send the next request
    }
    // An old queue can still serve its answers. If the connection ends with A and B waiting and
    // A's answer has already arrived, A is taken from the old queue here and told, and the
    // disposal posted by Enter() then finds only B. If the disposal ran first, the queue is empty
    // and the answer is dropped.
    if (!msgQueue->empty()) {
      head = std::move(msgQueue->front());
      // Removed before the handler runs. If the handler sends a request, the next one in the queue
      // goes out at once, and the call to InternalSendQueue() below finds it marked as sent.
      msgQueue->pop_front();
    }
  }
  if (head.Req) Tell(record, head.UserData);
  {
    // Checked again, because the handler may have closed or reopened the session.
    std::lock_guard guard(mqLock_);
    if (msgQueue != state_.msgQueue) return;  // the answer's connection is over
  }
  InternalSendQueue();
}

// Calls the message handler. Logs its exceptions, so that the next message is still handled.
void NetweorkClient::Tell(const std::shared_ptr<Record>& record, const std::shared_ptr<IDisposable>& userData) {
  try {
    messageHandler_(record, userData);
  } catch (...) {
    engine::LogException(fmt::format("the handler of {}", record->GetRecordType().name));
    // After a normal return the user data is left to the handler; after an exception it is
    // disposed of here.
    if (userData) userData->Dispose();
  }
}

void NetweorkClient::Send(std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData) {
  {
    std::lock_guard guard(mqLock_);
    if (state_.connState == ConnectionState::Connected) {
      // Moving empties `request`, which is how the code below knows that it was queued. Callers
      // must therefore pass a request that isn't null.
      state_.msgQueue->push_back({std::move(request), std::move(userData)});
      state_.OnSend();
    }
  }
  if (request) {  // not queued, because there is no connection
    if (userData) userData->Dispose();
    return;
  }
  InternalSendQueue();
}

// Sends the head of the queue unless it is already under way. With A sent and B behind it, a call
// returns at once; when A's answer has removed A, the next call sends B. The loop goes round again
// only if a request could not be sent.
void NetweorkClient::InternalSendQueue() {
  for (;;) {
    std::shared_ptr<Kivra::ReqBase> request;
    {
      std::lock_guard guard(mqLock_);
      if (state_.msgQueue->empty() && state_.connState != ConnectionState::Disconnected) return;
      if (state_.connState != ConnectionState::Disconnected) {
        MessageItem& head = state_.msgQueue->front();
        // Testing and marking in one step under the lock keeps two threads from sending the same
        // request.
        if (std::exchange(head.IsSent, true)) return;
        request = head.Req;
      }
    }
    // Null here means that the session is disconnected; the queue was left untouched.
    if (!request) return NCon::LogError("[InternalSendQueue] connection closed");
    if (SendRequest(*request)) return;

    // The request was not sent and gets no answer. It is removed, and the next one is sent.
    MessageItem head;
    {
      std::lock_guard guard(mqLock_);
      // The queue may have been replaced while the lock was free. Then its items are left to the
      // disposal in Enter(), and `head` stays empty.
      if (!state_.msgQueue->empty() && state_.msgQueue->front().Req == request) {
        head = std::move(state_.msgQueue->front());
        state_.msgQueue->pop_front();
        // Takes back the OnSend() from Send(), so that a request without an answer does not count
        // as waiting.
        state_.OnReceive();
      }
    }
    // Called without the lock, so Dispose() may use this client.
    if (head.UserData) head.UserData->Dispose();
  }
}

// Returns false if the request must leave the queue because it could not be serialized or sent.
// True means that it was handed to the connection or that the connection has ended; in both cases
// InternalSendQueue() has nothing more to do.
bool NetweorkClient::SendRequest(const Kivra::ReqBase& request) {
  const RecordType& type = request.GetRecordType();
  // Logs and reports the failure and returns false, so that each failing path can return its
  // result directly.
  auto fail = [&](const char* verb, SystemResultCode code, std::exception_ptr exception) {
    std::string line = fmt::format("[InternalSendQueue] cannot {} message, msgid:{}, msgtype:{}", verb,
                                   MessageHash::ToId(type), type.name);
    NCon::LogError(line);
    Report(code, line, exception);
    return false;
  };
  std::string payload;
  try {
    payload = BuildPayload(request);
  } catch (const std::exception&) {
    return fail("serialize", SystemResultCode::Network_SerialzationFailed, std::current_exception());
  }
  {
    // Set before sending, because the answer may arrive before this thread goes on.
    std::lock_guard guard(mqLock_);
    // Update() measures the server's silence from this moment. A request that fails to serialize
    // returns earlier and never starts the measurement.
    state_.msgSentTime = engine::Clock::UtcNow();
    state_.msgSentNotRecv = true;
  }
  if (!conn_.Send(payload)) {
    if (!conn_.IsConnected()) return true;  // the connection has just ended, and its queue with it
    {
      std::lock_guard guard(mqLock_);
      // Nothing is under way, so Update() must not take the missing answer for a silent server.
      state_.msgSentNotRecv = false;
    }
    return fail("send", SystemResultCode::Network_SendFailed, nullptr);
  }
  // The size covers the message id and the record, but not the frame header that the connection
  // adds.
  if (Network::EnableNetStats) NetStats::LogSend(type, static_cast<std::int32_t>(payload.size()));
  return true;
}

// Sends at once on the calling thread, so a route can overtake requests that are still queued. No
// answer is expected: neither the latency count nor msgSentNotRecv changes, and a failure is
// reported without closing the session.
void NetweorkClient::SendRouteTo(const std::shared_ptr<Kivra::RouteBase>& route, P2POption /*option*/) {
  if (GetConnectionState() != ConnectionState::Connected) return;
  const RecordType& type = route->GetRecordType();
  std::string payload;
  try {
    payload = BuildPayload(*route);
  } catch (const std::exception&) {
    std::string line = fmt::format("[SendRoute] Leave, cannot serialize message, msgtype:{}", type.name);
    NCon::LogError(line);
    return Report(SystemResultCode::Network_SerialzationFailed, line, std::current_exception());
  }
  if (conn_.Send(payload)) {
    if (Network::EnableNetStats) NetStats::LogSend(type, static_cast<std::int32_t>(payload.size()));
    return;
  }
  if (!conn_.IsConnected()) return;  // the connection has just ended
  std::string line = fmt::format("[SendRoute] Leave, cannot send rmi message, msgtype:{}", type.name);
  NCon::LogError(line);
  Report(SystemResultCode::Network_SendRmiFailed, line);
}

// Must be called regularly, because the latency flags change nowhere else and a silent server is
// noticed only here.
void NetweorkClient::Update() {
  engine::DateTime now = engine::Clock::UtcNow();
  engine::TimeSpan sinceFocus = engine::Clock::UtcNow() - GameManager::applicationFocusedAt;
  bool isSilent = false;
  {
    std::lock_guard guard(mqLock_);
    double waiting = (now - state_.latencyCheckUpdatedAt).TotalSeconds();
    // An old timestamp alone means nothing: without a waiting message both flags go back to false.
    bool waits = state_.latencyCheckMsgCount > 0;
    state_.latencyWait = waits && waiting >= Network::WaitingSecForHighLatencyWait;
    state_.latencyAlert = waits && waiting >= Network::WaitingSecForHighLatencyAlert;
    // Silence counts only while a request is unanswered and the game has been back for more than
    // kSecondsAfterFocus. Three seconds after the return the session is kept however old the
    // request is, so that an answer held up in the background can still come in; ten seconds after
    // it, the age of the request decides.
    isSilent = state_.connState != ConnectionState::Disconnected && state_.msgSentNotRecv && !state_.isOffline &&
               // Below 0 if the device's clock was set back meanwhile.
               std::abs(sinceFocus.TotalSeconds()) > kSecondsAfterFocus &&
               (now - state_.msgSentTime).TotalSeconds() > Network::NetworkNotRespondingTimeInSec;
  }
  if (!isSilent) return;
  // Runs after the lock is released, since Close() takes it. It comes before the report, so that
  // the exception handler finds the session closed and can open it again.
  Close();
  Report(SystemResultCode::Network_NotResponding);
}

// Changes the state and gives up all waiting requests. State, queue and counters change under one
// lock, so that no other thread sees the new state with the old queue.
void NetweorkClient::Enter(ConnectionState connState) {
  auto msgQueue = std::make_shared<MessageQueue>();
  {
    std::lock_guard guard(mqLock_);
    state_.connState = connState;
    // After the swap the local pointer holds the old queue, which the lambda below keeps alive
    // until its user data is disposed of.
    state_.msgQueue.swap(msgQueue);
    state_.latencyCheckMsgCount = 0;
    state_.latencyCheckUpdatedAt = engine::Clock::UtcNow();
    state_.msgSentNotRecv = false;
  }
  auto dispose = [msgQueue] {
    // The items are moved out first, so the old queue is already empty if Dispose() calls back
    // into this client.
    for (MessageQueue items = std::exchange(*msgQueue, {}); MessageItem & item : items) {
      if (item.UserData) item.UserData->Dispose();
    }
  };
  // Runs on the main thread, after the answers that came before the connection's end.
  engine::MainThread::Is() ? dispose() : engine::MainThread::Post(dispose);
}

// Attaches the server's address and port, which stay known after a disconnection. The exception
// handler runs without the lock, so it may call this client, and on the caller's thread, which is
// the network's when OnError() or OnServerJoin() reports.
void NetweorkClient::Report(SystemResultCode code, std::string log, std::exception_ptr exception) {
  std::shared_ptr<SystemResultWithNetwork> result;
  {
    std::lock_guard guard(mqLock_);
    result = SystemResult::New(state_.serverAddr, state_.serverPort, code);
  }
  if (!log.empty()) result->SetLog(std::move(log));
  if (exception) result->SetException(std::move(exception));
  exceptionHandler_(std::move(result));
}
