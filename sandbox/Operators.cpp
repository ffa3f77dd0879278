/*
 * Turns the bytes of one request into a reply. Answer() finds the record type by its number, reads
 * the record, counts it and takes the mischief set for its name; Make() then checks how far the
 * caller has come and runs the answer. Unreadable or premature requests and exceptions from
 * answers become an ErrorAck and a complaint, both made by Error(). Caller.Request must be set
 * before that, because the ErrorAck carries it. TakeOver() keeps the game to one live connection.
 */
#include "sandbox/Operators.h"

#include "engine/thrift/Json.h"
#include "engine/thrift/Protocol.h"
#include "sandbox/Caller.h"
#include "sandbox/GameConnection.h"
#include "schema/Registry.h"
#include "schema/wire/Login.h"

#include <fmt/format.h>

#include <stdexcept>
#include <unordered_map>

using engine::thrift::Record;
using engine::thrift::RecordType;
using engine::thrift::Role;

namespace sandbox {
namespace {

// What clients send, by its number.
const RecordType* FindSent(std::int32_t id) {
  static const auto types = [] {
    std::unordered_map<std::int32_t, const RecordType*> types;
    for (const RecordType* type : Kivra::AllRecordTypes()) {
      // Records of other roles are left out, so a number that only they have counts as unknown.
      if (type->role == Role::Request || type->role == Role::Route) types[type->messageId] = type;
    }
    return types;
  }();
  auto type = types.find(id);
  return type == types.end() ? nullptr : type->second;
}

std::shared_ptr<const Record> Error(Kivra::ErrorCode code, Caller& caller, const std::string& message) {
  caller.Complain(message);
  auto error = std::make_shared<Kivra::ErrorAck>();
  error->SetCode(code);
  error->SetRequestType(std::string(caller.Request));
  error->SetMessage(message);
  return error;
}

// FarmCropAddReq is answered with a FarmCropAddAck.
std::shared_ptr<Record> Refusal(const RecordType& request, const Answers::Answer* answer, int result) {
  std::string name(request.name);
  name.replace(name.rfind("Req"), 3, "Ack");
  const RecordType* type = answer ? answer->Type : Kivra::FindRecordType(name);
  if (!type) throw std::invalid_argument("There is no " + name);
  std::shared_ptr<Record> refusal = type->Make();
  engine::thrift::FromJson(*refusal, {{"Result", result}});
  return refusal;
}

}  // namespace

Operators::Operators(const std::string& world, const std::string& archives, const std::string& patch)
    : World(world, patch), Archives(archives) {
  AddEntryPointAnswers(EntryPoint);
  AddDispatchAnswers(Dispatch);
  AddTownAnswers(Town);
  AddRefreshAnswers(Town);
}

Reply Operators::Answer(const Answers& answers, std::int32_t id, std::string_view bytes, Caller& caller) {
  // Clears the name of the previous request, which an unknown number would otherwise be blamed on.
  caller.Request = {};
  const RecordType* type = FindSent(id);
  if (!type) {
    return {Error(Kivra::ErrorCode::UnknownMessage, caller, fmt::format("No request has the number {}", id)), {}};
  }
  caller.Request = type->ShortName();
  std::shared_ptr<Record> request = type->Make();
  try {
    engine::thrift::Reader reader(bytes);
    request->Read(reader);
    // Surplus bytes are only noted; the request is still answered.
    if (reader.Position() != bytes.size()) caller.Complain("more bytes follow the record");
  } catch (const std::exception& error) {
    return {Error(Kivra::ErrorCode::DeserialzationFailed, caller, error.what()), {}};
  }
  Journal.Count(caller.Request, request);
  // There is nobody else in the town who would want to hear it.
  if (type->role == Role::Route) return {};

  // Taken after the routes have left, so a route uses up none.
  Reply reply{nullptr, TakeMischief(caller.Request)};
  const Mischief& mischief = reply.Mischief;
  if (mischief.Result) {
    reply.Answer = Refusal(*type, answers.Find(*type), *mischief.Result);
  } else {
    reply.Answer = Make(answers, *request, caller);
  }
  // Unless Result was set, Make() has run by now, so the request has had its effect although its
  // answer is replaced.
  if (mischief.Instead) reply.Answer = mischief.Instead;
  return reply;
}

std::shared_ptr<const Record> Operators::Make(const Answers& answers, const Record& request, Caller& caller) {
  const Answers::Answer* answer = answers.Find(request.GetRecordType());
  // A request without an entry in the answers needs the town, the same as one whose From is
  // InTown.
  if (caller.Progress < (answer ? answer->From : Stage::InTown)) {
    bool isStranger = caller.Progress == Stage::Stranger;
    return Error(isStranger ? Kivra::ErrorCode::NotAuthenticated : Kivra::ErrorCode::NotLoggedin, caller,
                 isStranger ? "comes before the client has signed in" : "comes before the town was entered");
  }
  try {
    if (answer) return answer->Make(request, caller);
    if (auto written = World.FindAnswer(caller.Request)) return written;
    return Error(Kivra::ErrorCode::UnknownMessage, caller, "has no place in sandbox/answers/ yet");
  } catch (const std::exception& error) {
    return Error(Kivra::ErrorCode::HandlerException, caller, error.what());
  }
}

void Operators::Misbehave(const std::string& name, Mischief mischief, int times) {
  // Only the names of requests are checked; those of files are taken as they come.
  if (name.ends_with("Req") && !Kivra::FindRecordType("Kivra." + name)) {
    throw std::invalid_argument("There is no request " + name);
  }
  mischief_[name] = {std::move(mischief), times};
}

Mischief Operators::TakeMischief(std::string_view name) {
  auto found = mischief_.find(name);
  if (found == mischief_.end()) return {};
  Mischief mischief = found->second.first;
  // With 2 times, the first call leaves 1, and the second leaves 0 and removes the entry. The copy
  // above must come first.
  if (--found->second.second <= 0) mischief_.erase(found);
  return mischief;
}

bool Operators::TakeOver(GameConnection& connection) {
  auto other = playing_.lock();
  if (other && other.get() != &connection && other->IsAlive()) {
    // The newcomer is refused, too, but the place is free afterwards. If A plays and B asks, A is
    // told and ended, and B gets false; when B asks again, it gets true.
    other->Send(Kivra::TSAccountSessionDuplicateNoti());
    other->Finish();
    playing_.reset();
    return false;
  }
  playing_ = std::static_pointer_cast<GameConnection>(connection.shared_from_this());
  return true;
}

}  // namespace sandbox
