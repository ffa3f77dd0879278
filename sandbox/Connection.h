#pragma once

#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>

#include <array>
#include <cstddef>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace sandbox {

struct Mischief;

// A client's connection to one of the servers. It lives until either side hangs up, and is used only on the servers'
// thread.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  explicit Connection(asio::ip::tcp::socket socket) : socket_(std::move(socket)), timer_(socket_.get_executor()) {}
  virtual ~Connection() = default;
  Connection(const Connection&) = delete;

  virtual void Start() { Receive(); }
  void Send(std::string bytes);
  // Like the above, with the faults that `mischief` asks for. If `isLast`, hangs up after these bytes.
  void Send(std::string bytes, const Mischief& mischief, bool isLast = false);
  // Hangs up when all waiting bytes have been sent.
  void Finish();
  void Close();
  // Returns false as soon as the client has hung up, even before OnClosed is called.
  bool IsAlive();

 protected:
  // Called when bytes have come. Takes whole messages off the front of `bytes` and returns how many bytes they took.
  virtual std::size_t Take(std::string_view bytes) = 0;
  virtual void OnClosed() {}
  // Hangs up after this many seconds, unless LiftLimit is called before.
  void Limit(double seconds);
  void LiftLimit() { timer_.cancel(); }
  // Whether a delayed answer has yet to be sent.
  bool IsWithholding() const { return withheld_ > 0; }

 private:
  void Receive();
  void SendNext();
  void SendWhenDue(std::function<void()> send, double due);

  asio::ip::tcp::socket socket_;
  asio::steady_timer timer_;
  std::array<char, 64 << 10> chunk_;
  std::string received_;
  std::deque<std::string> sending_;
  bool isFinishing_ = false;
  int withheld_ = 0;
};

// Accepts the clients of one server, from this machine only.
class Listener {
 public:
  using Welcome = std::function<std::shared_ptr<Connection>(asio::ip::tcp::socket)>;

  // Port 0 takes any free port. Throws if the port is taken.
  Listener(asio::io_context& context, std::uint16_t port, Welcome welcome);

  std::uint16_t Port() const { return acceptor_.local_endpoint().port(); }
  std::vector<std::shared_ptr<Connection>> Connections();

 private:
  void Accept();

  asio::ip::tcp::acceptor acceptor_;
  Welcome welcome_;
  std::vector<std::weak_ptr<Connection>> connections_;
};

}  // namespace sandbox
