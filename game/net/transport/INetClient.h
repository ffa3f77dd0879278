#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Kivra {
class ReqBase;
class RouteBase;
}  // namespace Kivra

// The dispatch server (DS), which assigns players to town servers, and the town server (TS).
enum class TSocketType : std::int32_t { DS = 0, TS = 1 };

enum class ConnectionState : std::int32_t { Disconnected = 0, Connected = 1, Connecting = 2 };

// How to send a route. Both options send it in the same, reliable way.
enum class P2POption : std::int32_t { ReliableSend = 0, UnreliableSend = 1 };

// Data that goes with a request and comes back with its answer. Dispose() is called if no answer will come.
class IDisposable {
 public:
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

// The session with one server, as the network manager uses it.
class INetClient {
 public:
  virtual ~INetClient() = default;

  virtual ConnectionState GetConnectionState() const = 0;
  virtual bool IsOffline() const = 0;
  virtual bool IsHighLatency() const = 0;
  virtual void Open(const std::string& address, std::int32_t port) = 0;
  virtual void Close() = 0;
  // Drops the messages that have arrived but were not handled yet. Called when the game is unloaded.
  virtual void DropArrivals() = 0;
  // Closes the connection for good. Open() fails afterwards.
  virtual void Quit() = 0;
  virtual void OnApplicationFocus(bool focus) = 0;
  virtual void Send(std::shared_ptr<Kivra::ReqBase> request, std::shared_ptr<IDisposable> userData) = 0;
  virtual void SendRouteTo(const std::shared_ptr<Kivra::RouteBase>& route, P2POption option) = 0;
  virtual void Update() = 0;
  virtual void PrintStats() = 0;
};
