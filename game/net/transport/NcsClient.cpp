/*
 * Cuts a TCP byte stream into payloads and frames the outgoing ones. Connect() claims isBusy_,
 * which stays set until the start fails or OnDisconnected() runs, so there is one attempt or
 * connection at a time. Incoming bytes reach OnReceived(), which feeds them to Extract() frame by
 * frame and keeps an unfinished tail in pending_ for its next call. Events that concern the owner
 * end in Call(), which runs the handler if one is set and logs its exceptions.
 */
#include "game/net/transport/NcsClient.h"

#include "engine/platform/log/Log.h"

#include <algorithm>
#include <cctype>
#include <limits>
#include <utility>

namespace {

constexpr std::uint32_t kMagic = 0xF5D6FC1E;
constexpr std::size_t kHeaderLength = 8;
// In bytes. The largest towns take a few million.
constexpr std::int32_t kLongestPayload = 1 << 26;
constexpr engine::TcpClient::Options kOptions{
    .NoDelay = true, .KeepAlive = true, .KeepAliveTime = 300, .KeepAliveInterval = 10};
// In seconds. Callers of Connect() have their own time limits; this one only ends attempts for which nobody waits any
// more.
constexpr double kTimeOut = 120;

// Writes the low byte first, whatever the machine's byte order: 5 becomes 05 00 00 00.
// ReadNumber() is the inverse.
void Append(std::string& bytes, std::uint32_t number) {
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
}

std::uint32_t ReadNumber(std::string_view bytes) {
  std::uint32_t number = 0;
  // Needs at least four bytes. The cast to unsigned char keeps bytes from 0x80 up from being
  // sign-extended over the higher bits.
  for (int i = 3; i >= 0; i--) number = number << 8 | static_cast<unsigned char>(bytes[i]);
  return number;
}

bool IsBlank(std::string_view text) {
  return std::ranges::all_of(text, [](unsigned char c) { return std::isspace(c); });
}

}  // namespace

// client_ is the last member, so it is destroyed before the handlers and buffers that its events
// use.
NcsClient::NcsClient() : client_(*this, kOptions) {}

bool NcsClient::Connect(const std::string& address, int port) {
  if (port < 1 || port > 0xFFFF || IsBlank(address)) {
    engine::LogWarning("[NcsClient.Connect] invalid address or port, address:{}, port:{}", address, port);
    return false;
  }
  // The exchange lets one of several simultaneous callers through. address_ is written only after
  // that, so a refused call leaves the running attempt's address alone.
  if (isBusy_.exchange(true)) return false;
  hasAddress_ = false;
  address_ = address;
  if (client_.Connect(address, port, kTimeOut)) return true;
  isBusy_ = false;
  return false;
}

bool NcsClient::Disconnect() {
  engine::Log("[NcsClient.Disconnect] endpoint:{}", client_.Endpoint());
  return client_.Disconnect();
}

bool NcsClient::Send(std::string_view payload) {
  if (payload.size() > std::numeric_limits<std::int32_t>::max()) return false;
  std::string frame;
  frame.reserve(kHeaderLength + payload.size());
  Append(frame, kMagic);
  Append(frame, static_cast<std::uint32_t>(payload.size()));
  frame += payload;
  return client_.Send(std::move(frame));
}

NcsClient::Result NcsClient::Extract(std::string_view bytes, std::int64_t& consume) {
  consume = 0;
  // A frame is only taken when more than a header has arrived, even if its payload is empty.
  if (bytes.size() <= kHeaderLength) return Result::NeedMore;
  std::uint32_t magic = ReadNumber(bytes);
  // Read as signed, so a length of 0x80000000 or more turns negative and is refused below.
  auto length = static_cast<std::int32_t>(ReadNumber(bytes.substr(4)));
  if (magic != kMagic || length < 0 || length > kLongestPayload) {
    engine::LogWarning("[NcsClient.Extract] endpoint:{}, magic:{:X}", client_.Endpoint(), magic);
    return Result::InvalidMagic;
  }
  // The subtraction can't wrap, because more than a header is present here. With a length of 5, 12
  // bytes are too few, and 13 complete the frame and are consumed.
  if (bytes.size() - kHeaderLength < static_cast<std::size_t>(length)) return Result::NeedMore;
  Call("Extract", OnReceivedHandler, std::string(bytes.substr(kHeaderLength, length)));
  consume = static_cast<std::int64_t>(kHeaderLength) + length;
  return Result::Done;
}

void NcsClient::OnReceived(std::string_view bytes) {
  // Completes the unfinished frame, if there is one. Otherwise the frames are read from `bytes` without a copy.
  std::string continued = std::exchange(pending_, {});
  // Appends the new bytes to the saved beginning and points the view at the joined text, so
  // `continued` must outlive the loop.
  if (!continued.empty()) bytes = continued += bytes;
  Result result = Result::Done;
  while (result == Result::Done && !bytes.empty()) {
    std::int64_t consume = 0;
    result = Extract(bytes, consume);
    bytes.remove_prefix(static_cast<std::size_t>(consume));
  }
  if (result == Result::InvalidMagic || bytes.empty()) return;
  if (continued.empty()) {
    pending_ = bytes;
  } else {
    // `bytes` is now the tail of `continued`. Cutting off the consumed front leaves exactly that
    // tail: with 20 bytes joined and 13 consumed, the last 7 stay.
    continued.erase(0, continued.size() - bytes.size());
    pending_ = std::move(continued);
  }
}

void NcsClient::OnConnecting() {
  hasAddress_ = true;
  std::string endpoint = client_.Endpoint();
  engine::Log("[NcsClient.Connect] endpoint:{}, address:{}, port:{}", endpoint, address_,
              endpoint.substr(endpoint.rfind(':') + 1));
  engine::Log("[NcsClient.OnConnecting] endpoint:{}", endpoint);
}

void NcsClient::OnConnected() {
  pending_.clear();
  engine::Log("[NcsClient.OnConnected] endpoint:{}", client_.Endpoint());
  Call("OnConnected", OnConnectedHandler);
}

void NcsClient::OnDisconnecting() { engine::Log("[NcsClient.OnDisconnecting] endpoint:{}", client_.Endpoint()); }

void NcsClient::OnDisconnected() {
  pending_ = {};
  // Released before the handler runs, so that the handler can already call Connect() again.
  isBusy_ = false;
  engine::Log("[NcsClient.OnDisconnected] endpoint:{}", client_.Endpoint());
  Call("OnDisconnected", OnDisconnectedHandler);
}

void NcsClient::OnError(const std::error_code& error) {
  engine::LogWarning("[NcsClient.OnError] endpoint:{}, error:{}", client_.Endpoint(), error.message());
  Call("OnError", OnErrorHandler, error);
}

// Exceptions derived from std::exception stop here, so a failing handler does not interrupt the
// loop in OnReceived() or unwind into the network's code.
template <class Handler, class... Arguments>
void NcsClient::Call(const char* place, const Handler& handler, Arguments&&... arguments) {
  if (!handler) return;
  try {
    handler(std::forward<Arguments>(arguments)...);
  } catch (const std::exception& exception) {
    engine::LogWarning("[NcsClient.{}] endpoint:{}, handler exception: {}", place, client_.Endpoint(),
                       exception.what());
  }
}
