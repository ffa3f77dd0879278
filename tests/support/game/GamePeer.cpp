/*
 * Plays the game's server on a loopback socket. A thread of its own accepts one connection at a
 * time, cuts the byte stream into frames, notes the name of each message and sends back what the
 * registered answer returns. The test's thread may send, hang up or stop meanwhile, so
 * connection_, received_ and the lookup in answers_ are guarded by lock_. A frame has eight bytes
 * of header, whose last four give the payload's length; the payload is a message ID of four bytes
 * and the serialized record.
 */
#include "tests/support/game/GamePeer.h"

#include "game/net/NetworkManager.h"
#include "game/net/transport/ThriftSerializer.h"
#include "schema/Registry.h"
#include "tests/support/RunUntil.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <stdexcept>
#include <utility>

static const engine::thrift::RecordType* FindType(std::int32_t id) {
  for (auto* type : Kivra::AllRecordTypes()) {
    // Passes over plain data records, so that one with the same number is not taken for the
    // message.
    if (type->messageId == id && type->role != engine::thrift::Role::Data) return type;
  }
  return nullptr;
}

// Writes the lowest byte first: 0x0102 becomes 02 01 00 00.
static void Append(std::string& bytes, std::uint32_t number) {
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
}

GamePeer::GamePeer() {
  listener_ = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t length = sizeof address;
  // The port is left at 0, so the system picks a free one, and getsockname() then tells which.
  // Listening starts before the thread does, so a client can connect as soon as the constructor
  // returns.
  if (bind(listener_, reinterpret_cast<sockaddr*>(&address), length) || listen(listener_, 8) ||
      getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length)) {
    throw std::runtime_error("The peer cannot listen");
  }
  port_ = ntohs(address.sin_port);
  thread_ = std::thread([this] { Serve(); });
}

GamePeer::~GamePeer() {
  Stop();
  thread_.join();
}

// Has to run on the thread that handles posted functions, because RunUntil() runs them while the
// connection is being made.
void GamePeer::BecomeTownServer() {
  NetworkManager& client = NetworkManager::Instance();
  client.OpenTownServer("127.0.0.1", port_);
  auto isConnected = [&] { return client.GetConnectionState(TSocketType::TS) == ConnectionState::Connected; };
  if (!RunUntil(isConnected)) throw std::runtime_error("The client does not reach the peer");
  client.SetInTown();
}

void GamePeer::Stop() {
  // Set before the shutdown, so that Serve() sees it when accept() returns.
  isStopped_ = true;
  shutdown(listener_, SHUT_RDWR);  // ends the wait in accept()
  std::lock_guard guard(lock_);
  if (connection_ >= 0) shutdown(connection_, SHUT_RDWR);
}

void GamePeer::Serve() {
  for (;;) {
    int connection = accept(listener_, nullptr, nullptr);
    if (isStopped_ || connection < 0) {
      if (connection >= 0) close(connection);
      close(listener_);
      return;
    }
    int on = 1;
    // Sends small frames at once instead of holding them back to join them with later ones.
    setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    {
      std::lock_guard guard(lock_);
      connection_ = connection;
    }
    connections_++;
    // Runs without the lock, as it blocks until the connection ends and Send() needs the lock
    // meanwhile.
    Read(connection);
    std::lock_guard guard(lock_);
    // Reset under the same lock as close(), so that SendBytes() cannot write to a descriptor that
    // is closed or already belongs to something else.
    connection_ = -1;
    close(connection);
  }
}

void GamePeer::Read(int connection) {
  std::string bytes;
  char block[64 << 10];
  for (;;) {
    ssize_t count = recv(connection, block, sizeof block, 0);
    if (count <= 0) return;
    bytes.append(block, static_cast<std::size_t>(count));
    // One recv() may bring several frames or only part of one. With a payload length of 10, a
    // frame is complete at 18 bytes; until then the rest stays in `bytes` for the next block.
    while (bytes.size() >= 8) {
      std::uint32_t length = 0;
      std::memcpy(&length, bytes.data() + 4, 4);
      if (bytes.size() < 8 + length) break;
      Handle(std::string_view(bytes).substr(8, length));
      // Only after Handle(), whose payload is a view into `bytes`.
      bytes.erase(0, 8 + length);
    }
  }
}

void GamePeer::Handle(std::string_view payload) {
  std::int32_t id = 0;
  std::memcpy(&id, payload.data(), 4);
  const engine::thrift::RecordType* type = FindType(id);
  // This is the peer's own thread, where an uncaught exception ends the whole test program.
  if (!type) throw std::runtime_error("An unknown message has reached the peer");
  std::string_view body = payload.substr(4);
  std::shared_ptr<Record> request = ProtocolSerializerFactory::Create()->Deserialize(*type, body);
  std::function<std::shared_ptr<Record>(const Record&)> answer;
  {
    // The answer is copied and the lock released before it is called, so an answer may itself use
    // Send() or Received(), and a slow one does not block the test.
    std::lock_guard guard(lock_);
    received_.emplace_back(type->ShortName());
    auto found = answers_.find(id);
    if (found != answers_.end()) answer = found->second;
  }
  // Without an answer, or if it returns null, the client gets no reply.
  std::shared_ptr<Record> record = answer ? answer(*request) : nullptr;
  if (record) Send(*record);
}

std::string GamePeer::Payload(const Record& record) {
  std::string payload;
  Append(payload, static_cast<std::uint32_t>(record.GetRecordType().messageId));
  ProtocolSerializerFactory::Create()->Serialize(payload, record);
  return payload;
}

std::string GamePeer::Frame(std::string_view payload) {
  std::string frame = "\x1E\xFC\xD6\xF5";
  Append(frame, static_cast<std::uint32_t>(payload.size()));
  return frame += payload;
}

void GamePeer::Send(const Record& record) { SendBytes(Frame(Payload(record))); }

void GamePeer::SendBytes(std::string_view bytes) {
  // Held until all bytes are out, so that frames from two threads do not mix. Without a connection
  // the bytes are dropped.
  std::lock_guard guard(lock_);
  while (!bytes.empty() && connection_ >= 0) {
    // send() may take only part of the bytes, so the loop goes on with the rest. MSG_NOSIGNAL
    // turns a closed connection into an error instead of a signal that would end the program.
    ssize_t count = send(connection_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (count <= 0) return;
    bytes.remove_prefix(static_cast<std::size_t>(count));
  }
}

void GamePeer::HangUp() {
  // Only the sending half is closed. The other half still reads what the client sends; otherwise the system would
  // discard data that is on its way to the client.
  std::lock_guard guard(lock_);
  if (connection_ >= 0) shutdown(connection_, SHUT_WR);
}

std::vector<std::string> GamePeer::Received() const {
  std::lock_guard guard(lock_);
  return received_;
}
