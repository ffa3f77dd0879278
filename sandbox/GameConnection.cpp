/*
 * Cuts the incoming bytes into frames, has each request answered and sends the answer, followed by
 * the notifications that arose meanwhile. Take finds the frames and hands each payload to
 * TakePayload, which applies the faults that the reply asks for. Two buffers keep the order:
 * following_ collects notifications while a request is handled, and late_ collects records behind
 * an answer that the agenda delays.
 */
#include "sandbox/GameConnection.h"

#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"
#include "sandbox/Servers.h"

#include <fmt/format.h>

namespace sandbox {
namespace {

constexpr std::uint32_t kMagic = 0xF5D6FC1E;
constexpr std::size_t kHeaderLength = 8;
// The number of a request, and the stop byte of a record without fields.
constexpr std::size_t kShortestPayload = 5;
constexpr std::size_t kLongestPayload = 1 << 20;

std::uint32_t ReadNumber(std::string_view bytes) {
  std::uint32_t number = 0;
  // The lowest byte comes first, so kMagic travels as 1E FC D6 F5. Without the cast to unsigned
  // char, a byte such as F5 could be negative and spoil the higher bits.
  for (int i = 0; i < 4; i++) number |= std::uint32_t{static_cast<unsigned char>(bytes[i])} << 8 * i;
  return number;
}

void WriteNumber(std::string& bytes, std::uint32_t number) {
  for (int i = 0; i < 4; i++) bytes += static_cast<char>(number >> 8 * i);
}

}  // namespace

std::string Frame(const engine::thrift::Record& record) {
  engine::thrift::Writer writer;
  record.Write(writer);
  std::string frame;
  WriteNumber(frame, kMagic);
  // The length counts the number of the record type and the record, but not the magic or itself: a
  // record of 10 bytes has the length 14 in a frame of 22.
  WriteNumber(frame, static_cast<std::uint32_t>(4 + writer.Bytes().size()));
  WriteNumber(frame, static_cast<std::uint32_t>(record.GetRecordType().messageId));
  return frame += writer.Bytes();
}

GameConnection::GameConnection(asio::ip::tcp::socket socket, Servers& servers, const Answers& answers)
    : Connection(std::move(socket)), answers_(answers), caller_(servers, this) {}

void GameConnection::Send(const engine::thrift::Record& record) {
  if (!late_) return Send(Frame(record));
  *late_ += Frame(record);
}

void GameConnection::Notify(const engine::thrift::Record& record) {
  if (!following_) return Send(record);
  *following_ += Frame(record);
}

void GameConnection::OnClosed() {
  // The session may belong to a newer connection of the same player by now. Closing this one must
  // not end it then.
  if (caller_.Player && caller_.Session().Connection.lock().get() == this)
    caller_.Servers.Sessions.Leave(*caller_.Player);
}

std::size_t GameConnection::Take(std::string_view bytes) {
  std::size_t taken = 0;
  isAsking_ = false;
  caller_.Request = {};
  while (bytes.size() - taken >= kHeaderLength) {
    std::string_view rest = bytes.substr(taken);
    std::uint32_t magic = ReadNumber(rest), length = ReadNumber(rest.substr(4));
    if (magic != kMagic || length < kShortestPayload || length > kLongestPayload) {
      caller_.Complain(fmt::format("No frame begins with {:08X} and the length {}", magic, length));
      Close();
      // After a bad header nobody can tell where the next frame begins, so all bytes are dropped.
      return bytes.size();
    }
    // The frame is incomplete. Its bytes are not counted as taken and come again with the next
    // chunk.
    if (rest.size() - kHeaderLength < length) break;
    TakePayload(rest.substr(kHeaderLength, length));
    taken += kHeaderLength + length;
  }
  return taken;
}

void GameConnection::TakePayload(std::string_view payload) {
  // kShortestPayload ensures that the four bytes of the number are there.
  auto id = static_cast<std::int32_t>(ReadNumber(payload));
  // From here until the exchange below, Notify collects frames instead of sending them.
  following_.emplace();
  Reply reply = caller_.Servers.Answer(answers_, id, payload.substr(4), caller_);
  std::string following = *std::exchange(following_, std::nullopt);
  if (!reply.Answer) return;

  // Requests that come together were sent without waiting for the answer.
  if (isAsking_ || wasSilent_ || late_ || IsWithholding())
    caller_.Complain("comes before the last request was answered");
  // Take resets this for each batch of bytes, so only a further request in the same batch finds it
  // set.
  isAsking_ = true;
  const Mischief& mischief = reply.Mischief;
  wasSilent_ = mischief.IsSilent;

  if (mischief.Before) Send(*mischief.Before);
  // Connection::Send halves the bytes of a cut answer. Without the notifications, the cut falls
  // within the answer itself.
  if (mischief.IsCut) following.clear();
  std::string bytes = (mischief.Bytes.empty() ? Frame(*reply.Answer) : mischief.Bytes) + following;
  // With WatchesClock, which is the default, Connection polls the clock for the delay. Otherwise
  // the agenda sends the answer when it next catches up.
  if (mischief.Delay > 0 && !caller_.Servers.World.Operators.value("WatchesClock", true)) {
    return SendLate(std::move(bytes), mischief.Delay);
  }
  Send(std::move(bytes), mischief);
}

// Sends the answer later, as on a slow line. Records that are sent meanwhile wait until after the answer.
void GameConnection::SendLate(std::string bytes, double seconds) {
  late_ = std::move(bytes);
  // The weak pointer lets the connection go while the answer waits; `this` is used only once the
  // lock has succeeded. Emptying late_ makes later records go out directly again.
  caller_.Servers.Agenda.After(seconds, [connection = weak_from_this(), this] {
    if (auto kept = connection.lock()) Send(*std::exchange(late_, std::nullopt));
  });
}

}  // namespace sandbox
