#pragma once

#include "engine/platform/net/TcpClient.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <system_error>

// A connection to one of the game's servers. Packs payloads into frames for sending, and unpacks the frames that
// arrive:
//
//   1E FC D6 F5 | length, four bytes | payload
//
// The handlers are called on the network's thread. Only OnDisconnectedHandler may also be called on the thread that
// calls Disconnect().
class NcsClient final : public engine::TcpEvents {
 public:
  // The result of Extract().
  enum class Result { Done, NeedMore, InvalidMagic };

  NcsClient();

  // Starts to resolve the name and to connect, and returns at once. Returns false if the address or port is invalid, or
  // if there is a connection or an attempt already.
  bool Connect(const std::string& address, int port);
  // Returns false if there was neither a connection nor an attempt.
  bool Disconnect();
  // Returns false without a connection, and if the payload is too long for a frame.
  bool Send(std::string_view payload);
  bool IsConnected() const { return client_.IsConnected(); }
  // Returns whether the latest attempt has found an address for the server's name.
  bool HasAddress() const { return hasAddress_; }

  // Calls OnReceivedHandler with the payload of the first frame, if that frame is complete. `consume` becomes the
  // length of the frame, or 0.
  Result Extract(std::string_view bytes, std::int64_t& consume);

  // Set these before the first connection.
  std::function<void()> OnConnectedHandler;
  std::function<void()> OnDisconnectedHandler;
  std::function<void(const std::error_code&)> OnErrorHandler;
  std::function<void(std::string payload)> OnReceivedHandler;

  // Called by the TCP connection.
  void OnConnecting() override;
  void OnConnected() override;
  void OnDisconnecting() override;
  void OnDisconnected() override;
  void OnReceived(std::string_view bytes) override;
  void OnError(const std::error_code& error) override;

 private:
  template <class Handler, class... Arguments>
  void Call(const char* place, const Handler& handler, Arguments&&... arguments);

  std::string address_;  // as given to Connect()
  std::atomic<bool> isBusy_ = false;
  std::atomic<bool> hasAddress_ = false;
  std::string pending_;  // the beginning of a frame whose end has not arrived
  engine::TcpClient client_;
};
