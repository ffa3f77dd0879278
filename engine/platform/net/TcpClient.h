#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// What a connection tells its owner. Everything comes on the network's own thread, one call at a time, and is for the
// owner to hand to the main thread; only Disconnect tells OnDisconnecting and OnDisconnected on the thread that calls
// it.
class TcpEvents {
 public:
  // The name was resolved and the address is tried; Endpoint() tells it.
  virtual void OnConnecting() {}
  virtual void OnConnected() {}
  virtual void OnDisconnecting() {}
  // The connection is gone, or the attempt has failed. Once for every Connect that returned true.
  virtual void OnDisconnected() {}
  virtual void OnReceived(std::string_view bytes) { static_cast<void>(bytes); }
  // So many bytes went out, so many still wait; then that none waits any more.
  virtual void OnSent(std::int64_t sent, std::int64_t pending) { static_cast<void>(sent), static_cast<void>(pending); }
  virtual void OnEmpty() {}
  // Comes before OnDisconnected. A connection that was refused, reset, aborted or closed by the peer is no error.
  virtual void OnError(const std::error_code& error) { static_cast<void>(error); }

 protected:
  ~TcpEvents() = default;
};

// One TCP connection after another to a server. Any thread may call, the callbacks too.
//
// The owner derives from TcpEvents and holds the client as its last member: the client's destructor closes the
// connection without a word and waits for a callback that is running. So whoever disconnects or destroys it must not
// hold a lock that a callback takes.
class TcpClient {
 public:
  struct Options {
    bool NoDelay = false;
    bool KeepAlive = false;
    // Seconds of silence before the first probe, and between two.
    int KeepAliveTime = 7200;
    int KeepAliveInterval = 75;
  };

  explicit TcpClient(TcpEvents& events);
  TcpClient(TcpEvents& events, const Options& options);
  ~TcpClient();
  TcpClient(const TcpClient&) = delete;

  // Resolves the name, prefers its first IPv4 address, and connects to it; all of that within so many seconds.
  // False when there is a connection or an attempt already.
  bool Connect(const std::string& host, int port, double timeOut = 30);
  // Waits for a callback that is running, unless it is called from one; nothing comes after it. False when there was
  // neither a connection nor an attempt.
  bool Disconnect();
  // Queues the bytes behind those that still wait. False without a connection.
  bool Send(std::string bytes);

  // Already true in OnConnected and already false in OnDisconnected.
  bool IsConnected() const;
  // Address and port of the last connection or attempt, as in 127.0.0.1:80.
  std::string Endpoint() const;

 private:
  struct State;
  std::shared_ptr<State> state_;
};

}  // namespace engine
