/*
 * Carries bytes between a socket and the subclass that understands them. Receive reads a chunk,
 * lets Take consume whole messages and starts the next read. Send queues bytes, which SendNext
 * writes one after another. Pending reads and writes own a shared pointer to the connection, so it
 * lives until Close makes them fail. Listener keeps only weak pointers to the connections that it
 * has accepted.
 */
#include "sandbox/Connection.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "sandbox/Mischief.h"

#include <asio/io_context.hpp>
#include <asio/write.hpp>

#include <chrono>

using asio::ip::tcp;

namespace sandbox {
namespace {

constexpr std::size_t kMostConnections = 256;

asio::steady_timer::duration Seconds(double seconds) {
  return std::chrono::duration_cast<asio::steady_timer::duration>(std::chrono::duration<double>(seconds));
}

}  // namespace

void Connection::Receive() {
  socket_.async_read_some(asio::buffer(chunk_),
                          [self = shared_from_this()](const std::error_code& error, std::size_t length) {
                            if (error) return self->Close();
                            self->received_.append(self->chunk_.data(), length);
                            try {
                              // Bytes that Take does not count, such as the start of an incomplete
                              // message, stay and are offered again with the next chunk.
                              self->received_.erase(0, self->Take(self->received_));
                            } catch (const std::exception&) {
                              engine::LogException("Sandbox");
                              return self->Close();
                            }
                            self->Receive();
                          });
}

void Connection::Send(std::string bytes) {
  if (isFinishing_) return;
  sending_.push_back(std::move(bytes));
  // A size of 1 means that no write is running. Otherwise the running write goes on to these bytes
  // when it completes, because two writes at once could mix their bytes.
  if (sending_.size() == 1) SendNext();
}

void Connection::Send(std::string bytes, const Mischief& mischief, bool isLast) {
  if (mischief.IsSilent) return;
  // A cut answer of 100 bytes sends the first 50 and then hangs up, whatever `isLast` says.
  if (mischief.IsCut) bytes.resize(bytes.size() / 2);
  auto send = [self = shared_from_this(), isLast = isLast || mischief.IsCut](std::string& rest) {
    self->Send(std::move(rest));
    if (isLast) self->Finish();
  };
  if (mischief.Delay <= 0) return send(bytes);
  withheld_++;
  SendWhenDue([send, bytes = std::move(bytes)]() mutable { send(bytes); }, engine::Clock::RealTime() + mischief.Delay);
}

// Waits by the engine's clock, which a test may turn.
void Connection::SendWhenDue(std::function<void()> send, double due) {
  if (engine::Clock::RealTime() >= due) {
    withheld_--;
    return send();
  }
  // Looks again every 2 ms instead of waiting once for the whole delay, because the timer would
  // not notice a leap of the engine's clock. The callback holds the timer, which would otherwise
  // be destroyed and cancelled at once.
  auto timer = std::make_shared<asio::steady_timer>(socket_.get_executor(), Seconds(0.002));
  timer->async_wait([this, timer, send = std::move(send), due](const std::error_code& error) mutable {
    if (!error) SendWhenDue(std::move(send), due);  // `send` keeps the connection alive
  });
}

void Connection::SendNext() {
  // The buffer only points into the front string, so that is removed after the write. Adding to
  // the back of a deque leaves it in place.
  asio::async_write(socket_, asio::buffer(sending_.front()),
                    [self = shared_from_this()](const std::error_code& error, std::size_t) {
                      if (error) return self->Close();
                      self->sending_.pop_front();
                      if (!self->sending_.empty()) return self->SendNext();
                      if (self->isFinishing_) self->Close();
                    });
}

void Connection::Finish() {
  // From now on Send drops new bytes. If some are still queued, SendNext closes after the last of
  // them.
  isFinishing_ = true;
  if (sending_.empty()) Close();
}

// Can run more than once for a connection, as when a write fails and the pending read then fails
// too, so OnClosed must bear being repeated.
void Connection::Close() {
  std::error_code ignored;
  timer_.cancel();
  socket_.shutdown(tcp::socket::shutdown_both, ignored);
  socket_.close(ignored);
  OnClosed();
}

bool Connection::IsAlive() {
  if (!socket_.is_open()) return false;
  char next;
  std::error_code error;
  // Non-blocking, so that an idle client does not stall the thread; would_block then means that it
  // is still there. Peeking leaves the byte for the pending read.
  socket_.non_blocking(true, error);
  socket_.receive(asio::buffer(&next, 1), tcp::socket::message_peek, error);
  return !error || error == asio::error::would_block;
}

void Connection::Limit(double seconds) {
  // Setting a new expiry cancels the earlier wait, so a second limit replaces the first. The weak
  // pointer keeps the timer from prolonging the connection's life.
  timer_.expires_after(Seconds(seconds));
  timer_.async_wait([self = weak_from_this()](const std::error_code& error) {
    if (error) return;
    if (auto connection = self.lock()) connection->Close();
  });
}

Listener::Listener(asio::io_context& context, std::uint16_t port, Welcome welcome)
    : acceptor_(context, tcp::endpoint(asio::ip::address_v4::loopback(), port)), welcome_(std::move(welcome)) {
  Accept();
}

std::vector<std::shared_ptr<Connection>> Listener::Connections() {
  std::erase_if(connections_, [](auto& connection) { return connection.expired(); });
  std::vector<std::shared_ptr<Connection>> all;
  for (auto& connection : connections_) all.push_back(connection.lock());
  return all;
}

void Listener::Accept() {
  acceptor_.async_accept([this](const std::error_code& error, tcp::socket socket) {
    // Comes when the acceptor is destroyed along with the listener, so `this` must not be touched
    // any more.
    if (error == asio::error::operation_aborted) return;
    // Beyond the limit, the socket is closed as it goes out of scope, and accepting goes on.
    if (!error && Connections().size() < kMostConnections) {
      std::error_code ignored;
      socket.set_option(tcp::no_delay(true), ignored);
      auto connection = welcome_(std::move(socket));
      connections_.push_back(connection);
      connection->Start();
    }
    Accept();
  });
}

}  // namespace sandbox
