/*
 * Plays the client's side of two protocols over loopback TCP: binary frames for a game server and
 * HTTP for a web server. Send and Receive put frames on top of Write and Read. AskWeb opens a
 * fresh connection per request, and AskEntryPoint carries the same record encoding over it, with
 * the message id in a header instead of a frame. Both ways back end in Decode, which picks the
 * record type by id.
 */
#include "tests/sandbox/ScriptedClient.h"

#include "engine/thrift/Protocol.h"
#include "schema/Registry.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using engine::thrift::Record;

namespace {

constexpr std::uint32_t kMagic = 0xF5D6FC1E;

// Host byte order, not network order, so both ends must agree on it.
std::string Number(std::uint32_t value) { return {reinterpret_cast<const char*>(&value), sizeof value}; }

// Looks at the first four bytes and ignores the rest, so callers may pass a whole payload.
std::uint32_t Number(std::string_view bytes) {
  std::uint32_t value = 0;
  if (bytes.size() < sizeof value) throw std::runtime_error("The server hung up");
  std::memcpy(&value, bytes.data(), sizeof value);
  return value;
}

std::shared_ptr<Record> Decode(std::uint32_t id, std::string_view bytes) {
  auto types = Kivra::ArrivingTypes();
  auto type = std::ranges::find(types, static_cast<std::int32_t>(id), [](auto* one) { return one->messageId; });
  if (type == types.end()) throw std::runtime_error("An unknown record came");
  auto record = (*type)->Make();
  engine::thrift::Reader reader(bytes);
  record->Read(reader);
  return record;
}

std::string Encode(const Record& record) {
  engine::thrift::Writer writer;
  record.Write(writer);
  return std::string(writer.Bytes());
}

}  // namespace

ScriptedClient::ScriptedClient(std::uint16_t port) : socket_(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  // Without a timeout, a silent server would block recv, and the test with it, for good.
  timeval patience{20, 0};
  ::setsockopt(socket_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(port);
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  // A constructor that throws gets no destructor call, so the socket is closed here.
  if (::connect(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) {
    ::close(socket_);
    throw std::runtime_error("Nobody listens there");
  }
}

ScriptedClient::~ScriptedClient() { ::close(socket_); }

void ScriptedClient::Write(std::string_view bytes) {
  while (!bytes.empty()) {
    // send may take less than it is given. MSG_NOSIGNAL turns a closed peer into an error here
    // instead of a SIGPIPE that ends the test.
    auto length = ::send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (length <= 0) return;
    bytes.remove_prefix(static_cast<std::size_t>(length));
  }
}

std::string ScriptedClient::Read(std::size_t length) {
  std::string bytes;
  char chunk[64 << 10];
  while (bytes.size() < length) {
    // The limit keeps bytes of the next frame in the socket.
    auto more = ::recv(socket_, chunk, std::min(sizeof chunk, length - bytes.size()), 0);
    if (more < 0 && (errno == EAGAIN || errno == EWOULDBLOCK)) throw std::runtime_error("The server says nothing");
    if (more <= 0) break;
    bytes.append(chunk, static_cast<std::size_t>(more));
  }
  return bytes;
}

void ScriptedClient::Send(const Record& record) {
  // The length counts the id too: a record of 10 bytes gives length 14 and 22 bytes in all.
  std::string bytes = Number(static_cast<std::uint32_t>(record.GetRecordType().messageId)) + Encode(record);
  Write(Number(kMagic) + Number(static_cast<std::uint32_t>(bytes.size())) + bytes);
}

std::shared_ptr<Record> ScriptedClient::Receive() {
  std::string header = Read(8);
  if (Number(header) != kMagic) throw std::runtime_error("No frame came");
  std::uint32_t length = Number(std::string_view(header).substr(4));
  std::string payload = Read(length);
  if (payload.size() < length) throw std::runtime_error("The server hung up in the middle");
  return Decode(Number(payload), std::string_view(payload).substr(4));
}

WebReply AskWeb(std::uint16_t port, const std::string& method, const std::string& path, const std::string& headers,
                const std::string& body) {
  ScriptedClient client(port);
  client.Write(fmt::format("{} {} HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: {}\r\n{}\r\n{}", method, path,
                           body.size(), headers, body));
  // Asks for more than is expected, so it reads until the server closes the connection.
  std::string text = client.Read(64 << 20);
  std::size_t head = text.find("\r\n\r\n");
  if (head == text.npos) return {};
  // In "HTTP/1.1 200 OK" the status begins at 9. Head keeps its last line break.
  return {std::stoi(text.substr(9, 3)), text.substr(0, head + 2), text.substr(head + 4)};
}

std::shared_ptr<Record> AskEntryPoint(std::uint16_t port, const Record& request) {
  auto reply =
      AskWeb(port, "POST", "/entry",
             fmt::format("X-MessageId: {}\r\nAccept: application/x-thrift\r\n", request.GetRecordType().messageId),
             Encode(request));
  std::size_t id = reply.Head.find("X-MessageId: ");
  if (reply.Status != 200 || id == reply.Head.npos) return nullptr;
  // stol stops at the line break after the number.
  return Decode(static_cast<std::uint32_t>(std::stol(reply.Head.substr(id + 13))), reply.Body);
}
