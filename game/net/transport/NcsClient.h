#pragma once

#include "engine/platform/net/TcpClient.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <system_error>

// A connection to one of the game's servers. Packs what is sent into frames, and cuts what arrives back into payloads:
//
//   1E FC D6 F5 | length, four bytes | payload
//
// The handlers are called on the network's thread, save that Disconnect tells OnDisconnectedHandler on its caller's.
class NcsClient final : public engine::TcpEvents {
 public:
  // How cutting one frame went.
  enum class Result { Done, NeedMore, InvalidMagic };

  NcsClient();

  // The name is resolved, and the connection made, while the caller goes on. False when the address cannot be one, or
  // there is a connection or an attempt already.
  bool Connect(const std::string& address, int port);
  // False when there was neither a connection nor an attempt.
  bool Disconnect();
  // False without a connection, and for what no frame can hold.
  bool Send(std::string_view payload);
  bool IsConnected() const { return client_.IsConnected(); }
  // Whether the last attempt came so far that an address was found for the name.
  bool HasAddress() const { return hasAddress_; }

  // Cuts a frame off the front, if there is a whole one, and hands its payload on. `consume` is how long it was.
  Result Extract(std::string_view bytes, std::int64_t& consume);

  // Set them before the first connection.
  std::function<void()> OnConnectedHandler;
  std::function<void()> OnDisconnectedHandler;
  std::function<void(const std::error_code&)> OnErrorHandler;
  std::function<void(std::string payload)> OnReceivedHandler;

  // For the connection.
  void OnConnecting() override;
  void OnConnected() override;
  void OnDisconnecting() override;
  void OnDisconnected() override;
  void OnReceived(std::string_view bytes) override;
  void OnError(const std::error_code& error) override;

 private:
  template <class Handler, class... Arguments>
  void Call(const char* place, const Handler& handler, Arguments&&... arguments);

  std::string address_;  // as it was asked for
  std::atomic<bool> isBusy_ = false;
  std::atomic<bool> hasAddress_ = false;
  std::string pending_;  // the beginning of a frame whose end has not arrived
  engine::TcpClient client_;
};
