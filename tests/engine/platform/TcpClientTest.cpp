#include "engine/platform/net/TcpClient.h"

#include <gtest/gtest.h>
#include <asio.hpp>

#include <condition_variable>
#include <thread>

namespace engine {
namespace {

using asio::ip::tcp;

// A server that listens on a free port. The test itself accepts connections and sends the answers.
struct Server {
  asio::io_context Context;
  tcp::acceptor Acceptor{Context, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};

  int Port() const { return Acceptor.local_endpoint().port(); }
  tcp::socket Accept() { return Acceptor.accept(); }
};

// Notes each event as a letter: c for connecting, C for connected, E for an error, d for disconnecting, D for
// disconnected.
class Owner final : public TcpEvents {
 public:
  ~Owner() = default;

  void OnConnecting() override { Note('c'); }
  void OnConnected() override {
    EXPECT_TRUE(Client.IsConnected());
    Note('C');
    if (WhenConnected) WhenConnected();
  }
  void OnDisconnecting() override { Note('d'); }
  void OnDisconnected() override {
    EXPECT_FALSE(Client.IsConnected());
    Note('D');
  }
  void OnError(const std::error_code&) override { Note('E'); }
  void OnReceived(std::string_view bytes) override {
    std::lock_guard guard(lock_);
    received_ += bytes;
    changed_.notify_all();
  }

  // Waits until as many events have come as `told` has letters. Returns all events so far.
  std::string WaitFor(const std::string& told) {
    std::unique_lock guard(lock_);
    changed_.wait_for(guard, std::chrono::seconds(30), [&] { return told_.size() >= told.size(); });
    return told_;
  }
  std::string WaitForBytes(std::size_t count) {
    std::unique_lock guard(lock_);
    changed_.wait_for(guard, std::chrono::seconds(30), [&] { return received_.size() >= count; });
    return received_;
  }

  std::function<void()> WhenConnected;

 private:
  void Note(char event) {
    std::lock_guard guard(lock_);
    told_ += event;
    changed_.notify_all();
  }

  std::mutex lock_;
  std::condition_variable changed_;
  std::string told_, received_;

 public:
  TcpClient Client{*this, {.NoDelay = true, .KeepAlive = true, .KeepAliveTime = 300, .KeepAliveInterval = 10}};
};

TEST(TcpClient, CarriesBytesInOrderBothWays) {
  Server server;
  Owner owner;
  EXPECT_FALSE(owner.Client.Send("too early"));
  EXPECT_FALSE(owner.Client.Disconnect());
  ASSERT_TRUE(owner.Client.Connect("localhost", server.Port()));
  EXPECT_FALSE(owner.Client.Connect("localhost", server.Port()));
  tcp::socket peer = server.Accept();
  EXPECT_EQ(owner.WaitFor("cC"), "cC");
  EXPECT_EQ(owner.Client.Endpoint(), "127.0.0.1:" + std::to_string(server.Port()));

  std::string sent;
  for (int i = 0; i < 5000; i++) {
    std::string piece = std::to_string(i) + std::string(100, ' ');
    ASSERT_TRUE(owner.Client.Send(piece));
    sent += piece;
  }
  std::string arrived(sent.size(), '\0');
  asio::read(peer, asio::buffer(arrived));
  EXPECT_EQ(arrived, sent);
  asio::write(peer, asio::buffer(sent));
  EXPECT_EQ(owner.WaitForBytes(sent.size()), sent);

  peer.close();
  EXPECT_EQ(owner.WaitFor("cCdD"), "cCdD");
  EXPECT_FALSE(owner.Client.Send("too late"));
}

TEST(TcpClient, EveryAttemptHasAnEnd) {
  asio::io_context context;
  tcp::acceptor deaf(context, tcp::v4());
  deaf.bind({asio::ip::address_v4::loopback(), 0});  // reserves a port, but does not listen yet
  Owner refused;
  ASSERT_TRUE(refused.Client.Connect("127.0.0.1", deaf.local_endpoint().port()));
  EXPECT_EQ(refused.WaitFor("cdD"), "cdD");

  Owner unknown;
  ASSERT_TRUE(unknown.Client.Connect("not a name", 80));
  EXPECT_EQ(unknown.WaitFor("EdD"), "EdD");

  // A client gets no answer at all when the server's queue is full.
  deaf.listen(0);
  tcp::socket first(context);
  first.connect(deaf.local_endpoint());
  Owner second;
  second.Client.Connect("127.0.0.1", deaf.local_endpoint().port(), 0.2);
  EXPECT_EQ(second.WaitFor("cEdD"), "cEdD");
}

TEST(TcpClient, CanBeClosedAndReopenedFromItsCallbacks) {
  Server server;
  int connections = 0;  // outlives the owner, whose last callback may still be running
  Owner owner;
  owner.WhenConnected = [&] {
    EXPECT_TRUE(owner.Client.Disconnect());
    EXPECT_FALSE(owner.Client.Disconnect());
    bool again = ++connections < 3 && owner.Client.Connect("127.0.0.1", server.Port());
    EXPECT_EQ(again, connections < 3);
  };
  owner.Client.Connect("127.0.0.1", server.Port());
  EXPECT_EQ(owner.WaitFor("cCdDcCdDcCdD"), "cCdDcCdDcCdD");
}

// The owner is destroyed while it receives bytes. No callback may reach it afterwards.
TEST(TcpClient, CanBeDestroyedAtAnyMoment) {
  Server server;
  std::thread peer([&] {
    std::string bytes(100000, 'x');
    for (int i = 0; i < 60; i++) {
      tcp::socket socket = server.Accept();
      std::error_code error;
      while (!error) asio::write(socket, asio::buffer(bytes), error);
    }
  });
  for (int i = 0; i < 60; i++) {
    Owner owner;
    owner.Client.Connect("127.0.0.1", server.Port());
    owner.WaitForBytes(static_cast<std::size_t>(i) * 10000 + 1);
    if (i % 2 == 0) owner.Client.Disconnect();
  }
  peer.join();

  auto* owner = new Owner;
  std::atomic<bool> gone = false;
  owner->WhenConnected = [flag = &gone, owner] {
    auto* done = flag;  // a copy, because the captured `flag` is deleted with the owner
    delete owner;
    *done = true;
  };
  owner->Client.Connect("127.0.0.1", server.Port());
  while (!gone) std::this_thread::yield();
}

}  // namespace
}  // namespace engine
