#include "engine/platform/net/TcpClient.h"

#include "engine/platform/log/Log.h"

#include <asio.hpp>

#include <array>
#include <chrono>
#include <mutex>
#include <thread>

namespace engine {
namespace {

using asio::ip::tcp;

// The thread that all connections share.
class ConnectionThread {
 public:
  static asio::io_context& Context() {
    // Stopped when the process ends, but never destroyed, because that would wait for name lookups, which cannot be
    // cancelled.
    static ConnectionThread& network = *new ConnectionThread;
    static const struct Stopper {
      ~Stopper() {
        network.context_.stop();
        network.thread_.join();
      }
    } stopper;
    return network.context_;
  }

 private:
  ConnectionThread() : work_(asio::make_work_guard(context_)), thread_([this] { context_.run(); }) {}

  asio::io_context context_{1};
  asio::executor_work_guard<asio::io_context::executor_type> work_;
  std::thread thread_;
};

// Whether this is an ordinary end of a connection and no error.
bool IsOrdinary(const std::error_code& error) {
  return error == asio::error::connection_aborted || error == asio::error::connection_refused ||
         error == asio::error::connection_reset || error == asio::error::eof || error == asio::error::broken_pipe ||
         error == asio::error::operation_aborted || error == asio::error::shut_down;
}

// A connection or an attempt at one. Only the network thread uses it, except for the bytes that wait to be sent.
struct Connection {
  explicit Connection(asio::io_context& context) : Resolver(context), Socket(context), Limit(context) {}

  void Close() {
    std::error_code ignored;
    Resolver.cancel();
    Limit.cancel();
    Socket.shutdown(tcp::socket::shutdown_both, ignored);
    Socket.close(ignored);
  }

  tcp::resolver Resolver;
  tcp::socket Socket;
  asio::steady_timer Limit;
  std::array<char, 64 << 10> Received;
  std::string Sending;
  // TcpClient::State::Lock protects `Waiting` and `IsSending`.
  std::string Waiting;
  bool IsSending = false;
};

}  // namespace

// The client's state, which the network thread shares, because the client may be destroyed at any moment.
struct TcpClient::State : std::enable_shared_from_this<State> {
  using Link = std::shared_ptr<Connection>;

  // Locked while a callback runs, so that callbacks on different threads run one after the other. Recursive, because a
  // callback may close or destroy its client. Always locked before `Lock`.
  std::recursive_mutex Telling;
  TcpEvents* Events = nullptr;

  std::mutex Lock;
  Options Settings;
  // The current connection or attempt. Events of earlier ones are dropped.
  Link Current;
  bool IsConnected = false;
  // The connection is closed, but OnDisconnecting has not been called yet.
  bool IsClosing = false;
  std::string Endpoint;

  bool IsCurrent(const Link& link) {
    std::lock_guard guard(Lock);
    return Current == link;
  }

  bool IsUp() {
    std::lock_guard guard(Lock);
    return IsConnected;
  }

  template <class... Parameters, class... Arguments>
  void Run(void (TcpEvents::*event)(Parameters...), Arguments... arguments) {
    if (!Events) return;
    try {
      (Events->*event)(arguments...);
    } catch (...) {
      LogException("TcpClient");
    }
  }

  // Calls an event on the network thread if `link` is the current connection. Returns whether it still is after the
  // event.
  template <class... Parameters, class... Arguments>
  bool Tell(const Link& link, void (TcpEvents::*event)(Parameters...), Arguments... arguments) {
    std::lock_guard telling(Telling);
    if (!IsCurrent(link)) return false;
    Run(event, arguments...);
    return IsCurrent(link);
  }

  // Closes the current connection or attempt, whose later events are dropped. Returns false if there is none.
  bool Close() {
    std::lock_guard guard(Lock);
    if (!Current) return false;
    asio::post(ConnectionThread::Context(), [link = std::move(Current)] { link->Close(); });
    Current = nullptr;
    IsConnected = false;
    return IsClosing = true;
  }

  // Closes the connection and calls OnDisconnecting and OnDisconnected, after any callback that is still running. If
  // two threads end the same connection, only one of them calls the events, and the other gets false.
  bool End() {
    Close();
    std::lock_guard telling(Telling);
    {
      std::lock_guard guard(Lock);
      if (!std::exchange(IsClosing, false)) return false;
    }
    Run(&TcpEvents::OnDisconnecting);
    Run(&TcpEvents::OnDisconnected);
    return true;
  }

  void Fail(const Link& link, const std::error_code& error) {
    std::lock_guard telling(Telling);
    if (!IsCurrent(link)) return;
    if (!IsOrdinary(error) && !Tell(link, &TcpEvents::OnError, error)) return;
    End();
  }

  void Resolve(const Link& link, const std::string& host, int port, double timeOut) {
    link->Limit.expires_after(std::chrono::milliseconds(static_cast<std::int64_t>(timeOut * 1000)));
    link->Limit.async_wait([self = shared_from_this(), link](std::error_code error) {
      // The connection may have succeeded just as the time ran out.
      if (!error && !self->IsUp()) self->Fail(link, asio::error::timed_out);
    });
    // A numeric address needs no lookup, so it must not queue behind the lookups of other connections.
    std::error_code isName;
    auto number = asio::ip::make_address(host, isName);
    if (!isName) {
      tcp::endpoint address(number, static_cast<asio::ip::port_type>(port));
      return asio::post(ConnectionThread::Context(),
                        [self = shared_from_this(), link, address] { self->Reach(link, address); });
    }
    link->Resolver.async_resolve(host, std::to_string(port), tcp::resolver::numeric_service,
                                 [self = shared_from_this(), link](std::error_code error, auto found) {
                                   if (error) return self->Fail(link, error);
                                   tcp::endpoint address = *found.begin();
                                   for (auto& entry : found) {
                                     if (!entry.endpoint().address().is_v4()) continue;
                                     address = entry.endpoint();
                                     break;
                                   }
                                   self->Reach(link, address);
                                 });
  }

  void Reach(const Link& link, const tcp::endpoint& address) {
    {
      std::lock_guard guard(Lock);
      if (Current != link) return;
      Endpoint = address.address().to_string() + ":" + std::to_string(address.port());
    }
    if (!Tell(link, &TcpEvents::OnConnecting)) return;
    link->Socket.async_connect(address, [self = shared_from_this(), link](std::error_code error) {
      if (!error) error = self->Configure(link->Socket);
      if (error) return self->Fail(link, error);
      link->Limit.cancel();
      {
        std::lock_guard guard(self->Lock);
        if (self->Current != link) return;
        self->IsConnected = true;
      }
      if (self->Tell(link, &TcpEvents::OnConnected)) self->Receive(link);
    });
  }

  std::error_code Configure(tcp::socket& socket) const {
    using KeepAliveTime = asio::detail::socket_option::integer<IPPROTO_TCP, TCP_KEEPIDLE>;
    using KeepAliveInterval = asio::detail::socket_option::integer<IPPROTO_TCP, TCP_KEEPINTVL>;
    std::error_code error;
    socket.set_option(tcp::no_delay(Settings.NoDelay), error);
    if (!error) socket.set_option(asio::socket_base::keep_alive(Settings.KeepAlive), error);
    if (!error && Settings.KeepAlive) socket.set_option(KeepAliveTime(Settings.KeepAliveTime), error);
    if (!error && Settings.KeepAlive) socket.set_option(KeepAliveInterval(Settings.KeepAliveInterval), error);
    return error;
  }

  void Receive(const Link& link) {
    link->Socket.async_read_some(asio::buffer(link->Received),
                                 [self = shared_from_this(), link](std::error_code error, std::size_t length) {
                                   if (error) return self->Fail(link, error);
                                   std::string_view bytes(link->Received.data(), length);
                                   if (self->Tell(link, &TcpEvents::OnReceived, bytes)) self->Receive(link);
                                 });
  }

  void SendWaiting(const Link& link) {
    {
      std::lock_guard guard(Lock);
      link->Sending.clear();
      link->Sending.swap(link->Waiting);
      link->IsSending = !link->Sending.empty();
      if (!link->IsSending) return;
    }
    asio::async_write(link->Socket, asio::buffer(link->Sending),
                      [self = shared_from_this(), link](std::error_code error, std::size_t length) {
                        if (error) return self->Fail(link, error);
                        self->TellSent(link, length);
                      });
  }

  void TellSent(const Link& link, std::size_t length) {
    std::size_t pending = 0;
    {
      std::lock_guard guard(Lock);
      pending = link->Waiting.size();
    }
    auto sent = static_cast<std::int64_t>(length), left = static_cast<std::int64_t>(pending);
    bool counts = Tell(link, &TcpEvents::OnSent, sent, left) && (left > 0 || Tell(link, &TcpEvents::OnEmpty));
    if (counts) SendWaiting(link);
  }
};

TcpClient::TcpClient(TcpEvents& events) : TcpClient(events, Options()) {}

TcpClient::TcpClient(TcpEvents& events, const Options& options) : state_(std::make_shared<State>()) {
  state_->Events = &events;
  state_->Settings = options;
}

TcpClient::~TcpClient() {
  state_->Close();
  std::lock_guard telling(state_->Telling);
  state_->Events = nullptr;
}

bool TcpClient::Connect(const std::string& host, int port, double timeOut) {
  auto link = std::make_shared<Connection>(ConnectionThread::Context());
  {
    std::lock_guard guard(state_->Lock);
    if (state_->Current || state_->IsClosing) return false;
    state_->Current = link;
    state_->Endpoint = host + ":" + std::to_string(port);
  }
  asio::post(ConnectionThread::Context(),
             [state = state_, link, host, port, timeOut] { state->Resolve(link, host, port, timeOut); });
  return true;
}

bool TcpClient::Disconnect() {
  // A callback may destroy this client, so the state is kept until this call ends.
  std::shared_ptr<State> state = state_;
  return state->End();
}

bool TcpClient::Send(std::string bytes) {
  std::lock_guard guard(state_->Lock);
  if (!state_->IsConnected) return false;
  std::shared_ptr<Connection>& link = state_->Current;
  link->Waiting += bytes;
  if (!link->IsSending) {
    link->IsSending = true;
    asio::post(link->Socket.get_executor(), [state = state_, link] { state->SendWaiting(link); });
  }
  return true;
}

bool TcpClient::IsConnected() const { return state_->IsUp(); }

std::string TcpClient::Endpoint() const {
  std::lock_guard guard(state_->Lock);
  return state_->Endpoint;
}

}  // namespace engine
