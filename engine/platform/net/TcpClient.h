#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <system_error>

namespace engine {

// Events of a TcpClient. They are called on the network thread, one at a time; the owner must pass them on to the main
// thread. Only when the owner calls Disconnect do OnDisconnecting and OnDisconnected run on the thread of that call.
class TcpEvents {
 public:
  // Called when the host name is resolved and the connection is attempted; Endpoint() returns the address.
  virtual void OnConnecting() {}
  virtual void OnConnected() {}
  virtual void OnDisconnecting() {}
  // Called once when the connection has ended or the attempt has failed.
  virtual void OnDisconnected() {}
  virtual void OnReceived(std::string_view bytes) { static_cast<void>(bytes); }
  // OnSent is called after `sent` bytes went out, while `pending` bytes still wait; OnEmpty when no more bytes wait.
  virtual void OnSent(std::int64_t sent, std::int64_t pending) { static_cast<void>(sent), static_cast<void>(pending); }
  virtual void OnEmpty() {}
  // Called before OnDisconnected. A connection that was refused, reset, aborted or closed by the peer is no error.
  virtual void OnError(const std::error_code& error) { static_cast<void>(error); }

 protected:
  ~TcpEvents() = default;
};

// A client with one TCP connection at a time. Its functions can be called from any thread, and from callbacks.
//
// The owner derives from TcpEvents and holds the client as its last member: the client's destructor closes the
// connection without calling an event, and waits for a callback that is running. So do not disconnect or destroy the
// client while holding a lock that a callback takes.
class TcpClient {
 public:
  struct Options {
    bool NoDelay = false;
    bool KeepAlive = false;
    // Seconds of silence before the first keep-alive probe, and seconds between two probes.
    int KeepAliveTime = 7200;
    int KeepAliveInterval = 75;
  };

  explicit TcpClient(TcpEvents& events);
  TcpClient(TcpEvents& events, const Options& options);
  ~TcpClient();
  TcpClient(const TcpClient&) = delete;

  // Resolves `host`, preferring its first IPv4 address, and connects to it, all within `timeOut` seconds. Returns false
  // if there already is a connection or an attempt.
  bool Connect(const std::string& host, int port, double timeOut = 30);
  // Closes the connection or ends the attempt. Waits for a callback that is running, unless called from one; no event
  // comes after this call. Returns false if there was neither a connection nor an attempt.
  bool Disconnect();
  // Queues the bytes for sending. Returns false if there is no connection.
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
